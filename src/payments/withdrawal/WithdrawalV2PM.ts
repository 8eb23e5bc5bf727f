import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import type { RefusedError } from '@/core/errors'
import { session } from '@/core/session'
import { is } from '@/core/wire/checks'
import type { SavedPaymentMethod } from '@/net/replies/payments'
import { paymentsApi } from '@/net/requests/payments'
import { registrationClassicApi } from '@/net/requests/registration'
import { segmentStore } from '@/net/segmentStore'
import { accountName, isUsable } from '@/payments/methodFilters'
import { showResult } from '@/payments/outcome/notices'
import { paymentsStore } from '@/payments/paymentsStore'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { amountOf, nextAmountText } from '@/ui/format/amountText'
import { refusalText } from './refusalText'
import { amountAtLogout, WithdrawalFlow } from './WithdrawalFlow'
import { ATM_CASH } from './withdrawalRequest'

const { Features, translate } = Globals

const keyOf = ({ type, id }: SavedPaymentMethod) => `${type}-${id}`

/** The withdrawal screen for saved cards only. */
export class WithdrawalV2PM {
  amount = ''
  error = ''
  selectedValue = ''
  closedLoopErr = false
  /** The deposit bonus that blocks the withdrawal; empty without one. */
  bonusCode = ''
  /** The amount that the success page confirms; 0 when the reply named none. */
  withdrawn: number | undefined = undefined
  readonly flow = new WithdrawalFlow({
    onReserved: () => this.onChange(''),
    onAccepted: (amount = 0) => runInAction(() => (this.withdrawn = amount)),
    onRefusal: (refusal) => this.checkErr(refusal),
    onPageClosed() {},
  })

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get canWithdraw(): boolean {
    return registrationProgress.accountVerified && !registrationProgress.unVerifiedEmailStatus
  }

  get paymentsEnabled(): boolean {
    return segmentStore.productVisibility.payment === true
  }

  get storedPayments(): { value: string; label: string }[] {
    // Cash at an ATM needs a PIN, which only the screen with a choice of methods asks for.
    const cards = paymentsStore.paymentRegistrations.filter((saved) => isUsable(saved) && saved.type !== ATM_CASH)
    // A wallet is saved once for deposits and once, later, for payouts.
    return [...new Map(cards.map((saved) => [accountName(saved), keyOf(saved)]))].map(([label, value]) => ({
      value,
      label,
    }))
  }

  get selectedPaymentRegistration(): SavedPaymentMethod | undefined {
    return paymentsStore.paymentRegistrations.find((saved) => keyOf(saved) === this.selectedValue)
  }

  get buttonIsDisabled(): boolean {
    const amount = amountOf(this.amount)
    return !this.selectedPaymentRegistration || amount === 0 || amount > Number(accountStore.cashBalance)
  }

  async fetch(): Promise<void> {
    this.flow.host.mount()
    this.amount ||= amountAtLogout.take() ?? ''
    await Promise.all([paymentsStore.accountStatus.load(), paymentsStore.updatePaymentRegistrations()])
    if (this.canWithdraw && Features('account.withdrawal.twoStepWithdrawal')) await paymentsStore.updateWithdrawals()
  }

  mount() {
    return amountAtLogout.follow(() => this.amount)
  }

  update({ params }: PageProps<'WITHDRAWAL_VIEW'>): void {
    this.flow.update(params)
  }

  dispose(): void {
    this.selectedValue = ''
    this.bonusCode = ''
    this.withdrawn = undefined
    this.flow.dispose()
  }

  onChange(text: string): void {
    this.error = ''
    this.amount = nextAmountText(text, this.amount)
  }

  selectCard(value: string | number): void {
    this.selectedValue = String(value)
    void paymentsStore.getPendingWithdrawals()
  }

  async onContinue(): Promise<void> {
    const card = this.selectedPaymentRegistration
    if (!card || this.buttonIsDisabled) return
    const amount = amountOf(this.amount)
    this.error = ''
    this.closedLoopErr = false
    await this.flow.start(amount, card.gateway, (requestId) =>
      paymentsApi.getWithdrawalRegistrationDetails(requestId, card.id, amount, card.gateway),
    )
  }

  async bonusOptOut(): Promise<void> {
    const { bonusCode } = this
    const outcome = await promotionsStore.cancel(bonusCode)
    if (outcome.kind === 'ignored') return
    if (outcome.kind === 'confirmed') {
      runInAction(() => (this.bonusCode = ''))
      showResult(translate('withdraw.bonus_opt_out_header'), translate('withdraw.bonus_opted_out', '', { bonusCode }))
    } else if (outcome.kind === 'refused' && promotionsStore.hasCompleted(bonusCode)) {
      runInAction(() => (this.bonusCode = ''))
      showResult(translate('withdraw.bonus_opt_out_header'), translate('mybonuses.completed_before_cancel'))
    } else showResult('Error', (outcome.kind === 'refused' && outcome.refusal.value) || translate('error.try_again'))
  }

  async sendVerificationEmail(): Promise<void> {
    const isCurrent = session.mark()
    const isSent = await registrationClassicApi.resendEmailConfirmationCodeAuthenticated().then(
      () => true,
      () => false,
    )
    if (!isCurrent()) return
    if (isSent) showResult('', translate('withdrawal.gate.email_sent'))
    else showResult('Error', translate('error.try_again'))
  }

  private checkErr(refusal: RefusedError): void {
    const { errType, details, body } = refusal
    const placeholder: unknown = Array.isArray(body.placeholders) ? body.placeholders[0] : undefined
    if (errType === 'error.funds.withdraw.closed.loop') this.closedLoopErr = true
    else if (errType === 'error.funds.active.deposit.bonus' && is.record(placeholder) && placeholder.value)
      this.bonusCode = String(placeholder.value)
    else this.error = details || refusalText(refusal)
  }
}
