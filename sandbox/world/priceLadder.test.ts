import { lastRung, priceAt, priceLadder, rungNear } from './priceLadder'

/** The clients' conversion with "round down" on. */
const moneyLine = (decimal: number) => Math.floor(decimal >= 2 ? 100 * (decimal - 1) : -100 / (decimal - 1))

test('every price converts to its intended American price', () => {
  for (const { american, price } of priceLadder) expect(moneyLine(price / 1000)).toBe(american)
})

test('steps without a matching thousandth are skipped, the others are in order', () => {
  const byAmerican = new Map(priceLadder.map((rung) => [rung.american, rung.price]))
  expect(byAmerican.get(130)).toBe(2301)
  expect(byAmerican.get(-105)).toBe(1953)
  expect(byAmerican.get(-250)).toBe(1401)
  expect(byAmerican.has(-500)).toBe(false)
  expect(priceLadder.every((rung, i) => i === 0 || rung.price > (priceLadder[i - 1]?.price ?? 0))).toBe(true)
})

test('the nearest rung is found, even beyond both ends', () => {
  expect(priceAt(rungNear(2.3))).toBe(2301)
  expect(rungNear(1)).toBe(0)
  expect(rungNear(9999)).toBe(lastRung)
})
