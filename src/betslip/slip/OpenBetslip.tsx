/*
 * Stacks the open slip from top to bottom: the header buttons, the list of bets, the keypad or the
 * totals, and a strip along the lower edge. The keypad store decides between keypad and totals,
 * and the window height decides whether the totals stay fixed or scroll as the list's footer. A
 * press in the upper part that no inner control takes closes the keypad.
 */
import { observer } from 'mobx-react-lite'
import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Globals } from '@/base/Globals'
import { slipLock } from '@/betslip/slipLock'
import { core } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { betslipPackageColors as colors } from './betslipPackageColors'
import { BetslipSummaryFooter } from './footer/BetslipSummaryFooter'
import { pressArea } from './heldPress'
import { SlipList } from './SlipList'
import { CustomKeypad } from './stake/CustomKeypad'
import { customKeypadStore } from './stake/customKeypadStore'

/**
 * Compared with the window height: at 500 the totals stay fixed, at 499 they scroll with the bets.
 */
const lowWindow = 500

/** The open slip: its bets, then the totals or the keypad. */
export const OpenBetslip = observer(function OpenBetslip({ canClose }: { canClose: boolean }) {
  // Both are handed on as bare functions, so they have to work without being called on the store.
  const { clear, onToggleBetslip } = core.betslip
  // Applies to the clear button alone; the slip can still be closed while locked.
  const lock = slipLock()
  // Used as a minimum height, which wins over a smaller `height`: an inset of 34 stretches the
  // strip from 30 to 34, while an inset of 0 leaves it at 30, or at 8 in a low window.
  const { bottom } = useSafeAreaInsets()
  // The totals would leave no room for the bets, so they scroll with them.
  const isLow = useWindowDimensions().height < lowWindow
  // The totals are drawn in one place at most: in the list when the window is low, below it
  // otherwise, and nowhere while the keypad is visible. The two conditions must stay
  // complementary, or the totals would show twice or not at all.
  return (
    <ThemedView style={styles.slip}>
      <ThemedButton {...pressArea} onPress={customKeypadStore.onClose} style={styles.bets}>
        <ThemedView style={styles.header}>
          <ThemedButton disabled={lock.disabled} onPress={clear} style={[styles.button, styles.clear, lock.look]}>
            <ThemedEntypoIcon name="trash" size={16} color={colors.text.primary} />
            <ThemedText style={styles.buttonText}>{Globals.translate('betslip.clear_all')}</ThemedText>
          </ThemedButton>
          {canClose && (
            <ThemedButton onPress={onToggleBetslip} style={[styles.button, styles.close]}>
              <ThemedText style={styles.buttonText}>{Globals.translate('forms.close')}</ThemedText>
              <ThemedEntypoIcon name="chevron-down" size={24} color={colors.text.primary} />
            </ThemedButton>
          )}
        </ThemedView>
        <SlipList footer={isLow && !customKeypadStore.isVisible && <BetslipSummaryFooter />} />
      </ThemedButton>
      {customKeypadStore.isVisible ? <CustomKeypad /> : !isLow && <BetslipSummaryFooter />}
      <ThemedView style={[styles.bottom, isLow && styles.lowBottom, { minHeight: bottom }]} />
    </ThemedView>
  )
})

/**
 * `minHeight: 0` lets the bets shrink below their content, so the list scrolls instead of pushing
 * the totals out. `overflow` clips the children to the rounded corners.
 */
const styles = createStyle({
  slip: {
    flex: 1,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: colors.bg1,
    overflow: 'hidden',
  },
  bets: { flex: 1, minHeight: 0 },
  header: { height: 44, flexDirection: 'row', justifyContent: 'space-between' },
  button: { flexDirection: 'row', alignItems: 'center' },
  clear: { paddingHorizontal: 13, gap: 7 },
  close: { paddingHorizontal: 10, gap: 4 },
  buttonText: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.text.primary },
  /** Grows to clear the home indicator or Android's button bar. */
  bottom: { height: 30, backgroundColor: colors.bg2 },
  lowBottom: { height: 8 },
})
