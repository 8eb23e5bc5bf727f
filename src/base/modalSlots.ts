import { lateSlot, slot } from './hook'

// Modals that any feature's menu can open. The owning feature fills the slot.

export const openEventSearch = slot((): void => {})

export const openCasinoSearch = lateSlot((): void => {})

export const closeRegistration = slot((): void => {})

export const openSupportChat = lateSlot((): void => {})

export type BetslipTab = 'slip' | 'open' | 'settled' | 'cashout'

/** Opens the betslip modal on this tab. Without a tab it toggles the modal. */
export const openBetslip = slot((_tab?: BetslipTab): void => {})

/** The number currently on the slip. */
export const countSingleBets = slot((): number => 0)
