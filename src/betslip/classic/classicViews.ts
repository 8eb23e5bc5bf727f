import { BetslipFooter } from './footer/BetslipFooter'
import { BetConfirmation } from './receipt/BetConfirmation'
import { BetTypeTabs } from './tabs/BetTypeTabs'

/** Loaded together, so that the receipt is there the moment a bet is accepted. */
export const classicViews = { BetTypeTabs, BetslipFooter, BetConfirmation }
