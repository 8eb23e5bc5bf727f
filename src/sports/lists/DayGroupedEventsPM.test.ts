import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { startCore } from '@/core/test/fakeBackend'
import { liveEvent } from '@/sports/test/liveEvent'
import { DayGroupedEventsPM } from './DayGroupedEventsPM'

beforeAll(async () => {
  await startCore()
  appStore.features = overrideFeatures({ fixTimeZone: 'America/New_York' })
})

const at = (time: string) => liveEvent({ eventTime: Date.parse(time) })

test("days use the customer's time zone, in order of first occurrence", () => {
  const data = ['2026-12-27T05:30:00Z', '2026-12-27T04:30:00Z', '2026-12-27T20:00:00Z'].map(at)
  const groups = new DayGroupedEventsPM({ section: { title: '', data }, groupByDay: true }).data
  expect(groups.map(({ subTitle, data: events }) => [subTitle, events.length])).toEqual([
    ['Sunday, December 27th, 2026', 2],
    ['Saturday, December 26th, 2026', 1],
  ])
})

test.each([
  ['D', 'Tie'],
  ['A', 'Home'],
  ['AX', '1X'],
  ['Over', 'Over'],
  ['constructor', 'constructor'],
])('the column of %s is headed %s', (type, title) => {
  expect(new DayGroupedEventsPM({ section: { title: '', data: [] } }).abbreviation(type)).toBe(title)
})
