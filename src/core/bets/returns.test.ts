/*
 * Pins payouts and prices with worked examples and then with seeded random bets. In the random
 * part, returns, which adds up all lines at once through polynomial coefficients, must agree to
 * the cent with countedPayout. Stakes and payouts are in whole currency units, so expected values
 * such as 0.09 also fix how half cents are rounded.
 */
import { countedPayout } from '@/core/test/countedPayout'
import { betTypeCalculator } from './betTypes'
import { boostedPrice, fromAmerican, parlayPrice, returns, totalStake, type PricedLeg, type StakedBet } from './returns'

const legs = (...prices: number[]): PricedLeg[] => prices.map((price) => ({ price }))
const quarter = { deduction: '1/4' }
const doubles = { partsPerBet: 2, fullCover: false, includesSingles: false }

/**
 * Each way at 3 with a quarter of the odds: the win half pays 30, the place half 10 × (1 + 2/4) =
 * 15, together 45. A 50% boost lifts only the win half, to 40, hence 55. For a stake of 0.05 at
 * 1.9 the 9.5 cents become 9, while 19.51 cents become 20.
 */
const cases: [string, StakedBet, number][] = [
  ['a parlay', { legs: legs(2, 1.5, 3), stake: 10 }, 90],
  ['doubles', { legs: legs(2, 1.5, 3), stake: 1, lines: doubles }, 13.5],
  ['half a cent goes to the house', { legs: legs(1.9), stake: 0.05 }, 0.09],
  ['more than half does not', { legs: legs(1.951), stake: 0.1 }, 0.2],
  ['a price that doubles miss', { legs: legs(1.005), stake: 1 }, 1],
  ['a free bet is not paid back', { legs: legs(4), bonusStake: 5 }, 15],
  ['money on top of a free bet', { legs: legs(3), stake: 10, bonusStake: 5 }, 40],
  ['an odds boost', { legs: legs(2, 1.5, 3), stake: 10, boostPercent: 10 }, 98],
  ['each way', { legs: [{ price: 3, ...quarter }], stake: 10, eachWay: true }, 45],
  [
    'a parlay each way',
    {
      legs: [
        { price: 5, ...quarter },
        { price: 3, ...quarter },
      ],
      stake: 10,
      eachWay: true,
    },
    180,
  ],
  ['a place is never boosted', { legs: [{ price: 3, ...quarter }], stake: 10, eachWay: true, boostPercent: 50 }, 55],
  ['a teaser at -110', { legs: legs(1.5, 1.5), price: fromAmerican(-110), stake: 10 }, 19.09],
  ['a teaser at +100', { legs: legs(1.5, 1.5), price: fromAmerican(100), stake: 10 }, 20],
  ['a teaser without a price', { legs: legs(1.5, 1.5), price: fromAmerican(0), stake: 10 }, 0],
  ['a same-game parlay', { legs: legs(2, 2), price: 3.538, stake: 10 }, 35.38],
  ['a text that is no stake', { legs: legs(2), stake: '.' }, 0],
  ['a lost leg', { legs: [{ price: 2, result: 'LOSE' }, { price: 3 }], stake: 10 }, 0],
  ['a lost free bet costs nothing more', { legs: [{ price: 2, result: 'LOSE' }], bonusStake: 5 }, 0],
  ['a void leg', { legs: [{ price: 2, result: 'VOID' }, { price: 3 }], stake: 10 }, 30],
  ['doubles with a lost leg', { legs: [{ price: 2, result: 'LOSE' }, ...legs(1.5, 3)], stake: 1, lines: doubles }, 4.5],
  ['only placed', { legs: [{ price: 3, ...quarter, result: 'PLACE' }], stake: 10, eachWay: true }, 15],
]

test.each(cases)('%s', (_, bet, payout) => {
  expect(returns(bet)).toBe(payout)
})

// The boost applies to the profit, and halves go up, unlike in payouts: 1.91 by 50% is 1 + 0.91 ×
// 1.5 = 2.365, so 2.37.
test.each([
  [9, 10, 9.8],
  [2.5, 20, 2.8],
  [1.91, 50, 2.37],
  [2, 7.5, 2.08],
])('%f boosted by %f%% is %f', (price, percent, boosted) => {
  expect(boostedPrice(price, percent)).toBe(boosted)
})

test('the price of a parlay does not depend on the order of its legs', () => {
  // A floating-point product lands just above 1.331, and rounding up to a millionth would then
  // show 1.331001.
  expect(parlayPrice(legs(1.1, 1.1, 1.1))).toBe(1.331)
  const prices = [1.953, 2.301, 1.401, 1.017, 3.35, 1.909]
  expect(parlayPrice(legs(...prices))).toBe(parlayPrice(legs(...prices.toReversed())))
})

test('a bet costs its stake once per line, twice when each way', () => {
  // Counted in cents: 10 × 3 / 100 is 0.3, where 0.1 × 3 in floating point is not.
  expect(totalStake({ stake: '0.1', numberOfBets: 3 })).toBe(0.3)
  expect(totalStake({ stake: 10, eachWay: true })).toBe(20)
  expect(totalStake({ bonusStake: 5 })).toBe(5)
})

test('random bets of every kind pay what their lines pay together', () => {
  let seed = 7
  // The fixed seed makes a failure repeatable. Products stay below 2 ** 53 and so are exact. All
  // draws share one sequence, so an extra draw changes every later bet.
  const random = (most: number) => (seed = (seed * 48271) % 2147483647) % most
  for (let count = 2; count <= 14; count += 1)
    for (const bet of betTypeCalculator.getValidSystemBets(count)) {
      const prices = new Set<number>()
      // Prices are whole thousandths, 1.010 to 10.009. The set keeps drawing until there are
      // enough different ones.
      while (prices.size < count) prices.add(1010 + random(9000))
      const cents = 1 + random(50_000)
      const { partsPerBet, fullCover, includesSingles } = bet
      const least = fullCover ? (includesSingles ? 1 : 2) : partsPerBet
      // The expected side gets integers, thousandths and cents, and the tested side gets the same
      // values as decimals.
      const expected = countedPayout([...prices], (length) => length >= least && length <= partsPerBet, cents) / 100
      const found = returns({ legs: legs(...[...prices].map((price) => price / 1000)), lines: bet, stake: cents / 100 })
      expect([count, bet.type, found]).toEqual([count, bet.type, expected])
    }
})
