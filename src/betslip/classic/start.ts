import { autorun } from 'mobx'
import { Globals } from '@/base/Globals'
import { onLogout } from '@/base/lifecycle'
import { bookingCodeStore } from '@/betslip/bookingCodeStore'
import { core } from '@/core'
import { registerModal } from '@/ui/overlays/modalRegistry'

export function start(): void {
  autorun(() => {
    core.betslip.offersFullCovers = !Globals.Features('betslip.new') && Globals.Features('betslip.fullCoverBets')
  })
  registerModal(
    'bookingCode',
    () => bookingCodeStore.code !== '',
    async () => (await import('./bookingCode/BookingCodeModal')).BookingCodeModal,
  )
  onLogout.add(bookingCodeStore.forget)
}
