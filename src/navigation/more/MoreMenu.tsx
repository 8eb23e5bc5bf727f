/*
 * Shows a modal with text fields bound to a shared store: each displays a store value and writes
 * changes back through a store method. The text therefore outlives the closing of the modal.
 */
import { observer } from 'mobx-react-lite'
import { session } from '@/core/session'
import { TextField } from '@/ui/controls/fields/TextField'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { createStyle } from '@/ui/theme/resolveStyle'
import { moreMenuStore as store } from './moreMenuStore'

export const MoreMenu = observer(function MoreMenu() {
  // The close handler is the store's toggle, so it has to run once for each closing; a second call
  // would open the menu again.
  return (
    <ModalBase title="More" isDark isOpen={store.isMenuVisible} onClose={store.setMenuState}>
      <TextField
        {...field('Betslip Checker', 16)}
        value={store.betslipSearchSearchTextValue}
        onChangeText={store.updateBetSlipSearchText}
      />
      <TextField
        {...field('Booking Code', 4)}
        value={store.bookingCodeSearchTextValue}
        onChangeText={store.updateBookingCodeSearchText}
      />
      {session.isLoggedIn && (
        <TextField
          {...field('Reprint Ticket', 16)}
          value={store.ticketReprintTextValue}
          onChangeText={store.updateTicketReprintSearchText}
        />
      )}
    </ModalBase>
  )
})

/**
 * Called only during a render, when the module has been evaluated, so it can stand below the
 * component.
 */
const field = (placeholder: string, maxLength: number) => ({
  placeholder,
  maxLength,
  autoCorrect: false,
  style: styles.row,
})

const styles = createStyle({ row: { padding: 12, borderBottomWidth: 1, borderBottomColor: '@dark4' } })
