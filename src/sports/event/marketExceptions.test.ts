/*
 * Checks the order of play-by-play markets, the sports that swap their sides and the fixed title
 * of one market type. Each ordering case is a string of subtypes in the expected order.
 */
import { exceptionMarket, marketExceptionTitle, sortPlayByPlayMarket, swapSelections } from './marketExceptions'
import { eventWith } from './test/eventWith'

test.each([
  ['by inning, the half of B first, then by number', 'I1:B:M1 I1:B:M2 I1:A:M1 I2:B:M1'],
  ['the tenth inning after the second', 'I2:A:M1 I10:B:M1'],
  ['by number alone where one has no inning', 'M2 I9:M5 M7'],
])('plays are ordered %s', (_, order) => {
  const expected = order.split(' ')
  // The input is reversed, so a comparator that finds no difference fails. In the last case only
  // I9:M5 has an inning, so innings are ignored and 5 sorts between 2 and 7.
  const { markets } = eventWith(expected.toReversed().map((subtype) => ({ subtype })))
  expect(markets.toSorted(sortPlayByPlayMarket).map(({ subtype }) => subtype)).toEqual(expected)
})

test('the away side comes first in the sports that the brand names', () => {
  expect(['BASEBALL', 'SOCCER'].map(swapSelections)).toEqual([true, false])
})

test('one market has a fixed title in lists', () => {
  const types = ['BASKETBALL:FT:3HCP', 'SOCCER:FT:3HCP']
  expect(types.map(exceptionMarket)).toEqual([true, false])
  expect(types.map(marketExceptionTitle)).toEqual(['Handicap 3 way', ''])
})
