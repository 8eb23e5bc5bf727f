/*
 * Plays the payment providers' side of a checkout: it shows an order as an HTML page, takes the
 * customer's choice and leads the browser back to the app. What a page shows is picked by
 * hostedPage from the order's current state, so a form post first runs decide and then renders
 * whatever came of it. The card check is a page framed inside the gateway's own; it decides
 * through the JSON endpoint and then reloads the page around it. The order in the payments book is
 * the state these steps share.
 */
import { Content, html } from '@sandbox/http/Content'
import { bridgeScriptTag } from '@sandbox/http/framedPage'
import { escapeHtml } from '@sandbox/http/page'
import { text } from '@sandbox/http/parameters'
import { refuse } from '@sandbox/http/Refusal'
import { service, type Call, type Service } from '@sandbox/http/service'
import { dollars } from '@sandbox/world/accounts/Account'
import { centsOf, type Choice, type Order } from '@sandbox/world/payments/model'
import { scriptLiteral } from '@/core/wire/pageBridge'
import { digestOf, merchantId, returnUrlOf, summaryOf } from './checkoutOf'
import { cardHint, checkoutLayout, checkoutStyle, payNearMeScript, paysafeScript, sandboxHint } from './checkoutScripts'

const choices: readonly Choice[] = ['pay', 'later', 'decline', 'cancel']
/**
 * Read by both the JSON endpoint and the form post. The form carries the reference in its path,
 * the bank page in its JSON body, and the bank page sends neither card nor amount.
 */
const decision = { ref: text, choice: text, card: text, amount: text }

/**
 * Returns the order even when the choice is not one of `choices`, so undefined means only that the
 * reference found nothing. Such a choice leaves the order as it was.
 */
function decide({ world: { payments }, params }: Call<typeof decision, 'none'>): Order | undefined {
  const order = payments.book.find(params.ref)
  const choice = choices.find((each) => each === params.choice)
  // The card number is reduced to its digits first, so "4111 1111 1111 1111" and
  // "4111-1111-1111-1111" are decided alike.
  if (order && choice) payments.decide(order, choice, params.card.replace(/\D/g, ''), centsOf(params.amount))
  return order
}

/**
 * The title is escaped here, but the body goes in as it is, so a caller must escape the text it
 * puts there.
 */
const gatewayPage = (title: string, body: string, { status = 200, style = checkoutStyle } = {}) =>
  html(
    `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1">` +
      `<title>${escapeHtml(title)}</title><style>${style}</style>${bridgeScriptTag}<body>${body}</body></html>`,
    status,
  )

/**
 * Offers a link instead of navigating by itself. An omitted status arrives as undefined, for which
 * gatewayPage's default of 200 applies.
 */
const notice = (title: string, returnUrl: string, status?: number) =>
  gatewayPage(
    title,
    `<main class="checkout"><h1>${escapeHtml(title)}</h1><a href="${escapeHtml(returnUrl)}">Return to Velmora</a></main>`,
    { status },
  )

/** `site` is the operator's: gateway pages are served under the server's other name. */
function hostedPage(order: Order | undefined, site: string): Content {
  // Without an order there is nothing to derive a return address from, so the link leads to the
  // general deposit error page.
  if (!order) return notice('This payment has expired', `${site}/en-us/deposit/error?rid=route.deposit.error`, 404)
  // A settled order never shows the form again. A reload, a repeated post and the bank page's
  // return to this address all end in the result page.
  if (order.state !== 'open') return resultPage(order, site)
  // This tests that the property is present, not its value: an open order that has one is past the
  // card form and waits for the bank's answer.
  if ('maskedCard' in order)
    return gatewayPage(
      'Card check',
      `<style>iframe { position: fixed; width: 100%; height: 100%; border: 0 }</style><iframe title="Your bank" src="/gateway/bank/${order.ref}"></iframe>`,
    )
  const { title, action, amount, savedCard, asksForCard, canPayLater } = summaryOf(order)
  const button = (choice: Choice, label: string) => `<button name="choice" value="${choice}">${label}</button>`
  const cardField = `<label>Card number<input name="card" inputmode="numeric" autocomplete="off"></label><p class="hint">${cardHint}</p>`
  // The amount and the saved card must be empty strings when absent, since the template would
  // print an undefined as a word.
  return gatewayPage(
    title,
    `<main><form class="checkout" method="post" action="/gateway/pay/${order.ref}"><h1>${escapeHtml(title)}</h1>
    ${amount && `<p class="amount">${amount}</p>`}${savedCard && `<p>Saved card ${escapeHtml(savedCard)}</p>`}
    ${asksForCard ? cardField : ''}${button('pay', action)}${canPayLater ? button('later', 'Pay later') : ''}
    ${button('decline', 'Decline')}${button('cancel', 'Cancel')}<p class="hint">${sandboxHint}</p></form></main>`,
    // As many a bank's page, one that is opened by its URL leaves its colours to the browser.
    order.method.checkout === 'hosted' ? { style: checkoutLayout } : {},
  )
}

