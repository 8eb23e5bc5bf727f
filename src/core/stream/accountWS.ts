import { computed, makeObservable, observableRef, reaction, runInAction } from 'mobx'
import { global } from '@/core/global'
import { session } from '@/core/session'
import { readAccountFrame } from '@/core/wire/wire'
import { devWarn } from '@/platform/devWarn'
import { LiveSocket } from './sockets'

type Message = Record<string, unknown>

interface Login {
  token: string
  firstToken: string
}

const jackpots = 'CasinoJackpotSubscriptionRequest'

/** The account's pushes: balance, bets, messages. Open while logged in or while jackpots are shown. */
class AccountStream {
  /** One push at a time, in order, each with one message key. */
  onMessage: ((message: Message) => void) | undefined = undefined

  readonly socket = new LiveSocket({
    path: '/websocket',
    ping: '{"Ping":{}}',
    onOpen: () => {
      this.logIn()
      if (this.jackpotRequest) this.put(this.jackpotRequest)
    },
    onText: (text) => this.read(text),
    onClosed: () => {
      this.asked = []
      this.accept(undefined)
    },
  })

  /** The logins sent on this connection, which are answered in order. */
  private asked: Login[] = []
  /** The last login that was answered, if the server took it. Pushes belong to its session. */
  private accepted: Login | undefined = undefined
  /** After a disconnect the server replays everything after this: for the same login, as a push can end one. */
  private last = { firstToken: '', push: 0 }
  /** Pushes that crossed a token renewal in flight. The server sends them again. */
  private crossed = new Set<string>()
  private jackpotRequest: Message | undefined = undefined
  /** Only the last message of each kind is sent after a reconnect. */
  private waiting = new Map<string, Message>()

  constructor() {
    makeObservable<this, 'accepted'>(this, { accepted: observableRef, isLoggedIn: computed })
  }

  /** Whatever happens from now on is pushed. */
  get isLoggedIn(): boolean {
    return this.accepted !== undefined && this.accepted.firstToken === session.firstToken
  }

  /** Sends now, or after the next login. */
  send = (message: Message): void => {
    const key = Object.keys(message)[0] ?? ''
    if (key === jackpots) return this.subscribeToJackpots(message)
    const isSent = (this.isLoggedIn || !session.token) && this.put(message)
    if (!isSent) this.waiting.set(key, message)
  }

  followSession(): void {
    reaction(
      () => session.epoch,
      () => {
        if (session.isLoggedIn) return
        this.waiting.clear()
        this.last = { firstToken: '', push: 0 }
      },
    )
    reaction(
      () => session.token,
      () => {
        if (this.socket.isOpen) this.logIn()
        this.openOrClose()
      },
      { fireImmediately: true },
    )
    reaction(
      () => global.backgrounded,
      (isAway) => !isAway && this.socket.wake(),
    )
  }

  private openOrClose(): void {
    if (session.token || this.jackpotRequest) this.socket.start()
    else this.socket.stop()
  }

  private put(message: Message): boolean {
    return this.socket.send(JSON.stringify(message))
  }

  private logIn(): void {
    const { token, firstToken } = session
    const latest = this.asked.at(-1) ?? this.accepted
    if (token === (latest?.token ?? '')) return
    if (!token) {
      this.accept(undefined)
      this.put({ Logout: {} })
      return
    }
    this.asked.push({ token, firstToken })
    this.crossed.clear()
    const isContinued = this.last.push > 0 && this.last.firstToken === firstToken
    this.put({ Login: { sessionToken: token, ...(isContinued ? { after: this.last.push } : {}) } })
  }

  private subscribeToJackpots(message: Message): void {
    const request = message[jackpots] as { unsubscribe?: boolean } | undefined
    this.jackpotRequest = request?.unsubscribe ? undefined : message
    this.put(message)
    this.openOrClose()
  }

  private read(text: string): void {
    const message = readAccountFrame(text)
    if (!message) return devWarn('The account stream sent an invalid frame')
    if ('Pong' in message) return
    if ('LoginReply' in message) return this.takeLoginReply(message.LoginReply)
    const { n, ...push } = message
    if (typeof n === 'number') {
      if (!this.isLoggedIn || this.crossed.delete(text)) return
      if (this.asked.length) this.crossed.add(text)
      this.last = { firstToken: session.firstToken, push: n }
    }
    this.onMessage?.(push)
  }

  private accept(login: Login | undefined): void {
    runInAction(() => (this.accepted = login))
  }

  private takeLoginReply(reply: unknown): void {
    const login = this.asked.shift()
    this.accept((reply as { status?: unknown } | null)?.status === 'OK' ? login : undefined)
    if (!this.isLoggedIn) return
    for (const message of this.waiting.values()) this.put(message)
    this.waiting.clear()
  }
}

export const accountWS = new AccountStream()
