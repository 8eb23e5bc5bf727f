import { start as startApp } from '@/app/start'
import { start as startBase } from '@/base/start'
import { start as startBetslip } from '@/betslip/start'
import { start as startNet } from '@/net/start'
import { start as startSession } from '@/session/start'
import { start as startSports } from '@/sports/start'

/** Only what the boot and the home page need, lowest layer first. Every other feature is listed in `features.ts`. */
const early = [startBase, startNet, startSession, startBetslip, startSports, startApp]

/** Runs once, before the boot. */
export function startEarlyFeatures(): void {
  for (const start of early) start()
}
