import { makeAutoObservable, runInAction } from 'mobx'
import { sessionState } from '@/base/sessionState'
import { readStored } from '@/config/readStored'
import { refusalOf } from '@/core/errors'
import { apiService } from '@/net/apiService'
import { devWarn } from '@/platform/devWarn'
import { push } from '@/platform/push'
import { storage } from '@/platform/storage'

const permissionKey = 'notificationPermission'

type Inbox = Awaited<ReturnType<typeof apiService.chatLoad>>

/** How many messages the customer has not read, and whether they want notifications. */
export class InboxStore {
  /** Nothing until the inbox has been loaded. */
  unreadInboxMessagesCount: number | undefined = undefined
  /** Nothing until the customer has chosen; then their choice is obeyed. */
  private wantsNotifications: boolean | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  hasPermissions(): boolean {
    return this.wantsNotifications === true
  }

  get refusesNotifications(): boolean {
    return this.wantsNotifications === false
  }

  /** The system does not let the customer switch notifications on from within the app. */
  get notificationsDisabled(): boolean {
    return push.service.isBlocked()
  }

  async restoreChoice(): Promise<void> {
    const stored = await readStored(permissionKey)
    if (stored) runInAction(() => (this.wantsNotifications ??= stored === 'true'))
  }

  /** The system may still say no. */
  async updateNotificationSettings(flag: boolean): Promise<void> {
    const isOn = flag && (await push.service.requestPermission())
    runInAction(() => (this.wantsNotifications = isOn))
    try {
      await storage.setItem(permissionKey, String(isOn))
    } catch (error) {
      devWarn('The choice of notifications holds only until the app is closed', error)
    }
  }

  changeUnreadInboxMessagesCount(count: number | undefined): void {
    this.unreadInboxMessagesCount = count
  }

  /** Nothing when the operator did not answer; the count then stays. */
  async getMessages(): Promise<Inbox | undefined> {
    const isCurrent = sessionState.mark()
    try {
      const inbox = await apiService.chatLoad()
      if (!isCurrent()) return undefined
      this.changeUnreadInboxMessagesCount(inbox.unreadMessagesCount)
      return inbox
    } catch (error) {
      devWarn('The inbox stays as it was', refusalOf(error).code)
      return undefined
    }
  }

  forget(): void {
    this.unreadInboxMessagesCount = undefined
  }
}

export const inboxStore = new InboxStore()
