/*
 * Places bets on the classic betslip in its versions v1, v2 and v3, chosen by the world's profile,
 * and compares the customer's cash before and after. The helpers at the top look for buttons and
 * fields inside the Betslip dialog. Where a payout is checked against known odds, these are set
 * through `control` first. A refusal, an expired session or a held reply is arranged before the
 * press it is meant for.
 */
import assert from 'node:assert/strict'
import type { Page, Route } from 'playwright-core'
import { journey, type Journey } from '../journey'
import { cashOf, customer, openGames, pressWinners, typeStake, winner } from '../steps/betting'
import { hold, offCentre } from '../steps/controls'
import { homeTeam, priceWinner } from '../steps/games'
import { holdReplies } from '../steps/holdReplies'
import { logIn, logInWhenAsked } from '../steps/session'

const slip = (page: Page) => page.getByRole('dialog', { name: 'Betslip' })
/**
 * With `exact`, a name given as text must match whole, so 'Place bet' does not find 'Place bet, 1
 * bet, $20.00'. It has no effect on a regular expression.
 */
const button = (page: Page, name: string | RegExp) => slip(page).getByRole('button', { name, exact: true })
const stakeField = (page: Page, name: string) => slip(page).getByLabel(`Bet, ${name}`, { exact: true })
const openSlip = (page: Page, count: number) =>
  page
    .getByRole('button', { name: `${count} Betslip` })
    .first()
    .click()

/** Home teams on the open slip, the first three at 2.00, 3.00 and 1.50. */
async function pickTeams(journey: Journey, count: number) {
  const games = (await openGames(journey)).slice(0, count)
  await logIn(journey)
  // `count` has to be at least 3, since three games are priced here and the third is looked up
  // below.
  for (const [position, decimal] of [2, 3, 1.5].entries()) await priceWinner(journey, games[position]!, decimal)
  // Decimal 1.50 is -200 in American odds, as $200 must be staked to win $100. This price is set
  // last, and waiting for it keeps the teams from being pressed at an old one.
  await journey.page.getByRole('button', { name: `${homeTeam(games[2]!).name} -200` }).waitFor()
  await pressWinners(journey.page, games)
  await openSlip(journey.page, count)
  return games
}

journey(
  'classic slip v1: a leg is removed by holding it, and a full cover is placed',
  async (journey) => {
    const { page, control } = journey
    await control('settings', { name: 'betslip.fullCoverBets', value: 'true' })
    const games = await pickTeams(journey, 4)
    // `pop` also takes the fourth game out of `games`, so the receipt is checked for the three
    // legs that remain.
    const fourth = games.pop()
    const remove = button(page, 'Remove')
    await hold(page, button(page, new RegExp(`^${homeTeam(fourth!).name} @`)), remove)
    await remove.click()

    const before = cashOf(journey)
    // Three doubles and the treble: 6 + 3 + 4.50 + 9 for each dollar.
    await stakeField(page, '3 Team Parlays, 4 bets').fill('2')
    await slip(page).getByText('$8.00').waitFor()
    await slip(page).getByText('$45.00').waitFor()
    // The second press of the double click must not place the slip again: one bet is accepted and
    // the cash falls by 8, not 16.
    await button(page, 'Place bet').dblclick()
    const receipt = page.getByRole('dialog', { name: '1 bet accepted' })
    for (const game of games) await receipt.getByText(homeTeam(game).name, { exact: true }).waitFor()
    await receipt.getByRole('heading', { name: 'TRIXIE' }).waitFor()
    assert.equal(cashOf(journey), before - 8)
  },
  { world: { profile: 'classic-slip' } },
)

