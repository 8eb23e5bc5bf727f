import assert from 'node:assert/strict'
import type { Locator, Page, Request, Route } from 'playwright-core'
import { journey, type Journey } from '../journey'
import {
  cashOf,
  customer,
  openGames,
  pressPlace,
  pressWinners,
  price,
  receipt,
  typeStake,
  winner,
} from '../steps/betting'
import { offCentre } from '../steps/controls'
import { homeTeam, priceWinner, type Game } from '../steps/games'
import { holdReplies } from '../steps/holdReplies'
import { logIn, loginModal, loginOfHeader, logInWhenAsked, openRoute } from '../steps/session'

const header = (page: Page) => page.getByRole('button', { name: new RegExp(`^${customer}, \\$`) })

const shownBalance = async (page: Page): Promise<number> =>
  Number((await header(page).getAttribute('aria-label'))?.split('$')[1]?.replace(',', ''))

const dollars = (amount: number) => amount.toLocaleString('en-US', { style: 'currency', currency: 'USD' })

const openSlip = (page: Page) => page.getByRole('button', { name: /^Betslip, \d/ }).click()
const placeButton = (page: Page) => page.getByRole('button', { name: /^Place bet/ })

/** Leaves a bet of $10 that only has to be placed. */
async function stakeTen(journey: Journey): Promise<{ game: Game; before: number }> {
  const { page } = journey
  const [game] = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  await winner(page, game!).click()
  await page.getByRole('button', { name: /^\$10, Win/ }).click()
  return { game: game!, before }
}

/** The receipt lists this many bets, and exactly this amount was debited. */
async function expectPlaced(journey: Journey, before: number, stake: number, bets = 1): Promise<void> {
  const { page } = journey
  const modal = receipt(page)
  await modal.getByRole('heading', { name: `${bets} ${bets === 1 ? 'bet' : 'bets'} accepted` }).waitFor()
  assert.equal(cashOf(journey), before - stake)
  await modal.getByRole('button', { name: 'Close' }).click({ position: { x: 200, y: 12 } })
  await modal.waitFor({ state: 'detached' })
}

journey('a single is placed with two presses', async (journey) => {
  const { page } = journey
  const [game] = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  const shown = await shownBalance(page)
  await winner(page, game!).click()
  await page.getByRole('button', { name: /^\$10, Win/ }).click()
  await pressPlace(page)
  await expectPlaced(journey, before, 10)
  await page.getByRole('button', { name: `${customer}, ${dollars(shown - 10)}` }).waitFor()
  await page.getByRole('button', { name: 'Betslip', exact: true }).waitFor()
})

journey('a parlay of three, typed on the keypad', async (journey) => {
  const { page } = journey
  const games = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  await pressWinners(page, games.slice(0, 3))
  await openSlip(page)
  await page.getByRole('button', { name: 'Single, 3' }).click()
  const stake = page.getByLabel('Bet, 3 Team Parlay')
  await stake.click()
  // The second decimal point and the third decimal are ignored.
  for (const key of ['1', '2', '.', '.', '5', '0', '7'])
    await page.getByRole('button', { name: key, exact: true }).click()
  assert.equal(await stake.inputValue(), '12.50')
  await page.getByRole('button', { name: '+$20' }).click()
  assert.equal(await stake.inputValue(), '32.5')
  await page.getByRole('button', { name: 'Done' }).click()
  await pressPlace(page)
  for (const game of games.slice(0, 3)) await receipt(page).getByText(homeTeam(game).name, { exact: true }).waitFor()
  await expectPlaced(journey, before, 32.5)
})

journey('a round robin costs its stake per line', async (journey) => {
  const { page } = journey
  const games = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  await pressWinners(page, games.slice(0, 3))
  await openSlip(page)
  for (const section of ['Single, 3', 'Parlay, 1']) await page.getByRole('button', { name: section }).click()
  await page.getByLabel('Bet, 2 Team Parlay x3').fill('2')
  await page.getByRole('button', { name: 'Place bet, 1 bet, $6.00' }).click()
  await expectPlaced(journey, before, 6)
})

