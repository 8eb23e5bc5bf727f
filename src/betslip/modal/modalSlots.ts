import type { ComponentType } from 'react'
import { slot } from '@/base/hook'
import type { BetslipTab } from '@/base/modalSlots'

export type BetListTab = Exclude<BetslipTab, 'slip'>

/** Loads the list of placed bets for a sub-tab. Undefined until the feature that owns the lists has started. */
export const loadBetList = slot((_tab: BetListTab): Promise<ComponentType> | undefined => undefined)

/** The reward wheel has its own modal, and the betslip steps aside while it shows. */
export const isSpinWheelOpen = slot((): boolean => false)

/** Closes the reward wheel and forgets its offers and results. */
export const clearSpinWheelData = slot((): void => {})
