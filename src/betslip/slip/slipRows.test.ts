/*
 * Checks which rows a slip's bets turn into, how legs are coloured and how a teaser moves a line.
 * The helpers build partial objects cast to the real types, so a field that slipRows starts to
 * read has to be added to them too. Rows are shortened to their kinds, with the number of bets
 * beside a section, so that the layout test compares plain strings.
 */
import { teasedLine } from '@/betslip/legs/teasedLine'
import type { Bet, BetLists, SelectionNode } from '@/core'
import { slipRows } from './slipRows'

const legs = (...eventIds: number[]) =>
  eventIds.map((id, place) => ({ id: `${place}`, event: { id: `${id}` } }) as SelectionNode)

const bet = (betType: Bet['betType'], selections: readonly SelectionNode[], more: Partial<Bet> = {}) =>
  ({ betType, type: betType, selections, open: true, ...more }) as Bet

const none: BetLists = {
  singles: [],
  parlay: undefined,
  sameGameParlayPlus: undefined,
  sameGameParlays: [],
  teasers: [],
  systemBets: [],
}

const drawn = (lists: Partial<BetLists>) =>
  slipRows({ ...none, ...lists }).map((row) => (row.kind === 'section' ? `${row.type} ${row.bets.length}` : row.kind))

test('sections have a fixed order; a collapsed one is just its header, and round robins show their legs once', () => {
  const three = legs(1, 2, 3)
  expect(
    drawn({
      systemBets: [bet('SYSTEM', three, { type: 'SYSTEM_2' }), bet('SYSTEM', three, { type: 'TRIXIE' })],
      parlay: bet('PARLAY', three, { open: false }),
      singles: three.map((leg) => bet('SINGLE', [leg])),
    }),
  ).toEqual('singles 3,single,single,single,stakeAll,parlay 1,systems 2,leg,leg,leg,bet,bet'.split(','))
  expect(drawn({ singles: [bet('SINGLE', legs(1))] })).toEqual(['singles 1', 'single'])
  expect(drawn({})).toEqual([])
})

test('legs are grouped by game, each in its colour; colours repeat from the sixth', () => {
  const colorsOf = (...eventIds: number[]) =>
    slipRows({ ...none, sameGameParlayPlus: bet('SGP_PLUS', legs(...eventIds)) }).flatMap((row) =>
      row.kind === 'leg' ? `${row.leg.selection.event?.id} ${row.leg.color}` : [],
    )
  // Event ids are sorted as numbers, so 7 comes before 12; as text, 12 would be first.
  expect(colorsOf(12, 7, 12, 9)).toEqual(['7 #ac8c47', '9 #01ca6e', '12 #f3e5ab', '12 #f3e5ab'])
  // The sixth event has index 5, and 5 % 5 leads back to the first colour.
  expect(colorsOf(1, 2, 3, 4, 5, 6).at(-1)).toBe('6 #ac8c47')
})

// The move favours the bettor: Over falls to 39.5, Under rises to 51.5. BH sees the market's -7
// from the other side, so its +7 becomes +13. A line that lands on zero has no sign.
test.each([
  ['Over', 'O 45.5', { isOu: true, line: 45.5 }, '45.5', '39.5'],
  ['Under', 'U 45.5', { isOu: true, line: 45.5 }, '45.5', '51.5'],
  ['AH', '-3', { line: -3 }, '-3', '+3'],
  ['BH', '+7', { line: -7 }, '+7', '+13'],
  ['AH', '-6', { line: -6 }, '-6', '0'],
])('a teaser of 6 points moves %s %s', (type, lineValue, market, from, to) => {
  expect(teasedLine({ type, lineValue, market } as SelectionNode, 6)).toEqual({ from, to })
})
