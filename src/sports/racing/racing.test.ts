/*
 * Tests how races are split into days, grouped by country and meeting, and described in texts, and
 * how runners are ordered. The events are built against a fake backend whose tree supplies the
 * courses, countries and weightings. The tests share one mocked clock and a fixed New York time
 * zone, so a test that moves the clock has to put it back.
 */
import { autorun, runInAction } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { enUs } from '@/brand/translations/enUs'
import { overrideFeatures } from '@/config/features'
import { core, type EventNode } from '@/core'
import { takeServerDate } from '@/core/serverTime'
import { requests, startCore, type Replies } from '@/core/test/fakeBackend'
import { liveEvent, market } from '@/sports/test/liveEvent'
import { raceDays, racesByCountry } from './raceDays'
import { courseDescription, eachWayTerms, formOf, raceTitle, runnersOf } from './raceTexts'

/**
 * A course with its meetings. A meeting given without a weighting gets undefined, which
 * racesByCountry sorts last.
 */
const course = (id: number, name: string, countryCode: string, competitions: [id: number, weighting?: number][]) => ({
  id,
  name,
  countryCode,
  competitions: competitions.map(([compId, weighting]) => ({
    id: compId,
    name: `Meeting ${compId}`,
    weighting,
    count: [0, 1, 0],
  })),
})
/**
 * The lower-case codes check that countries are matched in upper case, and "nz" is one that
 * COUNTRY_CODES lacks. Meetings 54 and 53 have no weighting and stand in reverse, so only sorting
 * by id can put them right.
 */
const courses = [
  course(1, 'Meadow Park', 'US', [[51, 5], [52, 2], [54], [53]]),
  course(2, 'Thornwick', 'en', [[61, 1]]),
  course(3, 'Far Hill', 'AU', [[71, 1]]),
  course(4, 'Ballyfenn', 'IR', [[81, 1]]),
  course(5, 'Long Bay', 'nz', [[91, 1]]),
]
const replies: Replies = {
  events: { events: [] },
  tree: {
    sports: [
      { id: 9, code: 'HORSE_RACING', name: 'Horse Racing', isRacing: true, keyMarkets: [], categories: courses },
    ],
    highlights: [],
    highlightedEvents: [],
    events: [],
  },
}

// The clock stands at noon in New York on Tuesday 5 January 2027, the day that the expected texts
// below rely on.
beforeAll(async () => {
  await startCore(replies)
  const texts: Record<string, string> = enUs
  Globals.install({ codes: Globals, texts: (key) => texts[key], language: 'en-us', oddsType: 'MONEYLINE' })
  appStore.features = overrideFeatures({ fixTimeZone: 'America/New_York' })
  jest.setSystemTime(new Date('2027-01-05T17:00:00Z'))
})

/**
 * The default start is 14:05 in New York. Fields in "more" are spread last and so override the
 * others.
 */
const race = (compId: number, time = '2027-01-05T19:05:00Z', more: object = {}): EventNode =>
  liveEvent({ compId, eventTime: Date.parse(time), ...more })

test("days are the customer's calendar days; a race in three days is in none", () => {
  // New York is five hours behind: these are 08:00 and 23:59 on the 5th, 00:01 on the 6th and
  // 07:00 on the 8th. The second and third are two minutes apart but on different days.
  const times = ['2027-01-05T13:00:00Z', '2027-01-06T04:59:00Z', '2027-01-06T05:01:00Z', '2027-01-08T12:00:00Z']
  const days = raceDays(times.map((time) => race(51, time)))
  expect(days.map(({ name, events }) => [name, events.length])).toEqual([
    ['Today', 2],
    ['Tomorrow', 1],
    ['Thursday', 0],
  ])
})

// Days of 23 or 25 hours break sums with fixed 24-hour steps. In the last case it is 23:30 on 6
// November and the race is at 23:30 on the 7th, which is 25 hours later but still tomorrow.
test.each([
  ['the day before the clocks go forward', '2027-03-14T04:30:00Z', '2027-03-15T00:00:00Z', 'Tomorrow'],
  ['the day on which they go back', '2027-11-07T04:30:00Z', '2027-11-08T01:00:00Z', 'Today'],
  ['the day before they go back', '2027-11-07T03:30:00Z', '2027-11-08T04:30:00Z', 'Tomorrow'],
])('a race in the evening, seen on %s', (_, now, start, day) => {
  jest.setSystemTime(new Date(now))
  expect(raceDays([race(51, start)]).find(({ events }) => events.length)?.name).toBe(day)
  // The later tests expect this time again.
  jest.setSystemTime(new Date('2027-01-05T17:00:00Z'))
})

test("at midnight tomorrow's races become today's, by the server's clock", () => {
  const races = [race(51, '2027-01-01T07:57:00Z')]
  const shown: unknown[] = []
  // Moves the device's clock first and then changes the ticker in an action, which is what makes
  // observers look at the time again.
  const pass = (time: string) => {
    jest.setSystemTime(new Date(time))
    runInAction(() => (core.ticker._elapsedTime += 1))
  }
  // The device is a day behind.
  jest.setSystemTime(new Date('2026-12-31T04:58:00Z'))
  // Sets the server a day ahead of the device, at 23:58 on 31 December in New York. The race is at
  // 02:57 on 1 January, so it starts out as tomorrow's.
  takeServerDate('Fri, 01 Jan 2027 04:58:00 GMT')
  const stop = autorun(() => shown.push(raceDays(races).find(({ events }) => events.length)?.name))
  // Four ticks must add just one entry, at 05:00:00, which is midnight in New York. The other
  // ticks leave the day unchanged and so must not run the autorun again.
  for (const time of ['04:58:01', '04:59:59', '05:00:00', '05:00:01']) pass(`2026-12-31T${time}Z`)
  expect(shown).toEqual(['Tomorrow', 'Today'])
  stop()
  jest.setSystemTime(new Date('2027-01-05T17:00:00Z'))
  // Comes after the clock is restored, since it reads that clock; otherwise the server's time
  // would stay a day off for the tests that follow.
  takeServerDate(new Date().toUTCString())
})

