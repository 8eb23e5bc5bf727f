/*
 * Gives keyboard users a shortcut past the page: a button that comes into view while it has the
 * focus and, on a press, hands the focus to the button that opens the slip.
 */
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'
import { openerId } from './ClosedBetslipTab'

/** The first stop of the Tab key, out of sight until then: hundreds of prices lie before the slip. */
export function SkipToBetslip() {
  const [isFocused, setIsFocused] = useState(false)
  // The open slip doesn't render the opener, and then a press does nothing.
  return (
    <ThemedButton
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
      onPress={() => document.getElementById(openerId)?.focus()}
      style={[styles.button, !isFocused && styles.hidden]}
    >
      <ThemedText style={styles.text}>{Globals.translate('betslip.skip_to')}</ThemedText>
    </ThemedButton>
  )
}

/**
 * Hidden by position, since an element that isn't displayed can't take the focus. At -60 and 44
 * high, it ends 16 above the edge.
 */
const styles = createStyle({
  button: {
    position: 'absolute',
    top: 6,
    left: 12,
    zIndex: 2,
    height: 44,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@bc1',
  },
  hidden: { top: -60 },
  text: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: 'black' },
})
