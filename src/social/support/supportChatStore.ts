/*
 * Holds whether the support chat is open, and gives its pages the customer's details. `startChat`
 * opens the chat at once and, for a logged-in customer, asks for the registration details, while
 * `knowsCustomer` tells the page whether to wait for them. Name and email are read from their own
 * stores each time, so no copy is kept here.
 */
import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import { registrationStore } from '@/registration/store/registrationStore'
import { accountStore } from '@/session/account/accountStore'

class SupportChatStore {
  open = false

  constructor() {
    makeAutoObservable(this, { isAvailable: false }, { autoBind: true })
  }

  /** Five9 needs both its switch and its tenant. */
  get isAvailable(): boolean {
    const hasFive9 = Globals.Features('livechat.five9.enabled') && Globals.Features('livechat.five9.tenant')
    return Boolean(Globals.Features('adaChatKey') || hasFive9 || Globals.Features('livechat.zendesk.key'))
  }

  /** For the providers that prefill a form. */
  get name(): string | undefined {
    return accountStore.account?.username
  }

  get email(): string | undefined {
    return registrationStore.registerationDetails?.contactDetails?.email1
  }

  /** False while the email address may still arrive. */
  get knowsCustomer(): boolean {
    const { value, isLoading } = registrationStore.record
    // A request that ends without a value counts as known too, so the chat then opens without the
    // email address.
    return !session.isLoggedIn || value !== undefined || !isLoading
  }

  startChat(): void {
    if (!this.isAvailable) return
    this.open = true
    if (session.isLoggedIn) void registrationStore.getRegisterationDetails()
  }

  onClose(): void {
    this.open = false
  }
}

export const supportChatStore = new SupportChatStore()
