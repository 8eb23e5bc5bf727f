/*
 * Places bets through the sandbox's endpoints and checks the replies, from the order of the checks
 * and the limits to resent slips and saved ones. One sandbox serves the whole run, and tests reach
 * into its world to change accounts, prices and events directly. Such changes last: money spent,
 * bonuses added and prices set in one test are still there in the next. Tests that turn on the
 * location check or the in-play delay therefore turn them off again before they end.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { proofOf } from '@sandbox/test/proof'
import { bet, comingEvents, legOf, liveEvents, pick, slipOf } from '@sandbox/test/slip'
import type { Account } from '@sandbox/world/accounts/Account'
import type { Entitlement } from '@sandbox/world/accounts/bonuses'
import type { Selection } from '@sandbox/world/sports/model'
import type { World } from '@sandbox/world/World'
import type { BetToPlace } from '@/core/bets/placeRequest'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
let world: World
beforeAll(async () => {
  // A fixed clock freezes the prices too.
  sandbox = await sandboxForTests({ clock: { fixed: Date.now() } })
  world = sandbox.world
  // Bets in play are answered without a wait, except in the resending tests, which set a pause of
  // their own.
  world.bets.inPlayPause = 0
  // Spares most tests a location proof. Those about the proof switch the check on for themselves.
  world.location.required = false
})
afterAll(() => sandbox.close())

/**
 * Returns the world's own object, so assigning to its fields changes what the next request sees.
 */
const accountOf = (username: string) => world.accounts.find(username) as Account
const bonusOf = (username: string, code: string) =>
  accountOf(username).entitlements.find(({ bonus }) => bonus.bonusCode === code) as Entitlement
/**
 * Positions count only games, not outrights. The same position gives the same game, so winner(0)
 * and total(0) are related legs, while winner(0) and winner(1) come from different games.
 */
const football = (position: number) =>
  comingEvents(world.sports, 'AMERICAN_FOOTBALL').filter(({ record }) => !record.outright)[position]
/**
 * Looks afresh on each call for a basketball event that is in play and not suspended.
 */
const live = () =>
  liveEvents(world.sports).find(
    ({ competition, record }) => competition.rules.code === 'BASKETBALL' && !record.suspended,
  )
const winner = (position: number) => pick(football(position), 'ML')
const total = (position: number) => pick(football(position), 'OU')

/**
 * Logs in and offers two ways to bet. With place a slip is built on every call, while send takes a
 * finished body, which lets a test alter it or send the very same one twice.
 */
async function customer(username: string) {
  const login = await sandbox.login(username)
  const { sessionToken } = login
  const send = async (body: object) =>
    (await sandbox.post('/bets-api/place?locale=en-us', body, { sessionToken })).PlaceBetsResponse
  return {
    sessionToken,
    login: login as Parameters<typeof proofOf>[0],
    send,
    place: (bets: readonly BetToPlace[], more: Parameters<typeof slipOf>[1] = {}) => send(slipOf(bets, more)),
  }
}

/**
 * Turns each result into one text to compare: the rejection reason or else the status, followed by
 * the limited stake if there is one. A MIN_STAKE rejection with a limit of 1 becomes 'MIN_STAKE
 * 1', an accepted bet just 'ACCEPTED'. A limit of 0 would stay, as only undefined is filtered out.
 */
const reasonsOf = (reply: {
  betPlacementResult: { status: string; rejectionReason?: string; limitedStake?: number }[]
}) =>
  reply.betPlacementResult.map(({ status, rejectionReason, limitedStake }) =>
    [rejectionReason ?? status, limitedStake].filter((part) => part !== undefined).join(' '),
  )

