/*
 * Holds the state of the inbox screen: which messages are open and which one is being marked as
 * read. The messages themselves stay in the shared inbox store, so a reload there shows here too.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import type { AccountMessage } from '@/net/replies/session'
import { inboxStore } from '@/session/account/inboxStore'
import { displayTime } from '@/ui/format/displayTime'
import { messagesStore, newestFirst } from './messagesStore'

type MessageId = AccountMessage['id']

export class MessagesPM {
  readonly inbox = inboxStore.inbox
  openMessages: MessageId[] = []
  /** The message that is being marked as read. */
  markedMessageId: MessageId | undefined = undefined

  constructor() {
    // `autoBind` lets methods be passed on without losing `this`.
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get messages(): readonly AccountMessage[] {
    // Before the first load there is no value, and the list is empty.
    const messages = this.inbox.value?.chatMessageHistory ?? []
    return Globals.Features('messages.orderDescending') ? newestFirst(messages) : messages
  }

  fetch(): Promise<void> {
    return inboxStore.getMessages()
  }

  async toggleMessage({ id, read }: AccountMessage): Promise<void> {
    const isOpen = this.openMessages.includes(id)
    this.openMessages = isOpen ? this.openMessages.filter((other) => other !== id) : [...this.openMessages, id]
    // Marking follows the unread state, not whether the message was opened or closed.
    if (!read) await this.markAsMessageRead(id)
  }

  formatDate(timeStamp: number | string): string {
    return displayTime(Number(timeStamp)).format('MM/DD/YYYY @ h:mm A')
  }

  private async markAsMessageRead(id: MessageId): Promise<void> {
    this.markedMessageId = id
    // Also reloads after a failure: the request may have arrived although its reply did not.
    await messagesStore.markAsRead(id)
    await this.fetch()
    // If another message was pressed meanwhile, the mark belongs to that one and stays.
    if (this.markedMessageId === id) runInAction(() => (this.markedMessageId = undefined))
  }
}
