import { makeAutoObservable } from 'mobx'

/** Who is logged in, as far as every room may know. The account store alone writes it. */
export class SessionState {
  /** Empty while nobody is logged in. */
  sessionToken = ''
  hlxGeoToken = ''
  accountId = ''
  currency = ''

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isLoggedIn(): boolean {
    return this.accountId !== ''
  }

  set(facts: Partial<Pick<SessionState, 'sessionToken' | 'hlxGeoToken' | 'accountId' | 'currency'>>): void {
    Object.assign(this, facts)
  }

  clear(): void {
    this.set({ sessionToken: '', hlxGeoToken: '', accountId: '', currency: '' })
  }
}

export const sessionState = new SessionState()
