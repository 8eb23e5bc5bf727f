import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { isService, streamPaths } from '@sandbox/http/guard'
import type { Page, Route, WebSocketRoute } from 'playwright-core'
import { isRecord } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import { draw, mutate, wrongSettings } from './mutate'

/** Nothing opens without these, so only their first reply is corrupted, and the app must recover with the next. */
const gates = /segment|\/tree|login/i

/** These paths have a type only, so the running app can't list them. */
const declaredPaths = [
  ...readFileSync(join(import.meta.dirname, '../../src/config/declaredFeatures.ts'), 'utf8')
    .split('interface DeclaredFeatures')[1]!
    .matchAll(/^ {2}'?([\w.]+)'?:/gm),
].map(([, path]) => path!)

const pathsOf = (tree: unknown, prefix = ''): string[] =>
  Object.entries(isRecord(tree) ? tree : {}).flatMap(([name, value]) => [
    prefix + name,
    ...pathsOf(value, `${prefix}${name}.`),
  ])

/** Sits between a page and the sandbox, and corrupts the replies and stream messages that its seed chooses. */
export class Corrupter {
  /** Requests that have not been answered yet. */
  pending = 0
  private seen = new Set<string>()

  constructor(
    private page: Page,
    private seed: number,
    private report: (line: string) => void,
  ) {}

  async start(): Promise<void> {
    await this.page.route(
      ({ pathname }) => isService(pathname),
      (route) => this.answer(route),
    )
    await this.page.routeWebSocket(
      ({ pathname }) => Object.values(streamPaths).includes(pathname),
      (socket) => this.relay(socket),
    )
  }

  private isFirst(name: string): boolean {
    return !this.seen.has(name) && Boolean(this.seen.add(name))
  }

  private corrupt(name: string, whole: unknown): unknown {
    const { value, changes } = mutate(whole, `${this.seed} ${name}`)
    if (changes.length) this.report(`${name}  ${changes.join(', ')}`)
    return value
  }

  private async answer(route: Route): Promise<void> {
    const request = route.request()
    if (request.resourceType() !== 'fetch') return route.fallback()
    this.pending += 1
    try {
      const response = await route.fetch()
      let reply = parseJson(await response.text())
      if (reply === undefined) return await route.fulfill({ response })
      const { pathname, searchParams } = new URL(request.url())
      const name = `${request.method()} ${pathname} ${searchParams.get('route') ?? ''}`.trim()
      if (/segment/i.test(pathname)) await this.addSettings(reply)
      if (!gates.test(pathname) || this.isFirst(name)) reply = this.corrupt(name, reply)
      await route.fulfill({
        status: response.status(),
        contentType: 'application/json',
        body: JSON.stringify(reply) ?? '',
      })
    } catch (error) {
      // A round can end while requests are under way.
      if (!this.page.isClosed()) await route.abort().catch(() => this.report(String(error)))
    } finally {
      this.pending -= 1
    }
  }

  private async addSettings(reply: unknown): Promise<void> {
    const segment = isRecord(reply) && (reply.Result ?? reply)
    if (!isRecord(segment) || !isRecord(segment.settings)) return
    const defaults = parseJson(await this.page.evaluate('JSON.stringify(appExports.mergedFeatures())'))
    const rows = [pathsOf(defaults), declaredPaths].flatMap((paths) => wrongSettings(paths, `${this.seed} settings`))
    segment.settings.clientSettings = [segment.settings.clientSettings, rows].flat()
    this.report(`client settings  ${rows.map(({ name, value }) => `${name}=${value}`).join(' ')}`)
  }

  private relay(socket: WebSocketRoute): void {
    const { pathname } = new URL(socket.url())
    socket.connectToServer().onMessage((text) => {
      const frame = parseJson(String(text))
      const name = `${pathname} ${kindOf(frame)}`
      // Once only: the app answers an unreadable frame by asking again.
      if ((Array.isArray(frame) && draw(this.seed, name, 'spared') < 0.7) || !this.isFirst(name))
        return socket.send(text)
      // A sports frame keeps its number and code, or its content would never be read.
      const corrupted = Array.isArray(frame)
        ? frame.slice(0, 2).concat(this.corrupt(name, frame.slice(2)))
        : this.corrupt(name, frame)
      socket.send(JSON.stringify(corrupted) ?? '')
    })
  }
}

/** A sports frame's code and event, or another frame's message key. */
function kindOf(frame: unknown): string {
  if (Array.isArray(frame)) return `${frame[1]} ${isRecord(frame[2]) ? frame[2].id : ''}`
  return isRecord(frame) ? `${Object.keys(frame)} ${frame.type ?? ''}` : ''
}
