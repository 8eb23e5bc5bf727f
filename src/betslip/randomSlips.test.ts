/*
 * Places a thousand random slips and keeps its own account, in cents, of what each one should cost
 * and pay. For each slip it records the promised amounts, presses until a reply gets through, and
 * compares them with the reply, the receipt and the server's open bets. It then settles the bets
 * as won and checks the wallet. The expected cash runs on from slip to slip, so a wrong cent also
 * shows in later ones. Setup replaces the global fetch and clock, and fetch is restored at the
 * end.
 */
import { sandboxForTests } from '@sandbox/test/client'
import type { Account } from '@sandbox/world/accounts/Account'
import { grantBonus } from '@sandbox/world/accounts/entitlements'
import { Random } from '@sandbox/world/Random'
import { teaserMarkets, teaserPrices } from '@sandbox/world/sports/teasers'
import { when } from 'mobx'
import { core, type Bet, type SelectionNode } from '@/core'
import { toCents } from '@/core/bets/returns'
import { sameGameTerms } from '@/core/betslip/sameGameTerms'
import { options } from '@/core/test/fakeBackend'
import { setCustomer } from '@/core/test/setCustomer'
import type { Placement, PlacementResult } from '@/net/replies/bets'
import type { PlacedBet } from '@/net/replies/myBets'
import { readPlacement } from './placedBets'

// Realistic slips, placed with the real sandbox over a network that drops requests and replies. What a slip promises
// must match the reply, the receipt, the open bets and, once the bets have won, the wallet.

const { betslip, bonuses, config, sports } = core
/**
 * The fixed seed repeats the same sequence of choices. An added or removed draw shifts all later
 * ones, which can change the totals checked at the end.
 */
const random = new Random(5)
const network = globalThis.fetch
let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
let account: Account
let offered: SelectionNode[]

const lost = { requests: 0, answers: 0 }

const time = { now: performance.now.bind(performance), ahead: 0 }
// Lets the test skip waiting times by raising the offset. The original function was bound
// beforehand, so this doesn't call itself.
performance.now = () => time.now() + time.ahead

const unsafeNetwork: typeof fetch = async (address, init) => {
  // Only placements can fail, one in five of them. Half of those never reach the server, and the
  // other half lose just the reply.
  if (!String(address).includes('/bets-api/place') || random.chance(0.8)) return network(address, init)
  if (random.chance(0.5)) lost.requests += 1
  else {
    // The server has handled the bets by the time the reply is thrown away, so another press must
    // not place them twice.
    await network(address, init)
    lost.answers += 1
  }
  // fetch itself rejects with a TypeError when a connection fails.
  throw new TypeError('The connection broke')
}

beforeAll(async () => {
  sandbox = await sandboxForTests({ clock: { fixed: Date.now() } })
  const { world, port } = sandbox
  world.prices = { running: false, perSecond: 0 }
  world.location.required = false
  account = world.accounts.find('empty')!
  // In cents, so 1,000,000.00: enough to keep the stakes from running into a lack of funds.
  account.wallets.CASH = 100_000_000
  await core.init({ ...options, domain: `localhost:${port}` })
  setCustomer({ accountId: account.id, token: world.accounts.open(account).token })
  betslip.teaserTables = teaserPrices
  await when(() => sports.tree.Sports.length > 0, { timeout: 5000 })
  const isComing = [
    { field: 'isInplay' as const, value: false },
    { field: 'outright' as const, value: false },
  ]
  const events = await sports.getEvents({ filters: isComing })
  await Promise.all(events.map(({ id }) => sameGameTerms.load(id)))
  offered = events
    .flatMap(({ keyMarkets }) => keyMarkets.flatMap(({ selections }) => selections))
    .filter(({ isSuspended, decimalOdds }) => !isSuspended && decimalOdds)
  globalThis.fetch = unsafeNetwork
})

afterAll(async () => {
  globalThis.fetch = network
  setCustomer()
  core.ticker.run(false)
  core.sportWS.socket.stop()
  core.accountWS.socket.stop()
  await sandbox.close()
})

