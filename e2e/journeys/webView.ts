import assert from 'node:assert/strict'
import { bridgeScriptTag } from '@sandbox/http/framedPage'
import type { Page } from 'playwright-core'
import { journey } from '../journey'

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

journey('web view: a page made from HTML has no storage, and its successor no voice', async ({ page, home }) => {
  const { provider, frame, show, logged } = await openSample(page, home, { forger })
  await show(`<!doctype html><script>try { localStorage } catch { appBridge.post('no storage') }</script>${echo}
    <form method="post" action="${provider}test-page/forger"><button>Pay</button></form>`)
  await logged('message no storage', 'message got hello')
  await frame.getByRole('button', { name: 'Pay' }).click()
  await frame.getByRole('link', { name: 'Leave' }).click()
  await logged(
    'message no storage',
    'message got hello',
    `navigate ${provider}test-page/forger`,
    'navigate https://stop.example/',
  )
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
  await frame
    .getByText('/identity-check')
    .evaluate((_, url) => location.assign(url), `${home}?link=${encodeURIComponent(link)}`)
  await logged(`navigate ${link}`)
  assert.equal(await frame.locator('#root').count(), 0)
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
