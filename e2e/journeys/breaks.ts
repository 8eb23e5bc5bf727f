/*
 * Runs the app through outages and checks what the customer sees during each one and whether the
 * app recovers. Faults come from two sides: the browser, through intercepted requests, sockets and
 * offline mode, and the sandbox server, through `control`, `takeDown` and `sandbox.world`. A
 * typical journey sets up the fault, waits for the notice on screen, lifts the fault and then uses
 * `seePricesMove` as proof that live data is back. Order matters throughout: routes and request
 * waits are registered before the action that triggers them, or the event could pass unseen. The
 * `expected` pattern goes to the journeys whose faults make the browser log errors.
 */
import assert from 'node:assert/strict'
import { watchedTime } from '@sandbox/http/LoadWatch'
import type { WebSocketRoute } from 'playwright-core'
import { journey } from '../journey'
import { answerAlert, press } from '../steps/controls'
import { gatewayOf, payByCard, startDeposit } from '../steps/payments'
import { seePricesMove } from '../steps/seePricesMove'
import { accountButton, logIn, loginOfHeader, openAs, openRoute } from '../steps/session'

/** The browser itself logs every failed or refused request. */
const expected = /Failed to load resource|WebSocket connection/

// Covers two ways into maintenance: `page` is already showing prices when it begins, while `late`
// is opened during it and has never had any. Neither is reloaded afterwards.
journey(
  'maintenance is shown, while browsing and at the start, and ends by itself',
  async ({ page, home, control, open }) => {
    await page.goto(home)
    await seePricesMove(page)
    await control('maintenance', { on: true })
    await page.getByText('Velmora is currently undergoing maintenance!').waitFor()
    const late = await open()
    await late.goto(home)
    await late.getByText('Velmora is currently undergoing maintenance!').waitFor()

    // The later page is checked first because it was opened over the other one. The first is then
    // brought to the front, so that its prices are judged while it is the page in view.
    await control('maintenance', { on: false })
    await seePricesMove(late)
    await page.bringToFront()
    await seePricesMove(page)
  },
  { expected },
)

