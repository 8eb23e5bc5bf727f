import type { ComponentType } from 'react'
import { slot } from '@/base/hook'

// What the classic slip needs from features above it.

/** The market checks identities, so only verified customers are offered bonuses. */
export const usesIdCheck = slot((): boolean => false)

/** The customer has set a limit on their own stakes. */
export const hasSelfStakeLimit = slot((): boolean => false)

/** The reward wheel's share of the receipt. */
export interface ReceiptWheel {
  Panel: ComponentType<{ betId: number }>
  WinPopup: ComponentType
  hasWheel(betId: number): boolean
  /** The percentage of the odds boost that the bet won; 0 without one. */
  wonOddsBoost(betId: number): number
}

export const receiptWheel = slot((): ReceiptWheel | undefined => undefined)
