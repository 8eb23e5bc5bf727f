/*
 * Plays whole betting stories against one sandbox: customers log in and place bets over HTTP, the
 * tests end games or settle bets through the control endpoint, and then compare bets, wallets and
 * pushed messages. All tests share that world, so prices, wallets and bonuses changed by one are
 * still changed in the next. Most therefore read balances before they act or set them first, and
 * the order of the tests matters. The last test checks the statements of the accounts that the
 * others have used.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { bet, comingEvents, liveEvents, pick, slipOf } from '@sandbox/test/slip'
import type { Account } from '@sandbox/world/accounts/Account'
import type { Entitlement } from '@sandbox/world/accounts/bonuses'
import { statementOf } from '@sandbox/world/accounts/money'
import type { Selection } from '@sandbox/world/sports/model'
import type { World } from '@sandbox/world/World'
import type { BetToPlace } from '@/core/bets/placeRequest'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
let world: World
// The clock stands still unless a test advances it, so prices don't drift between placing a bet
// and computing its expected payout.
beforeAll(async () => {
  sandbox = await sandboxForTests({ clock: { fixed: Date.now() } })
  world = sandbox.world
  world.bets.inPlayPause = 0
  world.location.required = false
})
afterAll(() => sandbox.close())

const accountOf = (username: string) => world.accounts.find(username) as Account
const games = (sport: string) => comingEvents(world.sports, sport).filter(({ record }) => !record.outright)
/**
 * Each pick is from a different game, so the three can form a parlay. Calls return the same
 * selections while the list of coming games is unchanged, along with any price an earlier test has
 * set.
 */
const threeWinners = () =>
  games('AMERICAN_FOOTBALL')
    .slice(0, 3)
    .map((event) => pick(event, 'ML'))

/**
 * Logs in and returns helpers bound to that session. Several customers can be used side by side,
 * as each call sends its own token.
 */
async function customer(username: string) {
  const { sessionToken } = await sandbox.login(username)
  return {
    sessionToken,
    // Fails the test unless every bet is accepted, so a test that expects a rejection has to post
    // the slip itself. The ids come back in the order of the bets.
    async place(...bets: BetToPlace[]): Promise<number[]> {
      const { PlaceBetsResponse } = await sandbox.post('/bets-api/place', slipOf(bets), { sessionToken })
      expect(PlaceBetsResponse.betPlacementResult).toMatchObject(bets.map(() => ({ status: 'ACCEPTED' })))
      return PlaceBetsResponse.betPlacementResult.map(({ betId }: { betId: number }) => betId)
    },
    // Keeps the order of `ids`, so results can be compared by position. A bet that is not in the
    // requested list gives undefined.
    async list(request: 'getOpenBets' | 'getClosedBets', ids: readonly number[]) {
      const { Bets } = await sandbox.form(request, { sessionToken })
      return ids.map((id) => Bets.bet.find((each: { id: number }) => each.id === id))
    },
  }
}

