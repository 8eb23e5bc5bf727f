import type { ComponentType } from 'react'

// What the modal shows only while `betslip.new` is off.

const Nothing: ComponentType = () => null

/** The bet-type navigation and its lists, for a slip with selections. */
export const BetTypeTabs = Nothing
export const BetslipFooter = Nothing
export const BetConfirmation = Nothing
