import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { paymentsApi } from '@/net/requests/payments'
import { goHome, showResult } from '@/payments/outcome/notices'
import { Gateway, PaymentType } from '@/payments/paymentTypes'
import { BraintreeModule, type DropInResult } from '@/platform/nativeModules/BraintreeModule'

export type PayPalApproval = Required<DropInResult>

export const braintreeHandler = {
  isBraintree: ({ gateway, name }: { gateway: string; name: string }) =>
    gateway === Gateway.Braintree && name === PaymentType.Paypal,

  /** Nothing when the customer dismisses it, or no longer wants it. Rejects when the drop-in can't be opened. */
  async showDropIn(isWanted: () => boolean): Promise<PayPalApproval | undefined> {
    const { token } = await paymentsApi.getBraintreeToken()
    if (!isWanted()) return undefined
    if (!BraintreeModule.showDropIn) throw new Error('This build has no PayPal drop-in')
    const { nonce, payerId } = await BraintreeModule.showDropIn(token).catch((): DropInResult => ({}))
    return nonce && payerId ? { nonce, payerId } : undefined
  },

  depositSuccess(amount: number): void {
    const text = `${Globals.translate('deposit.deposit_successful')} ${formatMoney(amount)}`
    showResult(Globals.translate('deposit.success'), text, goHome)
  },
}
