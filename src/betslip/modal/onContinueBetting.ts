import { placeBetStore } from '@/betslip/placeBetStore'
import { clearSpinWheelData } from './modalSlots'

/** Leaves the modal's receipt. The accepted bets have left the slip already; those that were rejected stay on it. */
export function onContinueBetting(): void {
  placeBetStore.clearAllBetStatus()
  clearSpinWheelData()
  placeBetStore.closeReceipt()
}
