/*
 * Covers a deposit from the limits to its final status. The deposit endpoint checks the request,
 * opens an order and then either decides it on the spot or sends the client to a gateway while the
 * order stays open. The later endpoints find the order again, among those of the session's
 * account, and report its state. Amounts are kept in cents and turned into dollars for the
 * replies.
 */
import { flag, text } from '@sandbox/http/parameters'
import { refuse, refuseTyped } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { dollars } from '@sandbox/world/accounts/Account'
import { depositMethods, maxLimit, minLimit } from '@sandbox/world/payments/methods'
import { centsOf, type OrderState } from '@sandbox/world/payments/model'
import { checkoutOf, returnUrlOf } from './checkoutOf'

/**
 * States that aren't listed are reported as FAILED.
 */
const reported: Partial<Record<OrderState, string>> = { paid: 'SUCCESS', pending: 'PENDING' }

export const depositServices: readonly Service[] = [
  service({
    name: 'depositLimits',
    at: 'GET payment/deposit/limits',
    session: 'needed',
    reads: { isIOS: flag },
    // Devices with iOS are offered Apple Pay and not Google Pay, all others the reverse.
    answer: ({ session: { account }, params }) => ({
      brandLimits: {
        limits: depositMethods
          .filter(({ code }) => code !== (params.isIOS ? 'GOOGLE_PAY' : 'APPLE_PAY'))
          .map(({ code: paymentMethod, gateway }) => ({
            paymentMethod,
            gateway,
            isAllowed: true,
            minLimit,
            maxLimit,
            currencyCode: 'USD',
          })),
      },
      firstDeposit: !account.registration.madeFirstDeposit,
    }),
  }),
  service({
    name: 'deposit',
    at: 'POST payment/deposit/:type/:amount/CASH/:bonusCode',
    session: 'needed',
    reads: {
      type: text,
      amount: text,
      bonusCode: text,
      gateway: text,
      oneClick: flag,
      paymentOptionId: text,
      nonce: text,
      requestId: text,
      makeDefaultPaymentOptionForDeposits: flag,
    },
    answer({ world: { payments, isPlain }, session: { account }, params, site, provider }) {
      const { oneClick, paymentOptionId, makeDefaultPaymentOptionForDeposits } = params
      // Code and gateway must both fit, so a method can't be used through another gateway.
      const method = depositMethods.find(({ code, gateway }) => code === params.type && gateway === params.gateway)
      const cents = centsOf(params.amount)
      // A stored card is looked up only for a one-click payment, and only among those of this
      // account.
      const saved = oneClick ? payments.saved.find(account, paymentOptionId) : undefined
      // This check and the two after it come before the order is opened, so a refused request
      // leaves none behind.
      if (!method) return refuseTyped('error.funds.method.unknown', 'This payment method is not available.')
      if (cents === undefined) return refuseTyped('error.funds.amount.invalid', 'Please enter a valid amount.')
      if (oneClick && !saved) return refuse('NOT_FOUND', 'This card is not saved with your account.')

      // A bonusCode of "0" in the path means no bonus. The fields are kept with the order, because
      // the search for deposits returns them.
      const deposit = payments.deposits.open(account, {
        method,
        cents,
        saved,
        bonusCode: params.bonusCode === '0' ? '' : params.bonusCode,
        requestId: isPlain ? '' : params.requestId,
        fields: { oneClick, makeDefaultPaymentOptionForDeposits, ...(saved && { paymentOptionId }) },
      })
      if (method.checkout === 'dropIn') {
        // Only an open deposit is decided, so one that is already settled keeps its state. The
        // nonce must have been issued to this same account, otherwise the payment is cancelled.
        if (deposit.state === 'open')
          payments.decide(deposit, payments.spendTicket('nonce', params.nonce) === account ? 'pay' : 'cancel')
        if (deposit.state !== 'paid')
          return refuseTyped('error.funds.nonce.invalid', 'Please approve the payment with PayPal.')
        // The payment is finished, so there is no page to send the client to.
        return { url: 'NO_FORWARD', amount: dollars(cents) }
      }
      // Only the screen that can open nothing but links sends this member.
      const checkout = makeDefaultPaymentOptionForDeposits === undefined ? method.checkout : 'hosted'
      // With a saved card there is nothing left to ask, so the hosted page is skipped. The return
      // address depends on the state, so the decision comes first.
      if (checkout === 'hosted' && saved) {
        payments.decide(deposit, 'pay')
        return { url: returnUrlOf(deposit, site) }
      }
      // The order stays open here until the gateway or a later request decides it.
      return checkoutOf(deposit, checkout, provider)
    },
  }),
  service({
    name: 'depositResponse',
    at: 'GET payment/depositResponse/:gateway',
    session: 'needed',
    reads: { transRef: text, stage: text },
    answer({ world: { payments }, session: { account }, params }) {
      const order = payments.book.find(params.transRef)
      // Somebody else's order gets the same answer as one that doesn't exist.
      if (order?.account !== account) return refuse('NOT_FOUND', 'No such payment')
      // Whatever the client claims, its checkout is over, unless the customer was sent on to another page.
      if (order.state === 'open' && params.stage !== 'PAYMENT_HANDLE_REDIRECT') payments.decide(order, 'cancel')
      // Read after the step above, so a payment cancelled there is reported as such.
      return { status: reported[order.state] ?? 'FAILED' }
    },
  }),
  service({
    name: 'getDepositStatus',
    at: 'GET payment/deposit/status/:depositId',
    session: 'needed',
    reads: { depositId: text },
    answer({ world, session, params }) {
      // The id in the path is text, so the numbers are compared as strings.
      const deposit = world.payments.deposits.of(session.account).find(({ id }) => String(id) === params.depositId)
      return deposit ? { amount: dollars(deposit.cents), currency: 'USD' } : refuse('NOT_FOUND', 'No such deposit')
    },
  }),
  service({
    name: 'getBraintreeToken',
    at: 'GET payment/token/BRAINTREE',
    session: 'needed',
    // A ticket of the kind 'token', while paying spends one of the kind 'nonce'.
    answer: ({ world, session }) => ({ token: world.payments.issueTicket('token', session.account) }),
  }),
  service({
    name: 'checkForDeposits',
    at: 'POST payment/deposits/search',
    session: 'needed',
    reads: { status: text, from: text, to: text },
    answer({ world, session, params }) {
      // A plain server makes no difference between a deposit that is on its way and one whose page was only opened.
      const pending = world.isPlain ? ['pending', 'open'] : ['pending']
      // Any status other than PENDING, in whichever case, asks for paid deposits.
      const wanted = params.status.toUpperCase() === 'PENDING' ? pending : ['paid']
      // A missing or unreadable date is NaN, which is falsy, so that side of the period stays
      // open.
      const [from, to] = [Date.parse(params.from) || 0, Date.parse(params.to) || Infinity]
      // The stored fields go out as JSON within JSON, with booleans as strings: oneClick true
      // becomes "true". Members that are undefined drop out.
      return world.payments.deposits
        .of(session.account)
        .filter(({ state, createdAt }) => wanted.includes(state) && createdAt >= from && createdAt <= to)
        .map(({ id, requestId, cents, method, fields }) => ({
          amount: dollars(cents),
          currency: 'USD',
          paymentMethod: method.code,
          linkedTransRef: String(id),
          requestId,
          responseJson: JSON.stringify({
            RequestParams: JSON.stringify(fields, (_, value) => (typeof value === 'boolean' ? String(value) : value)),
          }),
        }))
    },
  }),
]