// The account and the slip start with many faults at once. Every round places the slip, notes the
// reason and repairs just that fault, so the list of reasons shows the order of the checks.
test('the checks run in order: fixing one failure reveals the next', async () => {
  const { place } = await customer('papers')
  const account = accountOf('papers')
  const event = winner(0).market.event
  // Two markets of one event, which may not be combined. This shows only after the event is no
  // longer suspended, because that check comes earlier.
  let legs = [legOf(winner(0)), legOf(pick(event, 'AHCP'))]
  // Both values are wrong on purpose: the bonus belongs to alex, and 0.50 is below the minimum
  // stake of 1. The fixes further down change this object.
  const asked: Partial<BetToPlace> = { accountBonusId: bonusOf('alex', 'FREE15').accountBonusId, stake: '0.50' }
  // The wallet holds cents, so this is $1,000, exactly the stake that is accepted in the last
  // round.
  Object.assign(account, {
    timeoutUntil: Infinity,
    status: 'SUSPENDED',
    lifetimeLimitExceeded: true,
    wallets: { CASH: 100_000 },
  })
  account.registration.registrationStatus = 'UNVERIFIED'
  // The limits are hit one after another: 4999 is over the stake limit of 2000, 1500 is over the
  // loss limit of 1000, and 1000 fits both but meets the count limit of 0.
  account.selfLimits = [
    ['DAILY_BET_COUNT_LIMIT', '0'],
    ['DAILY_LOSS_LIMIT', '1000'],
    ['DAILY_STAKE_LIMIT', '2000'],
  ].map(([key = '', value = '']) => ({ key, value }))
  world.location.required = true
  world.products.sportsbook = false
  world.sports.suspend(event, true)
  // Gives the account a boost of its own under id 7. The clone keeps later changes to it away from
  // alex's bonus.
  const own = () => account.entitlements.push({ ...structuredClone(bonusOf('alex', 'BOOST20')), accountBonusId: 7 })

  // Each reason is what the slip gets before the fix beside it runs. Several fixes also plant the
  // next fault: documents go from 'EXPIRED' to 'PENDING' to 'GOOD', and the legs that replace the
  // related ones carry a wrong line and an odd price, which are then repaired one at a time.
  const fixes: [reason: string, fix: () => void][] = [
    ['LOCATION_DATA_NOT_AVAILABLE', () => (world.location.required = false)],
    ['SELF_LIMIT_TIMEOUT', () => (account.timeoutUntil = undefined)],
    ['READ_ONLY_ACCOUNT', () => (account.status = 'ACTIVE')],
    ['NOT_REGISTERED_ACCOUNT', () => (account.registration.registrationStatus = 'COMPLETED')],
    ['NO_VALID_DOCUMENT', () => (account.documents = 'EXPIRED')],
    ['DOCUMENT_EXPIRED', () => (account.documents = 'PENDING')],
    ['DOCUMENT_PENDING', () => (account.documents = 'GOOD')],
    ['LIFETIME_DEPOSIT_LIMIT_EXCEEDED', () => (account.lifetimeLimitExceeded = false)],
    ['PRODUCT_VISIBILITY', () => (world.products.sportsbook = true)],
    ['UNAVAILABLE_SELECTION', () => world.sports.suspend(event, false)],
    [
      'CONTINGENCY_RULE_CANNOT_COMBINE_RELATED_MARKETS',
      () =>
        (legs = [
          { ...legOf(winner(0)), decimalOdds: 1.01 },
          { ...legOf(total(1)), line: '1' },
        ]),
    ],
    ['LINE_CHANGED', () => (legs = legs.slice(0, 1).concat(legOf(total(1))))],
    ['PRELIVE_ODDS_INCREASE', () => (legs = [winner(0), total(1)].map(legOf))],
    ['BONUS_VALIDATION', () => (own(), (asked.accountBonusId = 7))],
    // Its stake is below the boost's minimum.
    ['BONUS_REQUIREMENTS_NOT_MET', () => (delete asked.accountBonusId, (asked.stake = '0.50'))],
    ['MIN_STAKE 1', () => (asked.stake = '6000')],
    ['STAKE_LIMIT 5000', () => (asked.stake = '4999')],
    ['SELF_STAKE_LIMIT 2000', () => (asked.stake = '1500')],
    ['SELF_LOSS_LIMIT 1000', () => (asked.stake = '1000')],
    ['SELF_BET_COUNT_LIMIT', () => ((account.selfLimits = []), (asked.stake = '1000.01'))],
    ['INSUFFICIENT_FUNDS', () => (asked.stake = '1000')],
    ['ACCEPTED', () => undefined],
  ]
  const found: string[] = []
  for (const [, fix] of fixes) {
    // The bet is put together again in every round because fixes replace legs and edit asked.
    // Spreading asked last lets its stake win over the 1.
    found.push(...reasonsOf(await place([{ type: 'MULTIPLE', legs, stake: 1, ...asked }])))
    fix()
  }
  // Comparing the whole lists shows at which check the order differs.
  expect(found).toEqual(fixes.map(([reason]) => reason))
  expect(account.wallets.CASH).toBe(0)
})

