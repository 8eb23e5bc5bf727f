import { Globals } from '@/base/Globals'
import { formatAmount } from '@/core/money'
import { showNotWithdrawn, withdrawalNotices, type Notices } from '@/payments/outcome/notices'
import { noteDeposit } from '@/payments/outcome/watches'
import { accountStore } from '@/session/account/accountStore'
import { showAlert } from '@/ui/overlays/showAlert'
import { claimOfUrl, type Claim } from './claimOfUrl'
import type { GatewayPage } from './GatewayPage'

const { translate } = Globals

const okAlert = (title: string, message = '') => showAlert(title, message, [{ text: 'Ok' }])

function depositSucceeded(amount: number): void {
  if (!Globals.Features('account.deposit.enableDefaultSuccessMessage')) return okAlert(translate('deposit.success'))
  okAlert('', `${translate('deposit.deposit_successful')}\n\n${formatAmount(amount)} ${accountStore.currency}`)
}

function noticesFor(claim: Claim, { options }: GatewayPage): Notices {
  const { purpose, paymentCode, hasDepositStatusView } = options
  if (purpose === 'withdrawal')
    return claim === 'failure' ? { none: showNotWithdrawn } : { pending: withdrawalNotices.completed }
  if (purpose === 'enrollment') {
    const unknown =
      claim === 'pending' ? 'transactions.description.deposit_pending' : 'withdrawal.enrollment.unconfirmed'
    return {
      completed: () => okAlert(translate('transactions.description.enrollment_success')),
      none: () => okAlert(translate('transactions.description.enrollment_failed')),
      unknown: () => okAlert(translate(unknown)),
    }
  }
  if (hasDepositStatusView)
    return {
      completed: () => Globals.navigate('DEPOSIT_CONFIRM'),
      none: () => {
        noteDeposit('failed')
        Globals.navigate('DEPOSIT_FAIL')
      },
    }
  return {
    completed: depositSucceeded,
    // Interac's own page has explained the wait.
    ...(claim === 'pending' && {
      pending: paymentCode === 'INTERAC_E_TRANSFER' ? undefined : () => okAlert(translate('deposit.pending')),
    }),
    none: () => okAlert(translate('transactions.description.deposit_failed')),
  }
}

/** Ends the page if the URL is one at which a gateway returns the customer, and says whether it was. */
export function concludeAtUrl(url: string, page: GatewayPage): boolean {
  const claim = claimOfUrl(url)
  if (!claim) return false
  // The gateway's word alone is enough to say that a payment has failed, or that a deposit is yet to be paid.
  const isYetToPay = claim === 'pending' && page.options.purpose === 'deposit'
  const ifUnlisted = claim === 'failure' ? 'none' : isYetToPay ? 'pending' : 'unknown'
  void page.conclude(noticesFor(claim, page), async () => ifUnlisted)
  return true
}
