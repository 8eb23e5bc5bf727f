import { registerFirstModals } from '@/app/shell/registerFirstModals'
import { lateFeaturesState, startLateFeatures } from '@/base/hook'
import { LateFeatures, type LateFeature } from './LateFeatures'

/**
 * Loaded once the home page has its content, or sooner when the customer leaves it, logs in or calls a `lateSlot`.
 * One row for each feature, of the form `rewards: () => import('@/rewards/start')`.
 */
const late: Record<string, LateFeature> = {
  payments: () => import('@/payments/start'),
  cms: () => import('@/cms/start'),
  navigation: () => import('@/navigation/start'),
  account: () => import('@/account/start'),
  saferGambling: () => import('@/safer-gambling/start'),
  mybets: () => import('@/mybets/start'),
  classicSlip: () => import('@/betslip/classic/start'),
  rewardWheel: () => import('@/rewards/wheel/start'),
  registration: () => import('@/registration/start'),
  social: () => import('@/social/start'),
  casino: () => import('@/casino/start'),
  updates: () => import('@/app/updates/start'),
}

/** Runs once, when the frame first mounts. Only the frame may import this file: see `registerFirstModals`. */
export function prepareFeatures(): void {
  registerFirstModals()
  const { start, sequence } = new LateFeatures(late)
  startLateFeatures.fill(start)
  lateFeaturesState.fill(() => sequence)
}
