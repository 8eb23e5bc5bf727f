import { makeAutoObservable } from 'mobx'
import { appStatusStore } from '@/base/appStatusStore'
import { loginStore } from '@/session/login/loginStore'
import { credentialsUnlock, unlock } from './selectorLock'

export class EnvSelectorLoginPM {
  username = ''
  password = ''

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isModalVisible(): boolean {
    return loginStore.showEnvSelectorLoginModal
  }

  updateUserNameText(text: string): void {
    this.username = text
  }

  updatePassword(text: string): void {
    this.password = text
  }

  /** Wrong credentials get no feedback. */
  login(): void {
    if (!credentialsUnlock(this.username, this.password)) return
    unlock()
    this.leave()
  }

  /** Without the selector, whose closing does the same, a tester's override of maintenance ends here. */
  closeModal(): void {
    this.leave()
    appStatusStore.setOverrideMaintenanceMode(false)
  }

  private leave(): void {
    loginStore.toggleEnvSelectorLoginModal(false)
    appStatusStore.setEnvSelectorState(false)
  }
}
