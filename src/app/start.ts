import { reaction } from 'mobx'
import { Globals } from '@/base/Globals'
import { showNotLoaded } from '@/base/hook'
import { onLogin, onLogout } from '@/base/lifecycle'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { enableMouseScrolling } from '@/platform/input/mouseScrolling'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'
import { showAlert } from '@/ui/overlays/showAlert'
import { pushNotificationStore } from './push/pushNotificationStore'

export function start(): void {
  enableMouseScrolling()
  showNotLoaded.fill((retry) =>
    showAlert(Globals.translate('page.not_loaded'), Globals.translate('page.check_connection'), [
      { text: Globals.translate('popup.cancel') },
      { text: Globals.translate('forms.try_again'), onPress: retry },
    ]),
  )
  onLogin.add(({ restored }) => !restored && pushNotificationStore.registerDevice())
  onLogin.add(({ restored }) => !restored && trackLogin())
  onLogout.add(() => analyticsStore.setCurrentScreen('loginStore', loginStore))
  onLogout.add(pushNotificationStore.unregisterDevice)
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