journey("the slip takes no more selections than the server's settings allow", async (journey) => {
  const { page, control } = journey
  await control('settings', { name: 'betslip.maxNumberSelections', value: '2' })
  await pressWinners(page, (await openGames(journey)).slice(0, 3))
  await page.getByText(/^Looks like you filled up your bet slip/).waitFor()
  await page.getByRole('button', { name: 'Betslip, 2' }).waitFor()
})

journey('a teaser moves the lines', async (journey) => {
  const { page } = journey
  const games = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  for (const game of games.slice(0, 2)) await price(page, `${homeTeam(game).names.shortName} [+-][\\d.]+`).click()
  await openSlip(page)
  for (const section of ['Single, 2', 'Parlay, 1']) await page.getByRole('button', { name: section }).click()
  await page.getByRole('button', { name: 'More points' }).click()
  await page.getByLabel('Bet, 2 Team Teaser').fill('10')
  await pressPlace(page)
  await receipt(page)
    .getByText(/2 Team Teaser - /i)
    .waitFor()
  await expectPlaced(journey, before, 10)
})

journey('a free bet costs nothing and is used up', async (journey) => {
  const { page } = journey
  const [game] = await openGames(journey)
  // Free bets have minimum odds, which a strong favourite would miss.
  await priceWinner(journey, game!, 2.5)
  await logIn(journey)
  const before = cashOf(journey)
  await winner(page, game!).click()
  await openSlip(page)
  await page.getByRole('button', { name: 'Add Bonus' }).click()
  await page.getByRole('menuitem', { name: '$15 Free Bet' }).click()
  // The closed slip offers it as a stake.
  await page.getByRole('dialog', { name: 'Betslip' }).getByRole('button', { name: 'Close' }).click()
  await pressPlace(page)
  await expectPlaced(journey, before, 0)
  await winner(page, game!).click()
  await openSlip(page)
  await page.getByRole('button', { name: 'Add Bonus' }).click()
  await page.getByRole('menuitem', { name: 'Free Bet' }).first().waitFor()
  // It goes when the bonuses have loaded again after the bet.
  await page.getByRole('menuitem', { name: '$15 Free Bet' }).waitFor({ state: 'detached' })
})

journey('a runner without a price is backed at the starting price', async (journey) => {
  const { page, control, sandbox } = journey
  await control('prices', { running: false })
  await logIn(journey)
  const race = [...sandbox.world.sports.events.values()].findLast(({ competition }) => competition.rules.isRacing)!
  const [runner] = race.markets[0]!.selections
  const [eventId, compId] = [race.record.id, race.competition.record.id]
  await control('event', { eventId, action: 'price', selectionId: runner!.record.id, decimal: 0 })
  const before = cashOf(journey)
  await openRoute(journey, `RACING_COMPETITION?compId=${compId}&eventId=${eventId}`)
  await page.getByRole('button', { name: `${runner!.record.name} -` }).click()
  await page.getByRole('button', { name: '$10, SP' }).click()
  await pressPlace(page)
  await receipt(page).getByText('SP', { exact: true }).waitFor()
  await expectPlaced(journey, before, 10)
})

journey('a moved price is accepted before the bet is placed', async (journey) => {
  const { page } = journey
  const [game] = await openGames(journey)
  await priceWinner(journey, game!, 2)
  await logIn(journey)
  const before = cashOf(journey)
  await winner(page, game!).click()
  await page.getByRole('button', { name: /^\$20, Win/ }).click()
  await priceWinner(journey, game!, 3.5)
  // A double press only accepts the price.
  const accept = page.getByRole('button', { name: /^Accept odds changes, .* from \+100 to \+250$/i })
  await accept.dblclick(offCentre)
  await placeButton(page).click({ trial: true })
  assert.equal(cashOf(journey), before)
  await pressPlace(page)
  await receipt(page).getByText('+250').waitFor()
  await expectPlaced(journey, before, 20)
})