/** A single with an outdated price or line. */
function stale(selection: Selection, seen: { price?: number; line?: string }) {
  // The price in seen is a difference, not a price: -0.1 means the customer saw a lower one, so to
  // the server it has gone up. An empty line is kept as given, since ?? replaces only null and
  // undefined.
  const leg = legOf(selection)
  return bet([], 5, {
    legs: [{ ...leg, decimalOdds: leg.decimalOdds + (seen.price ?? 0), line: seen.line ?? leg.line }],
  })
}

/**
 * The new price stays in the shared world. Three such legs multiply to 9 x 9 x 9 = 729, so a stake
 * of 3,000 would pay over two million.
 */
function dear(selection: Selection) {
  world.sports.setPrice(selection, 9)
  return selection
}

/**
 * Takes one selection per game, so no two legs are related, and leaves out football, on which the
 * other rows bet. If there are fewer games than asked for, the result is shorter.
 */
const many = (count: number) =>
  [...comingEvents(world.sports, 'SOCCER'), ...comingEvents(world.sports, 'BASKETBALL')]
    .flatMap(({ record, markets }) => (record.outright ? [] : (markets[0]?.selections[0] ?? [])))
    .slice(0, count)

describe('each bet gets its own result', () => {
  const unrelated = 'CONTINGENCY_RULE_CANNOT_COMBINE_RELATED_MARKETS'
  const unknown = { selectionId: '5', decimalOdds: 2, line: '' }

  // The bets are functions because the table is built before beforeAll has created the world. It
  // also means that a row which changes prices or bonuses does so only when its own test runs.
  test.each<[reason: string, what: string, requested: () => BetToPlace]>([
    ['UNAVAILABLE_SELECTION', 'a selection that nobody knows', () => bet([], 5, { legs: [unknown] })],
    ['LIVE_ODDS_INCREASE', 'a price that went up in play', () => stale(pick(live(), 'ML'), { price: -0.1 })],
    ['LIVE_ODDS_DECREASE', 'a price that went down in play', () => stale(pick(live(), 'ML'), { price: 0.1 })],
    ['PRELIVE_ODDS_DECREASE', 'a price that went down before', () => stale(winner(0), { price: 0.1 })],
    ['LINE_CHANGED', 'another line', () => stale(total(0), { line: '1.5' })],
    ['LINE_CHANGED', 'no line', () => stale(total(0), { line: '' })],
    ['MAX_SELECTIONS', 'fifteen legs', () => bet(many(15), 5)],
    ['MULTIPLES_VALIDATION', 'no legs', () => bet([], 5)],
    ['MULTIPLES_VALIDATION', 'legs of another type', () => bet([winner(0)], 5, { type: 'TRIXIE' })],
    ['MULTIPLES_VALIDATION', 'each way without places', () => bet([winner(0)], 5, { eachWay: true })],
    ['MULTIPLES_VALIDATION', 'no starting price', () => bet([], 5, { legs: [{ ...legOf(winner(0)), useSP: true }] })],
    [unrelated, 'two legs of one event', () => bet([winner(0), total(0)], 5)],
    ['ACCEPTED', 'them as a same-game parlay', () => bet([winner(0), total(0)], 5, { buildABet: { totalPrice: 99 } })],
    [
      unrelated,
      'same-game legs that say the same',
      () => bet([winner(0), pick(football(0), 'AHCP')], 5, { buildABet: { totalPrice: 4 } }),
    ],
    [
      'ACCEPTED',
      'a teaser of the spread and the total of one game',
      () => bet([total(0), pick(football(0), 'AHCP')], 5, { teaser: { point: 6, price: -120 } }),
    ],
    [
      unrelated,
      'a teaser of both sides of a market',
      () => bet([total(0), pick(football(0), 'OU', 1)], 5, { teaser: { point: 6, price: -120 } }),
    ],
    [
      'MULTIPLES_VALIDATION',
      'a teaser on winners',
      () => bet([winner(0), winner(1)], 5, { teaser: { point: 6, price: -120 } }),
    ],
    [
      'MULTIPLES_VALIDATION',
      'a teaser of points that are not sold',
      () => bet([total(0), total(1)], 5, { teaser: { point: 20, price: -120 } }),
    ],
    [
      'PRELIVE_ODDS_DECREASE',
      'a teaser at a price of its own',
      () => bet([total(0), total(1)], 5, { teaser: { point: 6, price: 500 } }),
    ],
    [
      'BET_PAYOUT_LIMIT',
      'a payout above the highest',
      () =>
        bet(
          [0, 1, 2].map((i) => dear(winner(i))),
          3_000,
        ),
    ],
    [
      'BONUS_VALIDATION',
      "another account's bonus",
      () => bet([winner(0)], 5, { accountBonusId: bonusOf('alex', 'FREE15').accountBonusId }),
    ],
    [
      'BONUS_REQUIREMENTS_NOT_MET',
      "a parlay's boost on a same-game parlay",
      () => {
        // The boost has to belong to jo, or the reason would be BONUS_VALIDATION, as in the row
        // before. What remains to refuse is the kind of bet.
        accountOf('jo').entitlements.push({ ...structuredClone(bonusOf('alex', 'BOOST20')), accountBonusId: 7 })
        return bet([winner(0), total(0)], 5, { buildABet: { totalPrice: 99 }, accountBonusId: 7 })
      },
    ],
    [
      'BONUS_VALIDATION',
      'a free bet that nobody gave',
      () => bet([winner(0)], 5, { bonusStake: { amount: 100, currency: 'USD' } }),
    ],
  ])('%s: %s', async (reason, _, requested) => {
    const { place } = await customer('jo')
    // The second bet is a valid one on a game that no row uses. It must be accepted each time,
    // which proves that a refusal touches only its own bet.
    const reply = await place([requested(), bet([winner(3)], 1)])
    // Keeps the first word only, since the table names reasons without the limited stake that may
    // follow.
    expect(reasonsOf(reply).map((text) => text.split(' ')[0])).toEqual([reason, 'ACCEPTED'])
  })

  test('changed prices can be accepted, changed lines never', async () => {
    const { place } = await customer('jo')
    const reply = await place([stale(winner(0), { price: 0.1 }), stale(total(0), { line: '1.5' })], {
      acceptPriceChange: true,
    })
    expect(reasonsOf(reply)).toEqual(['ACCEPTED', 'LINE_CHANGED'])
    // The bet counts at the current price, not at the one sent, which was 0.1 higher. Records hold
    // prices in millionths, so 2,500,000 stands for 2.5.
    expect(reply.betPlacementResult[0].totalPrice).toBe(winner(0).record.price / 1e6)
  })

  // A plain conversion to a number would let some of these through: '1e3' would become 1000 and
  // '5.005' would contain half a cent.
  test.each(['5.005', '-5', '1e3', '', '5,00', 'NaN'])('"%s" is not a valid amount', async (amount) => {
    const { send } = await customer('jo')
    const body = slipOf([bet([winner(0)], 5)])
    // Written into the finished body because bet takes the stake as a number and could not carry
    // such texts.
    body.bets.bet[0]!.stake.amount = amount
    expect(reasonsOf(await send(body))).toEqual(['ENTER_STAKE'])
  })

  test('a slip is limited as a whole, and the refusal gives the remaining allowance', async () => {
    // This control takes dollars, unlike the wallets in the world, which hold cents.
    await sandbox.control('account', { username: 'jo', set: { wallets: { CASH: 20_000 } } })
    const { place } = await customer('jo')
    const bets = [4_000, 4_000, 3_000].map((stake, i) => bet([winner(i)], stake))
    // The first two bets use up 8,000, and the third is told that 2,000 are left, so a slip may
    // hold 10,000.
    expect(reasonsOf(await place(bets))).toEqual(['ACCEPTED', 'ACCEPTED', 'BET_LIMIT 2000'])
    const system = bet(
      [0, 1, 2].map((i) => winner(i)),
      2_000,
      { type: 'SYSTEM_2' },
    )
    // Three legs in doubles make three lines, so the system costs 6,000. The limit of 5,000
    // divided by three is rounded down to 1666.66, as 1666.67 would add up to 5,000.01.
    expect(reasonsOf(await place([system]))).toEqual(['STAKE_LIMIT 1666.66'])
  })
})

