import { makeAutoObservable, runInAction } from 'mobx'
import { buildSettings } from '@/brand/buildSettings'
import { domainStore } from '@/config/domainStore'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { serverNow } from '@/core/serverTime'
import { session } from '@/core/session'
import { read } from '@/core/wire/readers'
import { apiService } from '@/net/apiService'
import { devWarn } from '@/platform/devWarn'
import { geoLocationProof, type DetectedPlace } from '@/platform/location/geoLocationProof'

export type ProofReason =
  | 'LOGIN'
  | 'LOGGED_IN'
  | 'RECOVERY'
  | 'FORCE_CHECK'
  | 'TIME_CHECK'
  | 'PLACE_BET'
  | 'FULL_CASHOUT'
  | 'PARTIAL_CASHOUT'
  | 'AUTO_CASHOUT'

/** The proof itself, or why there is none. */
type ProofOutcome = { status: 'success'; data: string } | { status: 'fail'; data: unknown }

const preCheckRetryDelay = 3000
/** A longer timer would fire at once. */
const longestTimer = 2 ** 31 - 1

/** Proves to the server that the device is in a permitted location. */
export class GeoComplyStore {
  /** The server approved the last proof, so it can be sent with bets and cash-outs. */
  inApprovedState = false
  lastBlackbox = ''
  private licence = ''
  private checks = 0
  private newestCheck = 0
  private recheck: ReturnType<typeof setTimeout> | undefined = undefined
  private preCheck: Promise<void> | undefined = undefined
  private preCheckRetry: ReturnType<typeof setTimeout> | undefined = undefined

  constructor(private locationModule = geoLocationProof) {
    makeAutoObservable<this, 'locationModule'>(this, { locationModule: false }, { autoBind: true })
  }

  get loading(): boolean {
    return this.checks > 0
  }

  /** Returns nothing while a developer has disabled the checks. */
  async getBlackBox(reason: ProofReason, userId = ''): Promise<ProofOutcome | undefined> {
    if (domainStore.disableGeocomply) return undefined
    const isCurrent = session.mark()
    const licence = await this.freshLicence()
    if (!licence) return { status: 'fail', data: 'License not available' }
    if (reason === 'PLACE_BET' && this.inApprovedState && this.lastBlackbox)
      return { status: 'success', data: this.lastBlackbox }

    const { accountId, geoToken } = session
    try {
      const proof = await this.locationModule.getLocationData({
        licence,
        userId: userId || accountId,
        geoToken,
        reason,
      })
      if (isCurrent()) runInAction(() => (this.lastBlackbox = proof))
      return { status: 'success', data: proof }
    } catch (error) {
      if (isCurrent()) this.dropApproval()
      return { status: 'fail', data: error }
    }
  }

  /** Has the server verify the device's location. Of overlapping checks the newest decides. */
  async callCheck(reason: ProofReason = 'TIME_CHECK'): Promise<void> {
    if (!session.isLoggedIn) return
    const isCurrent = session.mark()
    const check = ++this.newestCheck
    this.checks += 1
    const proof = await this.getBlackBox(reason)
    const nextTime = proof?.status === 'success' && isCurrent() ? await this.verifyProof(proof.data) : undefined
    runInAction(() => {
      this.checks -= 1
      if (proof?.status !== 'success' || !isCurrent() || check !== this.newestCheck) return
      this.inApprovedState = nextTime !== undefined
      this.checkAgain((read.time(nextTime) ?? 0) - serverNow())
    })
  }

  /**
   * Detects the jurisdiction before login. Resolves after the first attempt; a failed one is retried in the background.
   */
  geoComplyPreCheck(): Promise<void> {
    this.preCheck ??= this.detect().finally(() => (this.preCheck = undefined))
    return this.preCheck
  }

  reset(): void {
    clearTimeout(this.recheck)
    this.newestCheck += 1
    this.dropApproval()
  }

  private dropApproval(): void {
    this.lastBlackbox = ''
    this.inApprovedState = false
  }

  /** Falls back to the last licence when the server is unreachable. */
  private async freshLicence(): Promise<string> {
    try {
      const { license } = await apiService.getGeocomplyLicence()
      runInAction(() => (this.licence = license))
    } catch (error) {
      devWarn('No fresh licence for the location module', error)
    }
    return this.licence
  }

  /** When the server wants the next check; undefined when it refused. */
  private async verifyProof(proof: string): Promise<string | undefined> {
    try {
      return (await apiService.getGeocomplyCheck(proof)).nextLocationTime
    } catch (error) {
      devWarn('The location could not be checked', error)
      return undefined
    }
  }

  private checkAgain(delay: number): void {
    if (!(delay > 0)) return
    clearTimeout(this.recheck)
    this.recheck = setTimeout(() => void this.callCheck(), Math.min(delay, longestTimer))
  }

  private async detect(): Promise<void> {
    const {
      geolocationPreCheckUrl: url,
      geolocationPreCheckKey: key,
      geolocationPreCheckSecret: secret,
    } = buildSettings
    clearTimeout(this.preCheckRetry)
    if (jurisdictionStore.forcedLocation || !url || !key) return
    let place: DetectedPlace | undefined
    try {
      place = await this.locationModule.requestPreCheckLocation({ url, key, secret })
    } catch (error) {
      devWarn("The device's state could not be detected", error)
    }
    jurisdictionStore.setGeolocationError(!place)
    // A failed check says nothing about the location, so the jurisdiction stays.
    if (place) await jurisdictionStore.setLocation(place.userStateCode ?? '', place.userCountryCode ?? '')
    else this.preCheckRetry = setTimeout(() => void this.geoComplyPreCheck(), preCheckRetryDelay)
  }
}

export const geoComplyStore = new GeoComplyStore()
