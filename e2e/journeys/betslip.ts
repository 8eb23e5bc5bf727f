import assert from 'node:assert/strict'
import type { Locator, Page, Route } from 'playwright-core'
import { journey, type Journey } from '../journey'

const customer = 'alex'
/** Two presses within this time count as one. */
const doublePress = 500

const cashOf = ({ sandbox }: Journey): number => (sandbox.world.accounts.find(customer)!.wallets.CASH ?? 0) / 100

const header = (page: Page) => page.getByRole('button', { name: new RegExp(`^${customer}, \\$`) })

const shownBalance = async (page: Page): Promise<number> =>
  Number((await header(page).getAttribute('aria-label'))?.split('$')[1])

/**
 * Upcoming games in page order. Only the top league: the list is grouped by league and virtualised, and which league
 * plays next depends on the hour.
 */
function gamesOf({ sandbox }: Journey) {
  const { sports, clock } = sandbox.world
  const games = [...sports.events.values()]
    .filter(({ competition, record }) => competition.row.name === 'Pro Football' && !record.outright)
    .toSorted((one, other) => one.record.eventTime - other.record.eventTime)
  // Prices are found by their team's name, so it must be that team's first game on the page.
  return games.filter(
    (game) => game.record.eventTime > clock.now() && games.find(({ sides }) => sides.includes(game.sides[0]!)) === game,
  )
}

type Game = ReturnType<typeof gamesOf>[number]

const homeTeam = ({ sides }: Game) => sides[0]!.participant

async function logIn({ page }: Journey, opener = page.getByRole('button', { name: 'LOGIN' }).first()): Promise<void> {
  const window = page.getByRole('dialog', { name: 'Log In' })
  await opener.click()
  await window.getByLabel('Username').fill(customer)
  await window.getByLabel('Password', { exact: true }).fill('Sandbox123')
  await page.keyboard.press('Enter')
  await window.waitFor({ state: 'detached' })
}

/** Opens the football list, with prices that move only when the journey moves them. */
async function openGames(journey: Journey): Promise<Game[]> {
  await journey.control('prices', { running: false })
  await journey.page.goto(`${journey.home}#/sports/american_football`)
  return gamesOf(journey)
}

/** A price button by the label before its price. */
const price = (page: Page, name: string): Locator =>
  page.getByRole('button', { name: new RegExp(`^${name} [+-]\\d+$`) }).first()

const winner = (page: Page, game: Game) => price(page, homeTeam(game).name)

function priceWinner({ control }: Journey, game: Game, decimal: number): Promise<unknown> {
  const { id } = game.markets
    .flatMap(({ selections }) => selections)
    .find(({ record }) => record.name === homeTeam(game).name)!.record
  return control('event', { eventId: game.record.id, action: 'price', selectionId: id, decimal })
}

async function pressWinners(page: Page, games: readonly Game[]): Promise<void> {
  for (const game of games) await winner(page, game).click()
}

const openSlip = (page: Page) => page.getByRole('button', { name: /^Betslip, \d/ }).click()
const placeButton = (page: Page) => page.getByRole('button', { name: /^Place bet/ })

/**
 * Presses at human speed: after a login the button waits for the location, and a control that has just appeared under
 * the finger ignores presses.
 */
async function pressPlace(page: Page): Promise<void> {
  await placeButton(page).waitFor()
  await page.waitForTimeout(doublePress)
  await placeButton(page).click()
}

const receipt = (page: Page) => page.getByRole('dialog', { name: /accepted$/ })

/** The receipt lists this many bets, and exactly this amount was debited. */
async function expectPlaced(journey: Journey, before: number, stake: number, bets = 1): Promise<void> {
  const { page } = journey
  const window = receipt(page)
  await window.getByRole('heading', { name: `${bets} ${bets === 1 ? 'bet' : 'bets'} accepted` }).waitFor()
  assert.equal(cashOf(journey), before - stake)
  await page.waitForTimeout(doublePress)
  await window.getByRole('button', { name: 'Close' }).click()
  await window.waitFor({ state: 'detached' })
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
  await page.getByRole('button', { name: `${customer}, $${(shown - 10).toFixed(2)}` }).waitFor()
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
  await pressPlace(page)
  await expectPlaced(journey, before, 0)
  await winner(page, game!).click()
  await openSlip(page)
  await page.getByRole('button', { name: 'Add Bonus' }).click()
  await page.getByRole('menuitem', { name: 'Free Bet' }).first().waitFor()
  assert.equal(await page.getByRole('menuitem', { name: '$15 Free Bet' }).count(), 0)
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
  const accept = page.getByRole('button', { name: /^Accept odds changes/i })
  await accept.waitFor()
  await page.waitForTimeout(doublePress)
  await accept.dblclick()
  await placeButton(page).waitFor()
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
  await expectPlaced(journey, before, 10)
  const [accepted, rejected] = games.map((game) => homeTeam(game).name)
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
  await logIn(journey, page.getByRole('dialog', { name: 'Betslip' }).getByRole('button', { name: 'Login' }))
  await pressPlace(page)
  await expectPlaced(journey, before, 5)
})

journey('a double press places one bet', async (journey) => {
  const { page, control } = journey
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
  await control('next', { request: 'placeBets', delayMs: 700 })
  await placeButton(page).dblclick()
  await page.getByRole('button', { name: 'Loading' }).click({ force: true })
  await expectPlaced(journey, before, 10)
})

async function loseReply(route: Route): Promise<void> {
  await route.fetch()
  await route.abort('connectionreset')
}

journey(
  'a missing reply is reported as unknown, and a retry places nothing twice',
  async (journey) => {
    const { page } = journey
    const [game] = await openGames(journey)
    await logIn(journey)
    const before = cashOf(journey)
    await winner(page, game!).click()
    await page.getByRole('button', { name: /^\$10, Win/ }).click()
    await page.route('**/bets-api/place*', loseReply, { times: 1 })
    await pressPlace(page)
    await page.getByText('Please check your open bets before you try again.').waitFor()
    assert.equal(cashOf(journey), before - 10)
    await pressPlace(page)
    await expectPlaced(journey, before, 10)
  },
  { expected: /ERR_CONNECTION_RESET/ },
)

journey('a bet whose reply was lost in a restart is reported, and a retry places nothing twice', async (journey) => {
  const { page } = journey
  const [game] = await openGames(journey)
  await logIn(journey)
  const before = cashOf(journey)
  const bet = async () => {
    await winner(page, game!).click()
    await page.getByRole('button', { name: /^\$10, Win/ }).click()
    await pressPlace(page)
  }
  await page.route('**/bets-api/place*', (route) => route.fetch().then(() => page.reload()), { times: 1 })
  await bet()
  const told = page.getByRole('alertdialog', { name: /^Betslip/ })
  await told.getByText('Please check your open bets before you try again.').waitFor()
  assert.equal(cashOf(journey), before - 10)
  await told.getByRole('button', { name: 'OK' }).click()
  await bet()
  await expectPlaced(journey, before, 10)
})