test('any rejection can be forced, for a whole slip or for one of its bets', async () => {
  const { place } = await customer('sam')
  const two = () => [bet([winner(0)], 1), bet([winner(1)], 1)]
  const order = (body: object) => sandbox.control('next-placement', { username: 'sam', ...body })
  // Without a bet number the order applies to every bet of the next slip. Nothing is placed, so
  // the reply has no new balance either.
  await order({ reason: 'MTS_REJECTED', geolocationFailureDetails: 'Move to the window' })
  const all = await place(two())
  expect([reasonsOf(all), all.geolocationFailureDetails, all.newBalance]).toEqual([
    ['MTS_REJECTED', 'MTS_REJECTED'],
    'Move to the window',
    undefined,
  ])
  // Bets are counted from 1 here, so this refuses the second one and leaves the first alone.
  await order({ reason: 'OVER_ASK_LAST_PLACED_PERIOD_NOT_ELAPSED', limitedStake: 3, bet: 2 })
  expect(reasonsOf(await place(two()))).toEqual(['ACCEPTED', 'OVER_ASK_LAST_PLACED_PERIOD_NOT_ELAPSED 3'])
  // An order is used up by one slip, so the same request now goes through.
  expect(reasonsOf(await place(two()))).toEqual(['ACCEPTED', 'ACCEPTED'])
  // Without a username there is no customer to refuse, and the order itself is rejected.
  expect(await sandbox.control('next-placement', {})).toHaveProperty('Error.code', 'BAD_REQUEST')
})

