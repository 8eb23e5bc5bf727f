/*
 * Draws the slip's number pad and sends its presses to customKeypadStore, which knows the field
 * being edited. Digits, the point and backspace go through onPress and preset amounts through
 * onAddPress, while Done, the back key and a press between the keys end in close. The window's
 * size picks the layout: the height of the keys, four rows or two, and whether the totals stand
 * below the keys, beside them or nowhere. No amount is held here.
 */
import { useEffect } from 'react'
import { useWindowDimensions } from 'react-native'
import { Globals } from '@/base/Globals'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { BetslipSummaryFooter } from '@/betslip/slip/footer/BetslipSummaryFooter'
import { ErrorDetailsBanner } from '@/betslip/slip/footer/ErrorDetailsBanner'
import { pressArea } from '@/betslip/slip/heldPress'
import { formatMoney } from '@/core/money'
import { addBackKeyHandler } from '@/platform/input/backKey'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { backspace, customKeypadStore } from './customKeypadStore'

const presets = [20, 50, 100]
/** Below this window height the keys shrink to leave room for the bet. */
const shortWindow = 700
/**
 * Spreading splits the text into characters, so backspace has to be a single one to get a key of
 * its own. The first characters of the rows must differ, since they serve as React keys.
 */
const keys = ['123', '456', '789', `.0${backspace}`].map((row) => [...row])
/** Landscape and zoomed windows get two rows of keys, with the totals beside them where there is room. */
const flatWindow = 560
const wideWindow = 560
/**
 * Both rows have six keys, so that the columns line up.
 */
const flatKeys = ['123456', `7890.${backspace}`].map((row) => [...row])

/** The field keeps the focus while keys are pressed, so that a keyboard can continue where the keypad stopped. */
const keepFocus = { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() }

/**
 * True is React Native's sign that a back press was handled; as a press handler, the result
 * doesn't matter.
 */
const close = () => {
  customKeypadStore.onClose()
  return true
}

/** Writes to the field that was pressed last. */
export function CustomKeypad({ hidePredefined }: { hidePredefined?: boolean }) {
  // The handler reads nothing from props or state, so the one registered at mount stays valid.
  useEffect(() => addBackKeyHandler(close), [])
  const { width, height } = useWindowDimensions()
  // A flat window is also short, as 560 is below 700. At 844 by 390 there are two rows of 38-high
  // keys with the totals beside them; at 500 by 400 the totals are left out; at 400 by 650 four
  // rows of short keys stand above the totals.
  const isShort = height < shortWindow
  const isFlat = height < flatWindow
  const isSideBySide = isFlat && width >= wideWindow
  // Shown in one of two places: among the presets when the window is flat and has them, otherwise
  // above the keys. Among the presets its height of 38 matches theirs, which are shortened then.
  const done = (
    <ThemedButton hitSlop={{ top: 6, bottom: 6 }} onPress={close} style={[styles.done, isFlat && styles.flatDone]}>
      <ThemedText style={styles.doneText}>{Globals.translate('betslip.done')}</ThemedText>
    </ThemedButton>
  )
  return (
    <ThemedView {...keepFocus}>
      {/* Above the keys: a message that appears during typing must not move them. */}
      <ErrorDetailsBanner />
      <ThemedView style={isSideBySide && styles.sideBySide}>
        <ThemedButton {...pressArea} onPress={close} style={[styles.panel, isSideBySide && styles.keysColumn]}>
          {(!isFlat || hidePredefined) && done}
          {!hidePredefined && (
            <ThemedView style={styles.presets}>
              {presets.map((amount) => (
                <ThemedButton
                  key={amount}
                  onPress={() => customKeypadStore.onAddPress(amount)}
                  style={[styles.key, styles.preset, isShort && styles.shortKey]}
                >
                  <ThemedText style={styles.presetText}>{`+${formatMoney(amount, { trimCents: true })}`}</ThemedText>
                </ThemedButton>
              ))}
              {isFlat && done}
            </ThemedView>
          )}
          {(isFlat ? flatKeys : keys).map((row) => (
            <ThemedView key={row[0]} style={styles.row}>
              {row.map((key) => (
                <Key key={key} value={key} isShort={isShort} />
              ))}
            </ThemedView>
          ))}
        </ThemedButton>
        {(isSideBySide || !isFlat) && (
          <ThemedView style={isSideBySide && styles.totalsColumn}>
            <BetslipSummaryFooter isBelowKeys isShort={isShort} />
          </ThemedView>
        )}
      </ThemedView>
    </ThemedView>
  )
}

/**
 * An icon has no text to read out, so backspace gets a translated label; the other keys are
 * announced as their own character.
 */
function Key({ value, isShort }: { value: string; isShort: boolean }) {
  const isBackspace = value === backspace
  return (
    <ThemedButton
      accessibilityLabel={isBackspace ? Globals.translate('betslip.delete_digit') : value}
      onPress={() => customKeypadStore.onPress(value)}
      style={[styles.key, (isBackspace || value === '.') && styles.special, isShort && styles.shortKey]}
    >
      {isBackspace ? (
        <ThemedEntypoIcon name="backspace" size={28} color={colors.common.white} />
      ) : (
        <ThemedText style={styles.digit}>{value}</ThemedText>
      )}
    </ThemedButton>
  )
}

const { b1 } = colors.brands

/**
 * Later entries in a style array win, so shortKey must come after key and preset: it brings both
 * 48 and 44 down to 38.
 */
const styles = createStyle({
  panel: {
    padding: 8,
    gap: 6,
    borderTopWidth: 1,
    borderTopColor: b1,
    backgroundColor: colors.bg1,
  },
  done: {
    width: 72,
    height: 32,
    marginBottom: 6,
    alignSelf: 'flex-end',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: b1,
  },
  flatDone: { height: 38, marginBottom: 0 },
  sideBySide: { flexDirection: 'row' },
  keysColumn: { flex: 3 },
  totalsColumn: { flex: 2, backgroundColor: colors.bg2 },
  doneText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.primaryInverted },
  presets: { marginBottom: 2, flexDirection: 'row', gap: 8 },
  row: { flexDirection: 'row', gap: 6 },
  key: {
    flex: 1,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: colors.bg3,
  },
  shortKey: { height: 38 },
  preset: { height: 44, backgroundColor: b1 },
  presetText: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: colors.text.primaryInverted },
  special: { backgroundColor: '#222222' },
  digit: { fontSize: 22, lineHeight: 28, fontWeight: '600', color: colors.common.white },
})
