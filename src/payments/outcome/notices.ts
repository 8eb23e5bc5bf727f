import { Globals } from '@/base/Globals'
import { opensPage } from '@/base/lifecycle'
import { formatMoney } from '@/core/money'
import { session } from '@/core/session'
import { paymentsApi } from '@/net/requests/payments'
import { NO_FORWARD } from '@/payments/paymentTypes'
import { showAlert } from '@/ui/overlays/showAlert'
import type { Finding, PaymentState } from './attempts'

const { translate } = Globals

/** What to show for each state that the server may report. A state without an entry shows nothing. */
export type Notices = Partial<Record<PaymentState, (amount: number, finding: Finding) => unknown>>

export const showFinding = (notices: Notices, finding: Finding) => notices[finding.state]?.(finding.amount, finding)

export const showResult = (title: string, message: string, onPress?: () => void) =>
  showAlert(title, message, [{ text: translate('popup.ok'), onPress }])

/** The gateways' form: no title, and the detail under the text. */
export const showResultWithDetail = (text: string, detail: string, onPress?: () => void) =>
  showResult('', `${text}\n\n${detail}`, onPress)

/** The gateway's page slides out before the result shows. */
export const modalGone = () => new Promise((resolve) => setTimeout(resolve, 500))

export const goHome = opensPage(() => Globals.navigate('Home'))

export const failureTitle = (isWithdrawal: boolean) =>
  translate(isWithdrawal ? 'withdraw.failed.para1' : 'deposit.error.title_deposit_not_processed')

export const successText = (isWithdrawal: boolean) =>
  translate(isWithdrawal ? 'withdraw.success.para1' : 'deposit.deposit_successful')

const withAmount = (amount: number) => ({ amount: formatMoney(amount) })

const showBeingChecked = () =>
  showResult(translate('payments.being_checked.title'), translate('payments.being_checked'))

export const depositNotices = {
  completed: (amount) =>
    showResult(translate('deposit.success'), `${translate('deposit.deposit_successful')} ${formatMoney(amount)}`),
  pending: (amount) =>
    showResult(
      translate('transactions.description.deposit_pending'),
      translate('deposit.not_arrived', '', withAmount(amount)),
    ),
  unknown: showBeingChecked,
} satisfies Notices

const received = (amount: number) =>
  showResult(translate('withdrawal.received.title'), translate('withdrawal.received', '', withAmount(amount)))

/** The server lists a withdrawal as pending, be it under review or not finished. Its next step can tell which. */
async function showPendingWithdrawal(amount: number, { gateway = '', ref = '' }: Finding): Promise<void> {
  const isCurrent = session.mark()
  const step = await paymentsApi.resumeWithdrawal({ gateway, transRef: ref }).catch(() => undefined)
  if (!isCurrent()) return
  const isUnfinished = step?.reqiredThirdPartyValidation || (step?.url && step.url !== NO_FORWARD)
  if (step?.status !== 'SUCCESS' || !isUnfinished) return received(amount)
  const unfinished = { amount, gateway, transRef: ref }
  showAlert(translate('withdrawal.unfinished.title'), translate('withdrawal.unfinished', '', withAmount(amount)), [
    { text: translate('forms.close') },
    {
      text: translate('forms.continue'),
      onPress: opensPage(() => Globals.navigate('WITHDRAWAL_VIEW', { unfinished })),
    },
  ])
}

/** For a withdrawal whose page or form has closed. */
export const withdrawalNotices = {
  completed: (amount) => showResultWithDetail(successText(true), formatMoney(amount)),
  pending: showPendingWithdrawal,
  unknown: showBeingChecked,
} satisfies Notices

/** For a withdrawal that the server doesn't list and that can't have been paid out. */
export const showNotWithdrawn = () => showResult(failureTitle(true), translate('withdrawal.not_made'))

/** For a withdrawal whose reply never came. */
export const lostWithdrawalNotices = { ...withdrawalNotices, completed: received } satisfies Notices