test('when a game ends, bets are settled at the lines at which they were placed', async () => {
  const { place, list, sessionToken } = await customer('video')
  const stream = await sandbox.listen('/websocket')
  stream.send({ Login: { sessionToken } })
  await stream.next((frame) => frame.OpenbetsCount)
  // Frames up to here belong to the login. Only later ones are searched for news of the settled
  // bets.
  const { length: before } = stream.frames

  const event = liveEvents(world.sports).find(({ competition }) => competition.rules.code === 'BASKETBALL')
  const total = pick(event, 'OU')
  const { market } = total
  // The final score will be 100 to 90, a total of 190. The bet placed at this line is thus void,
  // while the same selection taken at 180.5 below wins.
  world.sports.setLine(market, 190)
  const [home, away] = [pick(event, 'ML'), pick(event, 'ML', 1)]
  const onLine = await place(bet([home], 10), bet([away], 10), bet([total], 10))
  world.sports.setLine(market, 180.5)
  const later = await place(bet([total], 10), bet([home, threeWinners()[0] as Selection], 10))
  // Read after all stakes have been taken, so the settlement adds full payouts to it, including
  // the returned stake of the void bet.
  const { CASH = 0 } = accountOf('video').wallets

  await sandbox.control('event', { eventId: event?.record.id, action: 'score', home: 100, away: 90 })
  await sandbox.control('event', { eventId: event?.record.id, action: 'finish' })
  // The parlay is left out, as its second leg is on a game that hasn't been played and it must
  // still be open.
  const settled = await list('getClosedBets', [...onLine, ...later.slice(0, 1)])
  // Dollars for a stake of 10, from a price in millionths: 1,910,000 becomes 1,910 cents, or 19.1.
  const won = (selection: Selection) => Math.round(selection.record.price / 1000) / 100
  expect(settled.map(({ displayStatus, payout }) => [displayStatus, payout])).toEqual([
    ['WIN', won(home)],
    ['LOSE', 0],
    ['VOID', 10],
    ['WIN', won(total)],
  ])
  expect(accountOf('video').wallets.CASH).toBe(CASH + Math.round((won(home) + 10 + won(total)) * 100))
  const [parlay] = await list('getOpenBets', later.slice(1))
  expect(parlay.parts.betPart.map(({ resultType }: { resultType: string }) => resultType)).toEqual(['WIN', 'NOT_SET'])

  // Waiting for the final count gives the pushed messages time to arrive before the collected
  // frames are examined.
  const { OpenbetsCount } = await stream.next((frame) => frame.OpenbetsCount?.total === accountOf('video').openBets)
  expect(OpenbetsCount.total).toBe(accountOf('video').openBets)
  const told = stream.frames.slice(before)
  expect(told.filter(({ BetUpdate }) => BetUpdate).map(({ BetUpdate }) => BetUpdate)).toEqual(
    expect.arrayContaining([
      { betId: onLine[0], status: 'WIN' },
      { betId: onLine[2], status: 'VOID' },
    ]),
  )
  expect(told.findLast((frame) => frame.AccountBalanceUpdate).AccountBalanceUpdate.amount).toBe(
    (accountOf('video').wallets.CASH ?? 0) / 100,
  )
  stream.close()
})

test('a race pays its winner and places, with starting prices as at the off', async () => {
  const { place, list } = await customer('layouts')
  const race = comingEvents(world.sports, 'HORSE_RACING').find(({ markets }) => markets[0]?.record.numPlaces === 3)
  const runners = race?.markets[0]?.selections ?? []
  const eachWay = await place(...runners.map((runner) => bet([runner], 1, { eachWay: true })))
  // This one can only be taken at the starting price.
  world.sports.setPrice(runners[0]!, 0)
  // The first runner has no fixed price now, so these bets ask for the starting price and send no
  // odds. Their potential payout shows as 0 until that price is known.
  const atStart = await place(
    ...runners.map((runner) =>
      bet([runner], 1, { legs: [{ selectionId: runner.record.id, useSP: true, line: '', decimalOdds: undefined }] }),
    ),
  )
  const [open] = await list('getOpenBets', atStart)
  expect([open.parts.betPart[0].odds, open.potentialTotalPayout]).toEqual([{ priceType: 'STARTING' }, 0])
  // Set after placement and before the start, so 11 must be the starting price. The each-way bets
  // keep the odds at which they were taken.
  for (const runner of runners) world.sports.setPrice(runner, 11)

  await sandbox.control('event', { eventId: race?.record.id, action: 'start' })
  await sandbox.control('event', { eventId: race?.record.id, action: 'finish' })
  const results = await list('getClosedBets', eachWay)
  const sides = results.map(({ parts }) =>
    parts.betPart.map((leg: { winType: string; resultType: string }) => `${leg.winType} ${leg.resultType}`).join(),
  )
  // In text order "PLACE LOSE" comes before "PLACE WIN", and "WIN LOSE" before "WIN WIN". The
  // runners that were paid therefore end the list, with the winner last.
  expect(sides.toSorted().slice(-3)).toEqual(['WIN LOSE,PLACE WIN', 'WIN LOSE,PLACE WIN', 'WIN WIN,PLACE WIN'])
  const placed = results.find(
    ({ parts }) => parts.betPart[0].resultType === 'LOSE' && parts.betPart[1].resultType === 'WIN',
  )
  const { decimal } = placed.parts.betPart[0].odds
  expect(placed).toMatchObject({ winType: 'EACH_WAY', stake: { amount: 2 }, displayStatus: 'WIN' })
  // The win half is lost, and the place half pays a quarter of the odds plus its stake of 1. At
  // 9.0 that is 8 / 4 + 1 = 3. The tolerance covers rounding to a cent.
  expect(Math.abs(placed.payout - ((decimal - 1) / 4 + 1))).toBeLessThan(0.0051)
  const payouts = (await list('getClosedBets', atStart)).map(({ payout }) => payout).filter(Boolean)
  // Losing bets pay 0 and are filtered out, which leaves one payout: a stake of 1 at the starting
  // price of 11.
  expect(payouts).toEqual([11])
})

