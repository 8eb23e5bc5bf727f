/*
 * Builds browser scripts and pages as text and serves them. The source in `showConversation` is
 * put into each of them, so they look and answer alike and differ in how the app's page starts
 * them: through a global function, an object with methods, a queue of commands or a page of its
 * own. That source runs only in the browser, where it matches each question against the answers in
 * order and takes the first that fits.
 */
import { Content, html } from '@sandbox/http/Content'
import { bridgeScriptTag } from '@sandbox/http/framedPage'
import { text } from '@sandbox/http/parameters'
import { service, type Service } from '@sandbox/http/service'
import { is } from '@/core/wire/checks'
import { scriptLiteral } from '@/core/wire/pageBridge'
import { parseJson } from '@/core/wire/parseJson'

// Stand-ins for the support chat providers. All show the same conversation with an automatic agent.

const answers: readonly (readonly [pattern: string, answer: string])[] = [
  ['deposit|card', 'Deposits are under Account, Deposit. Most arrive at once.'],
  ['withdraw|payout', 'Withdrawals are under Account, Withdrawal. You can cancel one while it is pending.'],
  ['limit|break|exclu', 'You can set limits or take a break under Account, Responsible Gaming.'],
  ['password|log ?in', 'Use "Forgot password" in the login window. We never ask for your password.'],
  ['', 'Thank you. I can help with deposits, withdrawals, limits and logging in.'],
]

/**
 * The last rule is for a button directly inside the chat, such as the one that the bot adds, and
 * not for the one in the form. It is as specific as the `.chat button` rule, so it has to come
 * after it to win.
 */
const style = `
  .chat { position: fixed; inset: 0; display: flex; flex-direction: column; background: #000; color: #fff; font: 14px/20px system-ui, sans-serif }
  .chat h1 { margin: 0; padding: 14px 16px; background: #191919; font-size: 16px }
  .chat [role=log] { flex: 1; display: flex; flex-direction: column; gap: 8px; padding: 16px; overflow-y: auto }
  .chat p { align-self: flex-start; max-width: 80%; margin: 0; padding: 8px 12px; border-radius: 6px; background: #262626; overflow-wrap: anywhere }
  .chat p.own { align-self: flex-end; background: #403825 }
  .chat form { display: flex; gap: 8px; padding: 8px; background: #191919 }
  .chat input { flex: 1; min-width: 0; padding: 0 12px; border: 1px solid #7d7d7d; border-radius: 6px; background: #1e1e1e; color: #fff; font-size: 16px }
  .chat button { min-height: 44px; padding: 0 16px; border: 0; border-radius: 6px; background: #ac8c47; color: #000; font: 700 14px system-ui }
  .chat > button { margin: 8px; background: #333; color: #fff }`

/**
 * Source of a function that shows a conversation and returns its element. It goes on with the one in `storage`, and writes
 * texts only as `textContent`.
 */
const showConversation = `((title, greeting, storage) => {
  const add = (parent, tag, values) => parent.appendChild(Object.assign(document.createElement(tag), values))
  add(document.head, 'style', { textContent: ${scriptLiteral(style)} })
  const chat = add(document.body, 'main', { className: 'chat' })
  add(chat, 'h1', { textContent: title })
  const log = add(chat, 'div'), form = add(chat, 'form')
  const input = add(form, 'input', { placeholder: 'Type a message' })
  add(form, 'button', { textContent: 'Send' })
  log.setAttribute('role', 'log')
  input.setAttribute('aria-label', 'Message')
  const said = JSON.parse((storage && storage.getItem(title)) || '[]')
  const show = ([textContent, className]) => {
    add(log, 'p', { textContent, className })
    log.scrollTop = log.scrollHeight
  }
  const say = (...line) => {
    said.push(line)
    if (storage) storage.setItem(title, JSON.stringify(said))
    show(line)
  }
  form.onsubmit = (event) => {
    event.preventDefault()
    const question = input.value.trim()
    if (!question) return
    input.value = ''
    say(question, 'own')
    const [, answer] = ${scriptLiteral(answers)}.find(([pattern]) => new RegExp(pattern, 'i').test(question))
    setTimeout(() => say(answer, ''), 400)
  }
  if (said.length) said.forEach(show)
  else say(greeting, '')
  return chat
})`

/**
 * `title` and `greeting` are values and go in as literals, while `storage` is the source of an
 * expression that the page evaluates. Pass only code written here as `storage`, never input. The
 * bridge script stands before the rest of the body, so it runs before the conversation is built.
 */
const chatPage = (title: string, greeting: string, storage = '', body = '') =>
  `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>Support</title><body>${bridgeScriptTag}${body}<script>${showConversation}(${scriptLiteral(title)}, ${scriptLiteral(greeting)}, ${storage})</script></body></html>`

