import { displayTime } from '@/ui/format/utils'

/** "Today 19:30", "Tomorrow 19:30" or "Saturday, March 7th 19:30"; empty for an unknown time. */
export function eventDate(time: number): string {
  if (!time) return ''
  const start = displayTime(time)
  const today = displayTime()
  const isOn = (day: typeof today) => day.format('YYYY-MM-DD') === start.format('YYYY-MM-DD')
  if (isOn(today)) return `Today ${start.format('HH:mm')}`
  if (isOn(today.add(1, 'day'))) return `Tomorrow ${start.format('HH:mm')}`
  return start.format('dddd, MMMM Do HH:mm')
}
