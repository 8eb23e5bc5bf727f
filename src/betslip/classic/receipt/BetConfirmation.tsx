/*
 * Draws what placeBetStore holds after a placement: a title with the number of accepted bets, an
 * optional note, and a ReceiptBetItem for each bet. Closing hands over to onContinueBetting. The
 * optional wheel from receiptWheel can add a popup on top.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { receiptWheel } from '@/betslip/classic/classicSlots'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { Notice } from '@/betslip/classic/Notice'
import { onContinueBetting } from '@/betslip/modal/onContinueBetting'
import { placeBetStore } from '@/betslip/placeBetStore'
import { CloseButton } from '@/ui/controls/IconButton'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { ReceiptBetItem } from './ReceiptBetItem'

/** The receipt inside the modal, in layout v2. */
export const BetConfirmation = observer(function BetConfirmation() {
  const { successBets: acceptedBets, receiptNote } = placeBetStore
  const { bottom } = useModalInsets()
  const num = acceptedBets.length
  // A lone bet scrolls its own legs inside ReceiptBetItem, so the list around it is a plain view;
  // several bets use plain leg views and scroll here. Both files must follow the same flag, or
  // scrolls would be nested or missing.
  const isOneBetOnly = num === 1
  const List = isOneBetOnly ? ThemedView : ThemedScrollView
  // The slot can be empty, and then no popup is drawn. The capital letter lets JSX treat the value
  // as a component.
  const WinPopup = receiptWheel()?.WinPopup
  // The bottom inset is added as padding so that the last content stays clear of the screen edge.
  return (
    <ThemedView style={[styles.receipt, { paddingBottom: bottom }]}>
      <ThemedView style={styles.header}>
        <ThemedText accessibilityRole="header" style={styles.title}>
          {Globals.translate(num > 1 ? 'betslip.num_bet_placed_plural' : 'betslip.num_bet_placed', '', { num })}
        </ThemedText>
        <CloseButton style={styles.close} onPress={onContinueBetting} />
      </ThemedView>
      {receiptNote !== '' && <Notice icon="warning">{receiptNote}</Notice>}
      <List style={classicStyles.fill}>
        {acceptedBets.map((bet) => (
          <ReceiptBetItem key={bet.betId} bet={bet} isOneBetOnly={isOneBetOnly} />
        ))}
      </List>
      {WinPopup && <WinPopup />}
    </ThemedView>
  )
})

const styles = createStyle({
  receipt: { flex: 1, backgroundColor: '@betslipModalViewPickerBackground' },
  header: {
    height: 50,
    paddingLeft: 12,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@betslipModalHeaderBackground',
  },
  title: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '700', color: '@white' },
  close: { width: 50, height: 50 },
})
