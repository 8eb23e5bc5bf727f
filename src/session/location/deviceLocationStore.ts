import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { isRecord } from '@/config/mergeLayers'
import { readStored } from '@/config/readStored'
import { parseJson } from '@/core/wire/parseJson'
import { devWarn } from '@/platform/devWarn'
import { location } from '@/platform/location/location'
import { storage } from '@/platform/storage'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'

const resultKey = '@LocationData'
const day = 86_400_000
/** A position up to a second old is reused. */
const freshness = 1000

/** Whether the device is in a country that the brand's theme allows. The result is cached for a day. */
export class DeviceLocationStore {
  isLocationValid = false
  checkingLocation = false
  error = ''
  /** The server decides who may bet; this check never blocks the app. */
  readonly isLocationModalVisible: boolean = false

  constructor(private allowedCountries = () => desiredSkinTheme.locations ?? []) {
    makeAutoObservable<this, 'allowedCountries'>(this, { allowedCountries: false }, { autoBind: true })
  }

  /** Does not ask for the position when there is no country list to compare it with. */
  async handleUserLocation(): Promise<void> {
    if (!this.allowedCountries().length) return
    this.set({ checkingLocation: true, error: '' })
    try {
      const isLocationValid = (await this.storedResult()) ?? (await this.isInAllowedCountry())
      if (isLocationValid === undefined) return
      this.set({ isLocationValid })
      await storage.setItem(resultKey, JSON.stringify({ isValid: isLocationValid, timestamp: String(Date.now()) }))
    } catch (error) {
      const { message } = error as Partial<Error>
      devWarn('The country of the device is not known', message)
      this.set({ error: message || 'Error retrieving user location' })
    } finally {
      this.set({ checkingLocation: false })
    }
  }

  private async storedResult(): Promise<boolean | undefined> {
    const result = parseJson(await readStored(resultKey))
    if (!isRecord(result) || !(Number(result.timestamp) > Date.now() - day)) return undefined
    return result.isValid === true
  }

  /** Undefined when the customer denies permission or the country can't be determined. */
  private async isInAllowedCountry(): Promise<boolean | undefined> {
    const isGranted = await location.requestPermission({
      title: 'Access Fine Location',
      message: 'We would like to access your location',
      buttonPositive: Globals.translate('forms.ok'),
    })
    if (!isGranted) return undefined
    const place = await location.position(freshness)
    const country = await location.countryOf(place).catch(() => {
      throw new Error('Failed retrieving user location data')
    })
    return country === undefined ? undefined : this.allowedCountries().includes(country)
  }

  private set(state: Partial<Pick<DeviceLocationStore, 'isLocationValid' | 'checkingLocation' | 'error'>>): void {
    runInAction(() => Object.assign(this, state))
  }
}

export const deviceLocationStore = new DeviceLocationStore()
