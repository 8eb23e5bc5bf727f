/*
 * Connects the app-wide events to their handlers: code that fails to load, logins, logouts and
 * changes of the balance. Nothing is ever disconnected, so this should run once; a second call
 * would add new listeners and a second balance reaction.
 */
import { reaction } from 'mobx'
import { showNotLoaded } from '@/base/hook'
import { onLogin, onLogout } from '@/base/lifecycle'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { enableMouseScrolling } from '@/platform/input/mouseScrolling'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'
import { showCodeMissing } from '@/ui/lazy/showCodeMissing'
import { pushNotificationStore } from './push/pushNotificationStore'

export function start(): void {
  enableMouseScrolling()
  showNotLoaded.fill((retry) => showCodeMissing(retry))
  // A restored session is not a new login, so neither the device registration nor the tracking
  // below runs for it.
  onLogin.add(({ restored }) => !restored && pushNotificationStore.registerDevice())
  onLogin.add(({ restored }) => !restored && trackLogin())
  onLogout.add(() => analyticsStore.setCurrentScreen('loginStore', loginStore))
  onLogout.add(pushNotificationStore.unregisterDevice)
  // Runs when the amount changes, not when the reaction is set up. A missing account gives
  // undefined and is skipped, while a balance of 0 is passed on.
  reaction(
    () => accountStore.account?.accountBalance.amount,
    (balance) => balance !== undefined && otherLevelsTracker.passBalance(balance),
  )
}

function trackLogin(): void {
  if (!accountStore.account) return
  const { accountId, username, email } = accountStore.account
  analyticsStore.setUserProperty('username', username)
  otherLevelsTracker.setTimestampTag('LastLogin')
  analyticsStore.setCurrentScreen('loginStore', loginStore)
  analyticsStore.afterLogin(email, accountId)
}
