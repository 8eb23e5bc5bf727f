/*
 * Builds one HTML page from which a person can drive a running sandbox. All markup is put together
 * when the module loads, from the order list, the demo accounts and the profile names, so nothing
 * in it reflects the present world. What changes is fetched in the browser: an inline script posts
 * a form's text to the control API, writes the reply beside the button and then reloads the list
 * of mails.
 */
import { escapeHtml, page } from '@sandbox/http/page'
import { accountRows, demoPassword } from '@sandbox/world/accounts/accountRows'
import { profiles } from '@sandbox/world/ClientSettings'

interface Order {
  label: string
  /**
   * Comes after `/sandbox/` in the address, so it has to match the `at` of a POST service in the
   * control API.
   */
  path: string
  /**
   * Only the starting text of the form. What is sent is whatever the textarea holds at that
   * moment.
   */
  body: Record<string, unknown>
}

/** One button each. The body can be edited before it is sent. */
const orders: readonly Order[] = [
  { label: 'Reset the world', path: 'reset', body: {} },
  { label: 'A world of 1,000 events', path: 'reset', body: { events: 1000 } },
  { label: "A world with a plain server, like an operator's own", path: 'reset', body: { plain: true } },
  { label: 'Prices: how fast they move', path: 'prices', body: { running: true, perSecond: 4 } },
  { label: 'Maintenance on', path: 'maintenance', body: { on: true } },
  { label: 'Maintenance off', path: 'maintenance', body: { on: false } },
  { label: 'Next answer: late', path: 'next', body: { request: 'login', delayMs: 5000 } },
  { label: 'Next answer: lost', path: 'next', body: { request: 'keepAlive', drop: true } },
  { label: 'Next request: arrives twice', path: 'next', body: { request: 'cancelWithdrawal', resent: true } },
  {
    label: 'Next answer: this one',
    path: 'next',
    body: { request: 'getBalance', times: 1, reply: { Error: { code: 'UNKNOWN', value: 'Not today' } } },
  },
  { label: 'Next bet: rejected', path: 'next-placement', body: { reason: 'STAKE_LIMIT', limitedStake: 5 } },
  { label: 'Bet: settle', path: 'settle', body: { betId: 0, result: 'WIN' } },
  { label: 'Event: suspend, resume, start, finish', path: 'event', body: { eventId: 1000001, action: 'suspend' } },
  { label: 'Event: score', path: 'event', body: { eventId: 1000001, action: 'score', home: 21, away: 14 } },
  { label: 'Event: price', path: 'event', body: { eventId: 1000001, action: 'price', selectionId: 0, decimal: 2.5 } },
  { label: 'Event: line', path: 'event', body: { eventId: 1000001, action: 'line', marketId: 0, line: 3.5 } },
  { label: 'Push to an account', path: 'push', body: { username: 'alex', message: { OpenbetsCount: { total: 3 } } } },
  { label: 'Change an account', path: 'account', body: { username: 'alex', set: { wallets: { CASH: 500 } } } },
  { label: 'Session: expire, lock, logoff', path: 'session', body: { username: 'alex', action: 'expire' } },
  { label: 'Location approval', path: 'location', body: { required: true, force: false } },
  { label: 'Client settings: profile', path: 'settings', body: { profile: 'extras' } },
  { label: 'Product: off', path: 'settings', body: { name: 'productVisibility.inplayBetting', value: 'false' } },
  { label: 'Client settings: one value', path: 'settings', body: { name: 'betslip.new', value: 'false' } },
]

/**
 * Takes plain text and escapes it here, so markup in a cell would show as text.
 */
const row = (cells: readonly string[]) => `<tr>${cells.map((cell) => `<td>${escapeHtml(cell)}</td>`).join('')}</tr>`

/**
 * Sent to the browser as text, so it can use nothing from this module, and a backtick or a dollar
 * sign with a brace would be read here instead of there. `form.elements.body` is the textarea by
 * its name, and `outbox` is the global that browsers make from an element's id, so both names are
 * tied to the markup below. A refusal by the server is shown like any other reply, since `fetch`
 * rejects only when no answer arrives.
 */
const script = `
  for (const form of document.forms) form.addEventListener('submit', async (event) => {
    event.preventDefault()
    const answer = form.querySelector('output')
    try {
      const reply = await fetch('/sandbox/' + form.dataset.path, {
        method: 'POST', headers: { 'Content-Type': 'application/json' }, body: form.elements.body.value,
      })
      answer.textContent = await reply.text()
    } catch (error) { answer.textContent = String(error) }
    show()
  })
  async function show() {
    const { letters } = await (await fetch('/sandbox/outbox')).json()
    outbox.replaceChildren(...letters.slice(0, 20).map(({ username, subject, code, link }) => {
      const line = document.createElement('p')
      line.append(username + ': ' + subject + ' ' + (code ?? ''))
      if (link) { const a = document.createElement('a'); a.href = link; a.textContent = link; line.append(a) }
      return line
    }))
  }
  show(); setInterval(show, 3000)
`

/**
 * The JSON is escaped for the markup, and the browser turns it back into plain JSON as the
 * textarea's value.
 */
const forms = orders
  .map(({ label, path, body }) => {
    // Escaped once for two places: the button's text and the `aria-label` attribute.
    const name = escapeHtml(label)
    return `<form class="order" data-path="${path}"><button>${name}</button><textarea name="body" rows="2" aria-label="${name}: body">${escapeHtml(JSON.stringify(body))}</textarea><output></output></form>`
  })
  .join('')

/**
 * The script has to stay last: it goes through `document.forms` and fills `outbox` as soon as it
 * runs, and would miss what comes after it.
 */
export const controlPage = page(
  'Velmora sandbox',
  `<p>Accounts have the password <code>${demoPassword}</code>.
  <a href="/sandbox/state">State of the world</a></p>
  <h2>Make it happen</h2>${forms}
  <h2>Mails and text messages</h2><div id="outbox"></div>
  <h2>Accounts</h2><table>${accountRows.map(({ username, shows }) => row([username, shows])).join('')}</table>
  <h2>Profiles</h2><p>${Object.keys(profiles).map(escapeHtml).join(', ')}</p>
  <script>${script}</script>`,
)
