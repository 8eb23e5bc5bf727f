import { sandboxForTests } from '@sandbox/test/client'
import { bet, comingEvents, liveEvents, pick, slipOf } from '@sandbox/test/slip'
import type { Account } from '@sandbox/world/accounts/Account'
import { freeBetOf, grantBonus } from '@sandbox/world/accounts/entitlements'
import { priceLadder } from '@sandbox/world/priceLadder'
import { Random } from '@sandbox/world/Random'
import type { Selection, SportEvent } from '@sandbox/world/sports/model'
import type { LegResult } from '@sandbox/world/sports/results'
import type { World } from '@sandbox/world/World'
import type { BetToPlace } from '@/core/bets/placeRequest'

// An independent calculation of all amounts from the house rules: line by line, in integers.

type Ratio = readonly [top: bigint, bottom: bigint]
const times = (one: Ratio, other: Ratio): Ratio => [one[0] * other[0], one[1] * other[1]]
const plus = (one: Ratio, other: Ratio): Ratio => [one[0] * other[1] + other[0] * one[1], one[1] * other[1]]
const one: Ratio = [1n, 1n]
const nothing: Ratio = [0n, 1n]

/** Whole cents, rounding half down. */
const cents = ([top, bottom]: Ratio) => Number((top * 2n + bottom - 1n) / (bottom * 2n))

interface Sample {
  kind: 'lines' | 'sameGame' | 'teaser'
  selections: readonly Selection[]
  /** American, at placement. */
  prices: readonly number[]
  /** Leg counts that form a line. */
  sizes: readonly number[]
  eachWay: boolean
  unit: number
  freeBet: number
  boost: number
  toPlace: BetToPlace
}

function sumOfLines(legs: readonly Ratio[], sizes: readonly number[]): Ratio {
  let sum = nothing
  for (let chosen = 1; chosen < 2 ** legs.length; chosen++) {
    const line = legs.filter((_, i) => chosen & (1 << i))
    if (sizes.includes(line.length)) sum = plus(sum, line.reduce(times, one))
  }
  return sum
}

const teaserPrices: Record<number, number> = { 2: -120, 3: 160, 4: 260, 5: 400, 6: 600 }
const american = (price: number): Ratio =>
  price > 0 ? [BigInt(price + 100), 100n] : [BigInt(100 - price), BigInt(-price)]

function winPrice({ kind, prices, sizes }: Sample, results: readonly LegResult[]): Ratio {
  const legs = prices.map((price, i): Ratio => {
    if (results[i] === 'VOID') return one
    return results[i] === 'WIN' ? american(price) : nothing
  })
  if (kind === 'lines') return sumOfLines(legs, sizes)
  if (legs.some(([top]) => top === 0n)) return nothing
  const left = results.filter((result) => result !== 'VOID').length
  if (kind === 'teaser') return left > 1 ? american(teaserPrices[left] ?? 0) : one
  const [top, bottom] = legs.reduce(times, one)
  if (left < 2) return [top, bottom]
  // Each leg after the first takes 7% off the winnings.
  const [gain, whole] = times([top - bottom, bottom], [93n ** BigInt(left - 1), 100n ** BigInt(left - 1)])
  return [((gain + whole) * 1000n) / whole, 1000n]
}

function expectedPayout(sample: Sample, results: readonly LegResult[], boost = sample.boost): number {
  let win = winPrice(sample, results)
  if (boost && win[0]) {
    const [top, bottom] = plus(one, times(plus(win, [-1n, 1n]), [BigInt(100 + boost), 100n]))
    win = [(top * 200n + bottom) / (bottom * 2n), 100n]
  }
  const staked: Ratio = [BigInt(sample.unit + sample.freeBet), 1n]
  const [top, bottom] = plus(times(staked, win), [BigInt(-sample.freeBet), 1n])
  const place = sample.prices.map((price, i): Ratio => {
    if (results[i] === 'VOID') return one
    return results[i] === 'LOSE' ? nothing : times(plus(american(price), [3n, 1n]), [1n, 4n])
  })
  const won: Ratio = top > 0n ? [top, bottom] : nothing
  return cents(sample.eachWay ? plus(won, times(staked, sumOfLines(place, sample.sizes))) : won)
}

