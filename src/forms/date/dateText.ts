import dayjs from 'dayjs'
import customParseFormat from 'dayjs/plugin/customParseFormat'
import utc from 'dayjs/plugin/utc'
import { Globals } from '@/base/Globals'

dayjs.extend(customParseFormat)
dayjs.extend(utc)

export type DateValue = string | number | Date | null

export const dateFormat = (): string => Globals.Features('dateFormat') ?? 'MM/DD/YYYY'

/** A date as forms store it. A string already in that format is kept: parsing it could swap day and month. */
export function dateText(value: DateValue | undefined, pattern = dateFormat()): string | undefined {
  if (value === undefined || value === null || value === '') return undefined
  const own = typeof value === 'string' ? dayjs(value, dateFormat(), true) : undefined
  const day = own?.isValid() ? own : dayjs.utc(value)
  return day.isValid() ? day.format(pattern) : undefined
}
