import assert from 'node:assert/strict'
import type { Page } from 'playwright-core'
import { journey } from '../journey'
import { exposeExports } from '../steps/appExports'
import { hold, offCentre, press } from '../steps/controls'
import { holdReplies } from '../steps/holdReplies'
import { serveAppEverywhere } from '../steps/serveAppEverywhere'
import { accountButton, logIn, loginModal, loginOfHeader, openRoute, submitCredentials } from '../steps/session'

/** External pages return to the web app with the link in the URL. */
const returnBy = (home: string, link: string) => `${home}?link=${encodeURIComponent(link)}`

const enter = (page: Page, path: string) => page.evaluate((hash) => (location.hash = hash), path)

journey('an incoming link opens its page, once', async ({ page, home }) => {
  await page.goto(returnBy(home, 'app://sports/tennis'))
  await page.waitForURL(`${home}#/sports/tennis`)
  await page.goBack()
  await page.waitForURL(`${home}#/home`)
  await page.reload()
  await loginOfHeader(page).waitFor()
  await page.waitForTimeout(500)
  if (page.url() !== `${home}#/home`) throw new Error(`The link was followed again: ${page.url()}`)
})

journey("a link with one of the website's paths opens its page", async (steps) => {
  const { page, home } = steps
  await serveAppEverywhere(steps)
  await page.goto(`${home}en-us/sports/tennis/?utm_source=mail#top`)
  await page.waitForURL(`${home}#/sports/tennis`)
  await page.goBack()
  await page.waitForURL(`${home}#/home`)
})

journey(
  'a URL entered while the session is being restored wins over the one that the app started with',
  async (steps) => {
    const { page, home } = steps
    await page.goto(home)
    await logIn(steps)
    const release = await holdReplies(page, '**/singleSignOnLogin*')
    await Promise.all([page.waitForRequest(/singleSignOnLogin/), page.goto(`${home}?again#/sports/tennis`)])
    await enter(page, '/sports/soccer')
    release()
    await accountButton(page, 'alex').waitFor()
    await page
      .getByRole('link', { name: /^Soccer/ })
      .and(page.locator('[aria-current=page]'))
      .waitFor()
  },
)

journey('a URL opens its game or says that there is no such page, and a reload keeps the tab', async (steps) => {
  const { page, home, sandbox } = steps
  const { events } = sandbox.world.sports
  const game = [...events.values()].find(({ record }) => record.state === 'INPLAY' && record.participants?.length)!
  await openRoute(steps, `event/${game.record.id}`)
  await page.getByRole('tab', { name: 'All' }).waitFor()
  for (const path of ['nosuchpage', 'sports/quidditch', 'event/99999999', 'COMPETITION?compId=99999999']) {
    await page.goto(`${home}?${encodeURIComponent(path)}#/${path}`)
    await page.getByText('There is no such page').waitFor()
  }

  for (const [name, content] of [
    ['Leagues', 'All Leagues'],
    ['Futures', /Champion|Winner/],
  ] as const) {
    await page.goto(`${home}?${name}#/sports/basketball`)
    await page.getByRole('tab', { name }).click()
    await page.getByText(content).first().waitFor()
    await page.reload()
    await page.getByText(content).first().waitFor()
    await page.getByRole('tab', { name, selected: true }).waitFor()
  }
})

journey('Back follows the same pages after a reload, and a URL entered after a modal opens', async ({ page, home }) => {
  const arriveAt = (path: string) => page.waitForURL(`${home}#${path}`)
  await page.goto(home)
  await loginOfHeader(page).click()
  await loginModal(page).waitFor()
  await page.keyboard.press('Escape')
  await loginModal(page).waitFor({ state: 'detached' })

  // The app writes the sport's path in lower case, which shows that it has followed.
  await enter(page, '/sports/TENNIS')
  await arriveAt('/sports/tennis')
  await enter(page, '/PASSWORD_RESET')
  const back = page.getByRole('button', { name: 'Back' })
  await back.waitFor()

  await page.reload()
  await back.waitFor()
  await page.goBack()
  await arriveAt('/sports/tennis')
  await page.goForward()
  await back.click()
  await arriveAt('/sports/tennis')
  await page.goBack()
  await arriveAt('/home')
})

journey('a URL entered over a modal closes it, unless the modal needs an answer', async ({ page, home }) => {
  await page.goto(home)
  await page.getByText('Search', { exact: true }).click()
  const search = page.getByRole('dialog', { name: 'Search' })
  await search.waitFor()
  await enter(page, '/sports/TENNIS')
  await page.waitForURL(`${home}#/sports/tennis`)
  await page.getByLabel('Close', { exact: true }).waitFor({ state: 'detached' })
  await page.goBack()
  await page.waitForURL(`${home}#/home`)

  await loginOfHeader(page).click()
  await submitCredentials(page, 'terms')
  const terms = page.getByRole('dialog', { name: 'Terms and Conditions Update' })
  await terms.waitFor()
  await enter(page, '/sports/TENNIS')
  await page.waitForURL(`${home}#/sports/tennis`)
  await press(terms, 'Accept terms and continue')
  await terms.waitFor({ state: 'detached' })
  await page.getByRole('button', { name: 'terms, $' }).waitFor()
})

