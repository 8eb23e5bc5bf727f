import { makeObservable, observable, runInAction } from 'mobx'
import { options } from '@/core/options'
import { streamLimits } from '@/core/wire/wire'
import { socketScheme } from '@/platform/url'

const firstDelay = 500
const longestDelay = 30_000
const closing = 2

interface SocketPlan {
  /** On the core's own host. */
  path?: string
  /** For a feed on another host, in place of `path`. */
  url?: string
  /** Without one, silence does not count as a lost connection. */
  ping?: string
  onOpen(): void
  onText(text: string): void
  onClosed?(): void
}

/** A self-healing WebSocket: it pings, detects silence, and reconnects with exponential backoff until stopped. */
export class LiveSocket {
  isOpen = false
  openings = 0
  private socket: WebSocket | undefined = undefined
  private isStarted = false
  private failures = 0
  private lastMessageAt = 0
  private reconnection: ReturnType<typeof setTimeout> | undefined = undefined
  private idleTimer: ReturnType<typeof setTimeout> | undefined = undefined
  private pings: ReturnType<typeof setInterval> | undefined = undefined

  constructor(private plan: SocketPlan) {
    makeObservable(this, { isOpen: observable })
  }

  start(): void {
    if (this.isStarted) return
    this.isStarted = true
    this.connect()
  }

  stop(): void {
    this.isStarted = false
    this.failures = 0
    clearTimeout(this.reconnection)
    this.drop()
  }

  /** Skips the backoff, and replaces a connection that went silent while timers were suspended. */
  wake(): void {
    if (!this.socket || Date.now() - this.lastMessageAt >= streamLimits.clientIdleTimeout) this.reconnect()
  }

  /** Ends the wait for the next attempt. Should that fail too, the delays go on growing. */
  hurry(): void {
    if (this.isStarted && !this.socket) this.connect()
  }

  /** A connection made on the previous network is dead, even if it does not know yet. */
  reconnect(): void {
    if (!this.isStarted) return
    this.failures = 0
    this.drop()
    this.connect()
  }

  /** False when there is no connection to send on. */
  send(text: string): boolean {
    // A closing socket drops what is sent, and browsers log an error.
    if (!this.isOpen || !this.socket || this.socket.readyState >= closing) return false
    this.socket.send(text)
    return true
  }

  private connect(): void {
    clearTimeout(this.reconnection)
    const { path, url, ping } = this.plan
    const socket = new WebSocket(url ?? `${socketScheme(options.domain)}://${options.domain}${path}`)
    this.socket = socket
    this.lastMessageAt = Date.now()
    if (ping) this.watchIdle()
    const ifCurrent =
      <Part>(work: (part: Part) => void) =>
      (part: Part) => {
        if (this.socket === socket) work(part)
      }
    socket.onopen = ifCurrent(() => {
      this.lastMessageAt = Date.now()
      if (ping) this.pings = setInterval(() => this.send(ping), streamLimits.pingEvery)
      this.openings += 1
      runInAction(() => (this.isOpen = true))
      this.plan.onOpen()
    })
    socket.onmessage = ifCurrent(({ data }: MessageEvent) => {
      this.lastMessageAt = Date.now()
      this.failures = 0
      if (typeof data === 'string') this.plan.onText(data)
    })
    // An error event is always followed by a close event.
    socket.onclose = ifCurrent(() => this.scheduleReconnect())
  }

  private scheduleReconnect(): void {
    this.drop()
    const delay = Math.min(longestDelay, firstDelay * 2 ** this.failures)
    this.failures += 1
    // Jitter keeps all clients from reconnecting at once.
    this.reconnection = setTimeout(() => this.connect(), delay * (1 + Math.random() / 4))
  }

  private watchIdle(): void {
    clearTimeout(this.idleTimer)
    const left = this.lastMessageAt + streamLimits.clientIdleTimeout - Date.now()
    if (left > 0) this.idleTimer = setTimeout(() => this.watchIdle(), left)
    else this.scheduleReconnect()
  }

  /** Drops the connection at once: on a dead network the close event can take minutes. */
  private drop(): void {
    const { socket } = this
    clearTimeout(this.idleTimer)
    clearInterval(this.pings)
    this.socket = undefined
    socket?.close()
    if (!this.isOpen) return
    runInAction(() => (this.isOpen = false))
    this.plan.onClosed?.()
  }
}
