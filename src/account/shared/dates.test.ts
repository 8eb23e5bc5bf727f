import dayjs from 'dayjs'
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { dateTimeText } from './dates'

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
