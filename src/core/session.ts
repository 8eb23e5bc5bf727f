import { makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { storedSession } from '@/core/storedSession'
import { devWarn } from '@/platform/devWarn'
import { otherTabs } from '@/platform/otherTabs'
import { afterOtherTabs } from '@/platform/tabLock'
import { Backoff } from './Backoff'
import { isDefiniteRefusal, mayBeTrouble, NoAnswerError, refusalOf } from './errors'
import type { KeepAlive, LoginRecord } from './wire/wireSession'
import { within } from './within'

/** A refusal reaches its caller after this long, even if the server does not say whether the session is over. */
const longestDoubt = 5000

/** The customer's account without its secrets. */
export type Account = Omit<LoginRecord, 'sessionToken' | 'hlxGeoToken'>

/** `server`: it has pushed the end of the session, and not why. */
export type EndReason = 'customer' | 'inactivity' | 'sessionLimit' | 'expired' | 'suspended' | 'server' | 'otherTab'

/** What the session needs from the layers above. */
export const sessionInputs = {
  restore: async (_token: string): Promise<LoginRecord> => Promise.reject(new NoAnswerError('The app is starting')),
  keepAlive: async (_token: string): Promise<KeepAlive> => Promise.reject(new NoAnswerError('The app is starting')),
  logOut: async (_token: string): Promise<unknown> => undefined,
  /** For a session that no customer has ended: it was still stored at the start. */
  logOutStored: async (_token: string): Promise<unknown> => undefined,
  /** Both run in the action that changes the account. */
  onBegin(_how: { restored: boolean }): void {},
  onEnd(_reason: EndReason, _accountId: string): void {},
  /** Nobody returns: there is no stored session, or the server has refused it, for now or because it is over. */
  onNotRestored(_isOver: boolean): void {},
}

/**
 * Whose session this is. Nothing else writes the account, its token or the stored token.
 *
 * A visitor becomes a customer by `begin`, or returns with the stored session. Nobody returns while an entrance is open:
 * then only that login or registration leads on. A customer stays one until a logout, the server's word or another tab
 * ends it, and is never replaced by another customer.
 */
class Session {
  account: Account | null = null
  /** Empty for a visitor. Read it when a request is sent: each keep-alive can renew it. */
  token = ''
  /** The token of the login, which stays the same while it is renewed. Another tab may log the customer in again. */
  firstToken = ''
  geoToken = ''
  /** Incremented whenever a session begins or ends. */
  epoch = 0
  /** Replaced with the epoch. What a `WeakMap` holds under it is freed when the session ends. */
  key = {}

  private entrances: (() => boolean)[] = []
  private returning: Promise<void> | undefined = undefined
  private tryNow = () => {}
  private renewal: Promise<KeepAlive | undefined> | undefined = undefined
  /** The latest reading of the account, and what has changed while readings were on their way. */
  private reading: Promise<Account | undefined> | undefined = undefined
  private changes = new Set<Partial<Account>>()

  constructor() {
    makeAutoObservable<this, 'entrances' | 'returning' | 'tryNow' | 'renewal' | 'reading' | 'changes'>(
      this,
      {
        key: false,
        entrances: observableRef,
        returning: false,
        tryNow: false,
        renewal: false,
        reading: false,
        changes: false,
      },
      { autoBind: true },
    )
    otherTabs.listen(this.hear)
    reaction(
      () => this.isEntering,
      (isEntering) => isEntering || void this.resume(),
    )
  }

  get isLoggedIn(): boolean {
    return this.account !== null
  }

  /** Empty for a visitor. */
  get accountId(): string {
    return this.account ? String(this.account.accountId) : ''
  }

  get username(): string {
    return this.account?.username ?? ''
  }

  get currency(): string {
    return this.account?.accountBalance.currency ?? ''
  }

  /** A visitor is logging in or registering. */
  get isEntering(): boolean {
    return !this.account && this.entrances.some((isOpen) => isOpen())
  }

  /**
   * `isOpen` is observable, and true from the first view of a login or a registration to its last answer. The result
   * removes the entrance.
   */
  addEntrance(isOpen: () => boolean): () => void {
    this.entrances = [...this.entrances, isOpen]
    return () => runInAction(() => (this.entrances = this.entrances.filter((other) => other !== isOpen)))
  }

  // What belongs to a session

  /**
   * For requests that change something (loads use `Resource`): call `const isCurrent = session.mark()` first, and use the
   * reply only while `isCurrent()`, so that it never reaches the next customer.
   */
  mark(): () => boolean {
    const { epoch } = this
    return () => epoch === this.epoch
  }

  /** Runs the action after the delay, unless a login or logout comes first. */
  after(delay: number, action: () => void): void {
    const isCurrent = this.mark()
    setTimeout(() => isCurrent() && action(), delay)
  }

  /**
   * Sends a request of this session. One that was refused because its token had just been renewed goes out again, with
   * the new one. Every other refusal for the session reaches its caller only when the session is known to be alive, or
   * after the logout, unless that takes too long. `isRepeated`: refused again, it is refused for another reason, whatever
   * was renewed meanwhile.
   */
  async request<Reply>(ask: () => Promise<Reply>, isRepeated = false): Promise<Reply> {
    const { token } = this
    const isCurrent = this.mark()
    try {
      return await ask()
    } catch (error) {
      if (!token || refusalOf(error).code !== 'NOT_LOGGED_IN' || !isCurrent()) throw error
      const wasRenewed = await within(longestDoubt, this.checkToken(token))
      if (wasRenewed && isCurrent() && !isRepeated) return this.request(ask, true)
      throw error
    }
  }

  /** For a refused token: resolves with whether it was just renewed, or after finding out if the session is over. */
  private async checkToken(token: string): Promise<boolean> {
    // In another tab, or here, where it may still be on its way.
    await this.followOtherTabs()
    if (token === this.token) await this.renewal
    if (token !== this.token) return true
    await this.renew()
    return false
  }

  // Beginning

  /**
   * Begins the session of a login. False, and the server's session ends, if it is no longer wanted: the customer has
   * given up, or entered in another way. `prepare` loads what they should see from the first moment on.
   */
  async begin(login: LoginRecord, isWanted: () => boolean, prepare: () => Promise<unknown>): Promise<boolean> {
    const { sessionToken: token } = login
    const isOpen = () => !this.account && isWanted()
    if (isOpen()) await prepare()
    // Stored first, so that a reload goes on with whoever is shown as logged in.
    if (isOpen()) await storedSession.write({ token, accountId: String(login.accountId) })
    if (isOpen()) {
      this.accept(login, { restored: false }, token)
      return true
    }
    void storedSession.clear(token)
    this.logOut(token)
    return false
  }

  /**
   * Goes on with the stored session. Asks the server until it has said yes or no, unless somebody enters meanwhile. A
   * further call ends the pause between two attempts.
   */
  resume(): Promise<void> {
    this.tryNow()
    this.returning ??= this.askForReturn().finally(() => (this.returning = undefined))
    return this.returning
  }

  private async askForReturn(): Promise<void> {
    const backoff = new Backoff()
    let refused = ''
    while (!this.account && !this.isEntering) {
      const stored = await storedSession.find()
      // Another tab may have renewed the one that was refused.
      if (!stored || stored.token === refused) return sessionInputs.onNotRestored(refused !== '')
      try {
        const login = await sessionInputs.restore(stored.token)
        const latest = await storedSession.find()
        if (this.account || this.isEntering) return
        // Meanwhile it may have ended, or been renewed, here or in another tab.
        if (latest?.accountId !== stored.accountId) continue
        // Another tab may be renewing the token right now, so the one read here is not stored again.
        this.accept({ ...login, sessionToken: latest.token }, { restored: true }, latest.firstToken)
        if (latest.token === stored.token) void this.takeToken(login.sessionToken)
      } catch (error) {
        const { code } = refusalOf(error)
        devWarn('The session could not be restored', code)
        if (isDefiniteRefusal(error)) {
          sessionInputs.onNotRestored(false)
          // A server in trouble may give any reason with a 5xx, and a gateway a mere text.
          if (!mayBeTrouble(error)) return
        }
        if (code === 'NOT_LOGGED_IN') {
          refused = stored.token
          void storedSession.clear(refused)
        } else await this.pause(backoff.next())
      }
    }
  }

  private pause(delay: number): Promise<void> {
    return new Promise((resolve) => {
      const timer = setTimeout(resolve, delay)
      this.tryNow = () => (clearTimeout(timer), resolve())
    })
  }

  private accept(
    { sessionToken, hlxGeoToken = '', ...account }: LoginRecord,
    how: { restored: boolean },
    firstToken: string,
  ): void {
    runInAction(() => {
      this.change(account, sessionToken, hlxGeoToken, firstToken)
      sessionInputs.onBegin(how)
    })
    otherTabs.tell({ accountId: this.accountId, isOver: false })
  }

  // Going on

  /** Takes a change that the server has confirmed. No answer from before it will undo it. */
  update(change: Partial<Account>): void {
    if (!this.account) return
    Object.assign(this.account, change)
    for (const later of this.changes) Object.assign(later, change)
  }

  /**
   * Reads the account again. Resolves with it, or with undefined without an answer. Only the answer to the latest call
   * counts: call it after a change, and no answer from before the change will replace this one.
   */
  refresh(): Promise<Account | undefined> {
    const reading: Promise<Account | undefined> = this.read(() => reading === this.reading)
    this.reading = reading
    return reading
  }

  private async read(isLatest: () => boolean): Promise<Account | undefined> {
    const { token } = this
    if (!token) return undefined
    const isCurrent = this.mark()
    const later: Partial<Account> = {}
    this.changes.add(later)
    try {
      const { sessionToken, hlxGeoToken, ...account } = await this.request(() => sessionInputs.restore(this.token))
      if (!isCurrent()) return undefined
      if (!isLatest()) return await this.reading
      if (String(account.accountId) !== this.accountId)
        throw new NoAnswerError('The running session was answered with another account')
      // Not every server names the whole balance here.
      const accountBalance = { ...this.account?.accountBalance, ...account.accountBalance }
      runInAction(() => (this.account = { ...account, accountBalance, ...later }))
      // A keep-alive may have renewed the token meanwhile.
      if (token === this.token) await this.takeToken(sessionToken, hlxGeoToken)
      return (isCurrent() && this.account) || undefined
    } catch (error) {
      if (isCurrent()) devWarn('The account was not read again', error)
      return undefined
    } finally {
      this.changes.delete(later)
    }
  }

  /** Extends the session, or finds out that it is over. Once at a time for all tabs. Undefined without an answer. */
  renew(): Promise<KeepAlive | undefined> {
    this.renewal ??= afterOtherTabs('session', this.keepAlive).finally(() => (this.renewal = undefined))
    return this.renewal
  }

  private async keepAlive(): Promise<KeepAlive | undefined> {
    await this.followOtherTabs()
    const { token } = this
    // What the server says of a token tells nothing about the one of a later login, which another tab may have sent.
    const isCurrent = () => token === this.token
    if (!token) return undefined
    try {
      const reply = await sessionInputs.keepAlive(token)
      if (!isCurrent()) return undefined
      await this.takeToken(reply.sessionToken, reply.hlxGeoToken)
      return reply
    } catch (error) {
      const { code, value } = refusalOf(error)
      // Another tab may have renewed the token since, or this one may have been too busy to read it in time.
      await this.followOtherTabs()
      if (!isCurrent()) return undefined
      if (code === 'LOGIN_LIMIT_ERROR') void this.end('sessionLimit')
      else if (code === 'NOT_LOGGED_IN') void this.end('expired')
      else if (value.includes('AccountLockedException')) void this.end('suspended')
      return undefined
    }
  }

  /** The server refuses the earlier token once the new one is used, which is therefore stored first. */
  private async takeToken(token = '', geoToken = ''): Promise<void> {
    const { token: earlier } = this
    const isCurrent = () => [earlier, token].includes(this.token)
    const isNew = token !== '' && token !== earlier
    const { accountId, firstToken } = this
    const isStored = isNew && (await storedSession.replace({ token, accountId, firstToken }, isCurrent))
    if (!isCurrent()) return
    runInAction(() => {
      this.token = token || this.token
      this.geoToken = geoToken || this.geoToken
    })
    // Without it, another tab has just logged out or in, and whoever is there now must not be ended for this customer.
    if (isStored) otherTabs.tell({ accountId, isOver: false })
  }

  // Ending

  /**
   * Clears the customer from this device at once, whether or not the server can be reached. Resolves when the storage
   * is cleared too.
   */
  async end(reason: EndReason = 'customer'): Promise<void> {
    const { account, accountId, token } = this
    if (!account) return
    runInAction(() => {
      this.change(null, '', '', '')
      sessionInputs.onEnd(reason, accountId)
    })
    this.logOut(token)
    // What the server or the time ends, each tab finds out by itself, and says why.
    if (reason === 'customer') otherTabs.tell({ accountId, isOver: true })
    if (reason !== 'otherTab') await storedSession.clear()
  }

  /** Ends the stored session without asking anybody. False when there was none, or none was found in time. */
  async endStored(): Promise<boolean> {
    const stored = await storedSession.remove()
    if (stored) this.logOut(stored.token, sessionInputs.logOutStored)
    return stored !== undefined
  }

  private logOut(token: string, send = sessionInputs.logOut): void {
    send(token).catch((error: unknown) => devWarn('The logout request failed', refusalOf(error).code))
  }

  private change(account: Account | null, token: string, geoToken: string, firstToken: string): void {
    Object.assign(this, { account, token, geoToken, firstToken, key: {}, reading: undefined })
    this.epoch += 1
  }

  // The browser's other tabs, which share the stored session

  private hear({ accountId, isOver }: { accountId: string; isOver: boolean }): void {
    if (!this.account) return
    if (isOver === (accountId === this.accountId)) void this.end('otherTab')
    else if (!isOver) void this.followOtherTabs()
  }

  /** Takes the token that another tab has renewed. Another customer there ends this one's session here. */
  private async followOtherTabs(): Promise<void> {
    if (!otherTabs.exist || !this.account) return
    const isCurrent = this.mark()
    const stored = await storedSession.readChanged()
    if (!stored?.accountId || !isCurrent()) return
    const { token, firstToken } = stored
    if (stored.accountId === this.accountId) runInAction(() => Object.assign(this, { token, firstToken }))
    else void this.end('otherTab')
  }
}

export const session = new Session()