/** Any prices, or those of one sport or event, to get teasers and same-game parlays. */
function chooseLegs(): SelectionNode[] {
  const { event } = random.pick(offered)
  const isWanted = random.pick([
    () => true,
    (leg: SelectionNode) => leg.event?.sport === 'AMERICAN_FOOTBALL',
    (leg: SelectionNode) => leg.event === event,
  ])
  const legs = random.shuffled(offered.filter(isWanted)).slice(0, random.whole(1, random.chance(0.1) ? 14 : 5))
  // The extra leg can come from any event or repeat a chosen one, which also mixes a same-game
  // group with an outside leg.
  return random.chance(0.2) ? [...legs, random.pick(offered)] : legs
}

function fillSlip(): void {
  for (const leg of chooseLegs()) {
    const { isMostBalanced = false, type = '' } = leg.market ?? {}
    leg.selected = true
    leg.teaser = isMostBalanced && teaserMarkets.includes(type)
    betslip.addSelectionById(leg.id)
  }
  const { singles, parlay, sameGameParlayPlus, sameGameParlays, teasers, systemBets } = betslip.betslip
  // Bets that the legs don't allow are absent, and flat() removes the empty arrays that stand in
  // for them.
  const combined = [parlay ?? [], sameGameParlayPlus ?? [], sameGameParlays, teasers, systemBets].flat()
  for (const bet of [random.pick(singles), ...random.shuffled(combined).slice(0, 3)]) {
    // Draws whole cents from 1.00 to 20.00, for example 1234 becomes "12.34".
    bet.onStakeChange((random.whole(100, 2_000) / 100).toFixed(2))
    const isProduct = ['SINGLE', 'PARLAY', 'SYSTEM'].includes(bet.betType)
    bet.eachWay = isProduct && bet.selections.every(({ market }) => market?.isEachWayAvail) && random.chance(0.7)
    if (!bet.bonuses.length || random.chance(0.5)) continue
    bet.onBonusSelect(random.pick(bet.bonuses).data.accountBonusId)
    // Half of the bets with a bonus stake lose their own stake, so they run on the bonus alone.
    if (bet.bonusStake && random.chance(0.5)) bet.onStakeChange('')
  }
}

/** Double-presses repeatedly until a reply arrives, each time after a lost request can no longer arrive. */
async function place(): Promise<{ PlaceBetsResponse: Placement }> {
  let answer: unknown
  betslip.onPlaceBetCallback = (status, reply) => {
    if (status === 'UNKNOWN') return
    answer = reply
    betslip.clear()
  }
  for (let tries = 0; !answer && tries < 20; tries += 1) {
    // Both presses start before either has finished. The later comparison with the open bets fails
    // if they place the slip twice.
    await Promise.all([betslip.placebet(), betslip.placebet()])
    time.ahead += 15_000
  }
  return answer as { PlaceBetsResponse: Placement }
}

/** Above this, a number can't hold cents exactly. The server refuses far smaller payouts. */
const most = Number.MAX_SAFE_INTEGER
const cents = (amount: Parameters<typeof toCents>[0]) => Math.min(toCents(amount), most)
/**
 * Capped like the single amounts, so that both sides of a comparison stop at the same value.
 */
const sum = (amounts: readonly number[]) =>
  Math.min(
    amounts.reduce((total, amount) => total + amount, 0),
    most,
  )

/** A bet's cost and potential payout, in cents. */
const amountsOf = (bet: Pick<PlacementResult, 'totalStake' | 'potentialTotalPayout'>) =>
  [bet.totalStake, bet.potentialTotalPayout].map(cents)

function promiseOf(bet: Bet) {
  const [stake, payout] = [cents(bet.totalStake), cents(bet.payout) + cents(bet.bonusAmount)]
  // own is what leaves the wallet: a stake of 12.00 that includes a bonus stake of 5.00 costs 700
  // cents.
  return { bet, stake, payout, own: stake - cents(bet.bonusStake?.amount), amounts: [stake, payout] }
}

const week = 7 * 24 * 60 * 60_000

