import { untracked } from 'mobx'
import { core, type EventNode } from '@/core'

/** The core's clock `at` which a match clock stood at `seconds`, after the server had last `reported` another value. */
interface Reading {
  reported: number
  seconds: number
  at: number
  isRunning: boolean
}

/** Outside the views, so that a remounted row continues correctly. */
const readings = new WeakMap<EventNode, Reading>()

/** The clock runs during play. Without a period it always runs. */
function isRunning({ matchPeriod }: { matchPeriod?: string }): boolean {
  if (matchPeriod === undefined || matchPeriod === null) return true
  return matchPeriod.split('_')[0] === 'IN' && !matchPeriod.includes('HALF_TIME')
}

/** Seconds on the match clock: the server's value plus the playing time since. */
function elapsedSeconds(event: EventNode): number {
  const { simpleMatchState: state } = event
  const reported = state?.elapsedTimeSeconds ?? 0
  const runs = state !== undefined && isRunning(state)
  // A stopped clock does not observe the ticker.
  const at = runs ? core.ticker._elapsedTime : untracked(() => core.ticker._elapsedTime)
  const last = readings.get(event)
  // A new period or another's serve comes with the old value, which does not set the clock back.
  const seconds = last?.reported === reported ? last.seconds + (last.isRunning ? at - last.at : 0) : reported
  readings.set(event, { reported, seconds, at, isRunning: runs })
  return seconds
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