test('a bet needs an approved location or a proof that comes with it', async () => {
  world.location.required = true
  const { place, login } = await customer('sam')
  // Makes a new proof with a new licence on every call, with single fields replaced by the changes
  // given.
  const proof = (changes: object = {}) => proofOf(login, world.location.issueLicence(), changes)
  const answerTo = async (geolocationDetails: string) => {
    const reply = await place([bet([winner(0)], 1)], { geolocationDetails })
    // The second entry tells whether the refusal explains itself with details: 'string' if so,
    // 'undefined' if not.
    return [...reasonsOf(reply), typeof reply.geolocationFailureDetails]
  }
  expect(await answerTo('')).toEqual(['LOCATION_DATA_NOT_AVAILABLE', 'string'])
  expect(await answerTo(proof({ lat: 40.75, lng: -73.97 }))).toEqual(['EXCLUDED_STATE', 'string'])
  expect(await answerTo(proof({ userId: '1' }))).toEqual(['GEOCOMPLY_REJECTED', 'string'])
  // Kept in a variable because the same proof has to be sent twice. It is accepted once, and its
  // second use counts as a replay, even with another slip.
  const good = proof()
  expect(await answerTo(good)).toEqual(['ACCEPTED', 'undefined'])
  expect(await answerTo(good)).toEqual(['GEOCOMPLY_REPLAY_ATTACK', 'undefined'])
  world.location.required = false
})

