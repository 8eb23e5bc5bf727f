/*
 * Takes withdrawal requests, shows their progress and lets the owner cancel them. The routes that
 * start one share `withdraw`, which validates the input and hands it to the world's withdrawals.
 * `replyOf` then turns the resulting state into the client's next step, and the resume and third
 * party routes reuse it for a withdrawal that already exists. Lookups go through the session's
 * account, so a reference alone is not enough.
 */
import { flag, text } from '@sandbox/http/parameters'
import { refuse, refuseTyped } from '@sandbox/http/Refusal'
import { service, type Call, type Service } from '@sandbox/http/service'
import { dollars } from '@sandbox/world/accounts/Account'
import { maxLimit, minLimit, withdrawalMethods } from '@sandbox/world/payments/methods'
import { centsOf, type Withdrawal } from '@sandbox/world/payments/model'
import type { WithdrawalOutcome } from '@/net/replies/payments'
import { checkoutOf } from './checkoutOf'

/** `target` is the id of a saved method, or the code of a method. */
const reads = { target: text, amount: text, gateway: text, requestId: text, pin4: text, phoneNumber: text }

/**
 * A saved method is looked up first; if the target is one, the method is the first in the list
 * that pays to its type. Otherwise the target must equal a method's code. The checks return before
 * anything is requested, so a refused withdrawal reserves no money.
 */
function withdraw({
  world: { payments, isPlain },
  session: { account },
  params,
  provider,
}: Call<typeof reads, 'needed'>) {
  const saved = payments.saved.find(account, params.target)
  const method = withdrawalMethods.find(({ code, paysTo }) =>
    saved ? paysTo.includes(saved.type) : code === params.target,
  )
  const cents = centsOf(params.amount)
  if (!method) return refuse('NOT_FOUND', 'This method is not available for a withdrawal.')
  // Compared with undefined, not tested for truth, because an amount of 0 cents is a parsed number
  // and no parse failure.
  if (cents === undefined) return refuseTyped('error.funds.amount.invalid', 'Please enter a valid amount.')
  // The PIN is only checked, never kept.
  if (method.code === 'ATM_CASH' && !(/^\d{4}$/.test(params.pin4) && /^\d{10,15}$/.test(params.phoneNumber)))
    return refuseTyped('error.funds.atm.details', 'Cash at an ATM needs a pin of 4 digits and your phone number.')
  // Works in cents: $30 is 3,000 and leaves a remainder of 1,000, so it is refused, while $40
  // leaves none.
  if (method.code === 'ATM_CASH' && cents % 2_000)
    return refuseTyped('error.funds.atm.increment', 'An ATM pays out multiples of $20 only.')
  const gateway = params.gateway || method.gateway
  const requestId = isPlain ? '' : params.requestId
  return replyOf(payments.withdrawals.request(account, { method, gateway, cents, saved, requestId }), provider)
}

/**
 * The order of the checks matters. A cancelled or declined withdrawal is reported first whatever
 * its method, and an outstanding third party question comes before any checkout, so no page is
 * offered until it is answered.
 */
function replyOf(withdrawal: Withdrawal, provider: string): WithdrawalOutcome & { value?: string } {
  const { cents, ref, method, state, awaitsDetermination } = withdrawal
  const reply = { status: 'SUCCESS', amount: dollars(cents), transReference: ref }
  if (state === 'cancelled' || state === 'declined')
    return { ...reply, status: 'ERROR', value: 'This withdrawal has been cancelled.' }
  if (awaitsDetermination) return { ...reply, reqiredThirdPartyValidation: true }
  if (method.checkout === 'review') return { ...reply, url: 'NO_FORWARD' }
  // Only an open withdrawal still has a page to visit. Once it has moved on, the plain reply is
  // enough.
  if (method.checkout === 'direct' || state !== 'open') return reply
  return { ...reply, ...checkoutOf(withdrawal, method.checkout, provider) }
}

/**
 * Fits on the right of `??` because refuse never returns, which leaves the left side as a
 * withdrawal that is surely defined.
 */
const notFound = () => refuse('NOT_FOUND', 'No such withdrawal')

