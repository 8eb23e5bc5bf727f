import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { scriptLiteral } from '@/core/wire/pageBridge'
import { journey } from './harness/journey'
import type { Phone } from './harness/Phone'

/** Shows a web view by itself, and records what it reports. It stops every URL that has "stop" in it. */
async function showWebView(
  source: { url: string } | { html: string; baseUrl: string },
  options: { injectedScript?: string; allowsCamera?: boolean } = {},
) {
  const { render } = await import('@testing-library/react-native/pure')
  const { createElement } = await import('react')
  const { WebView } = await import('@/ui/webView/WebView')
  const log: string[] = []
  const view = { current: null as { post(message: unknown): void } | null }
  const { unmount } = await render(
    createElement(WebView, {
      ref: view,
      title: 'Provider',
      source,
      ...options,
      onLoad: () => view.current?.post('hello'),
      onMessage: (data) => log.push(`message ${data}`),
      onNavigate(url) {
        log.push(`navigate ${url}`)
        return url.includes('stop') ? 'stop' : 'load'
      },
    }),
  )
  return { log, post: (message: string) => view.current?.post(message), unmount }
}

const siteOf = ({ sandbox }: Phone) => `http://localhost:${sandbox.port}`
const echo = 'appBridge.onMessage((text) => appBridge.post(`got ${text}`))'

/** Adds a frame of another origin beside the element. It tries to replace the page in every way that it has. */
async function addHostileFrame(phone: Phone, { ownerDocument }: Element) {
  const src = 'data:text/html,<p>Advertisement</p>'
  ownerDocument.body.append(Object.assign(ownerDocument.createElement('iframe'), { src }))
  const frame = (await phone.webView.see('Advertisement')).ownerDocument.defaultView!
  const url = `${siteOf(phone).replace('localhost', '127.0.0.1')}/please-log-in-again`
  const message = scriptLiteral({ appBridge: 'navigate', url })
  frame.eval(`
    parent.postMessage(${message}, '*')
    ReactNativeWebView.postMessage(JSON.stringify(${message}))
    ReactNativeWebView.postMessage('forged')`)
  return frame
}

journey('a page made from HTML talks to the app, which hears of its links and forms', async (phone) => {
  const site = siteOf(phone)
  await phone.launch()
  const { activity } = await import('@/platform/input/activity')
  const onInput = jest.fn()
  activity.watch(onInput)
  const html = `<label>Card <input id="card"></label><button onclick="appBridge.post({ card: card.value })">Pay</button>
    <a href="/stop">Leave</a><form action="/done"><button name="ref" value="7">Finish</button></form>`
  const { log } = await showWebView({ html, baseUrl: site }, { injectedScript: echo })

  await phone.until(() => log.length === 1)
  await phone.webView.fill('Card', '4111')
  await phone.webView.press('Pay')
  await phone.webView.press('Leave', 'link')
  await phone.webView.press('Finish')
  await phone.webView.see('/done')
  expect(log).toEqual([
    'message got hello',
    'message {"card":"4111"}',
    `navigate ${site}/stop`,
    `navigate ${site}/done?ref=7`,
  ])
  expect(onInput).toHaveBeenCalled()
})

journey('the page that follows one made from HTML gets none of its messages, and is not believed', async (phone) => {
  await phone.launch()
  const html = `<a href="/other">Leave</a>`
  const { log, post } = await showWebView({ html, baseUrl: siteOf(phone) })
  await phone.webView.press('Leave', 'link')
  const stranger = (await phone.webView.see('/other')).ownerDocument.defaultView!
  stranger.eval(`window.heard = []; appBridge.receive = (...all) => heard.push(all); appBridge.post('forged')`)
  post('secret')
  stranger.eval(`appBridge.navigate('app://stop')`)
  await phone.until(() => log.includes('navigate app://stop'))
  expect([log.filter((line) => line.startsWith('message')), stranger.eval('heard.length')]).toEqual([[], 0])
})

journey('of all pages in a web view, only those at the origin of its URL are believed', async (phone) => {
  const other = `${siteOf(phone).replace('localhost', '127.0.0.1')}/other`
  await phone.launch()
  const { log } = await showWebView({ url: `${siteOf(phone)}/game` }, { injectedScript: echo })
  const page = await phone.webView.see('/game')
  const frame = await addHostileFrame(phone, page)
  const lobby = `${siteOf(phone)}/stop`
  frame.eval(`parent.postMessage({ appBridge: 'navigate', url: '${lobby}' }, '*')`)
  await phone.until(() => log.includes(`navigate ${lobby}`))
  page.ownerDocument.defaultView!.eval(`appBridge.navigate('${other}')`)
  const stranger = (await phone.webView.see('/other')).ownerDocument.defaultView!
  stranger.eval(`appBridge.post('forged'); ReactNativeWebView.postMessage('forged'); appBridge.navigate('app://stop')`)
  await phone.until(() => log.includes('navigate app://stop'))
  expect(log).toEqual(['message got hello', `navigate ${lobby}`, `navigate ${other}`, 'navigate app://stop'])
})

