import { start as startBase } from '@/base/start'
import { start as startBetslip } from '@/betslip/start'
import { start as startNet } from '@/net/start'
import { start as startSession } from '@/session/start'

let isStarted = false

/** Wires up the layers that every feature depends on. A test of a higher feature then calls that feature's `start`. */
export function startLowerFeatures(): void {
  if (isStarted) return
  isStarted = true
  for (const start of [startBase, startNet, startSession, startBetslip]) start()
}
