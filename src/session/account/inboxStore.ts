import { makeAutoObservable, runInAction } from 'mobx'
import { Resource } from '@/base/Resource'
import { readStored } from '@/config/readStored'
import { apiService } from '@/net/apiService'
import { devWarn } from '@/platform/devWarn'
import { push } from '@/platform/push'
import { storage } from '@/platform/storage'

const permissionKey = 'notificationPermission'

/** The unread message count and the notification preference. */
class InboxStore {
  readonly inbox = new Resource(() => apiService.chatLoad())
  /** Undefined until the customer has chosen. */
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

  /** The system does not allow enabling notifications from within the app. */
  get notificationsDisabled(): boolean {
    return push.service.isBlocked()
  }

  async restoreChoice(): Promise<void> {
    const stored = await readStored(permissionKey)
    if (stored) runInAction(() => (this.wantsNotifications ??= stored === 'true'))
  }

  /** The system may still deny it. */
  async updateNotificationSettings(flag: boolean): Promise<void> {
    const isOn = flag && (await push.service.requestPermission())
    runInAction(() => (this.wantsNotifications = isOn))
    try {
      await storage.setItem(permissionKey, String(isOn))
    } catch (error) {
      devWarn('The choice of notifications holds only until the app is closed', error)
    }
  }

  /** Undefined until the inbox has been loaded. */
  get unreadInboxMessagesCount(): number | undefined {
    return this.inbox.value?.unreadMessagesCount
  }

  async getMessages(): Promise<void> {
    await this.inbox.load()
  }
}

export const inboxStore = new InboxStore()