journey('an inner frame can replace no checkout, game or chat with a page of its own', async (phone) => {
  await phone.launch('alex')
  const { Globals } = await import('@/base/Globals')
  Globals.navigate('DEPOSIT_VIEW')
  await phone.press('Debit card', 'radio')
  await phone.press('$50')
  await phone.press('Deposit $50.00')
  await addHostileFrame(phone, await phone.webView.see('Pay'))
  await phone.webView.fill('Card number', '4111111111111111')
  await phone.webView.press('Pay')
  await phone.answerAlert(/Your deposit was successful/, 'OK')

  Globals.navigate('CMS', { route: '/live-casino' })
  await phone.press(/Copper Blackjack/)
  const spin = await phone.webView.see('Spin')
  await addHostileFrame(phone, spin.ownerDocument.defaultView!.frameElement!)
  await phone.webView.press('Spin')
  await phone.webView.see(/You win|No win/)
  await phone.press('Close game')

  const { supportChatStore } = await import('@/social/support/supportChatStore')
  supportChatStore.startChat()
  const greeting = await phone.webView.see('Velmora Support')
  await addHostileFrame(phone, greeting.ownerDocument.defaultView!.frameElement!)
  await phone.webView.fill('Message', 'Where is my withdrawal?')
  await phone.webView.press('Send')
  await phone.webView.see(/Withdrawals are under Account/)
})

journey(
  'a page that fails waits for a press, as it may be a payment, and a script URL is never loaded',
  async (phone) => {
    await phone.launch()
    await phone.control('next', { request: 'resetPasswordPage', status: 500 })
    await showWebView({ url: `${siteOf(phone)}/reset-password` })
    await phone.see('This page could not be loaded')
    const { core } = await import('@/core')
    core.reconnect()
    await phone.until(() => !core.sportWS.isConnected())
    await phone.until(core.sportWS.isConnected)
    await phone.press('Try again')
    await phone.webView.see(/link/)

    await showWebView({ url: 'javascript:alert(1)' })
    await phone.see('This page could not be loaded')
  },
)

journey('of two pages that ask for the camera, only the one that needs it gets it', async (phone) => {
  await phone.launch()
  for (const allowsCamera of [true, false]) {
    await showWebView({ url: `${siteOf(phone)}/camera-${allowsCamera}` }, { allowsCamera })
    const page = (await phone.webView.see(`/camera-${allowsCamera}`)).ownerDocument.defaultView!
    const ask = page.eval(`navigator.mediaDevices.getUserMedia({ video: true }).then(() => true, () => false)`)
    expect(await ask).toBe(allowsCamera)
  }
})

journey(
  "Android's back key ends a video's full screen before it changes the page behind it",
  async (phone) => {
    await phone.launch()
    const { appStore } = await import('@/base/appStore')
    const { Globals } = await import('@/base/Globals')
    const { BackHandler } = await import('react-native')
    Globals.navigate('CMS', { route: '/live-casino' })
    await showWebView({ url: `${siteOf(phone)}/video` })
    const page = (await phone.webView.see('/video')).ownerDocument.defaultView!
    page.eval(`
      const change = (fullscreenElement) => {
        Object.defineProperty(document, 'fullscreenElement', { value: fullscreenElement, configurable: true })
        document.dispatchEvent(new Event('fullscreenchange'))
      }
      document.exitFullscreen = () => change(null)
      change(document.body)`)
    const takesKey = jest.spyOn(BackHandler, 'addEventListener')
    await phone.until(() => takesKey.mock.calls.length > 0, 'the web view to take the back key')
    phone.system.pressBackKey()
    expect([page.eval('document.fullscreenElement'), appStore.route]).toEqual([null, '/live-casino'])
    await phone.until(() => phone.system.pressBackKey() && appStore.route !== '/live-casino', 'the page to change')
  },
  { only: 'android' },
)

journey('a picked file is uploaded, and a report is saved', async (phone) => {
  await phone.launch('alex')
  const { pickFile, saveFile } = await import('@/platform/files')
  const { registrationApi } = await import('@/net/requests/registration')
  const document = { name: 'passport.pdf', type: 'application/pdf', bytes: new Uint8Array([1, 2, 3]) }

  expect(await pickFile(['application/pdf'])).toBeUndefined()
  phone.files.nextPick = document
  const form = new FormData()
  ;(await pickFile(['application/pdf']))?.appendTo(form, 'file')
  form.append('proofType', 'ID')
  expect(await registrationApi.uploadDocuments(form)).toMatchObject({ id: expect.any(Number) })
  expect(phone.files.picked.size).toBe(0)

  expect(await saveFile(document)).toBe(phone.os === 'ios' ? 'shown' : 'saved')
  expect(phone.files.saved.get('passport.pdf')).toEqual(document.bytes)
  phone.files.cancelsSaving = true
  if (phone.os === 'android') expect(await saveFile(document)).toBe('cancelled')
})