test('1,000 random slips: slip, reply, receipt, open bets and wallet agree to the cent', async () => {
  const { world, form } = sandbox
  const { session: sessionToken } = config
  const kinds = new Set<string>()
  let cash = account.wallets.CASH ?? 0
  for (let slip = 0; slip < 1_000; slip += 1) {
    if (slip % 10 === 0)
      for (const code of ['STAKEBACK', 'BOOST10', 'BOOST20', 'RESCUE'])
        grantBonus(account, code, code === 'STAKEBACK' ? random.whole(100, 3_000) : 0, Date.now())
    // The copy keeps the app from sharing objects with the server's account, where a change on one
    // side would hide a difference.
    bonuses.update(structuredClone(account.entitlements.filter((each) => each.accountBonusState === 'ACTIVE')))
    fillSlip()
    // Recorded before the placement, because the slip is cleared when the reply arrives.
    const promised = betslip.stakedBets.map(promiseOf)
    expect([betslip.totalStake, betslip.totalBonusPayout].map(cents)).toEqual([
      sum(promised.map(({ stake }) => stake)),
      sum(promised.map(({ payout }) => payout)),
    ])

    const answer = await place()
    const { betPlacementResult: results = [], newBalance } = answer.PlaceBetsResponse
    // Results come in the order of the staked bets, so a bet finds its result by position.
    const [accepted, rejected] = ['ACCEPTED', 'REJECTED'].map((status) =>
      promised.filter((_, position) => results[position]?.status === status),
    ) as [typeof promised, typeof promised]
    // An answer that was rebuilt from the account has no amounts for its rejected bets.
    const hasAmounts = (_: unknown, position: number) => results[position]?.rejectionReason !== 'BETSLIP_REJECTED'
    // The slip's number is compared with itself only to name the slip in a failure message.
    expect([slip, results.filter(hasAmounts).map(amountsOf)]).toEqual([
      slip,
      promised.filter(hasAmounts).map(({ amounts }) => amounts),
    ])
    expect(readPlacement(answer).accepted.map(amountsOf)).toEqual(accepted.map(({ amounts }) => amounts))
    // Refused bets must be on the slip again afterwards, as the same objects and in the same
    // order, with nothing else staked.
    expect(betslip.stakedBets.map((bet, position) => bet === rejected[position]?.bet)).toEqual(rejected.map(() => true))
    cash -= sum(accepted.map(({ own }) => own))
    // Not every answer carries a balance. The wallet is checked below in any case.
    if (newBalance) expect(cents(newBalance.amount)).toBe(cash)

    const { Bets } = await form('getOpenBets', { sessionToken })
    // The server lists the newest bet first, so the list is reversed to match the order of the
    // slip.
    const open: PlacedBet[] = Bets.bet.toReversed()
    expect(open.map(({ stake, potentialTotalPayout }) => [stake.amount, potentialTotalPayout].map(cents))).toEqual(
      accepted.map(({ amounts }) => amounts),
    )
    // Settled in the past, or each lookup of a lost answer would download all earlier slips.
    world.clock.advance(-week)
    for (const bet of world.bets.openOf(account))
      world.bets.settle(
        bet,
        bet.legs.map(() => 'WIN'),
      )
    world.clock.advance(week)
    // With every leg won, each accepted bet pays exactly its promised payout, bonus included.
    cash += sum(accepted.map(({ payout }) => payout))
    const { AccountBalance } = await form('getBalance', { sessionToken })
    expect([slip, cents(AccountBalance.amount)]).toEqual([slip, cash])
    for (const { bet } of accepted) kinds.add(`${bet.betType}${bet.eachWay ? ' each way' : ''}`)
    betslip.clear()
  }
  // Nine kinds, with each-way bets counted apart, must have been accepted, or the random slips
  // have missed a part of the slip.
  expect(kinds.size).toBe(9)
  // About one request in ten is lost each way, so a thousand slips give roughly 100 of both. Far
  // fewer would mean that the retries were hardly tested.
  expect(Math.min(lost.requests, lost.answers)).toBeGreaterThan(50)
}, 300_000)
