import { reaction } from 'mobx'
import { openLogin } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { onBootLoad, onLogin, onLogout, onLongAbsence } from '@/base/lifecycle'
import { countSingleBets, openBetslip } from '@/base/modalSlots'
import { core } from '@/core'
import { onSegmentSettings } from '@/net/segmentStore'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { loginStore } from '@/session/login/loginStore'
import { loadSlipBonuses } from '@/session/sessionHooks'
import { betBuilderStore } from './betBuilderStore'
import { betslipStore } from './betslipStore'
import { loadBonuses, refreshBonuses } from './bonuses/slipBonuses'
import { placeBetStore } from './placeBetStore'
import { teaserStore } from './teaserStore'

export function start(): void {
  countSingleBets.fill(() => betslipStore.singleBetCount)
  openBetslip.fill((tab) => (tab ? betslipStore.openAndNavigate(tab) : betslipStore.navigateToBetslipModal()))
  loadSlipBonuses.fill(loadBonuses)
  core.betslip.onPlaceBetCallback = placeBetStore.takeOutcome
  // The open slip stays beneath the login, unless that leads to the page for a new password. A quick bet needs no slip.
  core.betslip.onLogInCallback = () => openLogin(core.betslip.isOpen ? betslipStore.openSlip : undefined)
  core.betslip.explainRefusal = (reason) =>
    reason === 'NOT_REGISTERED_ACCOUNT' && registrationProgress.isInReview
      ? Globals.translate('header.banner.manual_review')
      : undefined
  core.betslip.onClearAllCallback = () => betslipStore.toggleBetslipModal(false)
  betBuilderStore.connect()
  forgetSolvedRejections()

  onBootLoad.add(teaserStore.fetch)
  onSegmentSettings.add(betslipStore.followLayout)
  onLogin.add(refreshBonuses)
  onLogin.add(placeBetStore.showUnread)
  // Nothing is pushed when a bonus is granted.
  onLongAbsence.add(refreshBonuses)
  onLogout.add(returnAfterLogin)
  onLogout.add(placeBetStore.forget)
}

/** The reasons of which the slip itself knows whether they still hold. */
const passingReason = /^(UNAVAILABLE_SELECTION|LIVE_SUSPENSION|LINE_CHANGED|(PRE)?LIVE_ODDS_\w+)$/

/** The slip must not go on giving a reason that has gone: the odds are accepted, a selection is open, money has come. */
function forgetSolvedRejections(): void {
  reaction(
    () => ['REMOVE_SUSPENDED_SELECTIONS', 'ACCEPT_ODDS_CHANGES'].includes(core.betslip.placebetStatus),
    (isBlocked) => {
      const { rejections, placeBetInProgress, forgetRejections } = core.betslip
      const arePassing = rejections.every(({ rejectionReason }) => passingReason.test(rejectionReason))
      if (!isBlocked && !placeBetInProgress && rejections.length && arePassing) forgetRejections()
    },
  )
  reaction(
    () => Number(accountStore.availableBalance),
    (balance, before) => {
      const { lacksFunds, totalStake, forgetRejections } = core.betslip
      if (lacksFunds && balance > before && balance >= totalStake) forgetRejections()
    },
  )
  reaction(
    () => registrationProgress.isCompleted && core.betslip.rejectionCode === 'NOT_REGISTERED_ACCOUNT',
    (isSolved) => isSolved && core.betslip.forgetRejections(),
  )
  // Sent, or no longer asked for.
  reaction(
    () => core.kyc.isOpenUploadModal,
    (isOpen) => isOpen || core.betslip.forgetRejections(),
  )
  // Other reasons end outside of the slip: a time-out, a closed game, a location that can't be found. Whoever leaves the
  // app has read them.
  reaction(
    () => core.global.backgrounded,
    (isAway) => isAway && core.betslip.forgetRejections(),
  )
}

/**
 * A session can end under the open slip, whose bets are then not placed, or under the lists of bets. The next login leads
 * the customer back there.
 */
function returnAfterLogin(): void {
  const { showModal, isBetslipTabSelected, isShowBetsConfirmation, activeSportsTab } = betslipStore
  const isSlipOpen = core.betslip.isOpen || (showModal && isBetslipTabSelected)
  // An open login already leads back to it: the visitor has opened that from the slip.
  if (loginStore.showLoginModal || isShowBetsConfirmation) return
  if (isSlipOpen) loginStore.toggleLoginModal(false, () => core.betslip.selections.size && betslipStore.openSlip())
  else if (showModal) loginStore.toggleLoginModal(false, () => betslipStore.openAndNavigate(activeSportsTab))
}
