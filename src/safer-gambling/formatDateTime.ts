import { Globals } from '@/base/Globals'
import { displayTime } from '@/ui/format/displayTime'

/** Epoch milliseconds in the brand's pattern; empty when they are missing or unreadable. */
export function formatDateTime(time: unknown, pattern: 'dateTimeFormat' | 'dateFormat' = 'dateTimeFormat'): string {
  const moment = displayTime(Number(time) || NaN)
  return moment.isValid() ? moment.format(Globals.Features(pattern)) : ''
}
