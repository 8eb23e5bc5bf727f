import { displayTime, isSameDay } from '@/ui/format/displayTime'

/** "Today 19:30", "Tomorrow 19:30" or "Saturday, March 7th 19:30"; empty for an unknown time. */
export function eventDate(time: number): string {
  if (!time) return ''
  const start = displayTime(time)
  const today = displayTime()
  if (isSameDay(start, today)) return `Today ${start.format('HH:mm')}`
  if (isSameDay(start, today.add(1, 'day'))) return `Tomorrow ${start.format('HH:mm')}`
  return start.format('dddd, MMMM Do HH:mm')
}