describe('bonuses', () => {
  // Takes the newest entitlement with this code, since an account can be granted the same bonus
  // more than once. It is looked up at each call to see its current state.
  const bonusOf = (code: string) =>
    accountOf('alex').entitlements.findLast(({ bonus }) => bonus.bonusCode === code) as Entitlement
  const settle = (betId: number | undefined, ...legs: string[]) => sandbox.control('settle', { betId, legs })
  const withBonus = (selections: Selection[], stake: number, code: string) =>
    bet(selections, stake, { accountBonusId: bonusOf(code).accountBonusId })

  test('a free bet is consumed by one bet, wins without its stake and is restored when the bet is void', async () => {
    const { place, list } = await customer('alex')
    const [selection] = threeWinners() as [Selection]
    world.sports.setPrice(selection, 3)
    const price = selection.record.price / 1e6
    const { CASH = 0, FREEBET = 0 } = accountOf('alex').wallets

    // The stake of the customer's own money is 0, so cash must stay as it was and the whole 15
    // dollars come from the free bet.
    const [first] = await place(withBonus([selection], 0, 'FREE15'))
    expect([
      bonusOf('FREE15').accountBonusState,
      accountOf('alex').wallets.FREEBET,
      accountOf('alex').wallets.CASH,
    ]).toEqual(['COMPLETED', FREEBET - 1_500, CASH])
    await settle(first, 'VOID')
    expect([
      bonusOf('FREE15').accountBonusState,
      accountOf('alex').wallets.FREEBET,
      accountOf('alex').wallets.CASH,
    ]).toEqual(['ACTIVE', FREEBET, CASH])

    // This works only because the void bet has made the same entitlement active again.
    const [second] = await place(withBonus([selection], 0, 'FREE15'))
    await settle(second, 'WIN')
    const [won] = await list('getClosedBets', [second as number])
    expect(won).toMatchObject({ freeBet: true, stake: { amount: 15 }, bonusStake: { amount: 15 } })
    // Only the winnings are paid: at a price of 3, 1,500 cents bring 3,000 and not 4,500.
    expect(accountOf('alex').wallets.CASH).toBe(CASH + Math.round(1_500 * (price - 1)))
  })

  // `back` is the free bet in cents that a lost stake of 10 dollars returns. With RESCUE the
  // losing leg is dropped instead, so the bet wins and nothing is returned.
  test.each([
    ['INSURE1', ['WIN', 'LOSE', 'WIN'], 'LOSE', 1_000],
    ['FULLINSURE', ['LOSE', 'LOSE', 'LOSE'], 'LOSE', 1_000],
    ['RESCUE', ['WIN', 'LOSE', 'WIN'], 'WIN', 0],
  ])('%s: %j', async (code, legs, outcome, back) => {
    const { place } = await customer('alex')
    const { CASH = 0, FREEBET = 0 } = accountOf('alex').wallets
    const selections = threeWinners()
    const [id] = await place(withBonus(selections, 10, code))
    expect(await settle(id, ...legs)).toEqual({ ok: true, outcome })
    expect(accountOf('alex').wallets.FREEBET).toBe(FREEBET + back)
    // Adding the stake of 1,000 cents back turns the change in cash into the gross payout.
    const paid = (accountOf('alex').wallets.CASH ?? 0) - CASH + 1_000
    const [first, , third] = selections as [Selection, Selection, Selection]
    // Two prices in millionths times 1,000 cents, hence 1e9. Prices of 2 and 1.5 give 3,000 cents,
    // with the losing second leg left out.
    expect(paid).toBe(outcome === 'WIN' ? Math.round((first.record.price * third.record.price) / 1e9) : 0)
    if (back) expect(bonusOf('STAKEBACK')).toMatchObject({ accountBonusState: 'ACTIVE', freebetStakeOverride: 10 })
  })
})

