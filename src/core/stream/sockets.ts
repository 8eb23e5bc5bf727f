import { makeObservable, observable, runInAction } from 'mobx'
import { Backoff } from '@/core/Backoff'
import { options } from '@/core/options'
import { streamLimits } from '@/core/wire/wire'
import { socketScheme } from '@/platform/url'

const closing = 2

/**
 * A stream shows sooner than a request whether its server is good. Some load balancers end each connection after half a
 * minute, which must not leave customers without prices for as long again.
 */
export const goodStream = 20_000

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

/** A self-healing WebSocket: it pings, detects silence, and reconnects until stopped. */
export class LiveSocket {
  isOpen = false
  openings = 0
  private socket: WebSocket | undefined = undefined
  private isStarted = false
  private readonly backoff = new Backoff(goodStream)
  /** Signs that the network is back can come in quick succession, so the attempts that they bring forward pause too. */
  private readonly earlyBackoff = new Backoff(5000)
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
    clearTimeout(this.reconnection)
    this.drop()
  }

  /** Back in the foreground: a connection may have gone silent while timers were suspended. */
  wake(): void {
    if (this.socket && Date.now() - this.lastMessageAt >= streamLimits.clientIdleTimeout) this.scheduleReconnect()
    this.hurry()
  }

  /** Brings the next attempt forward. Should it fail, the pauses go on growing. */
  hurry(): void {
    if (!this.isStarted || this.socket || !this.earlyBackoff.isOver) return
    this.earlyBackoff.next()
    this.connect()
  }

  /** A connection made on the previous network is dead, even if it does not know yet. */
  reconnect(): void {
    if (this.socket) this.scheduleReconnect()
    this.hurry()
    // What failed on the previous network says nothing about this one, unless the networks change all the time.
    this.backoff.failures = this.earlyBackoff.failures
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
    if (ping) this.expectMessage()
    const ifCurrent =
      <Part>(work: (part: Part) => void) =>
      (part: Part) => {
        if (this.socket === socket) work(part)
      }
    socket.onopen = ifCurrent(() => {
      this.noteMessage()
      if (ping) this.pings = setInterval(() => this.ping(ping), streamLimits.pingEvery)
      this.openings += 1
      runInAction(() => (this.isOpen = true))
      this.plan.onOpen()
    })
    socket.onmessage = ifCurrent(({ data }: MessageEvent) => {
      this.noteMessage()
      if (typeof data === 'string') this.plan.onText(data)
    })
    // An error event is always followed by a close event.
    socket.onclose = ifCurrent(() => this.scheduleReconnect())
  }

  private scheduleReconnect(): void {
    this.drop()
    this.reconnection = setTimeout(() => this.connect(), this.backoff.next())
  }

  private ping(text: string): void {
    this.send(text)
    this.expectMessage()
  }

  /** In hidden tabs browsers slow timers down to one a minute: silence means nothing then until a ping was sent. */
  private expectMessage(): void {
    const { clientIdleTimeout: limit, pingEvery } = streamLimits
    const left = Math.max(limit - pingEvery, this.lastMessageAt + limit - Date.now())
    this.idleTimer ??= setTimeout(() => this.scheduleReconnect(), left)
  }

  private noteMessage(): void {
    this.lastMessageAt = Date.now()
    clearTimeout(this.idleTimer)
    this.idleTimer = undefined
  }

  /** Drops the connection at once: on a dead network the close event can take minutes. */
  private drop(): void {
    const { socket } = this
    clearTimeout(this.idleTimer)
    this.idleTimer = undefined
    clearInterval(this.pings)
    this.socket = undefined
    socket?.close()
    if (!this.isOpen) return
    runInAction(() => (this.isOpen = false))
    this.plan.onClosed?.()
  }
}
