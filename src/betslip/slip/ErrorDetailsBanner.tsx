/*
 * Shows one message at a time in an alert bar with a close button: the rejection reason, else the
 * warning, else a text on suspended selections. The first two are kept in the betslip store and
 * cleared there. The suspension text is worked out anew on each render, so closing it is
 * remembered here, as the text that was closed.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '../../base/Globals'
import { core } from '../../core'
import { createStyle } from '../../ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '../../ui/themed'
import { betslipPackageColors as colors } from './betslipPackageColors'
import { legName } from './legName'
import { withOpacity } from './shades'

/** Which staked selections are suspended, in words. */
function suspensionText(): string {
  const { goneLegs } = core.betslip
  // The set drops repeats, so one leg listed twice still gets the singular text with its name; two
  // different legs get the plural one.
  const [first, second] = new Set(goneLegs)
  if (!first) return ''
  if (second) return Globals.translate('betslip.selections_suspended')
  return Globals.translate('betslip.selection_suspended', '', { name: legName(first) })
}

/** Why the bets were not placed, or can't be. */
export const ErrorDetailsBanner = observer(function ErrorDetailsBanner() {
  const [closedText, setClosedText] = useState('')
  const { rejectionReason, warningMessage, clearErrors } = core.betslip
  const suspension = suspensionText()
  // Once nothing is suspended the closed text is forgotten, so the same selection shows the bar
  // again at its next suspension. The check of `closedText` keeps this update during render from
  // looping.
  if (!suspension && closedText) setClosedText('')
  const told = rejectionReason || warningMessage
  // A closed text stays hidden while the wording is the same. Going from one suspended selection
  // to two changes it and brings the bar back; going from two to three doesn't.
  const text = told || (suspension === closedText ? '' : suspension)
  if (!text) return null
  const ink = warningMessage ? colors.common.black : colors.common.white
  return (
    <ThemedView accessibilityRole="alert" style={[styles.banner, warningMessage ? styles.warning : styles.error]}>
      <ThemedText style={[styles.text, { color: ink }]}>{text}</ThemedText>
      <ThemedButton
        accessibilityLabel={Globals.translate('betslip.close_message')}
        hitSlop={10}
        onPress={told ? clearErrors : () => setClosedText(suspension)}
        style={styles.close}
      >
        <ThemedEntypoIcon name="close-circle" size={20} color={ink} />
      </ThemedButton>
    </ThemedView>
  )
})

const styles = createStyle({
  banner: { paddingVertical: 10, paddingLeft: 12, flexDirection: 'row', alignItems: 'center', borderTopWidth: 2 },
  error: { borderTopColor: '#9a0e0e', backgroundColor: withOpacity('#9a0e0e', 0.9) },
  warning: { borderTopColor: '#ff8c00', backgroundColor: withOpacity('#ff8c00', 0.9) },
  text: { flex: 1, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  close: { width: 44, minHeight: 36, alignItems: 'center', justifyContent: 'center' },
})
