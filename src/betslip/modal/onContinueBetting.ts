import { placeBetStore } from '@/betslip/placeBetStore'
import { core } from '@/core'
import { clearSpinWheelData } from './modalSlots'

/** Leaves the modal's receipt. The accepted bets have left the slip already; those that were rejected stay on it. */
export function onContinueBetting(): void {
  core.betslip.clearErrors()
  core.betslip.forgetRejections()
  clearSpinWheelData()
  placeBetStore.closeReceipt()
}
