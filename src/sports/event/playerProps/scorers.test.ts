import { eventWith, type TestMarket } from '@/sports/event/test/eventWith'
import { rankScorers } from './scorers'
import { sortMarketsByLineAndOdds } from './sortMarketsByLineAndOdds'

/** "First 3.5" is a "yes" on the first touchdown at that price. */
function scorer(playerName: string, ...offers: string[]): TestMarket[] {
  const kinds = new Map([
    ['First', 'PROP1STTD'],
    ['Last', 'PROPLSTTD'],
    ['Anytime', 'PROPATD'],
  ])
  return offers.map((offer) => {
    const [kind = '', price, type = 'Yes'] = offer.split(' ')
    return {
      type: `AMERICAN_FOOTBALL:FT:${kinds.get(kind)}`,
      subtype: `${playerName}#M`,
      playerName,
      selections: [{ type, price: Math.round(Number(price) * 1_000_000) }],
    }
  })
}

test.each<[string, TestMarket[][], string]>([
  ['the lower price first', [scorer('Al', 'First 5'), scorer('Bo', 'First 4')], 'Bo Al'],
  ['whoever has a first scorer market', [scorer('Al', 'Last 2'), scorer('Bo', 'First 9')], 'Bo Al'],
  ['the last scorer decides a tie', [scorer('Al', 'First 5', 'Last 7'), scorer('Bo', 'First 5', 'Last 6')], 'Bo Al'],
  ['then the name', [scorer('Bo', 'Anytime 2'), scorer('Al', 'Anytime 2')], 'Al Bo'],
  ['a yes before a total', [scorer('Al', 'First 2 Over'), scorer('Bo', 'First 9')], 'Bo Al'],
  ['a suspended yes without a price last', [scorer('Al', 'First 0'), scorer('Bo', 'First 9')], 'Bo Al'],
])('scorers are ranked: %s', (_, players, order) => {
  const ranked = rankScorers(eventWith(players.flat()).markets)
  expect(ranked.map(({ playerName }) => playerName).join(' ')).toBe(order)
})

test('players are sorted by line, then by first price; those without a price come last', () => {
  const prop = (name: string, line: number | undefined, price?: number): TestMarket => ({
    name,
    ...(line !== undefined && { line }),
    selections: price === undefined ? [] : [{ type: 'Over', price }],
  })
  const { markets } = eventWith([
    prop('none', 2.5),
    prop('low', 1.5, 1500),
    prop('dear', 2.5, 2000),
    prop('cheap', 2.5, 1700),
    prop('no line', undefined, 1100),
  ])
  expect(sortMarketsByLineAndOdds(markets).map(({ name }) => name)).toEqual(['cheap', 'dear', 'none', 'low', 'no line'])
})
