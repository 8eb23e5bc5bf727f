import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { session } from '@/core/session'
import { showAlert } from '@/ui/overlays/showAlert'

/** Goes ahead at once, or after a confirmation where the brand asks for one. */
export function confirmCashout(goAhead: () => unknown, message = Globals.translate('betslip.cashout_confirm')): void {
  if (!Globals.Features('cashout.showConfirmationPopUp')) return void goAhead()
  const isCurrent = session.mark()
  showAlert(Globals.translate('betslip.tabs.cashout'), message, [
    { text: Globals.translate('forms.cancel') },
    { text: 'OK', onPress: () => void (isCurrent() && goAhead()) },
  ])
}

/** Sells for what the pressed button said, or more. If the offer has fallen since, the customer is asked again. */
export function confirmSale(
  offer: () => number,
  sell: (amount: number) => unknown,
  question = Globals.translate('betslip.cashout_confirm'),
  news = '',
): void {
  const seen = offer()
  confirmCashout(() => {
    const amount = offer()
    // A withdrawn offer sells nothing, and the outcome says so.
    if (!amount || amount >= seen) return sell(amount)
    const fallen = Globals.translate('betslip.cashout_changed_down')
    confirmSale(offer, sell, question, `${fallen}\n${Globals.translate('betslip.cash_out')} ${formatMoney(amount)}\n\n`)
  }, news + question)
}
