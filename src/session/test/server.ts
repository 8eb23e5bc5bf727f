import type { Sandbox } from '@sandbox/server'
import { lookUpTiming } from '@/net/CriticalRequest'
import { installTexts } from '@/test/installTexts'
import { startLowerFeatures } from '@/test/startLowerFeatures'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { openSandbox } from './sandbox'

export const password = 'Sandbox123'

/** Starts the sandbox that serves all of the test's requests, and loads the translations. */
export async function openServer(): Promise<Sandbox> {
  const [sandbox] = await Promise.all([openSandbox(), installTexts()])
  startLowerFeatures()
  countRequests()
  Object.assign(lookUpTiming, { pause: 20, limit: 0 })
  return sandbox
}

/** Delays a request's next reply until the returned function is called, which waits until it has been handled. */
export function holdAnswer(request: string): () => Promise<void> {
  const ask = globalThis.fetch
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  globalThis.fetch = async (input, options) => {
    if (!String(input).includes(`/${request}`)) return ask(input, options)
    globalThis.fetch = ask
    const answer = await ask(input, options)
    await released
    return answer
  }
  return async () => {
    release()
    await settled()
  }
}

/** The server carries out the next request to this path, and the connection then breaks. */
export function loseNextReply(path: string): void {
  const send = globalThis.fetch
  globalThis.fetch = async (url, options) => {
    if (!String(url).includes(path)) return send(url, options)
    globalThis.fetch = send
    await send(url, options)
    throw new TypeError('Network request failed')
  }
}

let pending = 0

function countRequests(): void {
  const ask = globalThis.fetch
  globalThis.fetch = async (input, options) => {
    pending += 1
    try {
      const answer = await ask(input, options)
      await answer.clone().arrayBuffer()
      return answer
    } finally {
      pending -= 1
    }
  }
}

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/** Waits this long, then until all requests have finished, including follow-up ones. */
export async function settled(time = 0): Promise<void> {
  await pause(time)
  for (let quiet = 0; quiet < 3; quiet = pending ? 0 : quiet + 1) await pause(5)
}

/** Titles and texts of the alerts since the last call; each is answered with the named button if it has one. */
export function answerAlerts(button?: string): string[] {
  const seen: string[] = []
  for (let alert = alertQueue.current; alert; alert = alertQueue.current) {
    seen.push(`${alert.title}: ${alert.message}`)
    alertQueue.answer(alert.buttons.find(({ text }) => text === button) ?? { text: '' })
  }
  return seen
}

/** Waits for the next alert, which some features show after a delay, and answers it and those behind it. */
export async function nextAlerts(button?: string): Promise<string[]> {
  while (!alertQueue.current) await pause(5)
  return answerAlerts(button)
}