test('bonus money wins bonus money, and casino money cannot pay for bets', async () => {
  const { place, list, sessionToken } = await customer('bonus')
  // The same object is compared after settling, so the wallets must be changed in place and not
  // replaced. The exact sums below also need this test to run before those that set this account's
  // wallets.
  const { wallets } = accountOf('bonus')
  await sandbox.form('updateActiveWallet', { sessionToken, fundsType: 'BONUS_DEPOSIT' })
  const [selection] = threeWinners() as [Selection]
  const [id] = await place(bet([selection], 20))
  expect((await list('getOpenBets', [id as number]))[0].bonusFundsStake).toEqual({ amount: 20 })
  await sandbox.control('settle', { betId: id, result: 'WIN' })
  // The stake of 2,000 cents has left the deposit bonus. The whole return goes to the bonus
  // winnings: 2,000 * price / 1e6, which is price / 500.
  expect(wallets).toEqual({
    CASH: 10_000,
    BONUS_DEPOSIT: 8_000,
    BONUS_WINNINGS: Math.round(selection.record.price / 500),
  })

  const alex = await customer('alex')
  // 1,000 cents would cover the stake of 5 dollars, so the refusal is due to the kind of money and
  // not to the amount.
  accountOf('alex').wallets.GAMES_BONUS = 1000
  await sandbox.form('updateActiveWallet', { sessionToken: alex.sessionToken, fundsType: 'GAMES_BONUS' })
  const { PlaceBetsResponse } = await sandbox.post('/bets-api/place', slipOf([bet([selection], 5)]), {
    sessionToken: alex.sessionToken,
  })
  expect(PlaceBetsResponse.betPlacementResult[0].rejectionReason).toBe('INSUFFICIENT_FUNDS')
})

