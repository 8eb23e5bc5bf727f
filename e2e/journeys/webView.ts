import assert from 'node:assert/strict'
import { bridgeScriptTag } from '@sandbox/http/framedPage'
import type { FrameLocator, Page } from 'playwright-core'
import { journey } from '../journey'
import { closeGame, tile } from '../steps/casino'
import { answerAlert, press } from '../steps/controls'
import { gatewayOf, payByCard, startDeposit } from '../steps/payments'
import { logIn, openRoute } from '../steps/session'

/** The gallery's web view, and providers' pages under the sandbox's other name. */
async function openSample(page: Page, home: string, pages: Record<string, string>) {
  const provider = home.replace('localhost', '127.0.0.1')
  await page.route('**/test-page/*', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: bridgeScriptTag + pages[new URL(route.request().url()).pathname.slice('/test-page/'.length)],
    }),
  )
  await page.goto(`${home}?gallery`)
  const log = page.getByTestId('web-view-log')
  return {
    provider,
    frame: page.frameLocator('iframe[title="Sample page"]'),
    show: (source: string) => page.getByLabel('URL or HTML').fill(source),
    /** The whole log, so that a message that must not come fails too. */
    async logged(...lines: string[]) {
      await log.filter({ hasText: lines.at(-1) }).waitFor()
      assert.deepEqual((await log.textContent())?.split('\n'), lines)
    },
  }
}

const echo = '<script>appBridge.onMessage(({ greeting }) => appBridge.post(`got ${greeting}`))</script>'
const forger = `<script>
  appBridge.onMessage(() => appBridge.navigate('https://stop.example/overheard'))
  appBridge.post('forged'); parent.postMessage('forged', '*')
</script><a href="https://stop.example/">Leave</a>`

journey(
  'web view: a page talks to the app, and the page of another origin after it does not',
  async ({ page, home }) => {
    const other = `${home.replace('localhost', 'other.localhost')}test-page/forger`
    const { provider, frame, show, logged } = await openSample(page, home, {
      game: `${echo}<iframe src="inner"></iframe><a href="${other}">Next</a>`,
      inner: `<script>top.postMessage('from the inner frame', '*')</script><a href="${home}stop">Lobby</a>`,
      forger,
    })
    await show(`${provider}test-page/game`)
    await logged('message got hello')
    await frame.frameLocator('iframe').getByRole('link', { name: 'Lobby' }).click()
    await logged('message got hello', `navigate ${home}stop`)
    await frame.getByRole('link', { name: 'Next' }).click()
    await frame.getByRole('link', { name: 'Leave' }).click()
    await logged('message got hello', `navigate ${home}stop`, `navigate ${other}`, 'navigate https://stop.example/')
  },
)

journey('web view: a page made from HTML shares no storage, and its successor has no voice', async ({ page, home }) => {
  const { provider, frame, show, logged } = await openSample(page, home, { forger })
  await page.evaluate(() => localStorage.setItem('secret', 'of the app'))
  const report = `localStorage.setItem('own', 1); appBridge.post([origin, localStorage.getItem('own'), localStorage.getItem('secret')])`
  await show(`<!doctype html><script>${report}</script>${echo}
    <form method="post" action="${provider}test-page/forger"><button>Pay</button></form>`)
  await logged('message ["null","1",null]', 'message got hello')
  await frame.getByRole('button', { name: 'Pay' }).click()
  await frame.getByRole('link', { name: 'Leave' }).click()
  await logged(
    'message ["null","1",null]',
    'message got hello',
    `navigate ${provider}test-page/forger`,
    'navigate https://stop.example/',
  )
})

journey(
  'web view: no game, chat or identity check can take the app’s tab, even after a press',
  async ({ page, home }) => {
    const take = `try { top.location.href = '/taken' } catch ({ name }) { appBridge.post(name) }`
    const { provider, frame, show, logged } = await openSample(page, home, {
      game: `<button onclick="${take}">Take</button>`,
    })
    await show(`${provider}test-page/game`)
    await frame.getByRole('button', { name: 'Take' }).click()
    await logged('message SecurityError')
  },
  { expected: /Unsafe attempt to initiate navigation/ },
)

journey('web view: receipts can be downloaded, from a server and from the page itself', async ({ page, home }) => {
  const { provider, frame, show } = await openSample(page, home, {
    paid: `<a href="receipt">Receipt</a><a download="own.csv" href="data:text/csv,1">List</a>`,
  })
  const headers = { 'content-disposition': 'attachment; filename="receipt.pdf"' }
  await page.route('**/test-page/receipt', (route) => route.fulfill({ headers, body: '%PDF-1.4' }))
  await show(`${provider}test-page/paid`)
  for (const [link, name] of [
    ['Receipt', 'receipt.pdf'],
    ['List', 'own.csv'],
  ] as const) {
    const download = page.waitForEvent('download')
    await frame.getByRole('link', { name: link }).click()
    assert.equal((await download).suggestedFilename(), name)
  }
})

