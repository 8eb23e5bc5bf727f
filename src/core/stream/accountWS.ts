import { reaction } from 'mobx'
import { config } from '@/core/config'
import { global } from '@/core/global'
import { readAccountFrame, type AccountFrameToServer } from '@/core/wire/wire'
import { devWarn } from '@/platform/devWarn'
import { LiveSocket } from './sockets'

type Message = Record<string, unknown>

const jackpots = 'CasinoJackpotSubscriptionRequest'

/** The account's pushes: balance, bets, messages. Open while logged in or while jackpots are shown. */
class AccountStream {
  /** One push at a time, in order, each with one message key. */
  onMessage: ((message: Message) => void) | undefined = undefined

  readonly socket = new LiveSocket({
    path: '/websocket',
    ping: '{"Ping":{}}',
    onOpen: () => this.authenticate(),
    onText: (text) => this.read(text),
    onClosed: () => (this.isLoggedIn = false),
  })

  /** The token that the server has for this connection, and its account. */
  private known: { token: string; accountId: string } | undefined = undefined
  private isLoggedIn = false
  private hasHadLogin = false
  /** Until the new account's login is answered, pushes still belong to the previous account. */
  private isBetweenAccounts = false
  /** After a disconnect the server replays everything after this. */
  private last = { accountId: '', push: 0 }
  private isLoggingIn = false
  /** Pushes that crossed a token renewal in flight. The server sends them again. */
  private crossed = new Set<string>()
  private jackpotRequest: Message | undefined = undefined
  /** Only the last message of each kind is sent after a reconnect. */
  private waiting = new Map<string, Message>()

  /** Sends now, or after the next login. */
  send = (message: Message): void => {
    const key = Object.keys(message)[0] ?? ''
    if (key === jackpots) return this.subscribeToJackpots(message)
    const isSent = (this.isLoggedIn || !config.session) && this.put(message)
    if (!isSent) this.waiting.set(key, message)
  }

  followSession(): void {
    let accountId = ''
    const follow = () => {
      if (accountId && accountId !== config.accountId) this.waiting.clear()
      accountId = config.accountId
      if (this.socket.isOpen) this.logIn()
      this.openOrClose()
    }
    // Token and account are set one after the other, but must be read together.
    reaction(
      () => [config.session, config.accountId],
      () => void Promise.resolve().then(follow),
      { fireImmediately: true },
    )
    reaction(
      () => global.backgrounded,
      (isAway) => !isAway && this.socket.wake(),
    )
  }

  private openOrClose(): void {
    if (config.session || this.jackpotRequest) this.socket.start()
    else this.socket.stop()
  }

  private put(message: Message | AccountFrameToServer): boolean {
    return this.socket.send(JSON.stringify(message))
  }

  private authenticate(): void {
    this.known = undefined
    this.hasHadLogin = false
    this.logIn()
    if (this.jackpotRequest) this.put(this.jackpotRequest)
  }

  private logIn(): void {
    const { session: token, accountId } = config
    const before = this.known
    this.known = token ? { token, accountId } : undefined
    if (token === (before?.token ?? '')) return
    if (!token) {
      this.isLoggedIn = false
      this.put({ Logout: {} })
      return
    }
    if (before?.accountId !== accountId) {
      this.isLoggedIn = false
      this.isBetweenAccounts = this.hasHadLogin
    }
    this.hasHadLogin = true
    this.isLoggingIn = true
    this.crossed.clear()
    const isContinued = this.last.push > 0 && this.last.accountId === accountId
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
      if (!this.known || this.isBetweenAccounts || this.crossed.delete(text)) return
      if (this.isLoggingIn) this.crossed.add(text)
      this.last = { accountId: config.accountId, push: n }
    }
    this.onMessage?.(push)
  }

  private takeLoginReply(reply: unknown): void {
    this.isBetweenAccounts = false
    this.isLoggingIn = false
    this.isLoggedIn = (reply as { status?: unknown } | null)?.status === 'OK'
    if (!this.isLoggedIn) return
    for (const message of this.waiting.values()) this.put(message)
    this.waiting.clear()
  }
}

export const accountWS = new AccountStream()
