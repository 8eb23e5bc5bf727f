import { Globals } from '@/base/Globals'
import { showAlert } from '@/ui/overlays/showAlert'

/** Goes ahead at once, or after a confirmation where the brand asks for one. */
export function confirmCashout(goAhead: () => unknown, message = Globals.translate('betslip.cashout_confirm')): void {
  if (!Globals.Features('cashout.showConfirmationPopUp')) return void goAhead()
  showAlert(Globals.translate('betslip.tabs.cashout'), message, [
    { text: Globals.translate('forms.cancel') },
    { text: 'OK', onPress: () => void goAhead() },
  ])
}
