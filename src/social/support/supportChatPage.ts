/*
 * Builds the pages that the chat modals show, either as a URL or as a whole HTML document. For the
 * support chat, Ada comes first if its key is set, then Five9 if it is switched on, and otherwise
 * Zendesk. The bubble's page shares its loader with the Ada page, which can pass a conversation on
 * to that service. Nothing is kept between calls: each one reads the features and the store again,
 * so an observer that calls in here follows their changes.
 */
import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { path } from '@/core/url'
import { scriptLiteral } from '@/core/wire/pageBridge'
import { hostOf } from '@/platform/url'
import { supportChatStore } from './supportChatStore'

/**
 * Tells the modal how to read `content`: as an address to load, or as the document itself.
 */
export const CHAT_TYPES = { URL: 0, HTML: 1 } as const

export interface ChatPage {
  content: string
  type: (typeof CHAT_TYPES)[keyof typeof CHAT_TYPES]
}

/** A provider's URL from the settings. Without a safe one, the same path on the app's own server. */
const providerUrl = (setting: string | undefined, ownPath: string) =>
  setting && hostOf(setting) ? setting : domainStore.baseUrl + ownPath

/** Values enter these pages only through `scriptLiteral`, which is why scripts are loaded by code and not by tags. */
const htmlPage = (viewport: string, script: string): ChatPage => ({
  type: CHAT_TYPES.HTML,
  content: `<!doctype html><html lang="en"><head><meta charset="utf-8"><title>Support</title>
<meta name="viewport" content="width=device-width, initial-scale=1.0, maximum-scale=1.0${viewport}">
<style>html, body, #content_frame { width: 100%; height: 100%; margin: 0 }</style></head>
<body><div id="content_frame"></div><script>
function loadScript(src, attributes, onload) {
  const script = Object.assign(document.createElement('script'), { src, async: true, onload, onerror: appBridge.fail })
  for (const name in attributes) script.setAttribute(name, attributes[name])
  document.head.appendChild(script)
}
${script}
</script></body></html>`,
})

/** Defines `loadLiveChat()`, the service's public snippet. Calls wait in `_q` until its script is there and sets `_h`. */
function liveChatLoader(licence: string | number | undefined): string {
  const url = providerUrl(Globals.Features('livechat.livechatinc.scriptUrl'), '/chat/tracking.js')
  // The first line of the snippet makes a second call harmless. The Ada page can get here from two
  // callbacks, and a new widget would lose the calls that wait in the old one.
  return `function loadLiveChat() {
  if (window.LiveChatWidget) return
  window.__lc = { license: ${scriptLiteral(Number(licence))} }
  const widget = { _q: [], _h: null, _v: '2.0' }
  const tell = (...call) => (widget._h ? widget._h(...call) : widget._q.push(call))
  for (const name of ['on', 'once', 'off', 'get', 'call']) widget[name] = (...values) => tell(name, values)
  window.LiveChatWidget = widget
  loadScript(${scriptLiteral(url)})
}`
}

/**
 * Ada passes the visitor on to the live chat in two cases: when it is not rolled out to them, and
 * when the conversation is handed over. Only the handover brings an event, so only then are name
 * and email passed on and the window maximized. Ada is stopped after that.
 */
function adaPage(): ChatPage {
  const url = providerUrl(Globals.Features('livechat.ada.scriptUrl'), '/chat/ada.js')
  const attributes = { id: '__ada', 'data-handle': Globals.Features('livechat.ada.handle') }
  return htmlPage(
    '',
    `${liveChatLoader(Globals.Features('livechat.ada.licence'))}
function initializeLiveChat(event) {
  loadLiveChat()
  if (!event) return
  LiveChatWidget.call('set_customer_name', event.user_data.global.name)
  LiveChatWidget.call('set_customer_email', event.user_data.global.email)
  LiveChatWidget.call('maximize')
}
window.adaSettings = {
  eventCallbacks: {
    custom_handoff(event) {
      initializeLiveChat(event)
      adaEmbed.stop()
    },
  },
  adaReadyCallback({ isRolledOut }) {
    if (!isRolledOut) initializeLiveChat()
    else if (adaEmbed.toggle) adaEmbed.toggle()
  },
  hideMask: true,
  metaFields: {},
  language: (new URL(document.baseURI).pathname.split('/')[1] || '').toLowerCase(),
}
loadScript(${scriptLiteral(url)}, ${scriptLiteral(attributes)})`,
  )
}

/**
 * To be called only when `knowsCustomer` is true. Before that the email address may be missing,
 * and the URL would change when it arrives.
 */
function five9Page(): ChatPage {
  const { name, email } = supportChatStore
  const tenant = Globals.Features('livechat.five9.tenant') ?? ''
  const profiles = Globals.Features('livechat.five9.profiles') ?? ''
  const fields = {
    name: { value: name ?? '', show: true, label: 'Name' },
    email: { value: email, show: true, label: 'Email' },
  }
  // `path` encodes each value put into it, so the tenant `A&B` becomes `A%26B` and does not start
  // a new parameter. Without an email address the whole `fields` part is left out, the name
  // included.
  return {
    type: CHAT_TYPES.URL,
    content:
      providerUrl(Globals.Features('livechat.five9.url'), '') +
      path`/consoles/ChatConsole/index.html?title=${'Live Chat'}&tenant=${tenant}&profiles=${profiles}` +
      '&showProfiles=false&&playSoundOnMessage=true&allowCustomerToControlSoundPlay=true' +
      '&showPrintButton=false&allowUsabilityMenu=true' +
      (email ? path`&fields=${JSON.stringify(fields, null, 2)}` : ''),
  }
}

/** The messenger's own close control would leave an empty modal. */
function zendeskPage(): ChatPage {
  const snippet = providerUrl(Globals.Features('livechat.zendesk.scriptUrl'), '/chat/snippet.js')
  // The key is added after the URL has been chosen, so the app's own copy of the snippet gets it
  // too.
  const url = snippet + path`?key=${Globals.Features('livechat.zendesk.key')}`
  // The messenger's frames may not be there yet when it is told to open, so `removeClose` looks
  // again every 300 ms until it finds one. A frame from another origin has a null
  // `contentDocument`, which is checked before the search.
  return htmlPage(
    ', user-scalable=no',
    `function removeClose() {
  const frames = document.querySelectorAll('iframe')
  if (!frames.length) return void setTimeout(removeClose, 300)
  for (const { contentDocument } of frames) {
    const control = contentDocument && contentDocument.querySelector('section')
    if (control) control.remove()
  }
}
loadScript(${scriptLiteral(url)}, { id: 'ze-snippet' }, () => {
  zE('messenger', 'open')
  removeClose()
})`,
  )
}

/** The page of the provider that the features name. Undefined while the customer's details for it are loading. */
export function supportChatPage(): ChatPage | undefined {
  // The order decides where several providers are set up. Zendesk is also the result when none is,
  // but `startChat` does not open the chat then.
  if (Globals.Features('adaChatKey')) return adaPage()
  if (!Globals.Features('livechat.five9.enabled')) return zendeskPage()
  return supportChatStore.knowsCustomer ? five9Page() : undefined
}

/** The page behind the floating bubble. */
export const liveChatPage = (): ChatPage =>
  htmlPage(
    '',
    `${liveChatLoader(Globals.Features('livechat.livechatinc.id'))}
loadLiveChat()
LiveChatWidget.call('maximize')`,
  )