/**
 * The function around the source is called at once and keeps names such as `chat`, `settings` and
 * `customer` out of the page's globals. What the page needs must be assigned to `window`.
 */
const script = (source: string) => new Content('text/javascript; charset=utf-8', `(() => {${source}})()`)

/**
 * The page runs in a frame and keeps its conversation in the storage of the page around it. The
 * title is also the storage key, so a new title starts a new conversation, and two chats with the
 * same title and storage would share one.
 */
const messengerPage = chatPage(
  'Velmora Support',
  'Hello! How can we help?',
  'parent.localStorage',
  '<section hidden></section>',
)

/** Writes into a frame of its own, from which the app's page removes the close control. */
const messenger = `
  window.zE = (product, command) => {
    if (product !== 'messenger' || command !== 'open') return
    const page = ${scriptLiteral(messengerPage)}
    const frame = Object.assign(document.createElement('iframe'), { title: 'Messenger' })
    frame.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%; border: 0'
    document.body.append(frame)
    frame.contentDocument.write(page)
    frame.contentDocument.close()
  }`

/**
 * `toggle` opens the chat or, if it is open, closes it through `this.stop()`, so it has to be
 * called as a method. `stop` clears `chat`, without which the next `toggle` would not open it
 * again; the conversation itself comes back from `localStorage`. The last child of the chat is its
 * form, so the extra button lands between log and form. The ready callback waits until the
 * document is parsed, because opening appends to `document.body`.
 */
const bot = `
  let chat
  const settings = window.adaSettings || {}
  const handOff = () => settings.eventCallbacks.custom_handoff({ user_data: { global: { name: 'Guest', email: 'guest@example.test' } } })
  window.adaEmbed = {
    stop() { if (chat) chat.remove(); chat = undefined },
    toggle() {
      if (chat) return this.stop()
      chat = ${showConversation}('Velmora Assistant', 'Hello! I am the automatic assistant. How can I help?', localStorage)
      chat.lastChild.before(Object.assign(document.createElement('button'), { textContent: 'Talk to a person', onclick: handOff }))
    },
  }
  const ready = () => settings.adaReadyCallback && settings.adaReadyCallback({ isRolledOut: true })
  if (document.readyState === 'loading') addEventListener('DOMContentLoaded', ready)
  else ready()`

/**
 * The page must have set `LiveChatWidget` and `__lc` before this runs. Calls that it queued in
 * `_q` are replayed once `_h` is in place, in their order, and `splice(0)` empties the queue so
 * none runs twice. Order matters: a queued `set_customer_name` with "Alex" before `maximize` makes
 * a new conversation open with "Hello Alex!", while a name set later does not change the greeting.
 * Unknown commands are ignored.
 */
const liveAgent = `
  const customer = {}
  const commands = {
    set_customer_name: (name) => (customer.name = name),
    set_customer_email: (email) => (customer.email = email),
    maximize: () => ${showConversation}('Live Chat', 'Hello' + (customer.name ? ' ' + customer.name : '') + '! An agent is here for you.', localStorage),
  }
  const widget = window.LiveChatWidget
  widget._h = (method, [command, value]) => method === 'call' && commands[command] && commands[command](value)
  if (typeof window.__lc.license === 'number') for (const waiting of widget._q.splice(0)) widget._h(...waiting)`

/**
 * The result brings its own leading space. `{"name":{"value":"Alex"}}` gives " Alex" and so "Hello
 * Alex!", while fields of another shape give an empty text and "Hello!", with no gap before the
 * mark.
 */
function nameIn(fields: string): string {
  const form = parseJson(fields)
  return is.record(form) && is.record(form.name) && is.text(form.name.value) ? ` ${form.name.value}` : ''
}

/**
 * Each key is the file name in the script's path, so `ada` is served as `root/chat/ada.js`. The
 * three share one service name and differ only in path and source.
 */
export const supportChatServices: readonly Service[] = [
  ...Object.entries({ snippet: messenger, ada: bot, tracking: liveAgent }).map(([file, source]) =>
    service({ name: 'supportScript', at: `GET root/chat/${file}.js`, session: 'none', answer: () => script(source) }),
  ),
  service({
    name: 'supportConsole',
    at: 'GET root/consoles/ChatConsole/index.html',
    session: 'none',
    reads: { tenant: text, profiles: text, fields: text },
    answer: ({ params: { tenant, profiles, fields } }) =>
      html(chatPage(`${tenant} ${profiles}`, `Hello${nameIn(fields)}! How can we help?`)),
  }),
]
