/*
 * Checks the demo bets by building a whole `World` at a fixed time and reading the accounts back.
 * The first test looks for each kind of bet and makes the money add up; the second compares prices
 * between hours of the day. The accounts are found by the usernames that `giveDemoBets` seeds.
 */
import type { Account } from '@sandbox/world/accounts/Account'
import { World } from '@sandbox/world/World'
import { betRecord } from './records'

const nobody = { price: () => {}, change: () => {}, gone: () => {}, tree: () => {} }

// Five minutes before an hour ends, including the last one before midnight, when "live" and
// "tomorrow" are hardest to fill.
test.each([0, 11, 23])('alex has bets of every kind at any time of day (%i:55)', (hour) => {
  const now = new Date().setHours(hour, 55, 0, 0)
  const { accounts, bets } = new World({ clock: { fixed: now } }, nobody)
  const [alex, sam] = ['alex', 'sam'].map((name) => accounts.find(name)) as [Account, Account]
  const open = bets.openOf(alex).map(betRecord)
  // The oldest of alex's 39 seeded bets settled 39 * 17.5 = 682.5 hours ago, about 28 days, so the
  // window holds them all.
  const settled = bets.settledOf(alex, now - 30 * 24 * 60 * 60_000, now).map(betRecord)

  const kinds: ((bet: (typeof open)[0]) => unknown)[] = [
    ({ type, liveBet, parts }) => type === 'SINGLE' && !liveBet && parts.betPart[0]!.eventTime! > now,
    ({ type, liveBet }) => type === 'SINGLE' && liveBet,
    ({ parts }) => parts.betPart.length === 3 && parts.betPart[0]!.resultType === 'WIN',
    ({ type }) => type === 'SYSTEM_2',
    ({ type }) => type === 'TRIXIE',
    ({ teaserPrice }) => teaserPrice === -120,
    ({ buildABet }) => buildABet,
    ({ winType }) => winType === 'EACH_WAY',
    ({ parts }) => parts.betPart[0]!.market.name === 'League Winner',
    ({ freeBet }) => freeBet,
    ({ oddsBoostBonusPcnt }) => oddsBoostBonusPcnt === 20,
    ({ losingMultiplesBonus }) => losingMultiplesBonus,
    ({ stake, capturedStake }) => capturedStake!.amount < stake.amount,
    (bet) => 'autocashout' in bet,
  ]
  // Comparing lists of booleans lets a failure show the position of the missing kind.
  expect(kinds.map((isOf) => open.filter(isOf).length > 0)).toEqual(kinds.map(() => true))
  // A free bet is part of the captured stake but was never the customer's money, so it is not held
  // in the reserve.
  const held = open.reduce(
    (sum, { capturedStake, bonusStake }) => sum + capturedStake!.amount - (bonusStake?.amount ?? 0),
    0,
  )
  const pendingWithdrawal = 7_500
  expect([alex.wallets.CASH, alex.reserve - pendingWithdrawal, alex.openBets]).toEqual([
    125_000,
    held * 100,
    open.length,
  ])

  // 39 seeded bets and the one copied from sam.
  expect(settled).toHaveLength(40)
  for (const outcome of ['WIN', 'LOSE', 'VOID', 'CASHED', 'CANCELLED'])
    expect(settled.filter(({ displayStatus }) => displayStatus === outcome).length).toBeGreaterThan(1)
  const midnight = new Date(now).setHours(0, 0, 0, 0)
  expect(
    settled.some(
      ({ parts }) =>
        parts.betPart[0]!.settlementTime! < midnight && parts.betPart[0]!.settlementTime! > midnight - 24 * 60 * 60_000,
    ),
  ).toBe(true)
  // The id refers to the original, which must belong to sam.
  const copied = settled.find(({ referredBetId }) => referredBetId)
  expect(bets.find(copied!.referredBetId!)?.account).toBe(sam)
})

test('in tests the demo bets have the same prices at any hour', () => {
  const prices = [0, 6, 12, 18, 21, 23].map((hour) => {
    const clock = { fixed: new Date().setHours(hour, 5, 0, 0) }
    const { accounts, bets } = new World({ clock, repeatable: true }, nobody)
    return bets.openOf(accounts.find('alex')!).map(({ legs }) => legs.map(({ price }) => price))
  })
  for (const other of prices) expect(other).toEqual(prices[0])
})
