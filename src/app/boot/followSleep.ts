import { reaction } from 'mobx'
import { AppStateTypes } from '@/base/appStore'
import { onForeground } from '@/base/lifecycle'
import { core } from '@/core'
import { appStateChanged } from './appState'

/** A busy page or a throttled timer can delay a tick by seconds. */
const longestTick = 10_000

/**
 * A computer that sleeps while the app is in view reports nothing: only its clock shows it. That time counts as time in
 * the background, or the page would show old prices as live ones until the stream's silence is noticed.
 */
export function followSleep(): void {
  let tickedAt = Date.now()
  const note = () => void (tickedAt = Date.now())
  // The ticker stands still in the background, of which the app knows.
  onForeground.add(note)
  reaction(
    () => core.ticker._elapsedTime,
    () => {
      const before = tickedAt
      note()
      if (tickedAt - before > longestTick) void returnFromSleep(before)
    },
  )
}

async function returnFromSleep(leftAt: number): Promise<void> {
  await appStateChanged(AppStateTypes.background, leftAt)
  await appStateChanged(AppStateTypes.active)
}
