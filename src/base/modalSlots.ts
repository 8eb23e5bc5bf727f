import { Globals } from './Globals'
import { lateSlot, slot } from './hook'

// Windows that menus of every room open over the shown page. The feature that has one fills its slot; until then a page
// in its name says that it is still to come.

/** Finds events by their names. */
export const openEventSearch = slot((): void => Globals.navigate('search'))

/** Finds games of the casino by their names. */
export const openCasinoSearch = lateSlot((): void => Globals.navigate('search'))

export const openSupportChat = lateSlot((): void => Globals.navigate('ADA_CHAT'))

export type BetslipTab = 'slip' | 'open' | 'settled' | 'cashout'

/** The window of the slip and the placed bets, on this tab. Without one it opens, and closes when it is open. */
export const openBetslip = lateSlot((_tab?: BetslipTab): void => Globals.navigate('MyBets'))

/** On the slip right now. */
export const countSingleBets = slot((): number => 0)
