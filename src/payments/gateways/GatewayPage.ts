import { lookUpTiming } from '@/net/CriticalRequest'
import type { PaymentForm } from '@/net/replies/payments'
import type { Finding, PaymentState } from '@/payments/outcome/attempts'
import { depositNotices, modalGone, showFinding, withdrawalNotices, type Notices } from '@/payments/outcome/notices'
import type { Payment } from '@/payments/outcome/PaymentWatch'

/** Builds a gateway's page and handles what the page posts. */
export interface GatewayHandler {
  /** Nothing when the reply lacks what the page needs; its URL is then opened as a link. */
  getHtml(reply: PaymentForm, type: 'deposit' | 'withdrawal'): string | undefined
  onSuccess?(data: unknown, page: GatewayPage): Promise<void>
  onError?(message: string, page: GatewayPage, data: unknown): Promise<void>
  onClose?(data: unknown, page: GatewayPage): Promise<void>
}

export interface GatewayPageOptions {
  purpose: 'deposit' | 'withdrawal' | 'enrollment'
  /** The reply that leads to the page. */
  apiData: PaymentForm
  payment: Pick<Payment, 'isCurrent' | 'lookUp' | 'tell' | 'release'>
  handler?: GatewayHandler | undefined
  paymentCode?: string
  /** A deposit ends on the result pages, not in an alert. */
  hasDepositStatusView?: boolean
  /** The host takes the page off the screen. */
  close?(): void
  /**
   * Runs once the server has been asked. `canRetry`: no money has moved, and none is on its way. `mayBeUnpaid`: the
   * customer has closed the page of a deposit that the server lists as pending, as some do from its request on.
   */
  onEnd?(canRetry: boolean, mayBeUnpaid: boolean): void
}

/** One visit to a gateway. It ends once, and the customer is then told what the server holds. */
export class GatewayPage {
  readonly html: string
  readonly link: string
  /** Only a page that the handler built may send it messages. */
  readonly gateway: GatewayHandler | undefined
  private hasEnded = false

  constructor(readonly options: GatewayPageOptions) {
    const { handler, apiData } = options
    this.html = handler?.getHtml(apiData, this.withdrawal ? 'withdrawal' : 'deposit') ?? ''
    this.link = this.html ? '' : (apiData.url ?? '')
    this.gateway = this.html ? handler : undefined
  }

  get withdrawal(): boolean {
    return this.options.purpose === 'withdrawal'
  }

  /**
   * Closes the page and shows the notice for the payment's true state, whatever the page has claimed.
   * `report` runs before the page closes, and says what the payment is if the server doesn't list it.
   */
  async conclude(notices: Notices = {}, report?: () => Promise<PaymentState>): Promise<void> {
    if (this.hasEnded) return
    this.hasEnded = true
    const { purpose, payment, close, onEnd } = this.options
    const ifUnlisted = await report?.()
    if (payment.isCurrent()) close?.()
    const gone = modalGone()
    const finding = await this.lookUp(ifUnlisted)
    const usual = { deposit: depositNotices, withdrawal: withdrawalNotices, enrollment: {} }[purpose]
    const show = (found: Finding) => payment.isCurrent() && showFinding({ ...usual, ...notices }, found)
    // At once, as a link from a bank's app can have opened the result page by now.
    void payment.tell((found) => gone.then(() => show(found)), finding)
    await gone
    onEnd?.(payment.isCurrent() && finding.state === 'none', !report && finding.state === 'pending')
  }

  /**
   * A gateway can be ahead of the server. Some servers list a deposit as pending from its request on, so that this does
   * not refute a failure. It does refute a success.
   */
  private async lookUp(said: PaymentState | undefined): Promise<Finding> {
    const { payment, purpose } = this.options
    for (const end = Date.now() + lookUpTiming.limit; ;) {
      const finding = await payment.lookUp(said)
      const isPending = purpose === 'deposit' && finding.state === 'pending'
      if (isPending && said === 'none') return { ...finding, state: said }
      const isBehind = isPending && (said === 'completed' || said === 'unknown')
      if (!(isBehind || finding.state === 'unknown') || Date.now() >= end || !payment.isCurrent()) return finding
      await new Promise((resolve) => setTimeout(resolve, lookUpTiming.pause))
    }
  }
}
