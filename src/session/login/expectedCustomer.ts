import { makeAutoObservable, runInAction } from 'mobx'
import { within } from '@/base/within'
import { storedSession } from './storedSession'

/** After this long without a reply, the customer can log in manually. */
const maxWait = 4000

/**
 * A stored session will most likely be restored in a moment. The shell reserves the customer's space until then, to
 * avoid layout shift.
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

  /** `known` resolves when the session restore has succeeded or failed. */
  async waitFor(known: Promise<unknown>): Promise<void> {
    await within(maxWait, known)
    this.isSettled = true
    runInAction(() => (this.isExpected = false))
  }
}

export const expectedCustomer = new ExpectedCustomer()
