/*
 * Checks the models behind the event rows: dates and their time zones, the pairing of names with
 * scores, the place of each market under its title, merged presses and tracking. Events come from
 * a fake backend, and time is set or advanced by the tests, so the results don't depend on the
 * real clock.
 */
import { appStore } from '@/base/appStore'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { overrideFeatures } from '@/config/features'
import { settle, startCore } from '@/core/test/fakeBackend'
import { basketball, liveEvent, market, soccer } from '@/sports/test/liveEvent'
import { EventParticipantsPM } from './EventParticipantsPM'
import { EventRowPM } from './EventRowPM'
import { pressOnce } from './pressOnce'

beforeAll(() => startCore())

// Drops the overrides, so that one test's features don't reach the next.
afterEach(() => {
  appStore.features = undefined
})

test.each([
  ['short', {}, '2026-12-27T00:15:00Z', '7:15 PM'],
  ['detailed, today', { detailedDate: true }, '2026-12-27T00:15:00Z', '7:15 pm | Évents Cup'],
  ['detailed, another day', { detailedDate: true }, '2026-12-28T00:15:00Z', 'Dec 27, 7:15 pm | Évents Cup'],
])('date of a row, %s', (_, props, start, text) => {
  // In New York this is 3 pm on December 26. A start at 00:15 UTC on the 27th is 7:15 pm on that
  // same day, so the date is left out; one a day later gets "Dec 27".
  jest.setSystemTime(new Date('2026-12-26T20:00:00Z'))
  appStore.features = overrideFeatures({ fixTimeZone: 'America/New_York', showLocalDate: true })
  const event = liveEvent({ eventTime: Date.parse(start) })
  expect(new EventRowPM({ event, ...props }).date).toBe(text)
})

test("without showLocalDate the detailed date is in the device's zone", () => {
  // Both times are built from local parts, so the expected text holds in whichever zone the tests
  // run.
  jest.setSystemTime(new Date(2026, 11, 26, 12))
  appStore.features = overrideFeatures({ fixTimeZone: 'Asia/Kathmandu' })
  const event = liveEvent({ eventTime: new Date(2026, 11, 26, 23, 15).getTime() })
  expect(new EventRowPM({ event, detailedDate: true }).date).toBe('11:15 pm | Évents Cup')
})

test("score and short name are on their team's line, whichever side is shown first", () => {
  const participants = [
    { name: 'Lions', names: { shortName: 'LIO', veryShortName: '' } },
    { name: 'Bears', names: { shortName: '' } },
  ]
  const sides = (compId: number) => {
    const pm = new EventParticipantsPM({ event: liveEvent({ compId, participants }) })
    // Trimmed because getName puts a space after the rotation code even when the code is empty.
    return pm.positions.map((position) => [pm.getName(position).trim(), pm.getScoreTeam(position)])
  }
  expect(sides(soccer)).toEqual([
    ['LIO', 'A'],
    ['Bears', 'B'],
  ])
  expect(sides(basketball)).toEqual([
    ['Bears', 'A'],
    ['LIO', 'B'],
  ])
})

test('the older row has each price under its title, with a filter or without the first market', () => {
  const event = liveEvent({ markets: [market('SOCCER:FT:OU', ['Over', 'Under'])] })
  const titles = event.Sport!.keyMarkets
  const typesUnder = (keyMarkets: typeof titles) =>
    new EventRowPM({ event, keyMarkets }).markets.map((one) => one?.type)
  // The event lacks a market for the first title, and an undefined entry holds its place.
  expect(typesUnder(titles)).toEqual([undefined, 'SOCCER:FT:OU'])
  expect(typesUnder(titles.slice(1))).toEqual(['SOCCER:FT:OU'])
  expect(new EventRowPM({ event, keyMarkets: titles }).market).toBeUndefined()
})

test('repeated presses open the page once: half a second after the last, at most a second after the first', async () => {
  const open = jest.fn()
  const press = pressOnce(open)
  // Presses fall at 0, 400 and 800 ms. At 950 nothing has opened; at 1010 the one-second limit has
  // passed, although half a second after the last press would be 1300.
  for (const wait of [400, 400, 150]) {
    press()
    await settle(wait)
  }
  expect(open).not.toHaveBeenCalled()
  await settle(60)
  expect(open).toHaveBeenCalledTimes(1)
  press()
  await settle(500)
  expect(open).toHaveBeenCalledTimes(2)
})

test('opening an event from its row is tracked', () => {
  const browse = jest.spyOn(otherLevelsTracker, 'registerEvent').mockImplementation()
  new EventRowPM({ event: liveEvent() }).onMarketsClick()
  expect(browse.mock.calls).toEqual([['browse', { Category: 'Events', SubCategory: 'Lions v Bears' }]])
})
