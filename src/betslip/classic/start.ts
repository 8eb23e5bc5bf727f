/*
 * Registers the booking code modal, whose code is loaded on demand, and has the booking code
 * forgotten on logout.
 */
import { onLogout } from '@/base/lifecycle'
import { bookingCodeStore } from '@/betslip/bookingCodeStore'
import { registerModal } from '@/ui/overlays/modalRegistry'

export function start(): void {
  registerModal(
    'bookingCode',
    () => bookingCodeStore.code !== '',
    async () => (await import('./bookingCode/BookingCodeModal')).BookingCodeModal,
    bookingCodeStore.close,
  )
  onLogout.add(bookingCodeStore.forget)
}
