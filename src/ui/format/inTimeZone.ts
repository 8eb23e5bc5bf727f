import dayjs, { type Dayjs } from 'dayjs'
import utc from 'dayjs/plugin/utc'

dayjs.extend(utc)

/** Building a formatter is slow, and lists show hundreds of times. */
const clocks = new Map<string, Intl.DateTimeFormat>()

function clockOf(timeZone: string): Intl.DateTimeFormat {
  let clock = clocks.get(timeZone)
  if (!clock) {
    const date = { year: 'numeric', month: '2-digit', day: '2-digit' } as const
    clock = new Intl.DateTimeFormat('en-US', { timeZone, ...date, hour: '2-digit', minute: '2-digit', hour12: false })
    clocks.set(timeZone, clock)
  }
  return clock
}

/** Replaces dayjs's `.tz()`, which has `Date` parse a localised string; on Hermes that gives an invalid date. */
export function inTimeZone(moment: Dayjs, timeZone: string): Dayjs {
  if (!moment.isValid()) return moment
  const [month, day, year, hour, minute] = clockOf(timeZone).format(moment.toDate()).match(/\d+/g)!.map(Number)
  // Some engines write midnight as 24.
  const wallClock = [year!, month! - 1, day!, hour! % 24, minute!, moment.second(), moment.millisecond()] as const
  const offset = Math.round((Date.UTC(...wallClock) - moment.valueOf()) / 60_000)
  return offset === 0 ? moment.utc() : dayjs(new Date(...wallClock)).utcOffset(offset, true)
}
