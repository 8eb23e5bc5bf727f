import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { readStored } from '@/config/readStored'
import { writeStored } from '@/config/writeStored'
import { session } from '@/core/session'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { registrationProgress, UNVERIFIED_STATUS } from './registrationProgress'

type Strip = 'verify' | 'banner'

const storageKey = 'HEADER_STRIPS'

/**
 * The two strips under the header, for what a registration still lacks. One that comes late would push the page down, so
 * those of the last visit keep their place from the start until the server has told whether they are still needed.
 */
export class HeaderStrips {
  private ofLastVisit = ''
  private readonly shown = new Set<Strip>()

  constructor() {
    makeAutoObservable<this, 'shown'>(this, { shown: false }, { autoBind: true })
  }

  async read(): Promise<void> {
    const names = await readStored(storageKey)
    runInAction(() => (this.ofLastVisit = names))
  }

  private get kept(): string {
    return session.isLoggedIn || expectedCustomer.isExpected ? this.ofLastVisit : ''
  }

  get verify(): 'open' | 'kept' | 'none' {
    const isNeeded =
      registrationProgress.registrationStatus === UNVERIFIED_STATUS &&
      Globals.Features('registration.verifyNow') === true
    if (!(this.kept ? this.kept.includes('verify') : isNeeded)) return 'none'
    return isNeeded ? 'open' : 'kept'
  }

  get banner(): 'open' | 'kept' | 'none' {
    const { isBannerOpen, awaitsBanner, updateRegistration, unVerifiedEmailStatus, awaitsSteps } = registrationProgress
    // Only a quick registration leaves more than these for later.
    const isUnfinished = updateRegistration || unVerifiedEmailStatus || awaitsSteps
    if (isBannerOpen && (isUnfinished || Globals.Features('registration.quickReg'))) return 'open'
    return awaitsBanner || this.kept.includes('banner') ? 'kept' : 'none'
  }

  /** Notes a strip that has come, for the next start, until the returned function runs. */
  note(name: Strip): () => void {
    this.shown.add(name)
    this.store()
    return () => {
      this.shown.delete(name)
      this.store()
    }
  }

  /** The server has told which strips are still needed. */
  release(): void {
    this.ofLastVisit = ''
    this.store()
  }

  private store(): void {
    void writeStored(storageKey, [...this.shown].join())
  }
}

export const headerStrips = new HeaderStrips()
