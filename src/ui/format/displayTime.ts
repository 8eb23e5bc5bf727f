import dayjs, { type Dayjs } from 'dayjs'
import advancedFormat from 'dayjs/plugin/advancedFormat'
import { Globals } from '@/base/Globals'
import { serverNow } from '@/core/serverTime'
import { inTimeZone } from './inTimeZone'

dayjs.extend(advancedFormat)

/** A time, by default now, in the app's display zone: the one set by the features, else the device's. */
export function displayTime(time?: number | string | Date): Dayjs {
  // Read in any case: a text that shows a time depends on the device's zone.
  const now = serverNow()
  const zone = Globals.Features('fixTimeZone')
  try {
    if (zone) return inTimeZone(dayjs(time ?? now), zone)
  } catch {
    // The server's setting names no known zone.
  }
  return dayjs(time ?? now)
}

/** By the calendar: in a fixed zone dayjs's `isSame` is wrong for an hour around the change of the clocks. */
export const isSameDay = (one: Dayjs, other: Dayjs): boolean => one.format('YYYYMMDD') === other.format('YYYYMMDD')

/** Empty for an unknown time. */
export function timeText(time: number | string, pattern: string): string {
  const moment = displayTime(time)
  return time && moment.isValid() ? moment.format(pattern) : ''
}

/** The day: "Sat 12/26/2026". */
export const getDate = (time: number | string): string => timeText(time, 'ddd MM/DD/YYYY')

/** Day and time of an event in a row: "Sat 12/26, 7:15 PM". */
export const dateFormatter = (time: number | string): string => timeText(time, 'ddd MM/DD, h:mm A')
