import { Resource } from '@/base/Resource'
import { session } from '@/core/session'
import type { AccountMessage } from '@/net/replies/session'
import { accountApi, accountClassicApi } from '@/net/requests/account'
import { devWarn } from '@/platform/devWarn'

export const newestFirst = (messages: readonly AccountMessage[]) =>
  [...messages].sort((a, b) => Number(b.timeStamp) - Number(a.timeStamp))

/** The account's notifications. The inbox list is in `inboxStore`, because the app header needs its unread count. */
class MessagesStore {
  readonly notifications = new Resource(async () => {
    const { Result } = await accountClassicApi.chatLoad(session.accountId)
    return newestFirst(Result.chatHistory ?? [])
  })

  /** False if the server did not confirm it. The message then stays unread, so there is nothing more to report. */
  async markAsRead(id: AccountMessage['id']): Promise<boolean> {
    try {
      await accountApi.markMessagesAsRead(id)
      return true
    } catch (error) {
      devWarn('A message was not marked as read', error)
      return false
    }
  }
}

export const messagesStore = new MessagesStore()
