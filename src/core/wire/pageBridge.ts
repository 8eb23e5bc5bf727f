// The protocol between the app's web view and the page in it. The app and the sandbox's pages run the same script.

/** What `appBridge` sends. `mark` is known only to a page that the app built itself. */
export type BridgeMessage = { mark?: string } & (
  | { appBridge: 'ready'; url: string }
  /** `isRelayed`: a frame inside the page asks for it, or whoever led to the page. */
  | { appBridge: 'navigate'; url: string; isRelayed?: boolean }
  | { appBridge: 'message'; data: string }
  | { appBridge: 'input' }
  | { appBridge: 'failed' }
  | { appBridge: 'fullscreen'; isOn: boolean }
  /** A phone's web view saves no files itself. `data` is base64, and missing where the page can't read the file. */
  | { appBridge: 'file'; url: string; name: string; type: string; data?: string }
)

/** Sent to a frame once it has loaded, for browsers that don't tell a page its parent's origin. */
export const BRIDGE_HELLO = 'appBridge:hello'

/** A value as JavaScript source that is safe inside a `<script>` element. */
export const scriptLiteral = (value: unknown): string =>
  JSON.stringify(value ?? null).replace(
    /[<\u2028\u2029]/g,
    (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )

interface BridgeOptions {
  /** JavaScript source of a function that says whether a parent of this origin may be talked to. */
  trustsParent?: string
  mark?: string
}

/**
 * Defines `window.appBridge` in a page:
 * - `post(data)` sends a text, or any other value as JSON, to the web view's `onMessage`;
 * - `onMessage(listener)` receives what the app posts;
 * - `navigate(url)` leaves the page, unless the web view's `onNavigate` stops it. Links do so by themselves;
 * - `fail()` replaces the page with the web view's message and retry;
 * - `save(url)` has the app save a file, on phones;
 * - `inBrowser` is true where the app can't inject its script, so that the page has to do that work.
 *
 * It reports the page's URL, the customer's input and, on phones, full screen. It passes on the input in a frame inside
 * the page, and the URL to which one wants to lead: the app follows only those of the operator.
 * Plain text, because Hermes keeps no source of functions.
 */
export const pageBridgeScript = ({ trustsParent = '() => false', mark }: BridgeOptions = {}): string => `(() => {
  if (window.appBridge) return
  const mark = ${scriptLiteral(mark)}, trustsParent = ${trustsParent}
  const framed = parent !== window, phone = !framed && window.ReactNativeWebView
  const listeners = [], waiting = []
  const receive = (data) => listeners.forEach((listener) => listener(data))
  let parentOrigin, lastInput = 0

  const send = (message, ports) => {
    if (phone) phone.postMessage(JSON.stringify({ ...message, mark }))
    else if (parentOrigin) parent.postMessage({ ...message, mark }, parentOrigin === 'null' ? '*' : parentOrigin, ports)
    else if (framed) waiting.push([message, ports])
  }
  const connectToParent = (origin) => {
    if (parentOrigin || !origin || !trustsParent(origin)) return
    parentOrigin = origin
    for (const [message, ports] of waiting.splice(0)) send(message, ports)
  }
  const navigate = (url) => {
    const { href, protocol } = new URL(url, document.baseURI)
    if (protocol === 'javascript:') return
    if (framed || phone) send({ appBridge: 'navigate', url: href })
    else location.href = protocol.startsWith('http') ? href : '/?link=' + encodeURIComponent(href)
  }
  const save = async (url, name) => {
    const file = { appBridge: 'file', url, name: name || url.split(/[?#]/)[0].split('/').pop(), type: '' }
    try {
      const reply = await fetch(url)
      if (!reply.ok) throw reply.status
      const [, given] = /filename="?([^";]+)/.exec(reply.headers.get('content-disposition')) || []
      const bytes = new Uint8Array(await reply.arrayBuffer())
      // Hidden frames get such replies, which iOS takes for files, too.
      if (!bytes.length) return
      let data = ''
      for (const byte of bytes) data += String.fromCharCode(byte)
      Object.assign(file, { name: name || given || file.name, type: reply.headers.get('content-type') || '', data: btoa(data) })
    } catch {}
    send(file)
  }
  const reportInput = () => {
    if (Date.now() - lastInput < 1000) return
    lastInput = Date.now()
    send({ appBridge: 'input' })
  }

  addEventListener('message', (event) => {
    if (event.data === ${scriptLiteral(BRIDGE_HELLO)}) {
      event.stopImmediatePropagation()
      if (event.source !== parent) return
      connectToParent(event.origin)
    } else if (event.data && event.data.appBridge && Array.from(window).includes(event.source)) {
      event.stopImmediatePropagation()
      if (event.data.appBridge === 'input') reportInput()
      if (event.data.appBridge === 'navigate') send({ appBridge: 'navigate', url: String(event.data.url), isRelayed: true })
    }
  })
  document.addEventListener('load', ({ target }) => {
    if (target.contentWindow) target.contentWindow.postMessage(${scriptLiteral(BRIDGE_HELLO)}, '*')
  }, true)
  // A script's own clicks, such as those of autoplay, are not the customer's.
  for (const type of ['pointerdown', 'keydown', 'wheel'])
    addEventListener(type, (event) => event.isTrusted && reportInput(), { capture: true, passive: true })
  const reportFullscreen = () => phone && send({ appBridge: 'fullscreen', isOn: Boolean(document.fullscreenElement) })
  document.addEventListener('fullscreenchange', reportFullscreen)
  addEventListener('click', (event) => {
    const link = event.target.closest && event.target.closest('a[href]')
    if (!link || event.defaultPrevented || link.target === '_blank' || /^(#|javascript:)/i.test(link.getAttribute('href'))) return
    const isFile = link.hasAttribute('download')
    if (isFile && !phone) return
    event.preventDefault()
    if (isFile) save(link.href, link.download)
    else navigate(link.href)
  })

  window.appBridge = {
    inBrowser: !window.ReactNativeWebView,
    post: (data) => send({ appBridge: 'message', data: typeof data === 'string' ? data : JSON.stringify(data) }),
    onMessage: (listener) => void listeners.push(listener),
    navigate,
    fail: () => send({ appBridge: 'failed' }),
    save,
    receive,
  }
  if (mark) window[mark] = receive

  // The app answers through a port, which ends with this document: the frame's next page can't read along.
  const channel = framed && window.MessageChannel && new MessageChannel()
  if (channel) channel.port1.onmessage = ({ data }) => receive(data)
  if (framed && location.ancestorOrigins) connectToParent(location.ancestorOrigins[0])
  send({ appBridge: 'ready', url: location.href }, channel ? [channel.port2] : [])
  reportFullscreen()
})();`