const linesOf = ({ selections, sizes }: Sample) => {
  let count = 0
  for (let chosen = 1; chosen < 2 ** selections.length; chosen++)
    if (sizes.includes(chosen.toString(2).replaceAll('0', '').length)) count++
  return count
}

/** Full covers by number of legs, with the shortest line of each. */
const covers: readonly (readonly [type: string, legs: number, shortest: number])[] = [
  ['TRIXIE', 3, 2],
  ['PATENT', 3, 1],
  ['YANKEE', 4, 2],
  ['LUCKY_15', 4, 1],
  ['CANADIAN', 5, 2],
  ['LUCKY_31', 5, 1],
  ['HEINZ', 6, 2],
  ['LUCKY_63', 6, 1],
]

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i)

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => {
  // A fixed clock freezes the prices too.
  sandbox = await sandboxForTests({ clock: { fixed: Date.now() } })
  sandbox.world.location.required = false
  sandbox.world.bets.inPlayPause = 0
})
afterAll(() => sandbox.close())

type Make = (
  selections: readonly Selection[],
  sizes: readonly number[],
  more?: Partial<Pick<Sample, 'kind' | 'eachWay' | 'unit' | 'freeBet' | 'boost'>>,
  toPlace?: Partial<BetToPlace>,
) => Sample

/** Bets of every kind that a slip can hold, on the current offer. */
function samplesOf({ sports, clock }: World, account: Account, random: Random): (() => Sample)[] {
  const games = [...comingEvents(sports), ...liveEvents(sports)].filter(
    ({ record, competition }) => !record.outright && !record.suspended && !competition.rules.isRacing,
  )
  const races = comingEvents(sports, 'HORSE_RACING')
  const football = comingEvents(sports, 'AMERICAN_FOOTBALL').filter(({ record }) => !record.outright)
  const some = (events: readonly SportEvent[], count: number) => random.shuffled(events).slice(0, count)
  const legs = (count: number) =>
    some(games, count).map(({ markets }) =>
      random.pick(
        markets
          .filter(({ period, record }) => period === 'FT' && record.displayed !== false)
          .flatMap(({ selections }) => selections)
          .filter(({ record }) => record.price > 1e6),
      ),
    )
  const runners = (count: number) => some(races, count).map(({ markets }) => random.pick(markets[0]?.selections ?? []))

  const make: Make = (selections, sizes, more, toPlace) => {
    const terms = { eachWay: false, unit: random.whole(100, 3_000), freeBet: 0, boost: 0, ...more }
    const prices = selections.map(({ record }) => priceLadder.find(({ price }) => price === record.price)!.american)
    const { eachWay, unit } = terms
    return {
      kind: 'lines',
      selections,
      sizes,
      prices,
      ...terms,
      toPlace: bet(selections, (unit / 100).toFixed(2), { eachWay, ...toPlace }),
    }
  }
  const newBonus = (code: string, cents: number) => {
    grantBonus(account, code, cents, clock.now())
    return account.entitlements.at(-1)?.accountBonusId ?? 0
  }

  return [
    () => make(legs(1), [1]),
    () => {
      const count = random.whole(2, 6)
      return make(legs(count), [count])
    },
    () => {
      const count = random.whole(1, 3)
      return make(runners(count), [count], { eachWay: true })
    },
    () => {
      const [count, size] = random.pick([
        [3, 2],
        [4, 3],
        [5, 2],
        [6, 4],
        [7, 3],
      ] as const)
      return make(legs(count), [size], { unit: random.whole(100, 300) }, { type: `SYSTEM_${size}` })
    },
    () => {
      const [type, count, shortest] = random.pick(covers)
      return make(legs(count), range(shortest, count), { unit: random.whole(100, 200) }, { type })
    },
    () => {
      const event = random.pick(football)
      const both = [pick(event, 'ML', random.whole(0, 1)), pick(event, 'OU', random.whole(0, 1))]
      return make(both, [2], { kind: 'sameGame' }, { buildABet: { totalPrice: 1 } })
    },
    () => {
      const count = random.whole(2, 6)
      const lines = some(football, count).map((event) => pick(event, random.pick(['AHCP', 'OU']), random.whole(0, 1)))
      const teaser = { price: teaserPrices[count] ?? 0, point: 6 }
      return make(lines, [count], { kind: 'teaser' }, { teaser })
    },
    () => {
      const [count, freeBet] = [random.whole(1, 3), random.whole(100, 5_000)]
      return make(
        runners(count),
        [count],
        { freeBet, eachWay: random.chance(0.3), ...(random.chance(0.5) && { unit: 0 }) },
        { accountBonusId: newBonus('STAKEBACK', freeBet), bonusStake: { amount: freeBet / 100, currency: 'USD' } },
      )
    },
    () => {
      const count = random.whole(2, 4)
      return make(runners(count), [count], { boost: 20 }, { accountBonusId: newBonus('BOOST20', 0) })
    },
  ]
}

