/*
 * Builds, as text, the scripts that a payment page loads from the test gateway. The shared part,
 * checkoutForm, draws the form, sends the customer's choice to the gateway and passes on the
 * result. paysafeScript and payNearMeScript each put that part inside a function of their own, so
 * its names don't become globals, and offer it as window.paysafe or window.PNM. Each translates
 * the result into the callback its clients expect. The code runs in the browser, so values from
 * here enter it as literals through scriptLiteral.
 */
import { scriptLiteral } from '@/core/wire/pageBridge'

/**
 * Apart from the margin of the body, the rules apply only inside .checkout. Colours of the page
 * itself are left to checkoutStyle, so the layout can be used without them. The main button is
 * found by its value, so it is the choice 'pay', and not the wording, that gives a button the
 * filled look.
 */
export const checkoutLayout = `
  body { margin: 0 }
  .checkout { box-sizing: border-box; display: grid; font: 16px/1.4 system-ui, sans-serif; gap: 12px; margin: 0 auto; max-width: 420px; padding: 24px 16px }
  .checkout h1 { color: inherit; font-size: 20px; margin: 0 }
  .checkout p { margin: 0 } .checkout .amount { font-size: 32px; font-weight: 700 } .checkout .hint { color: #5c5c5c; font-size: 13px }
  .checkout label { display: grid; font-size: 13px; font-weight: 600; gap: 4px }
  .checkout input { background: #fff; border: 1px solid #7d7d7d; border-radius: 6px; box-sizing: border-box; color: inherit; font: 16px system-ui; height: 48px; padding: 0 12px; width: 100% }
  .checkout button { background: #fff; border: 1px solid #133a5f; border-radius: 6px; color: #133a5f; font: 600 16px system-ui; min-height: 48px }
  .checkout button[value=pay] { background: #133a5f; color: #fff } .checkout a { color: #133a5f; padding: 12px 0 }
`

/** Light, so that nobody takes a gateway's page for the app's own. */
export const checkoutStyle = `${checkoutLayout}
  html, body { background: #f5f5f5; color: #1a1a1a; color-scheme: light }
`

/**
 * Stands at the foot of every form that showCheckout draws.
 */
export const sandboxHint = 'This is a test gateway. No real money moves.'
/**
 * Shown only when the form asks for a card, so not for a saved card.
 */
export const cardHint = 'Test card: 4111 1111 1111 1111'

/**
 * Defines `showCheckout(target, summary, ref, buttons, onResult)`. A button without a choice only reports its press;
 * the others are recorded by the gateway first.
 */
const checkoutForm = (provider: string) => `
  // The gateway's page over this one. It ends at the return URL.
  const checkCard = (ref) => {
    const frame = Object.assign(document.createElement('iframe'), { title: 'Card check', src: ${scriptLiteral(`${provider}/gateway/pay/`)} + ref })
    frame.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%; border: 0; background: #fff'
    document.body.append(frame)
  }
  const showCheckout = (target, summary, ref, buttons, onResult) => {
    const add = (parent, tag, fields) => parent.appendChild(Object.assign(document.createElement(tag), fields))
    add(document.head, 'style', { textContent: ${scriptLiteral(checkoutStyle)} })
    const form = add(target, 'main', { className: 'checkout' })
    const field = (label, inputMode) => add(add(form, 'label', { textContent: label }), 'input', { inputMode, autocomplete: 'off' })
    add(form, 'h1', { textContent: summary.title })
    if (summary.amount) add(form, 'p', { className: 'amount', textContent: summary.amount })
    if (summary.savedCard) add(form, 'p', { textContent: 'Saved card ' + summary.savedCard })
    const amount = summary.asksForAmount && field('Amount', 'decimal')
    const card = summary.asksForCard && field('Card number', 'numeric')
    if (card) add(form, 'p', { className: 'hint', textContent: ${scriptLiteral(cardHint)} })
    for (const [textContent, choice] of buttons)
      add(form, 'button', { textContent, value: choice || '' }).addEventListener('click', async () => {
        if (!choice) return onResult({ state: 'closed' })
        form.querySelectorAll('button').forEach((button) => (button.disabled = true))
        const body = JSON.stringify({ ref, choice, card: card ? card.value : '', amount: amount ? amount.value : '' })
        const request = { method: 'POST', headers: { 'content-type': 'application/json' }, body }
        const result = await fetch(${scriptLiteral(`${provider}/gateway/decide`)}, request).then((reply) => reply.json()).catch(() => ({}))
        if (result.state === 'open') return checkCard(ref)
        onResult(result.state ? result : { state: 'declined', reason: 'The payment provider did not answer.' })
      })
    add(form, 'p', { className: 'hint', textContent: ${scriptLiteral(sandboxHint)} })
    return form
  }`

/**
 * The token is the order's ref: it goes to the gateway with the choice and comes back as
 * paymentHandleToken. Cancel has no choice, so the gateway hears nothing and onClose is called. A
 * declined payment gives onResult an error as its second argument, while a success leaves that
 * undefined and fills the third. There 'paid' is reported as CARD and 'pending' as PAYSAFECASH.
 * The state 'open' doesn't get this far, because showCheckout then lays the card check over the
 * page.
 */
export const paysafeScript = (provider: string) => `(() => {${checkoutForm(provider)}
  window.paysafe = { checkout: { setup(token, options, onResult, onClose) {
    const buttons = [[options.action, 'pay'], ...(options.canPayLater ? [['Pay later with Paysafecash', 'later']] : []), ['Decline', 'decline'], ['Cancel']]
    showCheckout(document.body, options, token, buttons, ({ state, reason, cents }) => {
      if (state === 'closed') return onClose('PAYMENT_HANDLE_NOT_CREATED', false)
      if (state !== 'paid' && state !== 'pending') return onResult({}, { detailedMessage: reason || 'The payment was cancelled.' })
      onResult({}, undefined, { paymentHandleToken: token, paymentMethod: state === 'paid' ? 'CARD' : 'PAYSAFECASH', amount: cents })
    })
  } } }
})()`

/**
 * init must come before launch, which takes the order and the target from its settings. close does
 * nothing until a form has been drawn. The callback is the name of a global function, looked up
 * when the result arrives. Cancel is recorded by the gateway and ends as 'complete' with its own
 * message, whereas Close has no choice and ends as 'exit'. Amounts go out as text in dollars: 2550
 * cents become "25.50", and a result without cents "0.00".
 */
export const payNearMeScript = (provider: string) => `(() => {${checkoutForm(provider)}
  let settings, form
  window.PNM = {
    init: (given) => void (settings = given),
    close: () => form && form.remove(),
    launch(type) {
      const { actions, order_token, target, callback } = settings
      const buttons = [[actions.action, 'pay'], ...(type === 'deposit' ? [['Pay later', 'later']] : []), ['Decline', 'decline'], ['Cancel', 'cancel'], ['Close']]
      form = showCheckout(document.getElementById(target), actions, order_token, buttons, ({ state, reason = '', cents = 0 }) =>
        window[callback]({
          status: state === 'closed' ? 'exit' : state === 'declined' ? 'error' : 'complete',
          detailedMessage: reason,
          message: [state === 'cancelled' ? 'The payment was canceled' : 'Thank you'],
          payment: { payment_amount: (cents / 100).toFixed(2), payment_account: type === 'deposit' ? 'Cash' : 'Store payout' },
        }))
    },
  }
})()`
