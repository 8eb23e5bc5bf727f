import type { ComponentType } from 'react'
import { slot } from '@/base/hook'
import type { BetslipTab } from '@/base/modalSlots'

export type BetListTab = Exclude<BetslipTab, 'slip'>

/** The list of placed bets under a sub-tab. Undefined until the feature that owns the lists has started. */
export const betListView = slot((_tab: BetListTab): ComponentType | undefined => undefined)

/** The reward wheel has its own modal, and the betslip steps aside while it shows. */
export const isSpinWheelOpen = slot((): boolean => false)

/** Closes the reward wheel and forgets its offers and results. */
export const clearSpinWheelData = slot((): void => {})
