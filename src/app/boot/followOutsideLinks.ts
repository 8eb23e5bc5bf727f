import { pushNotificationStore } from '@/app/push/pushNotificationStore'
import { deepLinkHandler } from '@/base/deepLinkHandler'

let messages: Promise<void> | undefined

/** Links and messages may open pages: they are followed once there is a frame to show them and a session is known. */
export function followOutsideLinks(sessionIsKnown: Promise<unknown>): void {
  deepLinkHandler.forgetLastLink()
  deepLinkHandler.addLinkings(sessionIsKnown)
  messages ??= sessionIsKnown.then(pushNotificationStore.listen)
}
