/*
 * Tests how event queries are read and answered, directly on a sports book without a server.
 * `find` chains the two steps, reading the raw query and then searching, so a test sees the same
 * refusals and results as a caller of both. The fixed seed and clock are meant to give the same
 * events on each run, and the tests only read the book, so their order does not matter.
 */
import { Clock } from '@sandbox/world/Clock'
import { SportsBook } from '@sandbox/world/sports/SportsBook'
import type { EventsQuery } from '@/core/wire/wire'
import { findEvents, requestedMarkets, readEventsQuery } from './eventsQuery'

/**
 * The book needs somewhere to report its changes; these tests ignore them.
 */
const outlet = { price() {}, change() {}, gone() {}, tree() {} }
/**
 * Months count from 0, so this is noon on 4 May, local time.
 */
const clock = new Clock({ fixed: new Date(2026, 4, 4, 12).getTime() })
const book = new SportsBook({ seed: 1, clock, outlet, site: () => '' })
const find = (query: object) => findEvents(book, readEventsQuery(query as Record<string, unknown>))
const all = [...book.events.values()]
const game = all.find(({ competition }) => competition.record.name === 'Crown League')!

test.each<[string, EventsQuery, (event: (typeof all)[number]) => boolean]>([
  ['a flag as text', { filters: [{ field: 'isInplay', value: 'true' }] }, ({ record }) => record.state === 'INPLAY'],
  ['an absent flag is false', { filters: [{ field: 'outright', value: false }] }, ({ record }) => !record.outright],
  ['"football" here means soccer', { sports: ['football'] }, ({ competition }) => competition.rules.code === 'SOCCER'],
  [
    'a path by whole parts',
    { filters: [{ field: 'path', value: `4:${game.competition.categoryId}` }] },
    ({ competition }) => competition.categoryId === game.competition.categoryId,
  ],
  [
    'a time from, included, to, not included',
    { filters: [{ field: 'eventTime', values: [game.record.eventTime, game.record.eventTime + 1] }] },
    ({ record }) => record.eventTime === game.record.eventTime,
  ],
  [
    'every word in one of the fields, without accents',
    { search: { fields: ['compName', 'categoryName'], text: 'CRÓWN engl' } },
    ({ competition }) => competition.record.name === 'Crown League',
  ],
])('filters by %s', (_, query, fits) => {
  // The slice is widened because a query without one stops at 200 events, which could cut off
  // matches and fail the comparison below.
  const found = find({ ...query, slice: { from: 0, to: 500 } })
  // Guards against a filter that finds nothing where the expected set is empty too.
  expect(found.length).toBeGreaterThan(0)
  // Compares with a plain filter over all open events; sets are used because order is tested
  // elsewhere.
  expect(new Set(found)).toEqual(new Set(all.filter((event) => book.isOpen(event) && fits(event))))
})

test('a path does not match one that merely shares a prefix', () => {
  // The first two digits of a category id are a prefix of it as text but not a whole part of the
  // path, so nothing may match.
  expect(find({ filters: [{ field: 'path', value: String(game.competition.categoryId).slice(0, 2) }] })).toEqual([])
})

test('events by id keep the order of the ids, others are sorted by time; an empty list finds none', () => {
  // Deliberately not in the book's order, so a result sorted in any usual way would show. The
  // unknown id 77 below is skipped without an error.
  const ids = [3, 1, 2].map((position) => all[position]!.record.id)
  expect(
    find({ filters: [{ field: 'id', values: [...ids.map(String), '77'] }] }).map(({ record }) => record.id),
  ).toEqual(ids)
  // An empty query finds everything, up to the default limit of 200. `toSorted` returns a copy, so
  // `times` keeps the order it was received in.
  const times = find({}).map(({ record }) => record.eventTime)
  expect(times).toEqual(times.toSorted((a, b) => a - b))
  expect(times.length).toBe(200)
  expect(find({ filters: [{ field: 'id', values: [] }] })).toEqual([])
})

test("a query by selection returns the event and the selection's market", () => {
  // The last market is used, so returning simply the first one would fail.
  const market = game.markets.at(-1)!
  const query = readEventsQuery({ filters: [{ field: 'selectionId', value: market.selections[0]!.record.id }] })
  expect(findEvents(book, query)).toEqual([game])
  // `requestedMarkets` returns a test for single markets, which narrows the event to the one that
  // holds the selection.
  expect(game.markets.filter(requestedMarkets(book, query))).toEqual([market])
})

// Covers an unknown field, filters that are not a list, a negative start and a bad sort; `%#` puts
// the case's index in the title.
test.each([
  [{ filters: [{ field: 'colour', value: 1 }] }],
  [{ filters: {} }],
  [{ slice: { from: -1, to: 5 } }],
  [{ sort: 'name' }],
])('an invalid query is refused (%#)', (query) => expect(() => find(query)).toThrow('Refused'))
