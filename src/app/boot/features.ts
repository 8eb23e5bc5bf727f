import { start as startApp } from '@/app/start'
import { startLateFeatures } from '@/base/hook'
import { start as startBase } from '@/base/start'
import { start as startBetslip } from '@/betslip/start'
import { start as startCms } from '@/cms/start'
import { start as startNet } from '@/net/start'
import { start as startSession } from '@/session/start'
import { start as startSports } from '@/sports/start'
import { LateFeatures, type LateFeature } from './LateFeatures'

/** Part of the first load: only what the home page needs. Lowest layer first. */
const early = [startBase, startNet, startSession, startBetslip, startSports, startCms, startApp]

/**
 * Loaded once the home page has its content, or sooner when the customer leaves it, logs in or calls a `lateSlot`.
 * One row for each feature, of the form `rewards: () => import('@/rewards/start')`.
 */
const late: Record<string, LateFeature> = {}

/** Runs once, before the boot. */
export function startFeatures(): void {
  for (const start of early) start()
  startLateFeatures.fill(new LateFeatures(late).start)
}
