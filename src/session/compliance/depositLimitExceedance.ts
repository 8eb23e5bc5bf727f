import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { session } from '@/core/session'
import { segmentStore } from '@/net/segmentStore'
import { accountStore } from '@/session/account/accountStore'
import { showAlert } from '@/ui/overlays/showAlert'

/** The customer's deposits have reached the lifetime limit, which they must acknowledge to continue. */
export function depositLimitExceedance(delay = 0): void {
  session.after(delay, () => {
    const limit = formatMoney(segmentStore.lifetimeDepositLimit ?? 0, { trimCents: true })
    const before = Globals.translate('deposit.limit_exceedance.money_mobile')
    const after = Globals.translate('deposit.limit_exceedance.money_mobile_text')
    showAlert(Globals.translate('deposit.limit_exceedance.title'), `${before}${limit} ${after}`, [
      {
        text: Globals.translate('footer.responsible_gaming'),
        onPress: () => Globals.navigate('CMS', { route: 'responsible-gaming' }),
      },
      {
        text: Globals.translate('deposit.limit_exceedance.accept'),
        onPress: () => void accountStore.acceptLifetimeDepositLimit(),
      },
      { text: Globals.translate('deposit.limit_exceedance.deny') },
    ])
  })
}
