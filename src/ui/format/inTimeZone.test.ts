/*
 * Checks the conversion just before and after a clock change, across a year's end, with a
 * half-hour offset and at offset zero.
 */
import dayjs from 'dayjs'
import { inTimeZone } from './inTimeZone'

test.each([
  ['2026-12-26T05:00:07Z', 'America/New_York', '2026-12-26 00:00:07 -05:00'],
  ['2026-03-08T06:59:00Z', 'America/New_York', '2026-03-08 01:59:00 -05:00'],
  ['2026-03-08T07:00:00Z', 'America/New_York', '2026-03-08 03:00:00 -04:00'],
  ['2026-12-31T20:00:00Z', 'Asia/Kolkata', '2027-01-01 01:30:00 +05:30'],
  ['2026-12-26T12:00:00Z', 'Europe/London', '2026-12-26 12:00:00 +00:00'],
])('%s in %s', (time, zone, shown) => {
  const moment = inTimeZone(dayjs(time), zone)
  expect(moment.format('YYYY-MM-DD HH:mm:ss Z')).toBe(shown)
  // Only the shown clock may change, not the instant.
  expect(moment.valueOf()).toBe(Date.parse(time))
  // At offset zero the result is in UTC mode, which formats as Z.
  expect(moment.startOf('day').format()).toBe(`${shown.slice(0, 10)}T00:00:00${moment.isUTC() ? 'Z' : shown.slice(-6)}`)
})