journey('an alert stays on top of a later modal, with the focus and the back key', async ({ page, home }) => {
  await page.addInitScript(exposeExports)
  await page.goto(home)
  await loginOfHeader(page).waitFor()
  await page.evaluate(`appExports.showAlert('Session ended', 'Please log in again.')`)
  const alert = page.getByRole('alertdialog')
  const hasFocus = () => alert.evaluate((dialog) => dialog.contains(document.activeElement))
  await alert.waitFor()
  await page.evaluate('appExports.loginStore.toggleLoginModal(true)')
  await loginModal(page).waitFor()
  assert.ok(await hasFocus(), 'The alert lost the focus')

  await page.keyboard.press('Escape')
  await press(alert, 'OK')
  await loginModal(page).locator(':focus').waitFor()
  await submitCredentials(page, 'alex')
  await page.getByRole('button', { name: 'alex, $' }).waitFor()
})

journey('a link to an account page asks for the login first', async ({ page, home }) => {
  await page.goto(returnBy(home, 'app://deposit'))
  await loginModal(page).waitFor()
  await submitCredentials(page, 'alex')
  await page.waitForURL(/DEPOSIT_VIEW/)
})

journey('new terms are accepted, or the customer is logged out', async ({ page, home }) => {
  const terms = page.getByRole('dialog', { name: 'Terms and Conditions Update' })
  await page.goto(home)
  await loginOfHeader(page).click()
  await submitCredentials(page, 'terms')
  await terms.getByRole('button', { name: 'Terms & Conditions' }).click()
  const wholeTerms = page.getByRole('dialog', { name: 'Terms & Conditions' })
  await wholeTerms.getByText('You are 21 or older').waitFor()
  await wholeTerms.getByRole('link', { name: 'House Rules' }).click()
  const rules = page.getByRole('dialog').filter({ has: page.getByRole('heading', { name: 'House Rules' }) })
  await press(rules, 'Back')
  await rules.waitFor({ state: 'detached' })
  await wholeTerms.getByRole('button', { name: 'Back' }).click(offCentre)
  await terms.getByRole('button', { name: 'Logout' }).click()
  await loginOfHeader(page).waitFor()

  await page.reload()
  await loginOfHeader(page).click()
  await submitCredentials(page, 'terms')
  await terms.getByRole('button', { name: 'Accept terms and continue' }).click()
  await terms.waitFor({ state: 'detached' })
  await page.reload()
  await page.getByRole('button', { name: 'terms, $' }).waitFor()
  if (await terms.isVisible()) throw new Error('The terms were asked for again')
})

journey(
  'a tester switches to an unreachable environment, and back',
  async ({ page, home }) => {
    const host = new URL(home).host
    const selector = page.getByRole('dialog', { name: 'Environment selector' })
    const openByLogo = () => hold(page, page.getByLabel('velmora').first(), selector)
    await page.goto(home)
    await loginOfHeader(page).waitFor()
    await openByLogo()
    await selector.getByLabel('Env').selectOption({ label: 'hidden.velmora.example' })
    await page.getByText('The app could not be started').waitFor()
    await openByLogo()
    await selector.getByLabel('Env').selectOption({ label: host })
    await loginOfHeader(page).waitFor()
  },
  { expected: /Failed to load resource|WebSocket connection/ },
)

journey('a push message received while the app is open leads to its page', async ({ page, home }) => {
  await page.goto(home)
  await loginOfHeader(page).waitFor()
  // Again and again: the app listens once it knows whose session it is, which nothing on the page tells.
  await page.evaluate(() => {
    const channel = new BroadcastChannel('push')
    const message = {
      data: { redirect: 'app://sports/tennis?utm_source=push' },
      notification: { body: 'The tennis final has begun' },
    }
    setInterval(() => channel.postMessage(message), 100)
  })
  await page.getByRole('button', { name: 'The tennis final has begun' }).click()
  await page.waitForURL(`${home}#/sports/tennis`)
})

journey('a URL that names only a competition shows its name under one back button', async ({ page, home, sandbox }) => {
  const { id, name } = sandbox.world.sports.competitions.find(({ rules }) => !rules.isRacing)!.record
  await page.goto(`${home}#/COMPETITION?compId=${id}`)
  await page.getByRole('heading', { name, exact: true }).first().waitFor()
  await page
    .getByRole('main')
    .getByRole('button', { name: / [+-]\d+$/ })
    .first()
    .waitFor()
  assert.equal(await page.getByRole('button', { name: 'Back', exact: true }).count(), 1)
})
