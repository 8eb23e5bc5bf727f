import { makeAutoObservable, runInAction } from 'mobx'
import { readStored } from '@/config/readStored'
import { session } from '@/core/session'
import { storedSession } from '@/core/storedSession'
import { within } from '@/core/within'

/** Names of the strips that stand under the header. */
export const STRIPS_KEY = 'HEADER_STRIPS'

/** After this long without a reply, the customer can log in manually. */
const maxWait = 4000

/**
 * A stored session will most likely be restored in a moment. The shell reserves the customer's space until then, to
 * avoid layout shift.
 */
export class ExpectedCustomer {
  isExpected = false
  /** Those of the last visit. They come back late, and would push the first page down. */
  strips = ''
  private isSettled = false

  constructor(private stored: Pick<typeof storedSession, 'read'> = storedSession) {
    makeAutoObservable<this, 'stored' | 'isSettled'>(this, { stored: false, isSettled: false }, { autoBind: true })
  }

  /** Resolves to the stored session token. */
  async look(): Promise<string> {
    const [{ token } = { token: '' }, strips] = await Promise.all([this.stored.read(), readStored(STRIPS_KEY)])
    if (!this.isSettled)
      runInAction(() => {
        this.isExpected = token !== ''
        this.strips = token && strips
      })
    return token
  }

  releaseStrips(): void {
    this.strips = ''
  }

  /** `known` resolves when the session restore has succeeded or failed. */
  async waitFor(known: Promise<unknown>): Promise<void> {
    await within(maxWait, known)
    this.isSettled = true
    runInAction(() => {
      this.isExpected = false
      if (!session.isLoggedIn) this.strips = ''
    })
  }
}

export const expectedCustomer = new ExpectedCustomer()
