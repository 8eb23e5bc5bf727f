import { Globals } from '@/base/Globals'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { core } from '@/core'
import { formatMoney } from '@/core/money'
import { showAlert } from '@/ui/overlays/showAlert'
import { classicBets } from './bets/classicBets'
import { placeBetStore } from './placeBetStore'

/** The classic slip's button actions, delegated to the core's slip. */
export const betslipController = {
  /** The customer's standing choice to accept all odds changes. */
  get acceptPriceChange(): boolean {
    return core.betslip.acceptOddsChanges
  },

  setAcceptPriceChange(accepts: boolean): void {
    core.betslip.onToggleAcceptOddsChanges(accepts)
  },

  /** When another bet kind is shown, the previous kind's stakes must not be placed with it. */
  clearStakes(): void {
    for (const bet of [...classicBets.singleBets, ...classicBets.systemBets]) bet.clear()
    for (const teaser of classicBets.teaserBets) teaser.setTotalStake('')
  },

  /**
   * Places all staked bets. The button shows moved prices beforehand, so the press accepts them. Suspended selections
   * are removed only if the brand's button says so; otherwise they block placement.
   */
  async placeAllBets(): Promise<void> {
    const { betslip } = core
    if (Globals.Features('betslip.removeSuspendedMarketsButton'))
      for (const { id, isSuspended } of classicBets.singleBets) if (isSuspended) betslip.remove(id)
    // Also closes it.
    if (!betslip.selections.size) return betslip.clear()
    if (betslip.placebetStatus === 'ACCEPT_ODDS_CHANGES') await betslip.placebet()
    if (betslip.placebetStatus === 'ENTER_STAKE_AMOUNT') {
      const message = betslip.stakedBets.length
        ? Globals.translate('betslip.error.min_stake', '', { amount: formatMoney(betslip.minStake) })
        : 'Please enter a stake to place a bet!'
      showAlert('Please enter a stake', message, [{ text: 'Cancel' }, { text: 'OK' }], true)
    }
    if (betslip.placebetStatus !== 'PLACE_BET' && betslip.placebetStatus !== 'UPDATING_GEOLOCATION') return
    const { placebetClicked } = core.analytics.actions
    const { totalStake } = betslip
    const { successBets } = placeBetStore
    analyticsStore.track(placebetClicked)
    await betslip.placebet()
    const hasNewReceipt = placeBetStore.successBets !== successBets
    if (!hasNewReceipt) analyticsStore.trackAmount(placebetClicked, totalStake)
    showFailure()
  },
}

/** A bet whose result is unknown gets no alert, which would still be there when its receipt has come. */
function showFailure(): void {
  const { failureMessage, receiptNote, isRejectionInFooter } = placeBetStore
  if (!core.betslip.rejectionReason || receiptNote || isRejectionInFooter) return
  showAlert("We couldn't place your bet", failureMessage)
}
