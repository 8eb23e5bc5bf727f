/*
 * Runs the ladder's packed prices through the code that shows and pays bets. The tests cover the
 * display of each rung, a few worked bets, 5,000 random bets compared with exact fractions, and
 * the search for the nearest rung.
 */
import { moneyLine } from '@/core/bets/moneyLine'
import { parlayPrice, returns } from '@/core/bets/returns'
import { unpackPrice } from '@/core/wire/wire'
import { lastRung, priceAt, priceLadder, rungNear } from './priceLadder'
import { Random } from './Random'

const legsAt = (...americans: number[]) =>
  americans.map((wanted) => ({ price: unpackPrice(priceLadder.find(({ american }) => american === wanted)!.price) }))

test('every price converts to its intended American price', () => {
  for (const { american, price } of priceLadder)
    for (const roundDown of [true, false]) expect(Number(moneyLine(unpackPrice(price), roundDown))).toBe(american)
  // Strictly ascending, so two rungs with the same price fail as well.
  expect(priceLadder.every((rung, i) => i === 0 || rung.price > (priceLadder[i - 1]?.price ?? 0))).toBe(true)
})

// In the last row -300 and -400 multiply to 4/3 × 5/4 = 5/3, which shows as -150 and turns $30
// into $50.
test.each([
  [[-110], 10, '-110', 19.09],
  [[-110, -110, -110, -110, -110, -110], 100, '+4741', 4841.27],
  [[104, 150], 100, '+410', 510],
  [[-500], 100, '-500', 120],
  [[-300, -400], 30, '-150', 50],
])('%j with $%d shows %s and pays $%d', (americans, stake, shown, payout) => {
  const legs = legsAt(...americans)
  expect([moneyLine(parlayPrice(legs), true), returns({ legs, stake })]).toEqual([shown, payout])
})

test('singles and parlays pay what the exact fractions of their American prices give, to the nearest cent', () => {
  const random = new Random(3)
  for (let bet = 0; bet < 5_000; bet++) {
    const americans = Array.from({ length: random.whole(1, 6) }, () => random.pick(priceLadder).american)
    const cents = random.whole(1, 10_000)
    // The payout in cents as one exact fraction: +150 multiplies it by 250/100, and -110 by
    // 210/110.
    let [top, bottom] = [BigInt(cents), 1n]
    for (const american of americans) {
      top *= BigInt(Math.abs(american) + 100)
      bottom *= BigInt(american > 0 ? 100 : -american)
    }
    const paid = returns({ legs: legsAt(...americans), stake: cents / 100 })
    // Beyond this a double holds no cents.
    if (paid > 1e11) continue
    // Cents off the exact payout; scaling by 1,000 before the whole-number division keeps three
    // decimals.
    const error = Number(((BigInt(Math.round(paid * 100)) * bottom - top) * 1000n) / bottom) / 1000
    // The bet stands on both sides so that a failure shows it.
    expect([americans, cents, Math.abs(error) <= 0.5]).toEqual([americans, cents, true])
  }
})

test('the nearest rung is found, even beyond both ends', () => {
  expect(priceAt(rungNear(2.31))).toBe(2_300_000)
  expect(rungNear(1)).toBe(0)
  expect(rungNear(9999)).toBe(lastRung)
})