journey('of two bets one is accepted and the other stays with its reason', async (journey) => {
  const { page, control } = journey
  const games = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  await pressWinners(page, games.slice(0, 2))
  await openSlip(page)
  await page.getByLabel('Bet, Stake All Single').fill('10')
  await control('next-placement', { reason: 'STAKE_LIMIT', limitedStake: 5, bet: 2 })
  await page.getByRole('button', { name: 'Place bet, 2 bets, $20.00' }).click()
  const [accepted, rejected] = games.map((game) => homeTeam(game).name)
  await receipt(page).getByText(`${rejected}: Your attempted stake exceeds the bet limit of $5.00`).waitFor()
  await expectPlaced(journey, before, 10)
  assert.equal(await page.getByLabel(`Bet, ${rejected}`).inputValue(), '10.00')
  assert.equal(await page.getByLabel(`Bet, ${accepted}`).count(), 0)
  await page.getByText('Your attempted stake exceeds the bet limit of $5.00').first().waitFor()
})

journey('a visitor fills the slip, logs in and places it', async (journey) => {
  const { page } = journey
  const games = await openGames(journey)
  const before = cashOf(journey)
  await pressWinners(page, games.slice(0, 2))
  await openSlip(page)
  await page.getByLabel('Bet, 2 Team Parlay').fill('5')
  await page.getByRole('dialog', { name: 'Betslip' }).getByRole('button', { name: 'Login' }).click()
  await logInWhenAsked(page)
  await pressPlace(page)
  await expectPlaced(journey, before, 5)
})

journey('a double press places one bet', async (journey) => {
  const { page } = journey
  const [game, other] = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  await winner(page, game!).click()
  // "Cancel" appears under the finger, and the place button where the closed slip was.
  await page.getByRole('button', { name: /^\$10, Win/ }).dblclick()
  await winner(page, other!).click()
  await page.getByRole('button', { name: /^Betslip, 2/ }).dblclick()
  await page
    .getByRole('button', { name: `Remove ${homeTeam(other!).name}` })
    .first()
    .click()
  const release = await holdReplies(page, '**/bets-api/place*')
  await placeButton(page).dblclick()
  await page.getByRole('button', { name: 'Loading' }).click({ force: true })
  release()
  await expectPlaced(journey, before, 10)
})

journey('a bet on its way can be neither cancelled nor changed', async (journey) => {
  const { page } = journey
  const { game, before } = await stakeTen(journey)
  const release = await holdReplies(page, '**/bets-api/place*')
  await pressPlace(page)
  await page.getByRole('button', { name: 'Loading' }).waitFor()
  await page.getByRole('button', { name: 'Cancel', disabled: true }).waitFor()
  // The price on the page behind would remove its selection.
  await winner(page, game).click()
  const stake = page.getByLabel(`Bet, ${homeTeam(game).name}`)
  await stake.click()
  assert.equal(await page.getByRole('button', { name: 'Done' }).count(), 0)
  assert.equal(await stake.isEditable(), false)
  await openSlip(page)
  await page.getByRole('button', { name: 'Clear All', disabled: true }).waitFor()
  await page.getByRole('button', { name: `Remove ${homeTeam(game).name}`, disabled: true }).waitFor()
  release()
  await expectPlaced(journey, before, 10)
})

journey(
  'a stake is corrected by keyboard, and the login begins in its first field',
  async (journey) => {
    const { page } = journey
    const [game] = await openGames(journey)
    await winner(page, game!).click()
    const stake = page.getByLabel(`Bet, ${homeTeam(game!).name}`)
    await stake.focus()
    await page.keyboard.type('10')
    await page.keyboard.press('Tab')
    assert.equal(await stake.inputValue(), '10.00')
    await page.keyboard.press('Shift+Tab')
    await page.keyboard.type('2')
    // The focus stays.
    await page.keyboard.press('Enter')
    await page.keyboard.type('5')
    await page.keyboard.press('Tab')
    assert.equal(await stake.inputValue(), '25.00')

    await loginOfHeader(page).press('Enter')
    await loginModal(page).waitFor()
    await page.keyboard.type('alex')
    assert.equal(await loginModal(page).getByLabel('Username').inputValue(), 'alex')
  },
  { browser: { hasTouch: false } },
)

