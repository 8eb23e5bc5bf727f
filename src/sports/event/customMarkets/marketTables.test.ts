/*
 * Checks the builders of the over/under, goal scorer and correct score tables against small events
 * that eventWith makes from partial market descriptions. The expectations reduce cells to a type,
 * name or display order, with undefined for a gap. The scorer test also runs groupMarkets, because
 * the table is built from the markets of one group.
 */
import { appStore } from '@/base/appStore'
import { groupMarkets } from '@/sports/event/markets/groupMarkets'
import { eventWith, type TestMarket } from '@/sports/event/test/eventWith'
import { correctScoreColumns, goalScorerTable, overUnderTable } from './marketTables'

// The scorer test switches on a feature in the store that all tests here share, so it is reset
// before the next one runs.
afterEach(() => (appStore.features = undefined))

test('over and under appear under their own titles, in whatever order a line lists them', () => {
  const line = (value: number, ...types: string[]): TestMarket => ({
    type: 'SOCCER:FT:OU',
    line: value,
    selections: types.map((type) => ({ type })),
  })
  // Titles follow the first appearance of each type, so the 1.5 line fixes Over before Under. The
  // reversed 2.5 line must still fill the Over cell first, and the 3.5 line, which has no Over,
  // keeps a gap there.
  const { titles, rows } = overUnderTable(
    eventWith([line(1.5, 'Over', 'Under'), line(2.5, 'Under', 'Over'), line(3.5, 'Under')]).markets,
  )
  expect(titles).toEqual(['Over', 'Under'])
  expect(rows.map(({ name, cells }) => [name, ...cells.map((cell) => cell?.type)])).toEqual([
    ['1.5', 'Over', 'Under'],
    ['2.5', 'Over', 'Under'],
    ['3.5', undefined, 'Under'],
  ])
})

test('the scorer markets share one table, without the players who are not on offer', () => {
  const { markets } = eventWith([
    {
      type: 'SOCCER:FT:FGSC',
      name: 'First Goal Scorer',
      selections: [{ name: 'Al' }, { name: 'Cy', displayed: false }],
    },
    { type: 'SOCCER:FT:AXB' },
    { type: 'SOCCER:FT:LGSC', name: 'Last Goal Scorer', selections: [{ name: 'Bo' }, { name: 'Al' }] },
  ])
  // With the feature off, the three markets stay three groups. With it on, both scorer markets
  // merge into the first group and the other market remains alone.
  expect(groupMarkets(markets)).toHaveLength(3)
  appStore.features = { events: { markets: { customGoalScorerMarket: true } } }
  const [scorers, ...others] = groupMarkets(markets)
  expect(others).toHaveLength(1)
  const { titles, rows } = goalScorerTable(scorers!.markets)
  expect(titles).toEqual(['First', 'Last'])
  expect(rows.map(({ cells }) => cells.map((cell) => cell?.name))).toEqual([
    ['Al', 'Al'],
    [undefined, 'Bo'],
  ])
})

test('every correct score has a column, also on the edge of a band', () => {
  // 199 and 200, and 299 and 300, lie on either side of the two limits, and 310 shows that the
  // last band has no upper end.
  const orders = [101, 199, 200, 299, 300, 310]
  const [market] = eventWith([{ selections: orders.map((displayOrder) => ({ displayOrder })) }]).markets
  expect(correctScoreColumns(market!).map((column) => column.map(({ displayOrder }) => displayOrder))).toEqual([
    [101, 199],
    [200, 299],
    [300, 310],
  ])
})