test('a list of races begins with the next ones, whatever their courses', async () => {
  const props = { sports: ['HORSE_RACING'], groupBy: 'competition', pageSize: 10 } as const
  await new core.cms.widgets.SportsWidget(props, 'sports', '/home').initialize()
  // The reply holds no events, so the test looks at the request instead. The last one is taken, as
  // earlier ones may have gone to the same path.
  const { body } = requests.findLast(({ path }) => path === 'events')!
  expect(body).toMatchObject({ sort: 'eventTime', slice: { from: 0, to: 10 } })
})

test('UK, Ireland and USA come first, the others as they occur', () => {
  // The countries occur as US, AU, NZ, EN, IR. Australia and NZ have no order of their own,
  // compare as equal and keep their sequence because the sort is stable.
  const races = [51, 71, 91, 61, 81].map((id) => race(id))
  expect(racesByCountry(races, true).map(({ title, flag }) => [title, flag])).toEqual([
    ['UK, 5th Jan', 'UNITED KINGDOM'],
    ['Ireland, 5th Jan', 'IRELAND'],
    ['USA, 5th Jan', 'USA'],
    ['Australia, 5th Jan', 'AUSTRALIA'],
    ['NZ, 5th Jan', 'NZ'],
  ])
})

test('meetings are sorted by weighting, then id, and their races by start time', () => {
  const late = race(52, '2027-01-05T21:00:00Z')
  const soon = race(52, '2027-01-05T18:00:00Z')
  const [usa] = racesByCountry([race(54), race(51), late, race(53), soon], false)
  // Weighting 2 comes before 5; 53 and 54 have none and go by id.
  expect(usa?.comps.map(({ key }) => key)).toEqual(['52', '51', '53', '54'])
  expect(usa?.comps[0]?.events).toEqual([soon, late])
  // For several days the country has no date and the meeting has its competition's name instead of
  // the course's.
  expect([usa?.title, usa?.comps[0]?.title]).toEqual(['USA', 'Meeting 52'])
})

// The undefined time selects the default start, 14:05. Virtual races put the name first and use a
// 12-hour clock with the day before the month.
test.each([
  [{}, '14:05 Meadow Park'],
  [{ isVirtual: true }, 'Meadow Park - 05/01 2:05 pm'],
])('the title of a race %j', (more, title) => {
  expect(raceTitle(race(51, undefined, more))).toBe(title)
})

// A missing distance or type must leave no stray space.
test.each([
  [{ distance: '1m 2f', raceType: 'Horse_Race_Flat' }, '1m 2f Flat'],
  [{ distance: '5f' }, '5f'],
  [{}, ''],
])('the course of %j', (more, text) => {
  expect(courseDescription(race(51, undefined, more))).toBe(text)
})

/**
 * Builds a market with a runner per price and returns it as read through the event. The types "1",
 * "2" and so on record the original places, so a test can name runners after sorting.
 * Object.assign ignores the undefined details of runners that have none.
 */
function runners(prices: number[], details: object[] = []) {
  const types = prices.map((_, place) => String(place + 1))
  const record = market('HORSE_RACING:FT:WIN', types, { isEachWayAvail: true, deduction: '1/4', numPlaces: 3 })
  record.selections?.forEach((runner, place) => Object.assign(runner, { price: prices[place] }, details[place]))
  return race(51, undefined, { markets: [record] }).markets[0]!
}

// A price of 0 stands for no price. Runners "2" and "4" share a price and keep their order; in the
// last case "2" has no number either and so comes last.
test.each([
  [
    'the shortest price first, equal ones as they came',
    [3_500_000, 2_000_000, 6_000_000, 2_000_000],
    [],
    ['2', '4', '1', '3'],
  ],
  ['without a price last', [0, 5_000_000, 2_000_000], [], ['3', '2', '1']],
  [
    'by number while there are no prices',
    [0, 0, 0],
    [{ racingPosition: 3 }, {}, { racingPosition: 1 }],
    ['3', '1', '2'],
  ],
])('runners: %s', (_, prices, details, order) => {
  expect(runnersOf(runners(prices, details)).map(({ type }) => type)).toEqual(order)
})

test('terms and form', () => {
  const race = runners(
    [2000, 2000, 2000],
    [
      { racingPosition: 1, racingForm: '2024=1-2-3' },
      { racingPosition: 2, racingForm: '1-2-3' },
    ],
  )
  expect(eachWayTerms(race)).toBe('E/W (1/4, 3 Places)')
  expect(eachWayTerms(undefined)).toBe('')
  // The third runner was given no form, which yields an empty text.
  expect(race.selections.map(formOf)).toEqual(['1-2-3', '1-2-3', ''])
  // The tree holds the code in upper case, so the lookup must ignore case.
  expect(core.sports.isRacingSport('horse_racing')).toBe(true)
})