journey('a double tap on the place button selects nothing beneath it', async (journey) => {
  const { page } = journey
  const { before } = await stakeTen(journey)
  const { x, y, width, height } = (await placeButton(page).boundingBox())!
  const browser = await page.context().newCDPSession(page)
  const start = Date.now() / 1000
  async function clickAt(timestamp: number): Promise<void> {
    const click = { x: x + width * 0.85, y: y + height / 2, button: 'left', clickCount: 1, timestamp } as const
    for (const type of ['mousePressed', 'mouseReleased'] as const)
      await browser.send('Input.dispatchMouseEvent', { type, ...click })
  }
  await clickAt(start)
  await page.getByRole('button', { name: /^Betslip, 1/ }).waitFor({ state: 'detached' })
  // Made a moment after the first, however late the page gets to it.
  await clickAt(start + 0.2)
  await expectPlaced(journey, before, 10)
  await page.getByRole('button', { name: 'Betslip', exact: true }).waitFor()
})

journey('a bet is placed by keyboard in a few keys', async (journey) => {
  const { page } = journey
  const [game] = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  async function tabTo(control: Locator): Promise<void> {
    await control.waitFor()
    for (let presses = 0; !(await control.evaluate((element) => element === document.activeElement)); presses++) {
      assert.ok(presses < 8, 'too many Tab presses')
      await page.keyboard.press('Tab')
    }
    await page.keyboard.press('Enter')
  }
  await winner(page, game!).press('Enter')
  await tabTo(page.getByRole('button', { name: /^\$10, Win/ }))
  await placeButton(page).waitFor()
  assert.ok(await page.evaluate(() => document.activeElement !== document.body), 'the focus is lost')
  await tabTo(placeButton(page))
  await expectPlaced(journey, before, 10)
})

journey('the keypad leaves the stake and the place button in view in a low window', async (journey) => {
  const { page } = journey
  const [game] = await openGames(journey)
  await logIn(journey)
  await winner(page, game!).click()
  for (const size of [
    { width: 844, height: 390 },
    { width: 640, height: 360 },
  ]) {
    await page.setViewportSize(size)
    await openSlip(page)
    const stake = page.getByLabel(`Bet, ${homeTeam(game!).name}`)
    await stake.click()
    await page.getByRole('button', { name: '5', exact: true }).click()
    for (const control of [stake, placeButton(page)]) {
      const isUncovered = await control.evaluate((element) => {
        const { left, width, top, bottom } = element.getBoundingClientRect()
        return [top + 2, bottom - 2].every((y) => element.contains(document.elementFromPoint(left + width / 2, y)))
      })
      assert.ok(isUncovered, `${String(control)} is covered at ${size.width} by ${size.height}`)
    }
    await page.getByRole('button', { name: 'Done' }).click()
    await page.keyboard.press('Escape')
  }
})

