/*
 * Checks how moments and calendar days are written out under the formats and the zone that the
 * features set.
 */
import dayjs from 'dayjs'
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { dateText, dateTimeText } from './dates'

const noon = dayjs('2026-12-26T12:00:00')

test.each([
  [noon.valueOf(), '2026-12-26 12:00'],
  [String(noon.valueOf()), '2026-12-26 12:00'],
  ['2026-12-26 12:00', '2026-12-26 12:00'],
  ['20261226120000', '2026-12-26 12:00'],
  ['soon', ''],
  [undefined, ''],
])('the time %j reads "%s"', (time, text) => {
  appStore.features = overrideFeatures({ dateTimeFormat: 'YYYY-MM-DD HH:mm' })
  expect(dateTimeText(time)).toBe(text)
})

test("the brand's zone decides the day of a moment, and none that of a calendar day", () => {
  appStore.features = overrideFeatures({ dateFormat: 'YYYY-MM-DD', fixTimeZone: 'Pacific/Kiritimati' })
  // Kiritimati is 14 hours ahead of UTC, so noon on 31 December is already 02:00 on 1 January
  // there.
  expect([dateText(Date.UTC(2026, 11, 31, 12)), dateText('2026-12-31')]).toEqual(['2027-01-01', '2026-12-31'])
})