journey('a receipt on a page is saved, and the page stays', async (phone) => {
  await phone.launch()
  const server = createServer((request, reply) => {
    if (request.url !== '/paid')
      reply
        .setHeader('content-disposition', 'attachment; filename="../receipt.pdf"')
        .end(request.url === '/empty' ? '' : '%PDF')
    else
      reply.end(
        '<a href="/empty">Empty</a><a href="/receipt">Receipt</a><a download="own.csv" href="data:text/csv,1">List</a><a download href="blob:gone">Gone</a>',
      )
  }).listen(0, '127.0.0.1')
  await once(server, 'listening')
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/paid`
  const { log } = await showWebView({ url }, { injectedScript: echo })
  await phone.until(() => log.length)
  await phone.webView.press('Empty', 'link')
  await phone.webView.press('List', 'link')
  await phone.webView.press('Receipt', 'link')
  // Android's web view downloads what comes from a server.
  const names = phone.os === 'ios' ? ['own.csv', '_receipt.pdf'] : ['own.csv']
  await phone.until(() => phone.files.saved.size === names.length, 'the files to be saved')
  expect([...phone.files.saved.keys()]).toEqual(names)
  expect(phone.files.saved.get('own.csv')).toEqual(new Uint8Array([49]))
  await phone.webView.press('Gone', 'link')
  await phone.answerAlert(/Failed to\sdownload/)
  await phone.webView.see('Receipt')
  server.close()
})

journey('a pressed notification opens its page, and one that comes later shows a banner', async (phone) => {
  phone.notifications.open('Play ball', { redirect: '/sports/baseball' })
  await phone.launch()
  await phone.see('Leagues')
  await phone.see('Pro Baseball')
  phone.notifications.receive('The final has begun', { redirect: '/sports/tennis' })
  await phone.find('button', 'The final has begun')

  const { inboxStore } = await import('@/session/account/inboxStore')
  phone.notifications.allows = false
  await inboxStore.updateNotificationSettings(true)
  expect([inboxStore.hasPermissions(), inboxStore.notificationsDisabled]).toEqual([false, true])
})

journey('after a logout the phone gets no messages, and its web pages forget the customer', async (phone) => {
  await phone.control('settings', { name: 'pushNotifications.firebase.enabled', value: 'true' })
  await phone.launch('alex')
  const hasDevice = (username: string) => phone.sandbox.world.accounts.find(username)!.devices.size === 1
  await phone.until(() => hasDevice('alex'), 'the device to be registered')
  const url = `${siteOf(phone)}/chat-page`
  const { unmount } = await showWebView({ url })
  const { ownerDocument } = await phone.webView.see('/chat-page')
  ownerDocument.cookie = 'customer=alex'
  ownerDocument.defaultView!.localStorage.customer = 'alex'
  await unmount()

  const { loginStore } = await import('@/session/login/loginStore')
  void loginStore.logout()
  await phone.until(() => !phone.notifications.isRegistered, 'the device to forget its token')
  await showWebView({ url })
  const { cookie, defaultView } = (await phone.webView.see('/chat-page')).ownerDocument
  expect([cookie, defaultView!.localStorage.length]).toEqual(['', 0])
  await loginStore.login('empty', 'Sandbox123')
  await phone.until(() => hasDevice('empty'), 'the device to be registered anew')
  expect(hasDevice('alex')).toBe(false)
})

journey('an uncaught error is reported without its secrets, and still ends the app', async (phone) => {
  const systemHandler = jest.fn()
  ErrorUtils.setGlobalHandler(systemHandler)
  await phone.launch()
  const record = jest.fn()
  ;(await import('@/platform/errors/crashReports')).crashReports.connect({ record, log() {} })
  const error = new Error('No answer from https://operator.example/login?password=secret')
  ErrorUtils.getGlobalHandler()(error, true)
  expect(record.mock.calls[0][0].message).toMatch(/^No answer(?!.*secret)/)
  expect(systemHandler).toHaveBeenCalledWith(error, true)
})

/** Leaves a login in the device's secure storage, as an earlier run of the app does. */
async function storeLogin({ sandbox }: Phone): Promise<void> {
  const { accounts } = sandbox.world
  const { secureStorage } = await import('@/platform/secureStorage')
  await secureStorage.setItem('SESSION_TOKEN', accounts.open(accounts.find('alex')!).token)
}

journey(
  'a login is restored at the next start, also after a short break of the connection',
  async (phone) => {
    await storeLogin(phone)
    await (await import('@/platform/storage')).storage.setItem('PREVIOUS_APP_STATE', 'background')
    await phone.control('next', { request: 'singleSignOnLogin', times: 2, drop: true })
    await phone.start()
    await phone.find('button', /^alex, /)
  },
  { expected: /The session could not be restored/ },
)

journey(
  'an app that was deleted and installed again has no customer, though iOS keeps the keychain',
  async (phone) => {
    await storeLogin(phone)
    await phone.launch()
    await phone.until(() => !phone.sandbox.world.accounts.sessions.length, 'the old session to end')
    await phone.find('button', 'LOGIN')
  },
  { only: 'ios' },
)
