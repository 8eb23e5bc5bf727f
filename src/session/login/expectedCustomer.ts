import { makeAutoObservable, runInAction } from 'mobx'
import { storedSession } from './storedSession'

/** After so long without an answer the customer can log in anew. */
const maxWait = 4000

/**
 * This device holds a session, so its customer most likely is logged in again in a moment. The frame keeps their place
 * until that is known, and nothing jumps.
 */
export class ExpectedCustomer {
  isExpected = false
  private isSettled = false

  constructor(private session: Pick<typeof storedSession, 'read'> = storedSession) {
    makeAutoObservable<this, 'session' | 'isSettled'>(this, { session: false, isSettled: false }, { autoBind: true })
  }

  async look(): Promise<void> {
    const token = await this.session.read()
    if (!this.isSettled) runInAction(() => (this.isExpected = token !== ''))
  }

  /** `known` resolves when the session has been taken up again, or can't be. */
  async waitFor(known: Promise<unknown>): Promise<void> {
    let timer: ReturnType<typeof setTimeout> | undefined
    await Promise.race([known, new Promise((resolve) => (timer = setTimeout(resolve, maxWait)))])
    clearTimeout(timer)
    this.isSettled = true
    runInAction(() => (this.isExpected = false))
  }
}

export const expectedCustomer = new ExpectedCustomer()