export const withdrawalServices: readonly Service[] = [
  service({
    name: 'getWithdrawalLimits',
    at: 'GET payment/withdraw/punterlimits',
    session: 'needed',
    // Ids are positions in the method list counted from 1, so they shift if the list is reordered.
    // A method without its own maximum gets the shared one.
    answer: () => ({
      brandLimits: {
        limits: withdrawalMethods.map((method, i) => ({
          id: i + 1,
          brand: method.code,
          paymentMethodCode: method.code,
          gateway: method.gateway,
          currencyCode: 'USD',
          isAllowed: true,
          minLimit,
          maxLimit: method.maxLimit ?? maxLimit,
        })),
      },
    }),
  }),
  service({
    name: 'getWithdrawalRegistrationDetails',
    at: 'GET payment/withdraw/:target/:amount/CASH',
    session: 'needed',
    reads,
    answer: withdraw,
  }),
  service({
    name: 'getWithdrawalDetails',
    at: 'GET payment/withdraw/:target/:amount/',
    session: 'needed',
    reads,
    answer: withdraw,
  }),
  service({
    name: 'postWithdrawalDetails',
    at: 'POST payment/withdraw/:target/:amount/',
    session: 'needed',
    reads,
    answer: withdraw,
  }),
  service({
    name: 'thirdPartyDetermination',
    at: 'POST payment/withdraw/thirdPartyDetermination',
    session: 'needed',
    reads: { thirdPartyUserDetermination: flag, transactionRef: text, documentId: text, fullname: text },
    answer({ world: { payments }, session: { account }, params, provider }) {
      const withdrawal = payments.withdrawals.find(account, params.transactionRef) ?? notFound()
      // Proof is a name together with a document among this account's own uploads; another
      // account's document id does not count.
      const hasProof = params.fullname !== '' && account.uploads.includes(Number(params.documentId))
      if (withdrawal.awaitsDetermination && params.thirdPartyUserDetermination && !hasProof) {
        // Cancelled before the refusal is sent, so that the reserved money goes back and the
        // withdrawal doesn't stay waiting.
        payments.withdrawals.cancel(withdrawal)
        return refuseTyped('error.funds.third.party.document', 'We need the details and a document of the third party.')
      }
      payments.withdrawals.proceed(withdrawal)
      // The same object is read after `proceed`, so the reply already shows the step that follows
      // the question.
      return replyOf(withdrawal, provider)
    },
  }),
  service({
    name: 'resumeWithdrawal',
    at: 'POST payment/withdraw/resume',
    session: 'needed',
    reads: { transRef: text },
    // Changes nothing: it builds the reply from the present state, so an open withdrawal gets its
    // checkout again and a cancelled one the error.
    answer: ({ world, session, params, provider }) =>
      replyOf(world.payments.withdrawals.find(session.account, params.transRef) ?? notFound(), provider),
  }),
  service({
    name: 'searchWithdrawals',
    at: 'POST payment/withdrawals/search',
    session: 'needed',
    reads: { gateway: text, status: text },
    // The status has to match, in either letter case, while the gateway is optional. The filter
    // takes the bare status and the reply adds a prefix: "approved" finds entries reported as
    // WITHDRAWAL_APPROVED.
    answer: ({ world, session, params }) =>
      world.payments.withdrawals
        .of(session.account)
        .filter(({ status }) => status === params.status.toUpperCase())
        .filter(({ gateway }) => !params.gateway || gateway === params.gateway)
        .map(({ ref, requestId, status, method, gateway, cents }) => ({
          transRef: ref,
          requestId,
          status: `WITHDRAWAL_${status}`,
          paymentMethod: method.code,
          gateway,
          amount: dollars(cents),
          currency: 'USD',
        })),
  }),
  service({
    name: 'cancelWithdrawal',
    at: 'POST payment/withdraw/cancel/:ref',
    session: 'needed',
    reads: { ref: text },
    answer({ world: { payments }, session, params }) {
      const withdrawal = payments.withdrawals.find(session.account, params.ref)
      // A missing withdrawal, or one of another customer, is told as a status in a normal reply,
      // unlike the refusal on the other routes. ERROR means that it was found but can't be
      // cancelled any more.
      if (!withdrawal) return { status: 'NOT_FOUND' }
      return { status: payments.withdrawals.cancel(withdrawal) ? 'SUCCESS' : 'ERROR' }
    },
  }),
]
