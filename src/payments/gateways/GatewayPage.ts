import type { PaymentForm } from '@/net/replies/payments'
import { depositNotices, modalGone, showFinding, withdrawalNotices, type Notices } from '@/payments/outcome/notices'
import type { Finding, Payment } from '@/payments/outcome/PaymentWatch'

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
  payment: Pick<Payment, 'isCurrent' | 'lookUp' | 'end' | 'release'>
  handler?: GatewayHandler | undefined
  paymentCode?: string
  /** A deposit ends on the result pages, not in an alert. */
  hasDepositStatusView?: boolean
  /** The host takes the page off the screen. */
  close?(): void
  /** Runs once the server has been asked. `canRetry`: no money has moved, and none is on its way. */
  onEnd?(canRetry: boolean): void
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
   * `report` runs before the page closes; a finding from it comes from the server and saves the lookup.
   */
  async conclude(notices: Notices = {}, report?: () => Promise<Finding | void>): Promise<void> {
    if (this.hasEnded) return
    this.hasEnded = true
    const { payment, purpose, close, onEnd } = this.options
    const reported = await report?.().catch(() => undefined)
    if (reported) payment.end(reported)
    if (payment.isCurrent()) close?.()
    const [finding] = await Promise.all([reported || payment.lookUp(), modalGone()])
    if (!payment.isCurrent()) return onEnd?.(false)
    const usual = { deposit: depositNotices, withdrawal: withdrawalNotices, enrollment: {} }[purpose]
    const told = showFinding({ ...usual, ...notices }, finding)
    onEnd?.(finding.state === 'none' && told !== 'unsure')
  }
}