journey('a bet without the funds leads to the deposit, where the pick takes one row', async (journey) => {
  const { page } = journey
  const [game] = await openGames(journey)
  await logIn(journey, 'empty')
  await winner(page, game!).click()
  const stake = page.getByRole('button', { name: /^\$10, Win/ })
  await page.getByLabel(/^Bet, /).click()
  await page.getByRole('button', { name: 'Done' }).waitFor()
  await openRoute(journey, 'ACCOUNT_OVERVIEW')
  await stake.waitFor({ state: 'detached' })
  await page.goBack()
  await page.getByRole('button', { name: 'Done' }).waitFor({ state: 'detached' })

  await stake.click()
  await pressPlace(page)
  await page.getByRole('alert').getByRole('button', { name: 'Deposit' }).click()
  await page.waitForURL(/DEPOSIT_VIEW/)
  await page.getByRole('button', { name: 'Betslip, 1' }).waitFor()
  await placeButton(page).waitFor({ state: 'detached' })
  // With its total and buttons it would cover most of the next list.
  await openRoute(journey, 'sports/basketball')
  await page
    .getByRole('button', { name: /[+-]\d{3}/ })
    .first()
    .waitFor()
  await placeButton(page).waitFor({ state: 'detached' })
})

journey('a bet of an unverified customer leads to the identity check', async (journey) => {
  const { page } = journey
  const [game] = await openGames(journey)
  await logIn(journey, 'unverified')
  await winner(page, game!).click()
  await page.getByRole('button', { name: /^\$10, Win/ }).click()
  await pressPlace(page)
  await page.getByRole('alert').getByRole('button', { name: 'Verify Now!' }).click()
  await page.getByRole('dialog', { name: 'Please answer the following questions' }).waitFor()
})

journey('a bet of a customer under manual review leads to support', async (journey) => {
  const { page } = journey
  const [game] = await openGames(journey)
  await logIn(journey, 'review')
  await winner(page, game!).click()
  await page.getByRole('button', { name: /^\$10, Win/ }).click()
  await pressPlace(page)
  const reason = page.getByRole('alert').filter({ hasText: 'Your documents are under manual review' })
  await reason.getByRole('button', { name: 'Contact Customer Service' }).click()
  await page.getByRole('dialog', { name: 'Support' }).waitFor()
})

journey('the slip makes way for the page that an alert above it opens', async (journey) => {
  const { page } = journey
  const games = await openGames(journey)
  await pressWinners(page, games.slice(0, 2))
  await openSlip(page)
  const slip = page.getByRole('dialog', { name: 'Betslip' })
  await page.getByLabel('Bet, 2 Team Parlay').fill('5')
  await slip.getByRole('button', { name: 'Login' }).click()
  await logInWhenAsked(page, 'details')
  await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click()
  await slip.waitFor({ state: 'detached' })
  await page.getByRole('textbox', { name: 'City' }).click()
})

journey('a bet on an expired session leads straight to the login', async (journey) => {
  const { page, control } = journey
  // Without the periodic keep-alive, which would find the session ended too.
  await page.addInitScript(`{
    const start = setInterval
    window.setInterval = (run, time) => start(time < 10_000 ? run : () => {}, time)
  }`)
  await stakeTen(journey)
  await placeButton(page).waitFor()
  for (const request of ['placeBets', 'keepAlive'])
    await control('next', { request, reply: { Error: { code: 'NOT_LOGGED_IN' } } })
  await pressPlace(page)
  await page.getByRole('dialog', { name: 'Log In' }).waitFor()
})

journey('a refusal reaches the customer on the page that they have opened meanwhile', async (journey) => {
  const { page, control } = journey
  await stakeTen(journey)
  await control('next-placement', { reason: 'STAKE_LIMIT', limitedStake: 5 })
  await control('next', { request: 'placeBets', delayMs: 1500 })
  await pressPlace(page)
  await openRoute(journey, 'promotions')
  await page
    .getByRole('alertdialog')
    .getByText(/exceeds the bet limit of \$5/)
    .waitFor()
})

journey(
  'a refusal reaches the customer of a low window after they have closed the slip',
  async (journey) => {
    const { page, control } = journey
    const [game] = await openGames(journey)
    await logIn(journey)
    await winner(page, game!).click()
    await openSlip(page)
    await typeStake(page, '10')
    await control('next-placement', { reason: 'STAKE_LIMIT', limitedStake: 5 })
    await control('next', { request: 'placeBets', delayMs: 1500 })
    await pressPlace(page)
    await page.getByRole('button', { name: 'Close', exact: true }).click()
    await page
      .getByRole('alertdialog')
      .getByText(/exceeds the bet limit of \$5/)
      .waitFor()
  },
  { browser: { viewport: { width: 390, height: 700 } } },
)

