import dayjs, { type Dayjs } from 'dayjs'
import { Globals } from '@/base/Globals'
import { displayTime } from '@/ui/format/displayTime'

/** Milliseconds in a text. Fewer digits are a day, and more a day with its time: "20261226094000". */
const milliseconds = /^\d{12,13}$/

/** It is the same in every zone. */
const calendarDay = /^\d{4}-\d\d-\d\d$/

/** Empty for a missing or unreadable time. */
export function dateTimeText(time: unknown, pattern = Globals.Features('dateTimeFormat')): string {
  if (typeof time !== 'number' && typeof time !== 'string') return ''
  const moment = calendarDay.test(String(time))
    ? dayjs(time)
    : displayTime(milliseconds.test(String(time)) ? Number(time) : time)
  return moment.isValid() ? moment.format(pattern) : ''
}

export const dateText = (time: unknown): string => dateTimeText(time, Globals.Features('dateFormat'))

/** The day on the device's calendar, as requests name it. */
export const requestDay = (time: Dayjs): string => time.format('YYYY-MM-DD')