describe('resending', () => {
  test('the same slip is placed once, even during the in-play delay', async () => {
    // Long enough for the second request to arrive while the first is still waiting.
    world.bets.inPlayPause = 1_500
    const { send, sessionToken } = await customer('sam')
    // Taken before the bet, to show afterwards that it was paid and counted once.
    const [cash, open] = [accountOf('sam').wallets.CASH ?? 0, accountOf('sam').openBets]
    const body = slipOf([bet([pick(live(), 'ML')], 5)])
    const sentAt = Date.now()
    const replies = await Promise.all([send(body), send(body)])
    // Measures real time, not the sandbox's clock, and allows 10 ms for the inexactness of timers.
    expect(Date.now() - sentAt).toBeGreaterThanOrEqual(1_490)
    world.bets.inPlayPause = 0
    // A resend without the location proof, and one through the other endpoint.
    replies.push(await send({ ...body, geolocationDetails: 'another' }))
    const classic = await sandbox.form('placeBets', {
      sessionToken,
      bets: JSON.stringify({ PlaceBetsRequest: body }),
      geolocationDetails: '',
    })
    replies.push(classic.PlaceBetsResponse)
    // Two simultaneous requests and two later ones all name the same bet, although the proof and
    // the endpoint varied.
    expect(replies.map((reply) => reply.betPlacementResult[0].betId)).toEqual(
      Array(4).fill(replies[0].betPlacementResult[0].betId),
    )
    // The stake of $5 is 500 cents, taken a single time for four requests.
    expect([accountOf('sam').wallets.CASH, accountOf('sam').openBets]).toEqual([cash - 500, open + 1])

    // The clock is fixed and moves only when told to. Eleven minutes later the first reply is no
    // longer remembered, so the same body places a new bet.
    world.clock.advance(11 * 60_000)
    expect((await send(body)).betPlacementResult[0].betId).not.toBe(replies[0].betPlacementResult[0].betId)
  })

  test('the first reply is replayed before any check runs', async () => {
    const { send } = await customer('jo')
    const body = slipOf([bet([winner(4)], 5)])
    const { betId } = (await send(body)).betPlacementResult[0]
    const account = accountOf('jo')
    const { event } = winner(4).market
    world.location.required = true
    Object.assign(account, { timeoutUntil: Infinity, documents: 'MISSING' })
    world.sports.suspend(event, true)
    // Another reqId makes it a different slip, which shows that the checks would indeed refuse it
    // now.
    expect(reasonsOf(await send({ ...body, reqId: body.reqId + 0.5 }))).toEqual(['LOCATION_DATA_NOT_AVAILABLE'])
    // The unchanged body still gets its first reply, despite the missing location, the timeout,
    // the documents and the suspended event.
    expect((await send(body)).betPlacementResult[0]).toMatchObject({ status: 'ACCEPTED', betId })
    // Later tests use the same world and the same customer, so everything is put back.
    world.location.required = false
    Object.assign(account, { timeoutUntil: undefined, documents: 'GOOD' })
    world.sports.suspend(event, false)
  })

  test('an in-play bet is checked against the price at the end of the delay', async () => {
    world.bets.inPlayPause = 100
    const { place } = await customer('sam')
    const selection = pick(live(), 'ML')
    const reply = place([bet([selection], 5)])
    // Waits for half of the 100 ms delay, so the price changes after the bet has arrived but
    // before it is checked.
    await new Promise((resolve) => setTimeout(resolve, 50))
    world.sports.setPrice(selection, selection.record.price / 1e6 + 2)
    const { betPlacementResult } = await reply
    world.bets.inPlayPause = 0
    // The refusal also carries the new price, so the customer can be offered it.
    expect(betPlacementResult[0]).toMatchObject({
      rejectionReason: 'LIVE_ODDS_INCREASE',
      betPartPlacementResult: [{ status: 'NEW_ODDS', odds: { decimal: selection.record.price / 1e6 } }],
    })
  })
})

