import { makeAutoObservable, runInAction } from 'mobx'
import { Resource } from '@/base/Resource'
import { readStored } from '@/config/readStored'
import { writeStored } from '@/config/writeStored'
import { apiService } from '@/net/apiService'
import { push } from '@/platform/push'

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
    await writeStored(permissionKey, String(isOn))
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
