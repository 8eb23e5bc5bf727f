import { core, type EventNode } from '@/core'

type MatchState = NonNullable<EventNode['simpleMatchState']>

/** When each match state was first seen, by the core's clock, so that a remounted row continues correctly. */
const seenAt = new WeakMap<MatchState, number>()

/** The clock runs during play. Without a period it always runs. */
function isRunning({ matchPeriod }: { matchPeriod?: string }): boolean {
  if (matchPeriod === undefined || matchPeriod === null) return true
  return matchPeriod.split('_')[0] === 'IN' && !matchPeriod.includes('HALF_TIME')
}

/** Seconds on the match clock: the server's value plus the time since. A stopped clock does not observe the ticker. */
function elapsedSeconds({ simpleMatchState: state }: EventNode): number {
  const elapsed = state?.elapsedTimeSeconds ?? 0
  if (!state || !isRunning(state)) return elapsed
  const now = core.ticker._elapsedTime
  const since = seenAt.get(state) ?? now
  seenAt.set(state, since)
  return elapsed + now - since
}

/** Soccer's clock stops at round times, whatever the stoppage time. */
const soccerStops = new Map([
  ['AT_HALF_TIME', 45 * 60],
  ['AT_FULL_TIME', 90 * 60],
  ['MATCH_COMPLETED', 90 * 60],
])

const twoDigits = (value: number) => (Number.isFinite(value) ? String(value).padStart(2, '0') : '00')

/** "07:32", or "7' Min" in the format "mm". */
export function clockText(event: EventNode, format = 'mm:ss'): string {
  const elapsed = elapsedSeconds(event)
  if (!elapsed) return '00:00'
  const stop = event.sport === 'SOCCER' ? soccerStops.get(event.simpleMatchState?.matchPeriod ?? '') : undefined
  const seconds = stop ?? elapsed
  const minutes = Math.floor(seconds / 60)
  return format === 'mm' ? `${minutes}' Min` : `${twoDigits(minutes)}:${twoDigits(Math.floor(seconds % 60))}`
}