test('the maximum stake per line is the lowest of all limits; 0 when no stake fits', async () => {
  const { sessionToken } = await customer('video')
  await sandbox.control('account', { username: 'video', set: { wallets: { CASH: 4_000 } } })
  // Asks with price changes accepted, so that a moved price does not get in the way of the limit.
  const ask = async (requested: BetToPlace) => {
    const { geolocationDetails: _, ...PlaceBetsRequest } = slipOf([requested], { acceptPriceChange: true })
    return (await sandbox.form('getMaxAllowedBetStake', { sessionToken, bets: JSON.stringify({ PlaceBetsRequest }) }))
      .Double
  }
  const three = [3, 4, 5].map(winner)
  // The wallet decides here: its 4,000 are less than the 5,000 allowed per bet.
  expect(await ask(bet([winner(3)], 1))).toBe(4_000)
  // Three lines share the wallet, and 4,000 / 3 is rounded down to the cent.
  expect(await ask(bet(three, 1, { type: 'SYSTEM_2' }))).toBe(1_333.33)
  // A bet in play has a lower limit of its own, below what the wallet would allow.
  expect(await ask(bet([pick(live(), 'ML')], 1))).toBe(1_000)
  const payout = await ask(bet(three.map(dear), 1))
  // All three prices are 9 by now, so the cube of the first is the price of the parlay: 729. A
  // highest payout of 250,000 allows about 342.94, and the tolerance covers rounding to cents.
  const [price = 0] = three.map(({ record }) => (record.price / 1e6) ** 3)
  expect(Math.abs(payout - 250_000 / price)).toBeLessThan(0.02)
  // The account's own limit for one bet is now the lowest and wins over the wallet.
  await sandbox.control('account', { username: 'video', set: { limits: { TRANSACTION_SPORT_BET_AMOUNT_LIMIT: '25' } } })
  expect(await ask(bet([winner(6)], 1))).toBe(25)
  // A bet without legs gets 0 as its answer and not a refusal.
  expect(await ask(bet([], 1))).toBe(0)
})

test('a slip is saved under an eight-character code, an empty one is not', async () => {
  const save = (bets: BetToPlace[]) =>
    sandbox.form('saveBetslip', { bets: JSON.stringify({ PlaceBetsRequest: slipOf(bets) }) })
  // The code consists of capital letters and the digits 2 to 9, so 0 and 1 must not appear.
  expect((await save([bet([winner(0)], 5)])).Result.id).toMatch(/^[A-Z2-9]{8}$/)
  expect(await save([bet([], 5)])).toHaveProperty('Error.code', 'NO_BETS_SELECTED')
})

test('bets belong to the account of the session, whatever the request claims', async () => {
  const alex = await customer('alex')
  const jo = await customer('jo')
  const [own] = (await sandbox.form('getOpenBets', { sessionToken: alex.sessionToken })).Bets.bet
  // The accountId in the request must not change whose bets are returned.
  const seen = await sandbox.form('getOpenBets', { sessionToken: jo.sessionToken, accountId: '1001' })
  expect(seen.Bets.bet.map(({ id }: { id: number }) => id)).not.toContain(own.id)
  // The second id is not a number and must not turn up as a key of the reply.
  const validate = (sessionToken: string) =>
    sandbox.post('/betswap/api/bets/validate/sell', { betIds: [String(own.id), '__proto__'] }, { sessionToken })
  // The same bet may be sold by alex but not by jo, and both replies contain that one key only.
  expect([await validate(alex.sessionToken), await validate(jo.sessionToken)]).toEqual(
    [true, false].map((isValid) => ({ [own.id]: { isValid } })),
  )
})