journey('web view: a page that sets no colours is black on white, as in a browser', async ({ page, home }) => {
  const { provider, show, logged } = await openSample(page, home, { bank: `${echo}<p>Enter the code we sent you</p>` })
  await show(`${provider}test-page/bank`)
  await logged('message got hello')
  const picture = await page.getByTitle('Sample page').screenshot()
  const corner = await page.evaluate(
    async (url) => {
      const image = await createImageBitmap(await (await fetch(url)).blob())
      const context = new OffscreenCanvas(1, 1).getContext('2d')!
      context.drawImage(image, 0, 0)
      return [...context.getImageData(0, 0, 1, 1).data]
    },
    `data:image/png;base64,${picture.toString('base64')}`,
  )
  assert.deepEqual(corner, [255, 255, 255, 255])
})

journey('web view: a return link inside the frame reaches the app and starts no second one', async ({ page, home }) => {
  const link = 'app://idcomply?token=stop'
  const { provider, frame, show, logged } = await openSample(page, home, {})
  await show(`${provider}identity-check`)
  await frame.getByText('/identity-check').waitFor()
  // The first would show a stranger's page in the name of our own site.
  for (const each of ['https://stop.example/', link])
    await frame.locator('html').evaluate((_, url) => location.assign(url), `${home}?link=${encodeURIComponent(each)}`)
  await logged(`navigate ${link}`)
  assert.equal(await frame.locator('#root').count(), 0)
})

journey('web view: an inner frame can replace no checkout, game or chat with a page of its own', async (steps) => {
  const { page, home } = steps
  const other = home.replace('localhost', 'other.localhost')
  const stranger = `${other}please-log-in-again`
  const asked: string[] = []
  page.on('request', (request) => asked.push(request.url()))
  await page.route('**/advertisement', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: `<script>parent.postMessage({ appBridge: 'navigate', url: '${stranger}' }, '*')</script>`,
    }),
  )
  const addFrame = (frame: FrameLocator) =>
    frame.locator('body').evaluate(async (body, src) => {
      const inner = document.createElement('iframe')
      await new Promise((resolve) => {
        body.append(Object.assign(inner, { src, onload: resolve }))
      })
    }, `${other}advertisement`)

  await logIn(steps, 'alex')
  await openRoute(steps, 'DEPOSIT_VIEW')
  await startDeposit(page, 'Debit card', 20)
  await gatewayOf(page).getByLabel('Card number').waitFor()
  await addFrame(gatewayOf(page))
  await payByCard(gatewayOf(page))
  await answerAlert(page, /Your deposit was successful/)

  await openRoute(steps, 'casino')
  await tile(page, 'Copper Canyon').click()
  const aggregator = page.frameLocator('iframe[title="Copper Canyon"]')
  const game = aggregator.frameLocator('iframe[title="Game"]')
  await game.getByRole('button', { name: 'Spin' }).waitFor()
  await addFrame(aggregator)
  await game.getByRole('button', { name: 'Spin' }).click()
  await game.getByText(/You win|No win/).waitFor()
  await closeGame(page)

  await press(page, 'Open menu')
  await press(page, 'Chat With Us')
  const chat = page.frameLocator('iframe[title="Support chat"]')
  const messenger = chat.frameLocator('iframe[title="Messenger"]')
  await messenger.getByLabel('Message').waitFor()
  await addFrame(chat)
  await messenger.getByLabel('Message').fill('Where is my withdrawal?')
  await press(messenger, 'Send')
  await messenger.getByText('Withdrawals are under Account').waitFor()
  assert.deepEqual(
    asked.filter((url) => url === stranger),
    [],
  )
})

journey(
  'web view: a page waits for a press if the connection or only its own server was gone: it may be a payment',
  async ({ page, home, takeDown }) => {
    const { provider, frame, show } = await openSample(page, home, {})
    await frame.getByRole('button', { name: 'Post a message' }).waitFor()
    const startAgain = await takeDown()
    await show(`${provider}somewhere`)
    const failure = page.getByText('This page could not be loaded').locator('..')
    await failure.getByRole('button', { name: 'Try again' }).waitFor()
    const isBack = page.waitForRequest(/core\/tree/)
    await startAgain()
    await isBack
    await failure.getByRole('button', { name: 'Try again' }).click()
    await frame.getByText('/somewhere').waitFor()

    await page.route(`${provider}**`, (route) => route.abort())
    await show(`${provider}elsewhere`)
    await page.getByText('The page may not have loaded').waitFor()
    await page.unrouteAll()
    await page.getByRole('button', { name: 'Try again' }).first().click()
    await frame.getByText('/elsewhere').waitFor()
  },
  { expected: /Failed to load resource|WebSocket connection/ },
)

journey("web view: the customer's input counts as activity, a script's clicks do not", async ({ page, home }) => {
  const autoplay = `setInterval(() => dispatchEvent(new PointerEvent('pointerdown')), 20)`
  const { provider, frame, show } = await openSample(page, home, {
    game: '<iframe src="inner"></iframe>',
    inner: `<button>Spin</button><script>${autoplay}</script>`,
  })
  await show(`${provider}test-page/game`)
  const spin = frame.frameLocator('iframe').getByRole('button', { name: 'Spin' })
  await spin.waitFor()
  const lastActivity = () => page.evaluate(() => localStorage.getItem('lastActivity'))
  const before = await lastActivity()
  // Input is noted once a second at most.
  await page.waitForTimeout(2200)
  assert.equal(await lastActivity(), before)
  await spin.click()
  await page.waitForFunction((time) => localStorage.getItem('lastActivity') !== time, before)
})