describe('with a deposit bonus', () => {
  // Takes dollars, while the wallets on the account are in cents.
  const hold = (wallets: object) => sandbox.control('account', { username: 'bonus', set: { wallets } })

  // Of the stake of 150, 100 is cash and 50 is bonus money. At a price of 2 a win pays 200 in cash
  // and 100 as bonus winnings. A void bet returns each part to the wallet it came from.
  test.each([
    ['WIN', { CASH: 20_000, BONUS_DEPOSIT: 5_000, BONUS_WINNINGS: 10_000 }],
    ['VOID', { CASH: 10_000, BONUS_DEPOSIT: 10_000, BONUS_WINNINGS: 0 }],
    ['LOSE', { CASH: 0, BONUS_DEPOSIT: 5_000, BONUS_WINNINGS: 0 }],
  ])('a stake above the cash takes bonus money too, and a %s pays each its share', async (result, wallets) => {
    const { place, sessionToken } = await customer('bonus')
    await hold({ CASH: 100, BONUS_DEPOSIT: 100, BONUS_WINNINGS: 0 })
    const account = accountOf('bonus')
    account.withdrawable = 10_000
    // An earlier test has left the bonus wallet active for this customer.
    await sandbox.form('updateActiveWallet', { sessionToken, fundsType: 'CASH' })
    const [selection] = threeWinners() as [Selection]
    selection.record.price = 2_000_000
    const [id] = await place(bet([selection], 150))
    expect(account.wallets).toMatchObject({ CASH: 0, BONUS_DEPOSIT: 5_000 })
    await sandbox.control('settle', { betId: id, result })
    expect(account.wallets).toMatchObject(wallets)
    // Withdrawable money must follow the cash wallet, and nothing may stay reserved once the bet
    // is settled.
    expect([account.withdrawable, account.reserve]).toEqual([wallets.CASH, 0])
  })

  test('it is paid out in cash once the deposit and the bonus have been staked as often as it says', async () => {
    const { place } = await customer('bonus')
    await hold({ CASH: 600, BONUS_DEPOSIT: 100, BONUS_WINNINGS: 20 })
    const account = accountOf('bonus')
    const running = account.entitlements.find(({ accountBonusState }) => accountBonusState === 'ACTIVE')!
    running.qualifyingStake = 500
    const [selection] = threeWinners() as [Selection]
    // The first stake stops one cent short of the 500 required. The second overshoots, and the
    // remainder must end at 0, not below.
    for (const [stake, left, state] of [
      [499.99, 0.01, 'ACTIVE'],
      [1, 0, 'COMPLETED'],
    ] as const) {
      const [id] = await place(bet([selection], stake))
      await sandbox.control('settle', { betId: id, result: 'LOSE' })
      expect([running.qualifyingStake, running.accountBonusState]).toEqual([left, state])
    }
    // Cash after both losses is 600 - 499.99 - 1 = 99.01. The bonus of 100 and its winnings of 20
    // are added, which makes 219.01.
    expect(account.wallets).toMatchObject({ CASH: 21_901, BONUS_DEPOSIT: 0, BONUS_WINNINGS: 0 })
  })
})

test('a bet on a quarter is settled at its end, while the game goes on', async () => {
  const { place, list } = await customer('video')
  const market = liveEvents(world.sports)
    .flatMap(({ markets, record }) => (record.suspended ? [] : markets))
    .find(({ record, period, event }) => {
      const quarter = event.record.scores?.status
      // The market must be for the quarter now being played. The fourth is excluded because the
      // game must still be in play after the quarter has ended.
      return record.type.endsWith(':OU') && record.displayed !== false && quarter !== 'Q4' && quarter === period
    })
  const [id] = await place(bet(market?.selections.slice(0, 1) ?? [], 5))
  // Time moves a minute per tick, so the game is played on step by step until the quarter is over.
  for (let minute = 0; minute < 16; minute++) {
    world.clock.advance(60_000)
    world.sports.tick()
  }
  expect(market?.event.record.state).toBe('INPLAY')
  expect(await list('getClosedBets', [id as number])).toMatchObject([{ id, betStatus: 'SETTLED' }])
})

// Runs last, on the accounts that the tests above have used. A test that writes straight to one of
// the three wallets checked here, without a transaction, would break the chain of balances.
test('the statement lists every transaction, and its running balances end at the current ones', () => {
  for (const username of ['alex', 'video', 'bonus']) {
    const account = accountOf(username)
    const rows = statementOf(account).filter(({ type }) => type !== 'RESERVE')
    for (const fundType of ['CASH', 'FREEBET', 'BONUS_WINNINGS'] as const) {
      const own = rows.filter((row) => row.fundType === fundType)
      // Rows run from newest to oldest. The first must show the current wallet, and each older
      // balance is the newer one minus its amount: 50 after +20 means 30 before. Rounding to cents
      // removes floating-point noise.
      for (const [i, row] of own.entries())
        expect(Math.round(row.balance! * 100)).toBe(
          i ? Math.round(((own[i - 1]?.balance ?? 0) - (own[i - 1]?.amount ?? 0)) * 100) : account.wallets[fundType],
        )
      expect(own.every(({ balance }) => balance! >= 0)).toBe(true)
    }
    // Reserve rows are included again here, because a transaction's only partner may be one of
    // them. Each row needs at least one other with the same link.
    const links = statementOf(account).map(({ linkRef }) => linkRef)
    expect(rows.every(({ linkRef }) => links.filter((link) => link === linkRef).length > 1)).toBe(true)
  }
})
