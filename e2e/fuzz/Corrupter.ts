import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { is } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import type { Middleman, Reply, Request } from './Lockstep'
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
  Object.entries(is.record(tree) ? tree : {}).flatMap(([name, value]) => [
    prefix + name,
    ...pathsOf(value, `${prefix}${name}.`),
  ])

/** "POST /path", without the random references of payments. */
export function nameOf({ method, url }: Request): string {
  const { pathname, searchParams } = new URL(url)
  const path = pathname.replace(/[\da-f]{32}/g, ':ref').slice(0, 200)
  return `${method} ${path} ${searchParams.get('route') ?? ''}`.trim()
}

/** Is the first to see what the app sends. */
interface Interceptor {
  /** Answers in place of the corrupter, or returns nothing. */
  request(request: Request, send: () => Promise<Reply>): Promise<Reply> | undefined
  frame(text: string): void
}

/** Corrupts the replies and stream messages that its seed chooses, differently at each stop. */
export class Corrupter implements Middleman {
  stop = ''
  /** False: everything passes unchanged. */
  isOn = true
  intercept: Interceptor | undefined
  private seen = new Set<string>()

  constructor(
    private page: Page,
    private seed: number,
    private report: (line: string) => void,
  ) {}

  async reply(request: Request, send: () => Promise<Reply>): Promise<Reply> {
    const intercepted = this.intercept?.request(request, send)
    if (intercepted) return intercepted
    const { status, text } = await send()
    const whole = this.isOn ? parseJson(text) : undefined
    if (whole === undefined) return { status, text }
    const name = nameOf(request)
    if (/segment/i.test(name)) await this.addSettings(whole)
    const isSpared = gates.test(name) && !this.isFirst(name)
    return { status, text: isSpared ? JSON.stringify(whole) : this.corrupt(name, whole) }
  }

  frame(path: string, text: string): string {
    if (!this.isOn) return text
    const frame = parseJson(text)
    const name = `${path} ${kindOf(frame)}`
    const spared = Array.isArray(frame) ? 0.7 : 0.3
    // Once a stop: the app answers an unreadable frame by asking again.
    if (draw(this.seed, this.stop, name, 'spared') < spared || !this.isFirst(`${this.stop} ${name}`)) return text
    if (!Array.isArray(frame)) return this.corrupt(name, frame)
    // A sports frame keeps its number and code, or its content would never be read.
    return JSON.stringify(frame.slice(0, 2).concat(parseJson(this.corrupt(name, frame.slice(2)))))
  }

  sent(text: string): void {
    this.intercept?.frame(text)
  }

  corrupt(name: string, whole: unknown, blindShare?: number): string {
    const { value, changes } = mutate(whole, `${this.seed} ${this.stop} ${name}`, blindShare)
    if (changes.length) this.report(`${name}  ${changes.join(', ')}`)
    return JSON.stringify(value) ?? ''
  }

  private isFirst(name: string): boolean {
    return !this.seen.has(name) && Boolean(this.seen.add(name))
  }

  private async addSettings(reply: unknown): Promise<void> {
    const segment = is.record(reply) && (reply.Result ?? reply)
    if (!is.record(segment) || !is.record(segment.settings)) return
    const defaults = parseJson(await this.page.evaluate('JSON.stringify(appExports.mergedFeatures())'))
    const rows = [pathsOf(defaults), declaredPaths].flatMap((paths) => wrongSettings(paths, `${this.seed} settings`))
    segment.settings.clientSettings = [segment.settings.clientSettings, rows].flat()
    this.report(`client settings  ${rows.map(({ name, value }) => `${name}=${value}`).join(' ')}`)
  }
}

/** A sports frame's code and event, or another frame's message key. */
function kindOf(frame: unknown): string {
  if (Array.isArray(frame)) return `${frame[1]} ${is.record(frame[2]) ? frame[2].id : ''}`
  return is.record(frame) ? `${Object.keys(frame)} ${frame.id ?? ''}` : ''
}