journey(
  'classic slip v3: a visitor stakes a single, logs in, is rejected and tries a lower stake',
  async (journey) => {
    const { page, control } = journey
    const [game] = await openGames(journey)
    const before = cashOf(journey)
    await winner(page, game!).click()
    await openSlip(page, 1)
    const stake = stakeField(page, homeTeam(game!).name)
    await stake.fill('50')
    await button(page, 'LOGIN').click()
    await logInWhenAsked(page)

    // Just the next placement is refused, so the same button works once the stake is lowered from
    // 50 to 12.50, under the limit of 20.
    await control('next-placement', { reason: 'STAKE_LIMIT', limitedStake: 20 })
    await button(page, 'Place bet').click()
    await page.getByRole('button', { name: 'OK', exact: true }).click()
    await button(page, /exceeds the bet limit of \$20 /).waitFor()
    await stake.fill('12.5')
    await button(page, 'Place bet').click()
    await page.getByRole('dialog', { name: '1 bet accepted' }).waitFor()
    assert.equal(cashOf(journey), before - 12.5)
  },
  { world: { profile: 'slip-v3' } },
)

journey(
  'classic slip v1: a bet pressed after the session has ended is still there after the login',
  async (journey) => {
    const { page, control } = journey
    const [game] = await openGames(journey)
    await logIn(journey)
    const before = cashOf(journey)
    await winner(page, game!).click()
    await openSlip(page, 1)
    await stakeField(page, homeTeam(game!).name).fill('10')
    // The session ends while the placement is on its way, before the request is let through, so
    // the page learns of it only from the answer. With `times: 1` the second attempt passes
    // untouched.
    const expire = async (route: Route) => {
      await control('session', { username: customer, action: 'expire' })
      await route.continue()
    }
    await page.route('**/bets-api/place*', expire, { times: 1 })
    await button(page, 'Place bet').click()
    await logInWhenAsked(page)
    await slip(page).getByText('$10.00').waitFor()
    // The login alone must not place the bet; that takes the second press.
    assert.equal(cashOf(journey), before)
    await button(page, 'Place bet').click()
    await page.getByRole('dialog', { name: '1 bet accepted' }).waitFor()
  },
  { world: { profile: 'classic-slip' } },
)

journey(
  'classic slip v2: a horse is backed each way, and the button names the cost',
  async (journey) => {
    const { page, home, control, sandbox } = journey
    // Prices that moved by themselves would upset the +400 and the sums below.
    await control('prices', { running: false })
    await page.goto(`${home}#/sports/horse_racing`)
    await logIn(journey)
    await page.getByRole('tab', { name: 'Tomorrow' }).click()
    await page
      .getByRole('button', { name: /^\d\d:\d\d Meadow Park$/ })
      .first()
      .click()
    await page.getByText('THE VERDICT').waitFor()
    const runner = await page
      .getByRole('button', { name: /^More about / })
      .first()
      .getAttribute('aria-label')
    const name = runner!.replace('More about ', '')
    // A horse of this name may run in several races.
    for (const { record, market } of sandbox.world.sports.selections.values())
      if (record.name === name)
        await control('event', { eventId: market.event.record.id, action: 'price', selectionId: record.id, decimal: 5 })
    const before = cashOf(journey)
    // Decimal 5 is +400 in American odds: (5 - 1) × 100.
    await page.getByRole('button', { name: `${name} +400` }).click()
    await openSlip(page, 1)
    await slip(page).getByRole('checkbox', { name: 'Each Way', exact: true }).click()
    // A free bet covers only the win half.
    const rewards = slip(page).getByRole('combobox')
    await rewards.selectOption('$15 Free Bet')
    // An each-way bet is two stakes, so $15 costs $30: half in cash and half from the free bet.
    await button(page, 'Place bet, 1 bet, $15.00 + $15.00 Free Bet').waitFor()
    // The first option drops the free bet, so both $10 halves are paid in cash, $20.00 in all.
    await rewards.selectOption({ index: 0 })
    await button(page, '$10').click()
    // $10 at 5.00, and $10 at a quarter of those odds.
    await slip(page).getByText('$70.00').waitFor()
    // The $70.00 is 10 × 5 = 50 for the win half plus 10 × (1 + 4 / 4) = 20 for the place half.
    await button(page, 'Place bet, 1 bet, $20.00').click()
    await slip(page).getByRole('heading', { name: '1 Bet Placed' }).waitFor()
    for (const text of [/^Each Way \| 1\/4 odds, first \d places$/, '$20.00', '$70.00'])
      await slip(page).getByText(text).waitFor()
    assert.equal(cashOf(journey), before - 20)
  },
  { world: { profile: 'slip-v2' } },
)

