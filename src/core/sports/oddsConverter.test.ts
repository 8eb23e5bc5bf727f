/*
 * Checks the three odds formats and the accuracy of the fractions, mostly as tables of decimal
 * prices with their expected texts. Prices of 1 or less, and missing ones, read as a dash in every
 * format.
 */
import { core } from '@/core'
import { startCore } from '@/core/test/fakeBackend'

const { convertDecimalTo, getFractional } = core.sports.oddsConverter

// From odds of 0.25 up, the first denominator within 0.005 wins: 1.91 leaves 0.91, where 9/10 is
// 0.01 off but 10/11 only 0.0009.
test.each([
  [2, '+100', '2.00', '1/1'],
  [2.3, '+130', '2.30', '13/10'],
  [1.953, '-105', '1.95', '19/20'],
  [1.2, '-500', '1.20', '1/5'],
  [2.04 * 2.5, '+410', '5.10', '41/10'],
  [1.909091, '-110', '1.91', '10/11'],
  [2.125, '+112', '2.13', '9/8'],
  ['1.9', '-112', '1.90', '9/10'],
  [1.91, '-110', '1.91', '10/11'],
  [1 + 1 / 35, '-3500', '1.03', '1/35'],
  [1.02, '-5000', '1.02', '1/50'],
  [1.005, '-20000', '1.00', '1/200'],
  [101, '+10000', '101.00', '100/1'],
  [1, '-', '-', '-'],
  [0, '-', '-', '-'],
  ['', '-', '-', '-'],
  [undefined, '-', '-', '-'],
])('%s reads %s, %s and %s', async (decimal, moneyLine, text, fraction) => {
  await startCore()
  expect(convertDecimalTo(decimal, 'MONEYLINE')).toBe(moneyLine)
  expect(convertDecimalTo(decimal, 'decimal')).toBe(text)
  expect(convertDecimalTo(decimal, 'FRACTIONAL')).toBe(fraction)
})

test('every fraction of a favourite is within 2 % of the odds', () => {
  // Runs from evens down to about 1/200, so both ways of finding a fraction are covered. They meet
  // at 0.25, where the fixed tolerance of 0.005 is also 2 %.
  const favourites = Array.from({ length: 1000 }, (_, step) => 100 / (100 + step * 20))
  const isOff = (odds: number) => {
    const [numerator, denominator] = getFractional(1 + odds)
      .split('/')
      .map(Number)
    // The bit above 0.02 leaves room for float error at the limit.
    return Math.abs(numerator! / denominator! / odds - 1) > 0.0201
  }
  expect(favourites.filter(isOff)).toEqual([])
})

test('the fraction is the first that is close enough', () => {
  // 1.33 leaves 0.33: halves are too far off, and 1/3 differs by 0.0033.
  expect(['1.9', '3.5', '1.33', '1.01', '8.4'].map(getFractional)).toEqual(['9/10', '5/2', '1/3', '1/100', '37/5'])
})
