import { OpenBetslip } from './OpenBetslip'
import { QuickBetslip } from './QuickBetslip'
import { CustomKeypad } from './stake/CustomKeypad'

/** Loaded together: code shared by several lazy modules would become a separate chunk. */
export const openParts = { CustomKeypad, OpenBetslip, QuickBetslip }
