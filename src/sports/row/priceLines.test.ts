import type { EventNode } from '@/core'
import { startCore } from '@/core/test/fakeBackend'
import { basketball, liveEvent, market, soccer } from '@/sports/test/liveEvent'
import { columnsOf, columnTitle, hasDraw, headingsOf, priceColumns, priceLines, selectionBeside } from './priceLines'

beforeAll(() => startCore())

const linesOf = (compId: number, type: string, types: string[]) => {
  const event = liveEvent({ compId, markets: [market(type, types)] })
  return priceLines(event.markets[0]!).map((selection) => selection?.type)
}

test.each([
  ['home first', soccer, 'SOCCER:FT:ML', ['A', 'B'], ['A', 'B']],
  ['visitors first', basketball, 'BASKETBALL:FT:ML', ['A', 'B'], ['B', 'A']],
  ['a spread follows its team', basketball, 'BASKETBALL:FT:AHCP', ['AH', 'BH'], ['BH', 'AH']],
  ['totals belong to no side', basketball, 'BASKETBALL:FT:OU', ['Over', 'Under'], ['Over', 'Under']],
  ['the draw comes last', soccer, 'SOCCER:FT:AXB', ['A', 'X', 'B'], ['A', 'B', 'X']],
  ['a draw by another name', basketball, 'BASKETBALL:FT:AXB', ['A', 'DRAW', 'B'], ['B', 'A', 'DRAW']],
  ['the draw comes last, away side first', basketball, 'BASKETBALL:FT:3HCP', ['AH', 'X', 'BH'], ['BH', 'AH', 'X']],
  ['a side that was taken off keeps its line', soccer, 'SOCCER:FT:ML', ['B'], [undefined, 'B']],
  ['other selections keep their order', soccer, 'SOCCER:FT:BTS', ['Yes', 'No'], ['Yes', 'No']],
  ['other selections turn with the sides', basketball, 'BASKETBALL:FT:ODD', ['Odd', 'Even'], ['Even', 'Odd']],
])('%s', (_, compId, type, types, expected) => {
  expect(linesOf(compId, type, types)).toEqual(expected)
})

test.each([
  ['SOCCER:FT:ML', ['B'], [undefined, 'B']],
  ['SOCCER:FT:AXB', ['A', 'X'], ['A', undefined]],
  ['BASKETBALL:FT:AHCP', ['BH', 'AH'], ['AH', 'BH']],
  ['BASKETBALL:FT:OU', ['Under'], ['Under', undefined]],
])('without the price grid, %s with %j has no price beside the wrong team', (type, types, expected) => {
  const [one] = liveEvent({ markets: [market(type, types)] }).markets
  expect([0, 1].map((position) => selectionBeside(position, one!)?.type)).toEqual(expected)
})

/** Soccer's match result has the titles of all three. */
function nameAllResults(event: EventNode) {
  const selections = ['A', 'X', 'B'].map((type, col) => ({ type, col }))
  jest.replaceProperty(event.Sport!.keyMarkets[0]!, 'selections', selections)
}

test.each([
  ['the first side was taken off', soccer, 'SOCCER:FT:AXB', ['X', 'B'], [undefined, 'X', 'B']],
  ['others than the titles name', soccer, 'SOCCER:FT:AXB', ['Yes', 'No'], ['Yes', 'No']],
  ['visitors first', basketball, 'BASKETBALL:FT:ML', ['A', 'B'], ['B', 'A']],
  ['totals belong to no side', basketball, 'BASKETBALL:FT:OU', ['Over', 'Under'], ['Over', 'Under']],
])('side by side, each price is below its title: %s', (_, compId, type, types, expected) => {
  const record = market(type, types)
  record.selections?.forEach((selection, col) => Object.assign(selection, { col }))
  const event = liveEvent({ compId, markets: [record] })
  if (compId === soccer) nameAllResults(event)
  expect(priceColumns(event.markets[0]!).map((selection) => selection?.type)).toEqual(expected)
})

test('a missing market leaves its column empty, so that no price is under the wrong title', () => {
  const event = liveEvent({ markets: [market('SOCCER:FT:OU', ['Over', 'Under'])] })
  expect(columnsOf(event, event.Sport!.keyMarkets).map((one) => one?.type)).toEqual([undefined, 'SOCCER:FT:OU'])
})

test('a row keeps its line for the draw, and so its height, while the three-way market is off', () => {
  const event = liveEvent({ markets: [market('SOCCER:FT:OU', ['Over', 'Under'])] })
  nameAllResults(event)
  expect(hasDraw(event)).toBe(true)
  // Filtered to the totals, no column has a price for it.
  const totals = event.Sport!.keyMarkets.slice(1)
  expect(hasDraw(event, headingsOf(event, totals))).toBe(false)
  // In a list of all sports the choice may have nothing for this one, whose columns then stay.
  const elsewhere = totals.map((column) => ({ ...column, sport: 'TENNIS' }))
  expect(hasDraw(event, headingsOf(event, elsewhere))).toBe(true)
})

test.each([
  ['Money Line', 'MONEY LINE'],
  ['Handicap 2 (0.5)', 'HANDICAP'],
  ['Total (incl. overtime)', 'TOTAL'],
  ['Top 4', 'TOP 4'],
])('the column of "%s" is titled %s', (name, title) => {
  expect(columnTitle(name)).toBe(title)
})
