import { actionBound, computed, makeObservable, observable } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import type { PageProps } from '@/base/routeTable'
import { PromotionWidget } from '@/core/cms/PromotionWidget'
import type { PaymentForm, SavedPaymentMethod } from '@/net/replies/payments'
import { paymentsApi } from '@/net/requests/payments'
import { sportsbookApi } from '@/net/sportsbookApi'
import { accountName, isUsable } from '@/payments/methodFilters'
import type { Payment } from '@/payments/outcome/PaymentWatch'
import { paymentsStore } from '@/payments/paymentsStore'
import { devWarn } from '@/platform/devWarn'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { amountOf } from '@/ui/format/amountText'
import { DepositModel } from './DepositModel'

function maskedCard(card: SavedPaymentMethod): string {
  const { displayName } = card
  return /^\d/.test(displayName) ? `${displayName.slice(0, 2)}** **** ****${displayName.slice(-4)}` : accountName(card)
}

const isDefault = ({ defaultForDeposits }: SavedPaymentMethod) => defaultForDeposits

/** The deposit screen for cards only. */
export class DepositV2PM extends DepositModel {
  saveCard = false
  /**
   * The id of the chosen card, empty for a new one. It loads with the form, and from then on only the customer changes it:
   * a list that comes later must not have them charge a card that they haven't seen.
   */
  readonly card: Resource<string> = new Resource(async () => {
    await Promise.all([this.load(), paymentsStore.updatePaymentRegistrations()])
    // They name the method and its gateway, without which the form would stay disabled once they are there.
    if (!paymentsStore.depositLimits.value) throw new Error('The limits are missing')
    if (!paymentsStore.registrations.value) return this.card.value ?? ''
    return this.card.value ?? this.props.params.card ?? String(this.chargeableCards.find(isDefault)?.id ?? '')
  })
  private closedModal = false
  private readonly maxDepositLimit = new Resource(() => paymentsApi.maxMonthlyDepositLimit())

  constructor(private readonly props: PageProps<'DEPOSIT_VIEW'>) {
    // The form has no field in which to apply it.
    super(props, 'applied')
    makeObservable<this, 'closedModal' | 'promotionId'>(this, {
      promotionId: computed,
      promoWidget: computed,
      saveCard: observable,
      closedModal: observable,
      changeCard: actionBound,
      changeSaveCard: actionBound,
      closeModal: actionBound,
    })
  }

  private get chargeableCards() {
    return paymentsStore.paymentRegistrations.filter((card) => card.gateway === this.config.gateway && isUsable(card))
  }

  get cardValue(): { value: string; label: string }[] {
    const others = [this.props.params.card, this.card.value]
    const saved = this.chargeableCards
      .filter((card) => isDefault(card) || others.includes(String(card.id)))
      .map((card) => ({ value: String(card.id), label: maskedCard(card) }))
    return [{ value: '', label: Globals.translate('deposit.new_card') }, ...saved]
  }

  get selectedCardValue(): string {
    // A first deposit has no picker, so it must not charge a card that the customer doesn't see.
    const listed = registrationProgress.firstDeposit
      ? undefined
      : this.cardValue.find(({ value }) => value === this.card.value)
    return listed?.value ?? ''
  }

  private get promotionId(): string {
    return String(this.code.bonus?.bonus.promotionId ?? '')
  }

  /** Advertises the bonus that comes with the deposit. */
  get promoWidget(): PromotionWidget | undefined {
    return this.promotionId ? new PromotionWidget({ id: this.promotionId }, 'promotion', '') : undefined
  }

  /** The payment terms are still to be accepted. */
  get displayModal(): boolean {
    const { termsAndConditionsForPayments } = accountStore
    const { firstDeposit, accountVerified } = registrationProgress
    return this.host.isShown && accountVerified && firstDeposit && !termsAndConditionsForPayments && !this.closedModal
  }

  /** At the first deposit, while the customer has set no limit of their own. */
  get isDepositLimitAvailable(): boolean {
    const { dailyDepositLimit, weeklyDepositLimit, monthlyDepositLimit } = selfLimitsStore
    const isUnchanged = (limit: unknown) => !Number(limit) || Number(limit) === this.maxDepositLimit.value
    return (
      registrationProgress.firstDeposit &&
      [dailyDepositLimit, weeklyDepositLimit, monthlyDepositLimit].every(isUnchanged)
    )
  }

  async fetch(): Promise<void> {
    await Promise.all([this.card.load(), this.maxDepositLimit.load(), this.code.load()])
  }

  changeCard(value: string | number): void {
    this.card.set(String(value))
  }

  changeSaveCard(saveCard: boolean): void {
    this.saveCard = saveCard
  }

  /** Accepts the payment terms. */
  closeModal(): void {
    this.closedModal = true
    sportsbookApi
      .acceptTermsAndConditions('PAYMENTS')
      .catch((error: unknown) => devWarn('The payment terms were not saved', error))
  }

  onDeposit = async (bonusCode = this.code.accepted): Promise<void> => {
    if (this.depositInProgress || this.host.page || this.isDepositButtonDisabled) return
    // The form has no field for the code. Going without it is for this deposit only, which may still be refused.
    const goWithout = { text: Globals.translate('deposit.without_bonus'), onPress: () => void this.onDeposit('') }
    if (bonusCode && !this.fitsBonus(goWithout)) return
    const { type, gateway, name: channel } = this.config
    const amount = amountOf(this.amount)
    const paymentOptionId = this.selectedCardValue
    const extraFieldValues = {
      makeDefaultPaymentOptionForDeposits: String(this.saveCard && !paymentOptionId),
      oneClick: String(paymentOptionId !== ''),
      ...(paymentOptionId && { paymentOptionId }),
    }
    paymentsStore.trackAnalytics(amount)
    const sent = await this.send({
      type,
      gateway,
      channel,
      amount,
      extraFieldValues,
      chargesAtOnce: paymentOptionId !== '',
      bonusCode,
    })
    if (sent) this.openPage(sent.reply, sent.payment)
  }

  protected openPage(apiData: PaymentForm, payment: Payment): void {
    this.host.open({
      purpose: 'deposit',
      apiData,
      payment,
      hasDepositStatusView: true,
      onEnd: (canRetry, mayBeUnpaid) => {
        if (canRetry) return
        if (!mayBeUnpaid) this.code.clear()
        this.onChange('')
      },
    })
  }
}
