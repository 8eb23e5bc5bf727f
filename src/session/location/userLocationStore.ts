import { makeAutoObservable, runInAction } from 'mobx'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { readStored } from '@/config/readStored'
import { devWarn } from '@/platform/devWarn'
import { location } from '@/platform/location/location'
import { storage } from '@/platform/storage'
import { stateAt } from './stateAt'

/** The jurisdiction store reads it at the next start. */
const locationKey = 'userLocation'

/** Which of the brand's states the customer is in, detected or picked. */
class UserLocationStore {
  /** The state's code; empty while unknown. */
  location = jurisdictionStore.location
  showLocationPicker = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** The stored state, else the one at the device's position. */
  async getLocation(): Promise<void> {
    const known = await readStored(locationKey)
    const code = known || (await this.findState())
    runInAction(() => (this.location = code))
  }

  /** Asks the customer only when the state can't be determined otherwise. */
  async setLocation(): Promise<void> {
    await this.getLocation()
    if (!this.location) this.openLocationModal()
  }

  /** The app restarts in the picked state. */
  async setModalLocation(code: string): Promise<void> {
    this.location = code
    this.showLocationPicker = false
    await jurisdictionStore.pickLocation(code)
  }

  openLocationModal(closeOther?: () => void): void {
    closeOther?.()
    this.showLocationPicker = true
  }

  closeLocationModal(): void {
    this.showLocationPicker = false
  }

  private async findState(): Promise<string> {
    try {
      const code = await stateAt(await location.position())
      if (code) await storage.setItem(locationKey, code)
      return code
    } catch (error) {
      devWarn('The state could not be detected', error)
      return ''
    }
  }
}

export const userLocationStore = new UserLocationStore()
