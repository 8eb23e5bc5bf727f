import { core, type EventNode } from '@/core'

type MatchState = NonNullable<EventNode['simpleMatchState']>

/** When each state of a match was first seen here, by the core's clock: a row that scrolls away and back goes on. */
const seenAt = new WeakMap<MatchState, number>()

/** Play goes on, so the clock does too. Without any period the operator's time simply runs. */
function isRunning({ matchPeriod }: { matchPeriod?: string }): boolean {
  if (matchPeriod === undefined || matchPeriod === null) return true
  return matchPeriod.split('_')[0] === 'IN' && !matchPeriod.includes('HALF_TIME')
}

/** Seconds on the match clock: the operator's time, and what has passed since. One that stands needs no tick. */
function elapsedSeconds({ simpleMatchState: state }: EventNode): number {
  const elapsed = state?.elapsedTimeSeconds ?? 0
  if (!state || !isRunning(state)) return elapsed
  const now = core.ticker._elapsedTime
  const since = seenAt.get(state) ?? now
  seenAt.set(state, since)
  return elapsed + now - since
}

/** Soccer stops at round times, whatever was added on. */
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
