/*
 * Shows the booking code and the selections that the store kept when the slip was saved. The store
 * alone decides whether the dialog is open: a saved code opens it, and closing it empties the code
 * again. Nothing is held in the component.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { bookingCodeStore } from '@/betslip/bookingCodeStore'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'

/** The code of the slip that was just saved, with its selections. */
export const BookingCodeModal = observer(function BookingCodeModal() {
  // Closing does more than hide the dialog: `close` also clears the slip, so it must not be used
  // just to put the code out of sight. The store binds its methods, which is why it can be taken
  // off the object here.
  const { code, selections, close } = bookingCodeStore
  return (
    <ModalBase isOpen={code !== ''} title="Booking Code" onClose={close}>
      <ThemedScrollView>
        <ThemedText selectable style={styles.code}>
          {code}
        </ThemedText>
        <ThemedText style={styles.hint}>{Globals.translate('betslip.booking_code.hint')}</ThemedText>
        {selections.map(({ selection, event, date }, position) => (
          <ThemedView key={position} style={styles.row}>
            <ThemedText style={styles.selection}>{selection}</ThemedText>
            <ThemedText style={styles.detail}>{event}</ThemedText>
            <ThemedText style={styles.detail}>{date}</ThemedText>
          </ThemedView>
        ))}
      </ThemedScrollView>
    </ModalBase>
  )
})

const styles = createStyle({
  code: { marginTop: 24, fontSize: 28, lineHeight: 34, fontWeight: '700', letterSpacing: 2, textAlign: 'center' },
  hint: { margin: 16, fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
  row: { marginHorizontal: 8, marginBottom: 8, padding: 12, borderRadius: 6, backgroundColor: '@dark1' },
  selection: { fontSize: 15, lineHeight: 20, fontWeight: '700' },
  detail: { fontSize: 12, lineHeight: 17, color: '@light2' },
})
