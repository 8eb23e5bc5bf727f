import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { sessionState } from '@/base/sessionState'
import { registrationStore } from '@/registration/store/registrationStore'
import { accountStore } from '@/session/account/accountStore'

class SupportChatStore {
  open = false
  /** The customer at the last start, for the providers that prefill a form. */
  name: string | undefined = undefined
  email: string | undefined = undefined

  constructor() {
    makeAutoObservable(this, { isAvailable: false }, { autoBind: true })
  }

  /** Five9 needs both its switch and its tenant. */
  get isAvailable(): boolean {
    const hasFive9 = Globals.Features('livechat.five9.enabled') && Globals.Features('livechat.five9.tenant')
    return Boolean(Globals.Features('adaChatKey') || hasFive9 || Globals.Features('livechat.zendesk.key'))
  }

  async startChat(): Promise<void> {
    if (!this.isAvailable) return
    if (sessionState.isLoggedIn) await registrationStore.getRegisterationDetails()
    runInAction(() => {
      this.name = accountStore.account?.username
      this.email = registrationStore.registerationDetails?.contactDetails?.email1
      this.open = true
    })
  }

  onClose(): void {
    this.open = false
  }

  /** A conversation may hold personal details, so it ends with the session. */
  forgetCustomer(): void {
    this.open = false
    this.name = this.email = undefined
  }
}

export const supportChatStore = new SupportChatStore()