async function loseReply(route: Route): Promise<void> {
  await route.fetch()
  await route.abort('connectionreset')
}

const lostReplies: [
  what: string,
  lose: (route: Route, page: Page) => Promise<unknown>,
  prepare?: (page: Page) => Promise<unknown>,
][] = [
  ['never comes', loseReply],
  [
    'is garbled',
    (route) => route.fetch().then((response) => route.fulfill({ response, json: { betPlacementResult: [] } })),
  ],
  [
    'is lost as the clock, a day ahead, is put right',
    (route, page) => page.clock.setSystemTime(Date.now()).then(() => loseReply(route)),
    (page) => page.clock.setSystemTime(Date.now() + 86_400_000),
  ],
  ['is lost in a reload', (route, page) => route.fetch().then(() => page.reload({ waitUntil: 'commit' }))],
]

for (const [what, lose, prepare] of lostReplies)
  journey(
    `a bet whose reply ${what} is found in the account and paid once`,
    async (journey) => {
      const { page } = journey
      await prepare?.(page)
      const { before } = await stakeTen(journey)
      await page.route('**/bets-api/place*', (route) => lose(route, page), { times: 1 })
      await pressPlace(page)
      await receipt(page).getByText('Placed by your earlier attempt.').waitFor()
      await expectPlaced(journey, before, 10)
      await page.getByRole('button', { name: 'Betslip', exact: true }).waitFor()
    },
    { expected: /ERR_CONNECTION_RESET/, alsoPlain: what === 'never comes' },
  )

journey(
  'a second press pays nothing while a plain server is at work on the bet, whose connection has failed',
  async (journey) => {
    const { page, sandbox } = journey
    const { before } = await stakeTen(journey)
    const place = (request: Request) => {
      const { token } = sandbox.world.accounts.sessions.find(({ account }) => account.username === customer)!
      const headers = { 'content-type': 'application/json', sessionToken: token }
      return fetch(request.url(), { method: 'POST', headers, body: request.postData() })
    }
    const failOnTheWay = async (route: Route) => {
      setTimeout(() => void place(route.request()), 4000)
      await route.abort('connectionreset')
    }
    await page.route('**/bets-api/place*', failOnTheWay, { times: 1 })
    await pressPlace(page)
    await page.getByText(/^Your bet was not confirmed in time/).waitFor()
    await pressPlace(page)
    await page.getByText(/^Nothing was sent: an earlier bet on the same selection/).waitFor()
    await receipt(page).getByText('Placed by your earlier attempt.').waitFor()
    await expectPlaced(journey, before, 10)
  },
  { world: { plain: true }, expected: /ERR_CONNECTION_RESET/ },
)

journey('two tabs that press in the same millisecond place one bet', async (journey) => {
  const [game] = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  const tabs = [journey.page, await journey.open()]
  await tabs[1]!.goto(journey.page.url())
  for (const tab of tabs) {
    await header(tab).waitFor()
    await winner(tab, game!).click()
    await tab.getByRole('button', { name: /^\$10, Win/ }).click()
    await placeButton(tab).waitFor()
  }
  // The first bet is still on its way, however late the second press comes on a busy machine.
  await journey.control('next', { request: 'placeBets', delayMs: 3000, times: 2 })
  const pressAt = (button: HTMLElement, time: number) => {
    while (Date.now() < time);
    button.click()
  }
  const at = Date.now() + 1000
  await Promise.all(tabs.map((tab) => placeButton(tab).evaluate(pressAt, at)))
  await Promise.any(tabs.map((tab) => tab.getByRole('dialog', { name: /accepted$/ }).waitFor()))
  assert.equal(cashOf(journey), before - 10)
})
