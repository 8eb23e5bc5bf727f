import { createHash } from 'node:crypto'
import type { Checkout } from '@sandbox/world/payments/methods'
import type { Order } from '@sandbox/world/payments/model'
import type { PaymentForm } from '@/net/replies/payments'

export const merchantId = 'velmora'

export const digestOf = (requestKey: string) => createHash('sha256').update(`${merchantId} ${requestKey}`).digest('hex')

/** What a gateway's script shows of the order. */
export function summaryOf(order: Order) {
  const { purpose, method, cents, saved } = order
  const isDeposit = purpose === 'deposit'
  return {
    title: `${method.name} ${purpose}`,
    action: { deposit: 'Pay', withdrawal: 'Confirm', enrollment: 'Enroll' }[purpose],
    amount: cents ? (cents / 100).toLocaleString('en-US', { style: 'currency', currency: 'USD' }) : '',
    savedCard: isDeposit && saved ? saved.displayName : '',
    asksForCard: isDeposit && method.isCard === true && !saved,
    asksForAmount: isDeposit && !cents,
    canPayLater: isDeposit,
  }
}

// Clients split the prefilled values at a comma before a letter or digit, but not within JSON.
const checkouts: Record<Exclude<Checkout, 'dropIn'>, (order: Order, gateway: string) => PaymentForm> = {
  paysafe: (order, gateway) => ({
    url: `${gateway}/paysafe.js`,
    requestKey: order.ref,
    formFields: 'requestJson,token',
    formFieldsPrefill: `${JSON.stringify(summaryOf(order))},Basic ${order.ref}`,
  }),
  paynearme: (order, gateway) => ({
    url: `${gateway}/paynearme.js`,
    formFields: 'pnmInitBaseObject',
    formFieldsPrefill: JSON.stringify({ order_token: order.ref, actions: summaryOf(order) }),
  }),
  hosted: ({ ref }, gateway) => ({ url: `${gateway}/pay/${ref}` }),
  form: ({ ref }, gateway) => ({
    url: `${gateway}/form`,
    formFields: 'merchantId,ref',
    formFieldsPrefill: `${merchantId},${ref}`,
  }),
  ilixium: ({ ref }, gateway) => ({ url: `${gateway}/ilixium`, merchantId, requestKey: ref, digest: digestOf(ref) }),
  tappp: ({ ref }, gateway) => ({ url: `${gateway}/tappp?ref=${ref}` }),
}

/** The members of a reply that lead the client to the gateway. */
export const checkoutOf = (order: Order, checkout: keyof typeof checkouts, provider: string): PaymentForm =>
  checkouts[checkout](order, `${provider}/gateway`)

/** The page of the operator's site at which a hosted page ends. */
export function returnUrlOf({ state, ref }: Order, site: string): string {
  const page = state === 'paid' ? 'confirm' : state === 'pending' ? 'pending' : 'error'
  return `${site}/en-us/deposit/${page}?rid=route.deposit.${page}&ref=${ref}`
}