journey(
  'classic slip v2: a spin of the wheel boosts the parlay, and the boost is paid',
  async (journey) => {
    const { page, control, sandbox } = journey
    const { accounts, bets, wheel } = sandbox.world
    wheel.forcedReward = 'ODDS_BOOST'
    await pickTeams(journey, 3)
    const before = cashOf(journey)
    await button(page, '$5').click()
    await button(page, 'Place bet, 1 bet, $5.00').click()
    // The odds 2 × 3 × 1.5 make 9.00, so $5 returns $45.00. The boost then lifts the winnings from
    // $40 to $44, which with the stake gives $49.00.
    await slip(page).getByText('$45.00').waitFor()
    await control('next', { request: 'getSpinWheelWinner', status: 500 })
    await button(page, 'Spin Wheel 1').click()
    await page.getByText('We received no answer to your spin. Please spin again.').waitFor()
    // The failed spin must not have been used up: the button still shows 1 and can be pressed
    // again.
    await button(page, 'Spin Wheel 1').click(offCentre)
    // It turns, stops and closes by itself.
    await page.getByRole('dialog', { name: 'Spin Wheel' }).waitFor()
    await slip(page).getByText('You won a 10% odds boost on this bet').waitFor()
    // The winnings of $40 grow by a tenth.
    await slip(page).getByText('$49.00').waitFor()

    await control('settle', { betId: bets.openOf(accounts.find(customer)!)[0]!.id, result: 'WIN' })
    assert.equal(cashOf(journey), before - 5 + 49)
    await button(page, 'Close').click()
    await slip(page).waitFor({ state: 'detached' })
  },
  { world: { profile: 'slip-v2' }, expected: /Failed to load resource/ },
)

journey(
  'classic slip v2: a bet on its way can be neither cancelled nor changed',
  async (journey) => {
    const { page } = journey
    const [game] = await openGames(journey)
    await logIn(journey)
    const before = cashOf(journey)
    await winner(page, game!).click()
    await openSlip(page, 1)
    await button(page, '$10').click()
    const release = await holdReplies(page, '**/bets-api/place*')
    await button(page, /^Place bet/).click()
    await slip(page).getByRole('button', { name: 'Clear Betslip', disabled: true }).waitFor()
    assert.equal(await slip(page).getByRole('textbox').count(), 0)
    // `force` skips Playwright's checks that the element can be pressed, so the press is sent even
    // while the slip is locked.
    await slip(page).getByText('$50').click({ force: true })
    await slip(page).getByText('$40.00').waitFor()
    release()
    await slip(page).getByRole('heading', { name: '1 Bet Placed' }).waitFor()
    assert.equal(cashOf(journey), before - 10)
  },
  { world: { profile: 'slip-v2' } },
)

journey('a login that switches to the classic slip keeps the slip open, with its stake', async (journey) => {
  const { page, control } = journey
  // The account carries the profile, so the slip changes at the login and not before.
  await control('account', { username: customer, set: { profile: 'classic-slip' } })
  const [game] = await openGames(journey)
  const before = cashOf(journey)
  await winner(page, game!).click()
  await page.getByRole('button', { name: /^Betslip, 1/ }).click()
  await typeStake(page, '12')
  await page.getByRole('button', { name: 'LOGIN' }).last().click()
  await logInWhenAsked(page)
  // `openSlip` is not called: the classic dialog has to be open already, and the 12 typed into the
  // earlier slip has to come off the cash.
  await button(page, 'Place bet').click()
  await page.getByRole('dialog', { name: '1 bet accepted' }).waitFor()
  assert.equal(cashOf(journey), before - 12)
})
