import { timeText } from '@/ui/format/displayTime'

/** Groups by the day of the event, earliest first. Within a day the given order stays. */
export function groupByDay<Bet extends { eventTime: number }>(bets: readonly Bet[]) {
  const days = new Map<string, { day: string; title: string; bets: Bet[] }>()
  for (const bet of bets) {
    const day = timeText(bet.eventTime, 'YYYY-MM-DD')
    const group = days.get(day) ?? { day, title: timeText(bet.eventTime, 'dddd, MMMM DD'), bets: [] }
    group.bets.push(bet)
    days.set(day, group)
  }
  return [...days.values()].sort((one, other) => one.day.localeCompare(other.day))
}
