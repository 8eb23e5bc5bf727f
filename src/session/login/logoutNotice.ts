import { Globals } from '@/base/Globals'
import { openLink } from '@/base/webToAppRoute'
import { buildFeature } from '@/config/features'
import { core } from '@/core'
import type { EndReason } from '@/core/session'
import { displayTime } from '@/ui/format/displayTime'
import { showAlert } from '@/ui/overlays/showAlert'

/** Tells the customer why they were logged out, if their own settings want that, which the visitor's replace soon. */
export function logoutNotice(reason: EndReason, logInAgain: () => void): (() => void) | undefined {
  if (reason === 'suspended') return suspensionNotice
  const notices = Boolean(Globals.Features('account.showPopUpAfterLogout'))
  if (reason === 'inactivity')
    return notices || Globals.Features('account.showPopUpAfterInactivity')
      ? () => autoLogoutNotice(logInAgain)
      : undefined
  if (reason === 'otherTab' || !notices || !Globals.Features('account.showSuccessPopUpAfterLogout')) return undefined
  // A server may end a session at its limit without saying so.
  return () => showLogoutNotice(reason === 'sessionLimit' || reason === 'expired')
}

const suspensionNotice = () =>
  showAlert(Globals.translate('popup.logged_out'), Globals.translate('account.status.suspended'), [{ text: 'OK' }])

function autoLogoutNotice(logInAgain: () => void): void {
  const minutes = buildFeature('account.compliance.inactiveSessionLogout.duration')
  showAlert(Globals.translate('auto_logout.title'), Globals.translate('auto_logout.action', '', { minutes }), [
    {
      text: 'Login',
      onPress() {
        core.analytics.track(core.analytics.actions.loginClicked)
        logInAgain()
      },
    },
  ])
}

function showLogoutNotice(isLimit: boolean): void {
  const reason = isLimit ? 'popup.logged_out.sessionLimitReason' : 'popup.logged_out.needHelpReason'
  showAlert(Globals.translate('popup.logged_out'), Globals.translate(reason), [
    { text: Globals.translate('forms.ok') },
    {
      text: Globals.translate('popup.logged_out.responsibleGaming'),
      // The login has opened beneath this notice, and would cover the page.
      onPress: () => openLink('/responsible-gaming'),
    },
  ])
}

/** The time-out's end date, where it is known, and where to get help. */
export function timeoutNotice(end: number): void {
  const timeoutUntil = displayTime(end).format('MMM DD, YYYY @ h:mm A')
  const support = Globals.Features('account.accountExclusions.support') ?? ''
  const text = end ? 'self_exclusion.timeout_popup' : 'self_exclusion.timeout_popup.without_end'
  showAlert('TIMEOUT', Globals.translate(text, '', { timeoutUntil, support }), [{ text: 'OK' }])
}
