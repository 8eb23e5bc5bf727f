/*
 * Takes a deposit from the choice of a method to the end of its page. Choosing a method drops the
 * saved card and the approval of the former one, then loads what the new one needs. A press of the
 * button checks the bonus code, gets an approval where Braintree needs one, and sends the request.
 * The reply then opens a page through openPage or, where it forwards nowhere, is told to the
 * customer at once. While the drop-in is up the deposit counts as in progress, so another press
 * does nothing.
 */
import { actionBound, makeObservable, observable, observableRef, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import type { PageProps } from '@/base/routeTable'
import { session } from '@/core/session'
import { accountStreamingEvents } from '@/net/eventNames'
import type { PaymentForm, SavedPaymentMethod } from '@/net/replies/payments'
import { paymentsApi } from '@/net/requests/payments'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { braintreeHandler, type PayPalApproval } from '@/payments/gateways/braintreeHandler'
import { formPostHandler } from '@/payments/gateways/formPostHandler'
import type { GatewayHandler } from '@/payments/gateways/GatewayPage'
import { ilixiumHandler, ilixiumStatusUpdate } from '@/payments/gateways/ilixiumHandler'
import { payNearMeHandler } from '@/payments/gateways/payNearMeHandler'
import { paysafeHandler } from '@/payments/gateways/paysafeHandler'
import { showResult } from '@/payments/outcome/notices'
import type { Payment } from '@/payments/outcome/PaymentWatch'
import { paymentsStore } from '@/payments/paymentsStore'
import { Gateway, NO_FORWARD } from '@/payments/paymentTypes'
import { openOutside } from '@/platform/links/openOutside'
import { amountOf } from '@/ui/format/amountText'
import { DepositModel, showDeposit, showNotProcessed } from './DepositModel'

const { Features, translate } = Globals

/**
 * Keyed by gateway alone. Paramount has no entry because only one of its methods, told apart by
 * its id, gets a handler, and the gateway getter picks that one.
 */
const handlers = new Map<string, GatewayHandler>([
  [Gateway.Paysafe, paysafeHandler],
  [Gateway.PayNearMe, payNearMeHandler],
  [Gateway.Ilixium, ilixiumHandler],
])

/**
 * The type is also what tapppEnabled looks for among the limits. The amount is fixed: with 50
 * typed in the form, the request still says 10.
 */
const tappp = { type: 'TAPPP', gateway: 'TAPPP', amount: 10 }

/** The deposit screen with a choice of methods and a bonus code. */
export class DepositPM extends DepositModel {
  selectedSavedMethod: SavedPaymentMethod | undefined = undefined
  private isApproving = false
  /** Good for one request. */
  private approval: PayPalApproval | undefined
  /**
   * Ends the subscription to completion updates. openPage calls it before it subscribes again, so
   * one page's listener never runs beside the next one's.
   */
  private stopListening: (() => void) | undefined
  /**
   * Holds the registrations of one gateway at a time: setPaymentOption clears it before it loads
   * those of another method.
   */
  private readonly savedMethods = new Resource(
    async (gateway: string) => (await paymentsApi.paymentRegistrations(gateway, false, true)).registrations,
  )

  constructor(props: PageProps<'DEPOSIT_VIEW'>) {
    super(props, 'typed')
    makeObservable<this, 'isApproving'>(this, {
      selectedSavedMethod: observableRef,
      isApproving: observable,
      setPaymentOption: actionBound,
      selectSavedMethod: actionBound,
    })
  }

  override get depositInProgress(): boolean {
    return this.isApproving || super.depositInProgress
  }

  override get isShowGateways(): boolean {
    return !Features('account.deposit.hidePaymentGetawaySelect')
  }

  /**
   * Needs both a limit for this type and a flag that is exactly true; a merely truthy setting
   * doesn't do.
   */
  get tapppEnabled(): boolean {
    const isOffered = paymentsStore.limits.some(({ paymentMethod }) => paymentMethod === tappp.type)
    return isOffered && Features('account.deposit.tappp.enabled') === true
  }

  get activePaymentRegistrations(): readonly SavedPaymentMethod[] {
    return this.savedMethods.value ?? []
  }

  /** The request itself can move the money, with no page on which to confirm it. */
  get chargesAtOnce(): boolean {
    return braintreeHandler.isBraintree(this.config) || this.selectedSavedMethod !== undefined
  }

  /** Builds the method's page. Without one, the reply's URL opens as a link. */
  get gateway(): GatewayHandler | undefined {
    const { gateway, id } = this.config
    return gateway === Gateway.Paramount && id === 'instadebit' ? formPostHandler : handlers.get(gateway)
  }

  async fetch(): Promise<void> {
    await Promise.all([this.load(), this.code.load()])
  }

  override dispose(): void {
    super.dispose()
    this.stopListening?.()
  }

  async setPaymentOption(option: string): Promise<void> {
    // All of this happens before the first wait, so a press made while the new method loads can't
    // send the former method's card or approval.
    this.paymentOption = option
    this.selectedSavedMethod = undefined
    this.approval = undefined
    this.savedMethods.clear()
    this.code.offerPreset()
    // The option is put in lower case first, so the setting has to list its names that way.
    // Without the setting nothing is loaded.
    const hasSaved = Features('account.deposit.methodListForSavedDeposit')?.includes(option.toLowerCase())
    // A load that doesn't apply leaves a falsy value, which counts as done. For Braintree the
    // drop-in opens on the choice itself, so the approval may be there before the button is
    // pressed.
    await Promise.all([
      hasSaved && this.savedMethods.load(this.currentLimit?.gateway ?? ''),
      braintreeHandler.isBraintree(this.config) && this.callThirdpartySdk(),
    ])
  }

  /** Nothing: a new card. */
  selectSavedMethod(registration: SavedPaymentMethod | undefined): void {
    this.selectedSavedMethod = registration
  }

  onDepositPress = async (): Promise<void> => {
    if (this.depositInProgress || this.host.page || this.isDepositButtonDisabled) return
    // Cleared once that is read: the second press of a double one must not deposit without the bonus.
    if (this.code.isForOthers)
      return showResult(
        translate('deposit.bonus_error.title'),
        translate('deposit.bonus_error.method'),
        this.code.refuse,
      )
    // Text without an accepted code ends the press here, so that no request leaves without the
    // bonus the customer was entering.
    if (this.code.text && !this.code.accepted) return this.code.askToApply()
    if (!this.fitsBonus()) return
    // Read now: the customer can go on editing while the request runs.
    const { config, gateway: handler, selectedSavedMethod: saved, chargesAtOnce } = this
    const amount = amountOf(this.amount)
    const bonusCode = this.code.accepted
    const isBraintree = braintreeHandler.isBraintree(config)
    // An approval from the choice of the method is used if there is one. Otherwise the drop-in
    // opens now, and dismissing it, an error or a change of method ends the press before anything
    // is sent.
    if (isBraintree && !this.approval && !(await this.callThirdpartySdk())) return

    // A saved method with id 7 gives oneClick true and paymentOptionId 7. Spreading undefined adds
    // nothing, so a new card without an approval sends an empty object.
    const extraFieldValues = { ...(saved && { oneClick: true, paymentOptionId: saved.id }), ...this.approval }
    // Dropped before the request goes out, so a failed one can't leave it behind for the next
    // press.
    this.approval = undefined
    paymentsStore.trackAnalytics(amount)
    const { type, gateway, name: channel } = config
    const sent = await this.send({
      type,
      gateway,
      channel,
      amount,
      extraFieldValues,
      chargesAtOnce,
      bonusCode,
    })
    if (!sent) return

    const { reply, payment } = sent
    // With a page, its onEnd decides later what to clear. Only a reply without one empties the
    // code and the amount right here.
    if (reply.url !== NO_FORWARD) return this.openPage(reply, payment, handler, channel)
    this.code.clear()
    this.onChange('')
    if (isBraintree) {
      // The reply's amount wins over the requested one: 25 in the reply to a request for 20 is
      // told as 25, and a reply without an amount as 20.
      const paid = { state: 'completed', amount: reply.amount ?? amount } as const
      return payment.tell(() => braintreeHandler.depositSuccess(paid.amount), paid)
    }
    await payment.lookUp('unknown')
    return payment.tell(showDeposit)
  }

  onTapppCard = async (): Promise<void> => {
    const sent = await this.send(tappp)
    // Released even when the screen has gone, as no page here follows this payment. Only the link
    // depends on the screen still being shown.
    sent?.payment.release()
    if (sent && this.host.isShown) openOutside(sent.reply.url ?? '')
  }

  protected override pickDefaultMethod(): void {
    super.pickDefaultMethod()
    // Goes through setPaymentOption, so the saved cards or the drop-in load just as they do after
    // a tap. An empty list leaves the base model's pick.
    const first = Features('account.deposit.selectDefaultPaymentMethod') && paymentsStore.depositMethods[0]
    if (first) void this.setPaymentOption(first)
  }

  protected openPage(apiData: PaymentForm, payment: Payment, handler?: GatewayHandler, paymentCode?: string): void {
    this.stopListening?.()
    this.host.open({
      purpose: 'deposit',
      apiData,
      payment,
      handler,
      paymentCode,
      // A retry leaves amount and code alone, a payment that may be unpaid empties only the
      // amount, and any other end clears the code and closes the screen.
      onEnd: (canRetry, mayBeUnpaid) => {
        if (canRetry) return
        // The form stays, as its code may be for the next deposit.
        if (mayBeUnpaid) return this.onChange('')
        this.code.clear()
        this.onClose()
      },
    })
    const { page } = this.host
    if (page && handler === ilixiumHandler)
      this.stopListening = WebSocketEventEmitter.getInstance().on(
        accountStreamingEvents.DEPOSIT_COMPLETION_UPDATE,
        ({ DepositCompletionUpdate: update }) => {
          // An update about an earlier deposit is dropped, as it would otherwise change the page
          // of this one.
          if (update && !payment.isEarlier(update.depositId)) void ilixiumStatusUpdate(update, page)
        },
      )
  }

  /** Has the customer approve PayPal. Dismissing the drop-in takes back the choice of the method, where there is one. */
  private async callThirdpartySdk(): Promise<boolean> {
    if (this.isApproving) return false
    const isCurrent = session.mark()
    // The session, the screen and the chosen method can all change while the drop-in is up. The
    // drop-in gets this check too, and an approval that comes too late is thrown away.
    const isWanted = () => isCurrent() && this.host.isShown && braintreeHandler.isBraintree(this.config)
    runInAction(() => (this.isApproving = true))
    try {
      const approval = await braintreeHandler.showDropIn(isWanted)
      if (!isWanted()) return false
      this.approval = approval
      if (!approval && this.isShowGateways) runInAction(() => (this.paymentOption = ''))
      return approval !== undefined
    } catch {
      if (isWanted()) showNotProcessed(translate('payments.gateway_unavailable'))
      return false
    } finally {
      // Also runs after the early returns above; without it the button would stay busy for good.
      runInAction(() => (this.isApproving = false))
    }
  }
}