/**
 * Expects an order that is no longer open. Most checkouts are led to the return URL through the
 * app's bridge; the exception shows the reason, or the bare state if there is none.
 */
function resultPage(order: Order, site: string): Content {
  const returnUrl = returnUrlOf(order, site)
  // This gateway reports through the account stream, and its frame stays until the app closes it.
  if (order.method.checkout === 'ilixium') return notice(order.reason || `The payment is ${order.state}`, returnUrl)
  return gatewayPage('Returning to Velmora', `<script>appBridge.navigate(${scriptLiteral(returnUrl)})</script>`)
}

/** A bank's own page in the gateway's. As many do, it ends by leading its parent on, which a sandboxed frame can't. */
const bankPage = ({ ref, cents }: Order) =>
  gatewayPage(
    'Your bank',
    `<main class="checkout"><h1>Your bank</h1><p>Do you want to pay $${dollars(cents).toFixed(2)} to Velmora?</p>
    <button value="pay">Approve</button><button value="decline">Refuse</button></main><script>
    for (const button of document.querySelectorAll('button')) button.onclick = async () => {
      const body = JSON.stringify({ ref: ${scriptLiteral(ref)}, choice: button.value })
      await fetch('/gateway/decide', { method: 'POST', headers: { 'content-type': 'application/json' }, body })
      parent.location.href = ${scriptLiteral(`/gateway/pay/${ref}`)}
    }</script>`,
  )

/**
 * The key becomes the file name in the route, so `paysafe` is served as /gateway/paysafe.js and a
 * further entry adds a further route.
 */
const scripts = { paysafe: paysafeScript, paynearme: payNearMeScript }

/** The payment providers. They know no session: an order's reference is their only key. */
export const gatewayServices: readonly Service[] = [
  ...Object.entries(scripts).map(([name, script]) =>
    service({
      name: 'gatewayScript',
      at: `GET root/gateway/${name}.js`,
      session: 'none',
      answer: ({ site }) => new Content('text/javascript; charset=utf-8', script(site)),
    }),
  ),
  service({
    name: 'gatewayDecision',
    at: 'POST root/gateway/decide',
    session: 'none',
    reads: decision,
    answer(call) {
      // The fields are read after the decision was applied, so the reply tells the new state. An
      // unrecognised choice gets the unchanged state back.
      const { state, reason, cents } = decide(call) ?? refuse('NOT_FOUND', 'No such payment')
      return { state, reason, cents }
    },
  }),
  ...(['GET root/gateway/pay/:ref', 'GET root/gateway/tappp', 'POST root/gateway/form'] as const).map((at) =>
    service({
      name: 'gatewayPage',
      at,
      session: 'none',
      reads: { ref: text },
      // Two of the three routes have no reference in their path, so there it has to come with the
      // request's other parameters. To a page under the gateway's name, `provider` is the
      // operator's address, hence its use as hostedPage's `site`.
      answer: ({ world, params, provider }) => hostedPage(world.payments.book.find(params.ref), provider),
    }),
  ),
  service({
    name: 'gatewayPage',
    at: 'GET root/gateway/bank/:ref',
    session: 'none',
    reads: { ref: text },
    answer: ({ world, params }) =>
      bankPage(world.payments.book.find(params.ref) ?? refuse('NOT_FOUND', 'No such payment')),
  }),
  service({
    name: 'gatewayPage',
    at: 'POST root/gateway/ilixium',
    session: 'none',
    reads: { merchantId: text, requestKey: text, digest: text },
    answer({ world, params, provider }) {
      // The request key is the order's reference, and the digest must be the one computed from it.
      // A mismatch is treated as a missing order, so it gets the same 404 notice as an unknown
      // reference.
      const isSigned = params.merchantId === merchantId && params.digest === digestOf(params.requestKey)
      return hostedPage(isSigned ? world.payments.book.find(params.requestKey) : undefined, provider)
    },
  }),
  service({
    name: 'gatewayDecision',
    at: 'POST root/gateway/pay/:ref',
    session: 'none',
    reads: decision,
    // decide runs before hostedPage, which therefore sees the outcome: an order still open shows
    // its form or the bank's frame, a settled one its result.
    answer: (call) => hostedPage(decide(call), call.provider),
  }),
  service({
    name: 'gatewayNonce',
    at: 'GET root/gateway/braintree/nonce',
    session: 'none',
    reads: { token: text },
    answer({ world: { payments }, params }) {
      // With no session, the account comes from the client token's ticket. The nonce issued in
      // return is bound to that same account.
      const account = payments.spendTicket('token', params.token) ?? refuse('NOT_FOUND', 'Unknown client token')
      return { nonce: payments.issueTicket('nonce', account), payerId: `payer${account.id}` }
    },
  }),
]
