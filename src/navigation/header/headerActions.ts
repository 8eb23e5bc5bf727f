import { reaction, when } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { openRegistration } from '@/base/webToAppRoute'
import { betslipStore } from '@/betslip/betslipStore'
import { core } from '@/core'
import { session } from '@/core/session'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'

const { actions, track } = core.analytics

export function openHome(): void {
  if (!Globals.Features('sports')) return
  if (!Globals.tryNavigate(Globals.Features('homeView') ?? '')) Globals.navigate('Home')
}

export function toggleMenu(): void {
  track(actions.menuClicked)
  appStore.toggleDrawer()
}

export function logIn(): void {
  track(actions.loginClicked)
  void loginStore.startLogin()
}

export function register(): void {
  track(actions.homeJoinNow)
  openRegistration()
}

/** Navigates home whenever the session ends, for any reason. Returns a disposer. */
export function goHomeAfterLogout(): () => void {
  return reaction(
    () => accountStore.isValidSession,
    (isValid) => {
      if (isValid || !Globals.Features('sports')) return
      appStore.startOver()
      const { opening } = appStore.visit
      const hasGoneOn = () => appStore.visit.opening !== opening || core.betslip.isOpen || betslipStore.showModal
      // The next login then no longer leads back to where the session has ended. Who registers or asks for a new password
      // is still on their way to it.
      when(() => accountStore.isValidSession || (hasGoneOn() && !session.isEntering), loginStore.giveUp)
    },
  )
}
