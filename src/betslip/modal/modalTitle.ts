/*
 * Picks the title that the modal's header and accessibility label share.
 */
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'

export const modalTitle = (): string =>
  Globals.translate(betslipStore.isBetslipTabSelected ? 'betslip.tabs.betslip' : 'header.mybets')
