import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { setImmediate as nextTurn } from 'node:timers/promises'
import { WebSocket } from 'ws'
import type { Journey } from '../journey'
import { exposeExports } from '../steps/appExports'

export interface Request {
  url: string
  method: string
  headers?: Record<string, string>
  body?: string
}

export interface Reply {
  status: number
  text: string
}

export interface Sight {
  text: string
  isBlank: boolean
  isLoading: boolean
}

/** Decides what the app gets in place of what the sandbox sent. */
export interface Middleman {
  reply(request: Request, send: () => Promise<Reply>): Promise<Reply>
  frame(path: string, text: string): string
  /** Hears what the app sends on a stream. */
  sent(text: string): void
}

type Outgoing = { id: number } & (
  | ({ kind: 'request' } & Request)
  | { kind: 'open'; url: string }
  | { kind: 'message'; text: string }
  | { kind: 'close' }
)

type Incoming = { id: number } & (
  | ({ kind: 'reply' } & Reply)
  | { kind: 'open' | 'close' }
  | { kind: 'message'; text: string }
)

interface Stream {
  socket: WebSocket
  path: string
  frames: string[]
}

const inPage = readFileSync(join(import.meta.dirname, 'inPage.js'), 'utf8')

/** Resolves at the event, or when the socket has closed. */
const reach = (socket: WebSocket, event: string) =>
  new Promise<void>((resolve) => {
    const done = () => (socket.off(event, done).off('close', done), resolve())
    if (socket.readyState === socket.CLOSED) resolve()
    else socket.on(event, done).on('close', done)
  })

/**
 * Runs the app and a stepped sandbox in turns, on one simulated clock, and carries their messages one at a time. So
 * nothing that happens depends on the date, the machine's speed or its load, and a minute's wait costs a few steps.
 */
export class Lockstep {
  private outgoing: Outgoing[] = []
  private streams = new Map<number, Stream>()
  private loads = 0

  constructor(
    private journey: Journey,
    private middleman: Middleman,
  ) {}

  /** The app has sent something that is not answered yet. */
  get isWaiting(): boolean {
    return this.outgoing.length > 0
  }

  async install(): Promise<void> {
    const { page, sandbox } = this.journey
    const start = `startLockstep(${sandbox.world.clock.now()})`
    await page.addInitScript(`if (window === top) { ${inPage}; ${start}; ${exposeExports} }`)
  }

  /** Opens the app on a new device. The sandbox's clock must be where it was at `install`. */
  async load(route: string): Promise<void> {
    for (const { socket } of this.streams.values()) socket.terminate()
    this.streams.clear()
    this.outgoing = []
    const { page, home } = this.journey
    // A new query each time, or the browser would keep the document.
    await page.goto(`${home}?load=${++this.loads}#/${route}`, { timeout: 60_000 })
  }

  async step(milliseconds: number): Promise<Sight> {
    const { page, sandbox } = this.journey
    const incoming: Incoming[] = []
    for (const message of this.outgoing) incoming.push(...(await this.carry(message)))
    incoming.push(...(await this.collect()))
    // The server may learn of a closed stream later than its client.
    while (sandbox.openStreams() > this.streams.size) await nextTurn()
    sandbox.world.clock.advance(milliseconds)
    sandbox.world.timers.advance(milliseconds)
    const step = `lockstep.step(${JSON.stringify(incoming)}, ${milliseconds})`
    const { outgoing, sight } = await page.evaluate<{ outgoing: Outgoing[]; sight: Sight }>(step)
    this.outgoing = outgoing
    return sight
  }

  private async carry(message: Outgoing): Promise<Incoming[]> {
    const { id } = message
    if (message.kind === 'request')
      return [{ id, kind: 'reply', ...(await this.middleman.reply(message, () => this.send(message))) }]
    if (message.kind === 'open') return this.open(id, message.url)
    const socket = this.streams.get(id)?.socket
    if (socket?.readyState !== WebSocket.OPEN) return []
    if (message.kind === 'close') socket.close()
    else {
      this.middleman.sent(message.text)
      socket.send(message.text)
    }
    await this.flush(socket)
    return []
  }

  /** A corrupted setting can name any host. */
  private isSandbox(url: string): boolean {
    return new URL(url).port === String(this.journey.sandbox.port)
  }

  private async send({ url, method, headers, body }: Request): Promise<Reply> {
    const unreachable = { status: 502, text: '' }
    if (!this.isSandbox(url)) return unreachable
    // The server drops a request with a huge token or URL.
    return fetch(url, { method, headers, body }).then(
      async (response) => ({ status: response.status, text: await response.text() }),
      () => unreachable,
    )
  }

  private async open(id: number, url: string): Promise<Incoming[]> {
    if (!this.isSandbox(url)) return [{ id, kind: 'close' }]
    const socket = new WebSocket(url)
    const frames: string[] = []
    // A close event follows each error.
    socket.on('message', (data) => frames.push(String(data))).on('error', () => {})
    this.streams.set(id, { socket, frames, path: new URL(url).pathname })
    await reach(socket, 'open')
    return socket.readyState === socket.OPEN ? [{ id, kind: 'open' }] : []
  }

  /** A pong comes after the server has read all earlier frames, and behind all that it has sent. */
  private async flush(socket: WebSocket): Promise<void> {
    if (socket.readyState === socket.OPEN) socket.ping()
    await reach(socket, 'pong')
  }

  private async collect(): Promise<Incoming[]> {
    const incoming: Incoming[] = []
    for (const [id, { socket, path, frames }] of this.streams) {
      await this.flush(socket)
      for (const text of frames.splice(0))
        incoming.push({ id, kind: 'message', text: this.middleman.frame(path, text) })
      if (socket.readyState !== socket.CLOSED) continue
      this.streams.delete(id)
      incoming.push({ id, kind: 'close' })
    }
    return incoming
  }
}
