import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { readStored } from '@/config/readStored'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { endSession } from '@/session/sessionHooks'

const key = LOCAL_STORAGE_KEYS.FIT_TO_PLAY_ACCEPTED

/** Asks customers to declare that they are fit to play, once after each login. */
class FitToPlayStore {
  isModalVisible = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** After a login the declaration is always required. */
  async ask(): Promise<void> {
    if (!Globals.Features('login.twoStepLogin')) return
    this.isModalVisible = true
    await storage.setItem(key, 'false')
  }

  /** After a session restore it is required only if it was never given. */
  async askAgain(): Promise<void> {
    if (!Globals.Features('login.twoStepLogin')) return
    const isGiven = (await readStored(key)) === 'true'
    if (!isGiven && accountStore.account) runInAction(() => (this.isModalVisible = true))
  }

  async onContinue(): Promise<void> {
    this.isModalVisible = false
    try {
      await storage.setItem(key, 'true')
    } catch (error) {
      devWarn('The declaration could not be stored and will be asked for again', error)
      return
    }
    registrationProgress.automaticKycCheck()
  }

  close(): void {
    this.isModalVisible = false
    endSession('customer')
  }

  hide(): void {
    this.isModalVisible = false
  }
}

export const fitToPlayStore = new FitToPlayStore()
