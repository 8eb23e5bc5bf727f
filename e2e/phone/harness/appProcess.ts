import { format } from 'node:util'
import { PhoneFormData } from './files'
import { node } from './node'

const timers = { setTimeout, setInterval, setImmediate }
const never = new Promise<never>(() => {})
const tick = 100

/**
 * Counts ticks in which the process runs. Jest blocks it while it compiles a module, for many seconds with an empty
 * cache; the app's request timeouts must not take that for a silent server.
 */
function setTimeoutInTicks(callback: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) {
  let ticks = Math.max(1, Math.ceil(delay / tick))
  const timer = timers.setTimeout(() => (--ticks ? timer.refresh() : callback(...args)), delay / ticks)
  return timer
}

/**
 * Journeys of one file share a realm, so an app that has finished would go on polling and reconnecting. This gives each
 * app its own timers, network and console. The result ends them as the end of a process does.
 */
export function startAppProcess(report: (problem: string) => void): () => void {
  let isRunning = true
  const cleanups: (() => void)[] = [node.onUnhandledRejection((reason) => report(format('Unhandled:', reason)))]

  const tracked =
    (start: (...args: never[]) => unknown, stop: (handle: never) => void) =>
    (...args: never[]) => {
      const handle = start(...args) as never
      if (isRunning) cleanups.push(() => stop(handle))
      else stop(handle)
      return handle
    }

  class AppWebSocket extends node.WebSocket {
    constructor(...args: ConstructorParameters<typeof WebSocket>) {
      super(...args)
      cleanups.push(() => {
        this.onopen = this.onmessage = this.onerror = this.onclose = null
        this.close()
      })
    }
  }

  const appFetch: typeof fetch = async (url, request) => {
    const body = request?.body instanceof PhoneFormData ? await request.body.toNode() : request?.body
    return node.fetch(url, { ...request, body }).finally(() => (isRunning ? undefined : never))
  }

  const globals = {
    setTimeout: tracked(setTimeoutInTicks, clearTimeout),
    setInterval: tracked(timers.setInterval, clearInterval),
    setImmediate: tracked(timers.setImmediate, clearImmediate),
    requestAnimationFrame: (draw: FrameRequestCallback) => setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    fetch: appFetch,
    FormData: PhoneFormData,
    WebSocket: AppWebSocket,
  }
  for (const [name, value] of Object.entries(globals))
    Object.defineProperty(globalThis, name, { value, configurable: true, writable: true })
  console.error = console.warn = (...parts: unknown[]) => isRunning && report(format(...parts))

  return () => {
    isRunning = false
    for (const cleanup of cleanups) cleanup()
  }
}
