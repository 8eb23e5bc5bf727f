import { Globals } from '@/base/Globals'
import { classicBets } from '@/betslip/bets/classicBets'
import { betslipStore } from '@/betslip/betslipStore'
import { bookingCodeStore } from '@/betslip/bookingCodeStore'
import { placeBetStore } from '@/betslip/placeBetStore'
import { core } from '@/core'
import { showAlert } from '@/ui/overlays/showAlert'
import { hasUnacceptedOdds } from './PlaceBetButtonPM'

export class BetslipFooterPM {
  get isV2(): boolean {
    return Globals.Features('betslip.v2')
  }

  /** For brands whose button removes suspended selections. */
  get warningMessage(): string {
    if (!Globals.Features('betslip.removeSuspendedMarketsButton') || !classicBets.hasSuspendedBet) return ''
    return Globals.translate(`betslip.placebet.suspended.${hasUnacceptedOdds() ? 'warning_multiple' : 'warning'}`)
  }

  /** Such a button waits for moved odds to be accepted, and layout v2 lacks the totals with that box. */
  get showsAcceptAllOdds(): boolean {
    const waitsForIt = Boolean(Globals.Features('betslip.removeSuspendedMarketsButton')) && classicBets.oddsChanged
    return this.isV2 && waitsForIt && Globals.Features('betslip.acceptAllOdds')
  }

  /** A bet whose result is unknown shows in every layout, since its result can arrive at any time. */
  get bannerMessage(): string {
    return this.isRejected ? placeBetStore.failureMessage : core.betslip.warningMessage
  }

  get isRejected(): boolean {
    return placeBetStore.isRejectionInFooter && core.betslip.rejectionReason !== ''
  }

  onSaveBookingCode = (): void =>
    showAlert(
      'Save Booking Code',
      'You are about to save your bet slip details.',
      [{ text: 'Continue', onPress: this.saveBookingCode }, { text: 'Cancel' }],
      true,
    )

  private saveBookingCode = (): void => {
    betslipStore.toggleBetslipModal(false)
    void bookingCodeStore.save()
  }
}
