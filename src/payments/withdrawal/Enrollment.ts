import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { isDefiniteRefusal, refusalOf } from '@/core/errors'
import { session } from '@/core/session'
import { paymentsApi } from '@/net/requests/payments'
import type { GatewayPageOptions } from '@/payments/gateways/GatewayPage'
import type { PageHost } from '@/payments/gateways/PageHost'
import type { Finding, PaymentState } from '@/payments/outcome/attempts'
import { paymentsStore } from '@/payments/paymentsStore'
import { Gateway } from '@/payments/paymentTypes'

const { translate } = Globals

/** The server's spelling. */
const ssnRequired = 'error.funds.paysafe.ssn.required.for.vippreffered.payout'
const ssnRequiredToEnroll = 'error.funds.paysafe.ssn.required.for.vippreffered.register'

/** Signing up with a withdrawal method that needs it before its first use. */
export class Enrollment {
  readonly status = new Resource(async (code: string) => {
    try {
      const { value } = await paymentsApi.refreshPaymentMethod(code, Gateway.Paysafe)
      return { isEnrolled: value === 'SUCCESS', needsSsn: false }
    } catch (error) {
      if (!isDefiniteRefusal(error)) throw error
      return { isEnrolled: false, needsSsn: error.errType === ssnRequired }
    }
  })
  pendingRequest = false
  private failure = ''

  constructor(private readonly host: PageHost) {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isEnrolled(): boolean {
    return this.status.value?.isEnrolled === true
  }

  /** Only support can help, so there is no point in enrolling. */
  get isBlocked(): boolean {
    return this.status.value?.needsSsn === true || this.failure === translate(ssnRequired)
  }

  get error(): string {
    return this.isBlocked ? translate(ssnRequired) : this.failure
  }

  async checkEnrollment(code: string, otherwise: PaymentState = 'none'): Promise<Finding> {
    this.failure = ''
    const status = await this.status.load(code)
    void paymentsStore.reloadPaymentRegistrations()
    return { state: status ? (status.isEnrolled ? 'completed' : otherwise) : 'unknown', amount: 0 }
  }

  async onEnroll(code: string): Promise<void> {
    if (this.pendingRequest) return
    this.pendingRequest = true
    const isCurrent = session.mark()
    let failure = ''
    try {
      const { status, url, errorDescription } = await paymentsApi.getGatewayEnrollmentURL(code, Gateway.Paysafe)
      const payment: GatewayPageOptions['payment'] = {
        isCurrent,
        lookUp: (ifNotEnrolled) => this.checkEnrollment(code, ifNotEnrolled),
        tell: async (show, finding) => void (finding && show(finding)),
        release() {},
      }
      if (errorDescription) failure = translate('withdrawal.enrollment.error')
      else if (status !== 'SUCCESS' || !url) failure = translate('withdrawal.enrollment.fail')
      else if (isCurrent()) this.host.open({ purpose: 'enrollment', apiData: { url }, payment })
    } catch (error) {
      failure = translate(
        refusalOf(error).errType === ssnRequiredToEnroll ? ssnRequired : 'withdrawal.enrollment.error',
      )
    }
    runInAction(() => Object.assign(this, { failure, pendingRequest: false }))
  }
}
