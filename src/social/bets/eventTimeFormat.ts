import { displayTime } from '@/ui/format/utils'

/** By calendar date, so that a change of daylight saving time does not shift the count. */
const dayNumber = (time?: number) => Date.parse(displayTime(time).format('YYYY-MM-DD')) / 86_400_000

function patternFor(daysAhead: number): string {
  if (daysAhead === 0) return '[Today], HH:mm'
  if (daysAhead === -1) return '[Yesterday at] h:mm A'
  if (Math.abs(daysAhead) > 6) return 'DD/MM/YYYY HH:mm'
  return daysAhead > 0 ? 'ddd, HH:mm' : '[Last] dddd [at] h:mm A'
}

/** A start time relative to today. Empty for an event that has none. */
export const eventTimeFormat = (time: number | undefined): string =>
  time ? displayTime(time).format(patternFor(dayNumber(time) - dayNumber())) : ''
