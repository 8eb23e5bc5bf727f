import { Globals } from '@/base/Globals'
import { opensPage } from '@/base/lifecycle'
import { formatMoney } from '@/core/money'
import { session } from '@/core/session'
import { apiService } from '@/net/apiService'
import { CriticalRequest } from '@/net/CriticalRequest'
import { segmentStore } from '@/net/segmentStore'
import { showAlert } from '@/ui/overlays/showAlert'

const acceptance = new CriticalRequest({
  send: () => apiService.acceptLifetimeDepositLimit(segmentStore.segmentCode),
  verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : 'refused'),
  holds: async () => {
    const account = await session.refresh()
    return account && !account.depositLifetimeLimitExceeded
  },
})

/** Resolves with whether the server holds the acceptance, and tells the customer when it doesn't. */
export async function acceptLifetimeDepositLimit(): Promise<boolean> {
  const { kind } = await acceptance.run()
  if (kind === 'confirmed') session.update({ depositLifetimeLimitExceeded: false })
  else if (kind !== 'ignored')
    showAlert(Globals.translate('deposit.limit_exceedance.title'), Globals.translate('error.try_again'))
  return kind === 'confirmed'
}

/** The customer's deposits have reached the lifetime limit, which they must acknowledge to continue. */
export function depositLimitExceedance(delay = 0, onAccepted = (): void => {}): void {
  session.after(delay, () => {
    const limit = formatMoney(segmentStore.lifetimeDepositLimit ?? 0, { trimCents: true })
    const before = Globals.translate('deposit.limit_exceedance.money_mobile')
    const after = Globals.translate('deposit.limit_exceedance.money_mobile_text')
    showAlert(Globals.translate('deposit.limit_exceedance.title'), `${before}${limit} ${after}`, [
      {
        text: Globals.translate('footer.responsible_gaming'),
        onPress: opensPage(() => Globals.navigate('CMS', { route: 'responsible-gaming' })),
      },
      {
        text: Globals.translate('deposit.limit_exceedance.accept'),
        onPress: () => void acceptLifetimeDepositLimit().then((isAccepted) => isAccepted && onAccepted()),
      },
      { text: Globals.translate('deposit.limit_exceedance.deny') },
    ])
  })
}
