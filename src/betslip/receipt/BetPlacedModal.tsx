/*
 * Shows the accepted bets in a modal with a title, an optional note, a scrolling list of cards and
 * a close button. Visibility comes from betslipStore, while the contents and the close action come
 * from placeBetStore. The component observes both, so a change in either can render it again.
 */
import { observer } from 'mobx-react-lite'
import { ScrollView } from 'react-native'
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { placeBetStore } from '@/betslip/placeBetStore'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { PlacedBetCard } from './PlacedBetCard'

/** The receipt: every bet that the server accepted. */
export const BetPlacedModal = observer(function BetPlacedModal() {
  // These reads happen during render, which is what lets the observer track them. closeReceipt is
  // passed on as a bare callback, both to the button and to the modal's own close request, so it
  // has to work without its store as receiver.
  const { placedBet, successBets, receiptNote, closeReceipt } = placeBetStore
  const { top, bottom } = useModalInsets()
  // The note takes no space when it is empty. Cards are keyed by betId, so two bets in successBets
  // must not share one.
  return (
    <ModalLayer
      visible={betslipStore.showBetPlacedModal}
      animationType="none"
      accessibilityLabel={placedBet}
      onRequestClose={closeReceipt}
    >
      <ThemedView style={[styles.window, { paddingTop: top + 26, paddingBottom: bottom }]}>
        <ThemedView style={styles.title}>
          <ThemedView style={styles.tick}>
            <ThemedEntypoIcon name="check" size={18} color="black" />
          </ThemedView>
          <ThemedText accessibilityRole="header" aria-level={1} style={styles.titleText}>
            {placedBet}
          </ThemedText>
        </ThemedView>
        {receiptNote ? (
          <LiveRegion urgent says={receiptNote}>
            <ThemedText style={styles.note}>{receiptNote}</ThemedText>
          </LiveRegion>
        ) : null}
        <ThemedView style={styles.bets}>
          <ScrollView contentContainerStyle={{ paddingHorizontal: 8, paddingBottom: 30, gap: 30 }}>
            {successBets.map((bet) => (
              <PlacedBetCard key={bet.betId} bet={bet} />
            ))}
          </ScrollView>
          <ThemedView style={[styles.fade, fade]} />
        </ThemedView>
        <ThemedButton
          hitSlop={{ top: 2, bottom: 2 }}
          onPress={closeReceipt}
          style={[styles.close, Variables.BetPlacedModal.closeButton]}
        >
          <ThemedText numberOfLines={1} style={styles.closeText}>
            {Globals.translate('forms.close')}
          </ThemedText>
        </ThemedButton>
      </ThemedView>
    </ModalLayer>
  )
})

/** Hints that the list continues below. */
const fade = gradient('linear-gradient(rgba(0, 0, 0, 0), black)')

/**
 * The tick is a circle because its radius of 13 is half of 26. The list asks for 550 but may
 * shrink, which leaves room for the close button on a low screen. The fade lies over the list's
 * last 32 units and lets touches through to it; the content's bottom padding of 30 lets the last
 * card scroll almost clear of it.
 */
const styles = createStyle({
  window: { flex: 1, alignItems: 'center', backgroundColor: '@black' },
  title: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  tick: {
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: '@bc1',
  },
  titleText: { fontSize: 20, lineHeight: 26, fontWeight: '700', color: '@white' },
  note: { marginTop: 12, paddingHorizontal: 20, fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@goldText' },
  bets: { flexShrink: 1, width: '100%', height: 550, marginTop: 22 },
  fade: { position: 'absolute', right: 0, bottom: 0, left: 0, height: 32, pointerEvents: 'none' },
  close: {
    width: '70%',
    height: 40,
    marginVertical: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '@betslipModalFooterBetButtonContainer',
  },
  closeText: { fontSize: 16, lineHeight: 20, fontWeight: '700', color: '@betslipModalFooterBetButtonText' },
})
