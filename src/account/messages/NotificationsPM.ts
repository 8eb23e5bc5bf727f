import type { AccountMessage } from '@/net/replies/session'
import { inboxStore } from '@/session/account/inboxStore'
import { messagesStore } from './messagesStore'

export class NotificationsPM {
  readonly messages = messagesStore.notifications

  /** `presenter` calls this when the screen opens, and again whenever the customer returns to it. */
  async fetch(): Promise<void> {
    await this.messages.load()
  }

  async markMessageAsRead(id: AccountMessage['id']): Promise<void> {
    // The inbox lists the same messages, and its unread count shows in the app header.
    if (await messagesStore.markAsRead(id)) await Promise.all([this.fetch(), inboxStore.getMessages()])
  }
}