test('1,000 random slips: stakes, returns, wallets and replies match an independent calculation to the cent', async () => {
  const { world, control, form, post } = sandbox
  const random = new Random(7)
  const jo = world.accounts.find('jo') as Account
  const samples = samplesOf(world, jo, random)
  await control('account', { username: 'jo', set: { wallets: { CASH: 9_000_000 } } })
  const { sessionToken } = await sandbox.login('jo')
  let [cash, reserve, refused] = [900_000_000, jo.reserve, 0]
  const accepted = new Set<string>()

  for (let slip = 0; slip < 1_000; slip++) {
    const wanted = range(1, random.whole(1, 3)).map(() => random.pick(samples)())
    const reply = await post('/bets-api/place', slipOf(wanted.map(({ toPlace }) => toPlace)), { sessionToken })
    const { betPlacementResult, newBalance } = reply.PlaceBetsResponse

    const placed = wanted.flatMap((sample, i) => {
      const all = sample.selections.map((): LegResult => 'WIN')
      const [plain, total] = [expectedPayout(sample, all, 0), expectedPayout(sample, all)]
      const stake = (sample.unit + sample.freeBet) * linesOf(sample) * (sample.eachWay ? 2 : 1)
      const isTooMuch = total > 25_000_000
      const { betId, ...result } = betPlacementResult[i]
      expect([sample.toPlace, result]).toMatchObject([
        sample.toPlace,
        {
          status: isTooMuch ? 'REJECTED' : 'ACCEPTED',
          ...(isTooMuch && { rejectionReason: 'BET_PAYOUT_LIMIT' }),
          totalStake: stake / 100,
          potentialPayout: plain / 100,
          potentialTotalPayout: total / 100,
        },
      ])
      if (isTooMuch) refused++
      else accepted.add(`${sample.kind} ${result.betType} ${sample.eachWay}`)
      return isTooMuch ? [] : [{ sample, betId, own: stake - sample.freeBet }]
    })
    for (const { own } of placed) [cash, reserve] = [cash - own, reserve + own]
    if (placed.length) expect(newBalance).toEqual({ amount: cash / 100, currency: 'USD' })

    for (const { sample, betId, own } of placed) {
      const results: LegResult[] = sample.eachWay ? ['WIN', 'PLACE', 'LOSE', 'VOID'] : ['WIN', 'WIN', 'LOSE', 'VOID']
      const legs = sample.selections.map(() => random.pick(results))
      await control('settle', { betId, legs })
      ;[cash, reserve] = [cash + expectedPayout(sample, legs), reserve - own]
    }
    const { AccountBalance } = await form('getBalance', { sessionToken })
    expect([slip, AccountBalance.amount, AccountBalance.reserve]).toEqual([slip, cash / 100, reserve / 100])
  }

  expect(accepted.size).toBe(17)
  expect(refused).toBeLessThan(100)
  const sum = (list: readonly number[]) => list.reduce((all, each) => all + each, 0)
  const active = jo.entitlements.filter(({ accountBonusState }) => accountBonusState === 'ACTIVE')
  expect(jo.wallets.FREEBET).toBe(sum(active.map(freeBetOf)))
}, 300_000)
