import { makeAutoObservable, runInAction } from 'mobx'
import { devWarn } from '@/platform/devWarn'
import { restart } from '@/platform/restart'
import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'
import type { AllowedCountries, JurisdictionRecord, SkinProps } from './brandTypes'
import { readStored } from './readStored'
import { skinRegistry } from './skinRegistry'

const detectedKey = 'userLocation'
const forcedKey = 'forcedUserLocation'
const usernameKey = 'switchUsername'
const passwordKey = 'switchPassword'
const transferredKeys = [usernameKey, passwordKey]

interface TransferredUser {
  username: string
  password: string
}

async function transferUser({ username, password }: TransferredUser): Promise<void> {
  try {
    await Promise.all([secureStorage.setItem(usernameKey, username), secureStorage.setItem(passwordKey, password)])
  } catch {
    devWarn('Credentials can not be carried across the restart, the customer logs in again')
  }
}

/** The jurisdiction that this process runs in. It changes only by a restart. */
export class JurisdictionStore {
  /** Pinned by a login, a registration or a tester; overrides the detected one. */
  forcedLocation = ''
  detectedLocation = ''
  availableLocations: JurisdictionRecord[] = []
  allowedCountries: AllowedCountries = { codes: [], fallback: '' }
  /** The last check of the device's location failed. */
  geolocationError = false
  /** A change has begun; no other may race it before the restart. */
  private inProgress = false

  constructor(private restartApp = restart) {
    makeAutoObservable<this, 'restartApp'>(this, { restartApp: false }, { autoBind: true })
  }

  get location(): string {
    return this.forcedLocation || this.detectedLocation
  }

  /** Called once, before anything reads configuration, features, variables or translations. */
  async init(skin: SkinProps): Promise<void> {
    const [forced, detected] = await Promise.all([readStored(forcedKey), readStored(detectedKey)])
    runInAction(() => {
      this.availableLocations = skin.config.locations ?? []
      this.allowedCountries = skin.config.allowedCountries ?? { codes: [], fallback: '' }
      this.forcedLocation = forced
      this.detectedLocation = detected || (this.availableLocations[0]?.code ?? '')
    })
    skinRegistry.init(skin, this.location)
  }

  /** The jurisdiction for a detected country and state; empty when the brand does not operate there. */
  findLocation(country: string, code: string): string {
    const exact = this.availableLocations.find((place) => place.code === code && place.country === country)
    if (exact) return exact.code
    const first = this.availableLocations[0]
    if (first && this.allowedCountries.codes.includes(country)) return first.code
    return this.allowedCountries.fallback
  }

  /** Applies a detected location, and restarts when it is in another jurisdiction. */
  async setLocation(code: string, country: string): Promise<void> {
    const found = this.findLocation(country, code)
    // Never switch to "not found": the next start would detect the same and restart forever.
    if (this.forcedLocation || this.inProgress || !found || found === this.location) return
    await this.change(() => storage.setItem(detectedKey, found), true)
  }

  /** The customer's own choice. It replaces a pinned one and lasts until the device is detected elsewhere. */
  async pickLocation(code: string): Promise<void> {
    if (this.inProgress) return
    const store = async () =>
      void (await Promise.all([storage.setItem(detectedKey, code), storage.removeItem(forcedKey)]))
    await this.change(store, true)
  }

  /**
   * Pins a jurisdiction; credentials passed with it survive the restart. Returns false, changing nothing, when another
   * change is in progress or the choice could not be stored.
   */
  async forceLocation(code: string, restartAfter = true, username = '', password = ''): Promise<boolean> {
    if (this.inProgress) return false
    return this.change(async () => {
      await storage.setItem(forcedKey, code)
      if (username && password) await transferUser({ username, password })
    }, restartAfter)
  }

  /** Pins the jurisdiction that the customer logged in or registered in. */
  async forceCurrentLocation(): Promise<void> {
    const code = this.location
    if (!code || !(await this.forceLocation(code, false))) return
    runInAction(() => (this.forcedLocation = code))
  }

  /** The credentials saved before the last restart; readable once. */
  async getStoredUser(): Promise<TransferredUser | undefined> {
    try {
      const [username, password] = await Promise.all(transferredKeys.map((key) => secureStorage.getItem(key)))
      if (!username && !password) return undefined
      await Promise.all(transferredKeys.map((key) => secureStorage.removeItem(key)))
      return username && password ? { username, password } : undefined
    } catch {
      devWarn('Carried credentials are lost, the customer logs in by hand')
      return undefined
    }
  }

  setGeolocationError(flag: boolean): void {
    this.geolocationError = flag
  }

  /** Stores first, then restarts. An unstored choice would be made again at every start, in an endless loop. */
  private async change(store: () => Promise<void>, restartAfter: boolean): Promise<boolean> {
    this.inProgress = true
    try {
      await store()
    } catch (error) {
      devWarn('The jurisdiction could not be stored', error)
      runInAction(() => (this.inProgress = false))
      return false
    }
    if (restartAfter) this.restartApp()
    else runInAction(() => (this.inProgress = false))
    return true
  }
}

export const jurisdictionStore = new JurisdictionStore()
