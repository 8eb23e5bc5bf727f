/*
 * Checks how selections are settled, using a complete sandbox world. Some tests set a score on a
 * running game and compare the results with a table; others go through the generated markets and
 * check rules that must hold whatever was drawn. The sandbox is shared, so a score set by one test
 * remains for the next.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { pick } from '@sandbox/test/slip'
import type { World } from '@sandbox/world/World'
import type { Market, Selection, SportEvent } from './model'
import { resultOf, type LegResult, type Terms } from './results'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
let world: World
beforeAll(async () => {
  // The clock stands still, so repeated questions about a selection refer to the same moment of
  // the game.
  sandbox = await sandboxForTests({ clock: { fixed: Date.now() } })
  world = sandbox.world
})
afterAll(() => sandbox.close())

const gamesOf = (sport: string) =>
  [...world.sports.events.values()].filter(
    ({ record, competition }) => record.state === 'INPLAY' && competition.rules.code === sport,
  )

/** A market's results, in selection order, at a given score. */
function resultsAt(event: SportEvent | undefined, kind: string, score: [number, number], terms: Terms = {}) {
  const { market } = pick(event, kind)
  world.sports.setScore(market.event, score)
  return market.selections.map((selection) => resultOf(selection, terms, world.clock.now()))
}

const [w, l, v] = ['WIN', 'LOSE', 'VOID'] as const satisfies LegResult[]

test.each<[kind: string, score: [number, number], results: LegResult[], terms?: Terms]>([
  ['AXB', [2, 1], [w, l, l]],
  ['AXB', [1, 1], [l, w, l]],
  ['DC', [1, 1], [w, w, l]],
  ['DC', [0, 1], [l, w, w]],
  ['BTS', [2, 0], [l, w]],
  ['OU', [2, 1], [w, l], { line: 2.5 }],
  ['OU', [2, 1], [v, v], { line: 3 }],
  ['OU', [2, 1], [w, w], { line: 3, points: 0.5 }],
  // The line is the home side's.
  ['AHCP', [2, 1], [l, w], { line: -1.5 }],
  ['AHCP', [2, 1], [v, v], { line: -1 }],
  ['AHCP', [2, 1], [w, w], { line: -1.5, points: 1 }],
])('soccer, %s at %j: %j', (kind, score, results, terms = {}) => {
  expect(resultsAt(gamesOf('SOCCER')[0], kind, score, terms)).toEqual(results)
})

test('other sports: nobody wins a draw, and a match is won by sets', () => {
  expect(resultsAt(gamesOf('BASKETBALL')[0], 'ML', [90, 90])).toEqual([v, v])
  // A win by exactly 3 against a line of -3 is the handicap draw, the middle selection.
  expect(resultsAt(gamesOf('BASKETBALL')[0], '3HCP', [90, 87], { line: -3 })).toEqual([l, w, l])
  expect(resultsAt(gamesOf('TENNIS')[0], 'ML', [1, 2])).toEqual([l, w])
  expect(resultsAt(gamesOf('SOCCER')[0], 'CS', [2, 1]).filter((result) => result === w)).toHaveLength(1)
})

const allOf = (test: (market: Market) => boolean): Market[] =>
  [...world.sports.events.values()].flatMap(({ markets }) => markets.filter(test))
const ask = (selection: Selection) =>
  resultOf(selection, { line: selection.market.record.line ?? 0 }, world.clock.now())

test('results that the score does not decide are drawn once, by their probabilities', () => {
  const races = allOf(({ kind, record }) => kind === 'WIN' && record.numPlaces !== undefined)
  for (const { selections, record } of races) {
    const results = selections.map(ask)
    // The winner takes one of the places, so three places mean one WIN and two PLACE.
    expect([
      results.filter((result) => result === w).length,
      results.filter((result) => result === 'PLACE').length,
    ]).toEqual([1, (record.numPlaces ?? 0) - 1])
    // Asking again must not draw again.
    expect(selections.map(ask)).toEqual(results)
  }
  const favourites = races.map(({ selections }) =>
    selections.reduce((one, other) => (other.record.price < one.record.price ? other : one)),
  )
  const won = favourites.filter((selection) => ask(selection) === w).length / favourites.length
  // Turns a price back into a chance by dividing out the 1.14 margin of large markets: 4,000,000
  // gives 0.25 / 1.14, about 0.22.
  const expected = favourites.reduce((sum, { record }) => sum + 1e6 / record.price / 1.14, 0) / favourites.length
  // The winners are random draws, so the share of winning favourites only has to come near the
  // expected one.
  expect(Math.abs(won - expected)).toBeLessThan(0.25)

  // Sorting hides which side won; what counts is that one wins and the other loses.
  const overs = allOf(({ record }) => record.type.endsWith('PROPPTS')).map(({ selections }) =>
    selections.map(ask).sort(),
  )
  expect(new Set(overs.map(String))).toEqual(new Set(['LOSE,WIN']))
})

test('at most one player scores first, and also wins as an anytime scorer', () => {
  for (const event of gamesOf('AMERICAN_FOOTBALL')) {
    // Before the first points there is no scorer to compare.
    if (event.game?.at((world.clock.now() - event.record.eventTime) / 1000).score.every((points) => !points)) continue
    const scorers = (kind: string) =>
      event.markets
        .filter(({ record }) => record.type.endsWith(kind))
        .flatMap(({ selections, record }) => (selections.some((each) => ask(each) === w) ? [record.playerName] : []))
    const first = scorers(':PROP1STTD')
    expect(first.length).toBeLessThanOrEqual(1)
    expect(scorers(':PROPATD')).toEqual(expect.arrayContaining(first))
  }
})
