import { makeAutoObservable, runInAction, when } from 'mobx'
import { Globals } from '@/base/Globals'
import { readStored } from '@/config/readStored'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { writeStored } from '@/config/writeStored'
import { session } from '@/core/session'
import { registrationProgress } from '@/session/account/registrationProgress'

const key = LOCAL_STORAGE_KEYS.FIT_TO_PLAY_ACCEPTED

/** Asks customers to declare that they are fit to play, once after each login. */
class FitToPlayStore {
  isModalVisible = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** After a login the declaration is always required, after a restored session only if it was never given. */
  async ask({ restored }: { restored: boolean }): Promise<void> {
    const isCurrent = session.mark()
    // The customer's own settings, which may ask for it, can come after the login.
    await when(() => Globals.Features('login.twoStepLogin') === true || !isCurrent())
    const isGiven = restored && (await readStored(key)) === 'true'
    if (!isCurrent() || isGiven) return
    runInAction(() => (this.isModalVisible = true))
    if (!restored) await writeStored(key, 'false')
  }

  async onContinue(): Promise<void> {
    this.isModalVisible = false
    // One that is not stored will be asked for again.
    if (await writeStored(key, 'true')) void registrationProgress.automaticKycCheck()
  }

  close(): void {
    this.isModalVisible = false
    void session.end()
  }

  hide(): void {
    this.isModalVisible = false
  }
}

export const fitToPlayStore = new FitToPlayStore()
