/*
 * Keeps a bet's content mounted and lays a notice over it while its selection is gone. The content
 * is then closed to input and to screen readers, so the overlay needs a remove button of its own,
 * outside the blocked view. That button and one in the content test the same isGone with opposite
 * flags, so they don't show together.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { shades, withOpacity } from '@/betslip/slip/shades'
import type { SelectionNode } from '@/core'
import { isGone } from '@/core/betslip/betslip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { RemoveButton } from './RemoveButton'

interface SuspendedOverlayProps {
  selection: SelectionNode
  /**
   * Reverses the overlay's row: the button goes to the left, the empty side to the right.
   */
  closeOnLeft?: boolean
  children: ReactNode
}

/** Covers a bet that is currently unavailable; it can only be removed. */
export const SuspendedOverlay = observer(function SuspendedOverlay(props: SuspendedOverlayProps) {
  const { selection, closeOnLeft, children } = props
  const isSuspended = isGone(selection)
  // The ref function is new on each render, so React calls it again and inert follows isSuspended;
  // the null call on detaching is skipped. Inert is for the browser, and the three properties
  // after it hide the content from screen readers on the web, iOS and Android.
  return (
    <ThemedView>
      <ThemedView
        ref={(content) => void (content && Object.assign(content, { inert: isSuspended }))}
        aria-hidden={isSuspended}
        accessibilityElementsHidden={isSuspended}
        importantForAccessibility={isSuspended ? 'no-hide-descendants' : 'auto'}
      >
        {children}
      </ThemedView>
      {isSuspended && (
        <ThemedView style={[styles.overlay, closeOnLeft && styles.closeOnLeft]}>
          <ThemedView style={styles.side} />
          <ThemedView
            accessible
            accessibilityLabel={`${selection.name}, ${Globals.translate('generic.suspended')}`}
            style={styles.notice}
          >
            <ThemedEntypoIcon name="lock" size={16} color={colors.text.primary} />
            <ThemedText style={styles.text}>{Globals.translate('generic.suspended')}</ThemedText>
          </ThemedView>
          <RemoveButton selection={selection} onOverlay />
        </ThemedView>
      )}
    </ThemedView>
  )
})

/**
 * The side is as wide as the button may get, which keeps the notice in the middle.
 */
const styles = createStyle({
  overlay: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: withOpacity(colors.common.red, 0.5),
    backgroundColor: shades.suspended,
  },
  closeOnLeft: { flexDirection: 'row-reverse' },
  side: { width: 44 },
  notice: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '700', letterSpacing: 0.4, color: colors.text.primary },
})