journey(
  'the network is lost at the start, and again mid-session',
  async ({ page, home, control }) => {
    const offline = page.getByText('You are not connected to the internet.')
    // The dropped reply is armed before the page opens, and the wait for the request is registered
    // before `goto`. The network is cut only once that request has been seen: by then the code
    // that sends it is running, whereas an earlier cut would stop the page itself from loading.
    await control('next', { request: 'whatsMySegment', drop: true })
    const asked = page.waitForRequest(/whats-my-segment/)
    await page.goto(home)
    await asked
    await page.context().setOffline(true)
    await offline.waitFor()
    await page.context().setOffline(false)
    await seePricesMove(page)

    // Routes live behind the `#`, so the link can change the page offline without fetching a
    // document. The notice must then appear on the new page as well.
    await page.context().setOffline(true)
    await page.getByRole('link', { name: 'Basketball' }).click()
    await page.waitForURL(/#\/sports\/basketball$/)
    await offline.waitFor()
    // The browser says "online" before requests get through.
    await page.route(/\/core\/cms\/page/, (route) => route.abort('internetdisconnected'), { times: 1 })
    await page.context().setOffline(false)
    await seePricesMove(page)
    // Moving prices alone would also be seen on the home page, so the address is compared to show
    // that the recovery kept the customer's place.
    if (!page.url().endsWith('#/sports/basketball')) throw new Error(`The page was lost: ${page.url()}`)
  },
  { expected },
)

journey(
  'a lost connection or maintenance covers the app only when it lasts, and leaves a payment as it was',
  async (steps) => {
    const { page, control } = steps
    const notice = page.getByText('You are not connected to the internet.')
    const maintenance = page.getByText('Velmora is currently undergoing maintenance!')
    await openAs(steps, 'alex', 'DEPOSIT_VIEW')
    await startDeposit(page, 'Debit card', 25)
    // A locator finds its element anew at each use, so the later `inputValue` reads whatever field
    // is in the gateway at that time, not a remembered one.
    const card = gatewayOf(page).getByLabel('Card number')
    await card.fill('4111 1111 1111 1111')
    // The end of the price stream tells the app of it. After the lost connection, that may not be open again.
    await control('maintenance', { on: true })
    await maintenance.waitFor()
    await control('maintenance', { on: false })
    await maintenance.waitFor({ state: 'detached' })
    // Off, on and off again in quick succession: the brief return in the middle must not keep the
    // notice from appearing for the loss that lasts.
    await page.context().setOffline(true)
    await page.context().setOffline(false)
    await page.context().setOffline(true)
    await notice.waitFor()
    await page.context().setOffline(false)
    await notice.waitFor({ state: 'detached' })
    // A gateway that had been loaded or mounted again would have an empty field. The unchanged
    // number shows that the same form lived through both interruptions, and it can then be paid.
    assert.equal(await card.inputValue(), '4111 1111 1111 1111')
    await press(gatewayOf(page), 'Pay')
    await answerAlert(page, /Your deposit was successful\s+\$25\.00/)
  },
  { expected },
)

journey(
  'a first visit goes on by itself after a gateway has failed for a while',
  async ({ page, home }) => {
    // Each call waits for one future `HEAD` request for a script, so two calls in a row see two
    // separate attempts, not the same one twice.
    const retry = () => page.waitForRequest((request) => request.method() === 'HEAD' && request.url().endsWith('.js'))
    let pages = 0
    await page.route('**', (route) => {
      // The `&&` stops before the counter for anything but a navigation. The first navigation
      // makes `pages` 1 and goes through; a script leaves it at 1 and gets the 502; a reload would
      // make it 2 and get the 502 too.
      const isFirst = route.request().isNavigationRequest() && ++pages === 1
      return isFirst ? route.continue() : route.fulfill({ status: 502, body: 'Bad Gateway' })
    })
    await page.goto(home)
    await retry()
    await retry()
    await page.getByText('The app could not be loaded yet').waitFor()
    // No reload and no press follows: from here the page has to notice by itself that the gateway
    // answers again.
    await page.unroute('**')
    await seePricesMove(page)
  },
  { expected },
)

journey(
  "a first visit that gets a gateway's page in place of a script says so, and goes on by itself",
  async (test) => {
    const { page, home } = test
    // Keeps the syntax error out of the browser's log.
    await page.addInitScript(() => addEventListener('error', (event) => event.preventDefault()))
    // The replies have the default status 200, so only their content shows that they are no
    // scripts. Each file is released before the prices are awaited, and before the next one is
    // replaced.
    for (const file of [/runtime/, /entry/]) {
      await page.route(file, (route) => route.fulfill({ contentType: 'text/html', body: '<html>' }))
      await page.goto(home)
      await page.getByText('The app could not be loaded yet').waitFor()
      await page.unroute(file)
      await seePricesMove(page)
    }
  },
)

journey(
  'a first visit whose files a new release has removed offers a reload, and makes none by itself',
  async ({ page, home }) => {
    // With the page's clock under control, the 30 seconds below pass at once. It is installed
    // before the first `goto` so that the timers of the start belong to it.
    await page.clock.install()
    let pages = 0
    // `Number` turns the test into 1 or 0, so `pages` counts navigations and no other requests.
    page.on('request', (request) => void (pages += Number(request.isNavigationRequest())))
    for (const file of [/entry/, /StartupScreen/, /firstTexts/, /AppRoot/]) {
      pages = 0
      // The file is refused while `pages` is at most 1, that is, during the first load. The reload
      // by the button raises it to 2, and the file then comes.
      await page.route(file, (route) => (pages > 1 ? route.continue() : route.fulfill({ status: 404 })))
      await page.goto(home)
      await page.getByText('There is a new version').waitFor()
      // Gives an automatic reload ample time to happen. The final count of 2 is the `goto` plus
      // the pressed button; a reload in between would add to it.
      await page.clock.runFor(30_000)
      await press(page, /^(Reload|Try again)$/)
      await seePricesMove(page)
      assert.equal(pages, 2)
    }
  },
  { expected },
)

journey('a browser that is too old for the app is told so', async ({ page, home }) => {
  // Init scripts run before the page's own, so the app starts without the method, as it would in
  // an older browser.
  await page.addInitScript(() => Reflect.deleteProperty(Array.prototype, 'toReversed'))
  // Waits only for the navigation to be committed; the text below is what shows that the page got
  // far enough.
  await page.goto(home, { waitUntil: 'commit' })
  await page.getByText('This browser is too old for the app').waitFor()
})

journey(
  'while a vital service fails, the app that starts asks for it seldom, and goes on by itself',
  async ({ page, home, sandbox }) => {
    // With `times: Infinity` the failure doesn't wear off after some number of requests; it is
    // there until `mend()` is called.
    const mend = sandbox.world.forced.add({ request: 'whatsMySegment', status: 502, times: Infinity })
    await page.goto(home)
    // Keeps the failing start running for the time that the sandbox's `LoadWatch` uses. The
    // journey itself counts no requests.
    await page.waitForTimeout(watchedTime)
    mend()
    // The pause before the next attempt has grown.
    await page.getByRole('link', { name: 'Search' }).waitFor({ timeout: 30_000 })
    await seePricesMove(page)
  },
  { expected },
)

/**
 * Each entry gets both ends of a stream: `client` is the page's side, `server` the real one. Its
 * key completes the journey's title. Handling only the server's messages leaves the other
 * direction to Playwright, which goes on forwarding what the page sends.
 */
const brokenStreams: Record<string, (client: WebSocketRoute, server: WebSocketRoute) => void> = {
  'loses every fifth frame'(client, server) {
    // The count belongs to one connection, so a new one starts at zero. For frames 1 to 4 the
    // remainder is not zero and they are sent; frame 5 gives 0 and is dropped, as is frame 10.
    let frames = 0
    server.onMessage((message) => void (++frames % 5 && client.send(message)))
  },
  'is closed after each first message'(client, server) {
    server.onMessage((message) => {
      // The message goes out before either side is closed, so the page does receive data on each
      // connection and has reason to try again.
      client.send(message)
      void client.close()
      void server.close()
    })
  },
}

for (const [fault, pass] of Object.entries(brokenStreams))
  journey(
    `a page whose price stream ${fault} sends little`,
    async ({ page, home }) => {
      // The route is set before the page opens because it applies only to sockets created
      // afterwards.
      await page.routeWebSocket(/streaming-ws/, (client) => pass(client, client.connectToServer()))
      await page.goto(home)
      await page.waitForTimeout(watchedTime)
    },
    { expected: /WebSocket/ },
  )

journey('the home page opens although its games are slow and the price ladder never comes', async ({ page, home }) => {
  let release = () => {}
  // A promise runs its executor at once, so `release` is the real resolver by the end of this
  // line. The empty function above only gives the variable a value until then.
  const released = new Promise<void>((resolve) => (release = resolve))
  // A handler that neither answers nor continues leaves the request pending, which is different
  // from a failure: the page gets no error to react to.
  await page.route(/getRootLadder/, () => {})
  await page.route(/\/core\/events/, (route) => released.then(() => route.continue()))
  await page.goto(home)
  await page.getByText('Next Big Games').waitFor()
  release()
  await seePricesMove(page)
})

journey(
  'the server goes silent and is restarted',
  async ({ page, home, takeDown }) => {
    await page.goto(home)
    await seePricesMove(page)
    // `takeDown` hands back the function that starts the server again, so the paused notice can be
    // seen while it is still down.
    const start = await takeDown()
    await page.getByText('Live prices are paused. Reconnecting…').waitFor()
    await start()
    await page.getByText('Live prices are paused. Reconnecting…').waitFor({ state: 'detached' })
    await seePricesMove(page)
  },
  { expected },
)

journey('a computer that has slept for five minutes with the app in view shows live prices again', async (test) => {
  const { page, sandbox } = test
  let isAsleep = false
  const reconnected: string[] = []
  // Whatever the network does, nothing tells a browser that its old connections are dead.
  await page.routeWebSocket(/streaming-ws/, (client) => {
    if (isAsleep) reconnected.push(client.url())
    // Decided once, when the socket opens. One opened while awake goes dead as soon as `isAsleep`
    // turns true; one opened after that is never dead. Messages on a dead one vanish without a
    // close or an error.
    const isDead = isAsleep ? () => false : () => isAsleep
    const server = client.connectToServer()
    client.onMessage((message) => isDead() || server.send(message))
    server.onMessage((message) => isDead() || client.send(message))
  })
  await page.clock.install()
  await logIn(test)
  await seePricesMove(page)

  const sleep = 5 * 60_000
  isAsleep = true
  // The server's clock moves on by the same 300,000 ms as the page's, so both agree on the time
  // after waking.
  sandbox.world.clock.advance(sleep)
  // Timers stand still in a sleep: those that were due in 20 seconds still are.
  const lists = page.waitForRequest(/core\/events/, { timeout: 5000 })
  // `setSystemTime` changes what the page reads as the time but fires no timers. The new request
  // for events, awaited for just 5 seconds, must therefore come from noticing the jump, not from a
  // timer that was due.
  await page.clock.setSystemTime(Date.now() + sleep)
  await lists
  // Exactly one new stream: none would mean that the dead one was kept, and two that it was
  // replaced twice.
  assert.equal(reconnected.length, 1)
  await seePricesMove(page)
})

/**
 * The HTML text does not parse as JSON, whereas `{}` and the arrays do but carry odd or incomplete
 * contents, so both parsing and the use of the result are put to the test.
 */
const strayFrames = ['', '<html>', '{}', '[1]', '[1,"?"]', '[2,"p","a"]', '[3,"e",{"id":"?"}]', '[4,"r",null]']

journey('malformed data is skipped, wherever it comes from', async ({ page, home }) => {
  await page.addInitScript(() => {
    const keys = [
      'selected_domain',
      'userLocation',
      'locale',
      'translation',
      'ODDS_TYPE',
      'LAST_ACTIVE',
      '@LocationData',
    ]
    // The stored text is JSON that is cut off, so parsing it throws. It is in place before the
    // app's scripts first read the storage.
    for (const key of keys) localStorage.setItem(key, '{"a":[')
    localStorage.setItem('PREVIOUS_APP_STATE', 'background')
  })
  // `times: 1` spoils just the first reply to each request; a further attempt gets the real one.
  for (const request of [/whats-my-segment/, /getRootLadder/, /core\/tree/])
    await page.route(request, (route) => route.fulfill({ contentType: 'text/html', body: '<html>' }), { times: 1 })
  await page.routeWebSocket(/streaming-ws/, (stream) => {
    // With no message handlers set, Playwright forwards both directions, so the stray frames are
    // added to a stream that otherwise works.
    stream.connectToServer()
    for (const frame of strayFrames) stream.send(frame)
  })
  await page.goto(home)
  await seePricesMove(page)
  await page.getByRole('link', { name: 'Basketball' }).click()
  await page.waitForURL(/#\/sports\/basketball$/)
  await seePricesMove(page)
})

journey(
  'a drawer whose code fails to load says so, and the app goes on',
  async ({ page, home }) => {
    const drawerCode = /DrawerMenu[^/]*\.js/
    await page.route(drawerCode, (route) => route.abort())
    await page.goto(home)
    await page.getByRole('button', { name: 'Open menu' }).click()
    await page.getByText('This part could not be loaded').waitFor()
    await page.getByRole('button', { name: 'Close menu' }).click()
    await seePricesMove(page)

    // Opening the drawer again must show the notice again. The block is then lifted while the
    // notice is on screen, and the contents have to come without another press.
    await page.getByRole('button', { name: 'Open menu' }).click()
    await page.getByText('This part could not be loaded').waitFor()
    await page.unroute(drawerCode)
    await page.getByRole('button', { name: 'Chat With Us' }).waitFor()
  },
  { expected },
)

journey(
  'features whose code fails to load say so, on a page and for a button, and start on retry',
  async ({ page, home }) => {
    const featureCode = /\/start\.[^/]*\.js/
    await page.route(featureCode, (route) => route.abort())
    await page.goto(`${home}#/casino`)
    await page.getByText('This part could not be loaded').first().waitFor()
    await press(page, /^Register$/i)
    await answerAlert(page, 'This page could not be loaded', 'Cancel')

    await press(page, /^Register$/i)
    await page.getByRole('alertdialog').waitFor()
    // Lifted while the alert is open, so that `Try again` is the first attempt that can succeed.
    await page.unroute(featureCode)
    await answerAlert(page, 'This page could not be loaded', 'Try again')
    await page.getByRole('dialog', { name: 'Register' }).waitFor()
    // Only the button's code was retried by hand, yet the notice on the page behind it must go
    // too.
    await page.getByText('This part could not be loaded').first().waitFor({ state: 'detached' })
  },
  { expected },
)

journey('while a file of the app does not come, other requests have the browser check the connection', async (test) => {
  const { page, home } = test
  // Holds back one file, lets 10 seconds pass on the page's clock and expects a `HEAD` request for
  // the home address. The file is released only after that check, since its arrival would end the
  // situation under test.
  const seeCheck = async (file: RegExp, open: () => Promise<unknown>) => {
    let release = () => {}
    const released = new Promise<void>((resolve) => (release = resolve))
    const isAsked = page.waitForRequest(file)
    await page.route(file, (route) => released.then(() => route.continue()))
    await open()
    await isAsked
    const check = page.waitForRequest((request) => request.method() === 'HEAD' && request.url() === home)
    await page.clock.runFor(10_000)
    await check
    release()
  }
  await page.clock.install()
  // The default would wait for the page's load event, which can't come while the entry script is
  // held back; `commit` returns before that.
  await seeCheck(/entry/, () => page.goto(home, { waitUntil: 'commit' }))
  await page.getByRole('link', { name: 'Search' }).waitFor()
  await seeCheck(/EventSearchModal/, () => page.getByRole('link', { name: 'Search' }).click())
  await page.getByText('Find a game or a race').waitFor()
})

journey('on a slow network a pressed button shows that its modal is on its way', async ({ page, home }) => {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(/\/js\/start\./, (route) => released.then(() => route.continue()))
  await page.goto(home)
  const notice = page.getByRole('status').getByLabel('Loading')
  // The notice must be seen while the code is held back; after `release()` it may be gone too soon
  // to catch.
  await press(page, /^Register$/i)
  await notice.waitFor()
  release()
  await page.getByRole('dialog', { name: 'Register' }).waitFor()
  await notice.waitFor({ state: 'detached' })
})

journey(
  'after a new release, an open tab offers the reload that its missing files need, and goes on without them',
  async (test) => {
    const { page, home } = test
    const loadedAhead = page.waitForResponse(/LoginModal/)
    await page.goto(home)
    await loadedAhead
    // What the app loads ahead must be in before its files begin to answer 404. Otherwise the
    // login below would lack its code.
    await page.waitForLoadState('networkidle')
    await page.route(/\/js\//, (route) => route.fulfill({ status: 404 }))
    const search = page.getByRole('link', { name: 'Search' })
    // The second round shows that `Cancel` leaves the app usable and that the same link makes the
    // offer again.
    for (let time = 0; time < 2; time++) {
      await search.click()
      await answerAlert(page, 'There is a new version', 'Cancel')
    }
    await logIn(test, 'terms')
    await answerAlert(page, 'There is a new version', 'Log out')
    await loginOfHeader(page).waitFor()
    await logIn(test)
    await accountButton(page, 'alex').waitFor()
    await openRoute(test, 'casino')
    await answerAlert(page, 'There is a new version', 'Cancel')
    // One for the whole lobby.
    await page.getByText('Reload', { exact: true }).click()
    // The files must be back before the reload is accepted, or the fresh start would meet the same
    // 404s.
    await page.unroute(/\/js\//)
    await answerAlert(page, 'There is a new version', 'Reload')
    await accountButton(page, 'alex').waitFor()
  },
  { expected },
)

journey(
  'a deposit that has begun before a new release is paid in the same tab',
  async (test) => {
    const { page } = test
    await openAs(test, 'alex', 'DEPOSIT_VIEW')
    await page.getByRole('radio', { name: 'Debit card' }).waitFor()
    // The payment has to get by on code that is already in the tab, so loading must settle before
    // the scripts are cut off.
    await page.waitForLoadState('networkidle')
    await page.route(/\/js\//, (route) => route.fulfill({ status: 404 }))
    await startDeposit(page, 'Debit card', 20)
    await payByCard(gatewayOf(page))
    await answerAlert(page, 'Your deposit was successful')
  },
  { expected },
)
