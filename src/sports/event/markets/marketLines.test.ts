/*
 * Checks which lines of a panel show, in what order, and how many prices stand side by side. Each
 * case builds an event from short market descriptions and passes its markets to the function under
 * test.
 */
import { eventWith, type TestMarket } from '@/sports/event/test/eventWith'
import { activeMarkets, columnCountOf } from './marketLines'

/**
 * The AHCP in the type is what makes activeMarkets sort. `more` is spread last, so a case can
 * override any field.
 */
const spread = (line: number, more: TestMarket = {}) => ({ type: 'BASKETBALL:FT:AHCP', line, ...more })

// The values -10.5 and -1.5 also prove a numeric sort: compared as text, "-1.5" would come first.
test('spreads are sorted from the lowest line to the highest, and only active ones show', () => {
  const { markets } = eventWith([spread(0.5), spread(-10.5), spread(-1.5), spread(3, { displayed: false })])
  expect(activeMarkets(markets).map(({ line }) => line)).toEqual([-10.5, -1.5, 0.5])
})

test("other lines keep the server's order", () => {
  const { markets } = eventWith([44.5, 41.5].map((line) => ({ type: 'BASKETBALL:FT:OU', line })))
  expect(activeMarkets(markets).map(({ line }) => line)).toEqual([44.5, 41.5])
})

const selections = (...types: string[]) => types.map((type) => ({ type }))

// Several rows contradict themselves on purpose, to fix the order of the rules. The parlay has two
// columns and "Yes" prices, either of which alone would give 2, yet expects 1. "Yes" beats a
// column count of 3, and four columns with two prices give min(4, 2) = 2.
test.each<[string, number, TestMarket]>([
  ['a parlay', 1, { type: 'SOCCER:FT:ACCA:POPULAR', columnCount: 2, selections: selections('Yes', 'Yes') }],
  ['yes and no', 2, { columnCount: 3, selections: selections('Yes', 'No', 'X') }],
  ['a moving line', 2, { movingIndex: 4, selections: selections('A', 'X', 'B') }],
  ['two columns', 2, { columnCount: 2, selections: selections('A') }],
  ['three columns', 3, { columnCount: 3, selections: selections('A', 'X', 'B') }],
  ['more columns than prices', 2, { columnCount: 4, selections: selections('A', 'B') }],
  ['no word about columns', 1, { selections: selections('A', 'B') }],
])('%s: %d side by side', (_, columns, market) => {
  expect(columnCountOf(eventWith([market]).markets[0]!)).toBe(columns)
})
