import { pushNotificationStore } from '@/app/push/pushNotificationStore'
import { deepLinkHandler } from '@/base/deepLinkHandler'

let messages: Promise<void> | undefined

/** Links and push messages may open pages, so they wait until the shell is mounted and the session is known. */
export function followOutsideLinks(sessionIsKnown: Promise<unknown>): void {
  deepLinkHandler.forgetLastLink()
  deepLinkHandler.addLinkings(sessionIsKnown)
  messages ??= sessionIsKnown.then(pushNotificationStore.listen)
}
