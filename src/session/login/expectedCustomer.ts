import { makeAutoObservable, runInAction } from 'mobx'
import { sessionState } from '@/base/sessionState'
import { within } from '@/base/within'
import { readStored } from '@/config/readStored'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'
import { storedSession } from './storedSession'

const stripKey = 'HEADER_STRIP'

/** After this long without a reply, the customer can log in manually. */
const maxWait = 4000

/**
 * A stored session will most likely be restored in a moment. The shell reserves the customer's space until then, to
 * avoid layout shift.
 */
export class ExpectedCustomer {
  isExpected = false
  /** What stood under the header at the last visit. It comes back late, and would push the first page down. */
  strip = ''
  private isSettled = false

  constructor(private session: Pick<typeof storedSession, 'read'> = storedSession) {
    makeAutoObservable<this, 'session' | 'isSettled'>(this, { session: false, isSettled: false }, { autoBind: true })
  }

  async look(): Promise<void> {
    const token = await this.session.read()
    const strip = await readStored(stripKey)
    if (this.isSettled) return
    runInAction(() => {
      this.isExpected = token !== ''
      this.strip = token && strip
    })
  }

  /** The server has told whether the strip is still needed. */
  releaseStrip(): void {
    this.strip = ''
  }

  /** For the next start. */
  noteStrip(strip: 'verify' | 'banner' | ''): void {
    storage.setItem(stripKey, strip).catch((error: unknown) => devWarn('The strip is not remembered', error))
  }

  /** `known` resolves when the session restore has succeeded or failed. */
  async waitFor(known: Promise<unknown>): Promise<void> {
    await within(maxWait, known)
    this.isSettled = true
    runInAction(() => {
      this.isExpected = false
      if (!sessionState.isLoggedIn) this.strip = ''
    })
  }
}

export const expectedCustomer = new ExpectedCustomer()
