import { makeAutoObservable, runInAction } from 'mobx'
import { storedSession } from '@/core/storedSession'
import { within } from '@/core/within'

/** After this long without a reply, the customer can log in manually. */
const maxWait = 4000

/**
 * A stored session will most likely be restored in a moment. The shell reserves the customer's space until then, to
 * avoid layout shift.
 */
export class ExpectedCustomer {
  isExpected = false
  private isSettled = false

  constructor(private stored: Pick<typeof storedSession, 'read'> = storedSession) {
    makeAutoObservable<this, 'stored' | 'isSettled'>(this, { stored: false, isSettled: false }, { autoBind: true })
  }

  /** Resolves to the stored session token. */
  async look(): Promise<string> {
    const { token } = (await this.stored.read()) ?? { token: '' }
    if (!this.isSettled) runInAction(() => (this.isExpected = token !== ''))
    return token
  }

  /** `known` resolves when the session restore has succeeded or failed. */
  async waitFor(known: Promise<unknown>): Promise<void> {
    await within(maxWait, known)
    this.isSettled = true
    runInAction(() => (this.isExpected = false))
  }
}

export const expectedCustomer = new ExpectedCustomer()
