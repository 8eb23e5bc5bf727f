import { makeAutoObservable } from 'mobx'

/** Who is logged in, as far as every room may know. The account store alone writes it. */
export class SessionState {
  /** Empty while nobody is logged in. */
  sessionToken = ''
  hlxGeoToken = ''
  accountId = ''
  currency = ''
  /** Grows whenever an account comes or goes. */
  epoch = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isLoggedIn(): boolean {
    return this.accountId !== ''
  }

  set(facts: Partial<Pick<SessionState, 'sessionToken' | 'hlxGeoToken' | 'accountId' | 'currency'>>): void {
    if (facts.accountId !== undefined && facts.accountId !== this.accountId) this.epoch += 1
    Object.assign(this, facts)
  }

  /**
   * For answers that may come late: `const isCurrent = sessionState.mark()` before the request, and what it brings
   * counts only while `isCurrent()`. Nobody gets to see anything of the customer before.
   */
  mark(): () => boolean {
    const { epoch } = this
    return () => epoch === this.epoch
  }

  clear(): void {
    this.set({ sessionToken: '', hlxGeoToken: '', accountId: '', currency: '' })
  }
}

export const sessionState = new SessionState()
