import { CustomKeypad } from './CustomKeypad'
import { OpenBetslip } from './OpenBetslip'
import { QuickBetslip } from './QuickBetslip'

/** They load together: what several late modules share comes in a file of its own. */
export const openParts = { CustomKeypad, OpenBetslip, QuickBetslip }
