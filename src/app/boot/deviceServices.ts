import { reaction } from 'mobx'
import { pushNotificationStore } from '@/app/push/pushNotificationStore'
import { deepLinkHandler, onIdentityCheckReturn } from '@/base/deepLinkHandler'
import { onBooted } from '@/base/lifecycle'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import '@/session/location/deviceLocationStore'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'
import '@/app/updates/appUpdateStore'
import { onLoginAccepted } from '@/session/sessionHooks'

// What the device and outside services have to do with the app. It goes on without any of them.

onBooted.add(analyticsStore.start)

onLoginAccepted.add(({ accountId, username, email }) => {
  analyticsStore.setUserProperty('username', username)
  otherLevelsTracker.setTimestampTag('LastLogin')
  analyticsStore.setCurrentScreen('loginStore', loginStore)
  analyticsStore.afterLogin(email, accountId)
})

reaction(
  () => accountStore.account?.accountBalance.amount,
  (balance) => balance !== undefined && otherLevelsTracker.passBalance(balance),
)

onIdentityCheckReturn.add(() => (accountStore.isValidSession ? accountStore.getRegistrationStatus() : undefined))

let messages: Promise<void> | undefined

/** Links and messages may open pages: they are followed once there is a frame to show them and a session is known. */
export function followOutsideLinks(sessionIsKnown: Promise<unknown>): void {
  deepLinkHandler.forgetLastLink()
  deepLinkHandler.addLinkings(sessionIsKnown)
  messages ??= sessionIsKnown.then(pushNotificationStore.listen)
}
