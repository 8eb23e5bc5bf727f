import { makeAutoObservable } from 'mobx'

/** The session as visible to all layers. Only the account store writes it. */
class SessionState {
  /** Empty while logged out. */
  sessionToken = ''
  hlxGeoToken = ''
  accountId = ''
  currency = ''
  /** Incremented on every login and logout. */
  epoch = 0
  /** Replaced with the epoch. What a `WeakMap` holds under it is freed when the session ends. */
  key = {}

  constructor() {
    makeAutoObservable(this, { key: false }, { autoBind: true })
  }

  get isLoggedIn(): boolean {
    return this.accountId !== ''
  }

  set(facts: Partial<Pick<SessionState, 'sessionToken' | 'hlxGeoToken' | 'accountId' | 'currency'>>): void {
    if (facts.accountId !== undefined && facts.accountId !== this.accountId) {
      this.epoch += 1
      this.key = {}
    }
    Object.assign(this, facts)
  }

  /**
   * For requests that change something (loads use `Resource`): call `const isCurrent = sessionState.mark()` first, and
   * use the reply only while `isCurrent()`, so that it never reaches the next customer.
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

  clear(): void {
    this.set({ sessionToken: '', hlxGeoToken: '', accountId: '', currency: '' })
  }
}

export const sessionState = new SessionState()
