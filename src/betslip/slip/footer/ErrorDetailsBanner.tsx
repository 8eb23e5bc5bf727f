/*
 * Shows one message at a time, with a button for a remedy where there is one and a button to close
 * it. The store's own messages come first and are closed through the store. Without them, a
 * message worked out from the changed legs shows. It would come back on each render while the legs
 * stay as they are, so closing it stores its text here.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { openRegistration } from '@/base/webToAppRoute'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { heldPress } from '@/betslip/slip/heldPress'
import { withOpacity } from '@/betslip/slip/shades'
import { core } from '@/core'
import { legName } from '@/core/betslip/legName'
import { registrationProgress, UNVERIFIED_STATUS } from '@/session/account/registrationProgress'
import { verifyIdentity } from '@/session/sessionHooks'
import { IconButton } from '@/ui/controls/IconButton'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'

/** The message about staked selections that have changed. */
function legsText(): string {
  // The sets drop repeats of a selection: [A, A] gives the message that names A, [A, B] the plural
  // one. Suspended legs come before moved ones, and with neither the result is an empty string.
  const { goneLegs, movedLegs } = core.betslip
  const [first, second] = new Set(goneLegs)
  if (second) return Globals.translate('betslip.selections_suspended')
  if (first) return Globals.translate('betslip.selection_suspended', '', { name: legName(first) })
  const names = [...new Set(movedLegs)].map(legName).join(', ')
  return names && Globals.translate('betslip.line_moved', '', { names })
}

/** What the customer can do about the server's reason. */
function remedy(): { label: string; open: () => void } | undefined {
  const { lacksFunds, rejectionCode } = core.betslip
  if (lacksFunds) return { label: Globals.translate('generic.deposit'), open: () => Globals.navigate('DEPOSIT_VIEW') }
  // Past this point the account isn't registered: open registration steps come first, then the
  // identity check, and that only for the unverified status.
  if (rejectionCode !== 'NOT_REGISTERED_ACCOUNT') return undefined
  if (registrationProgress.awaitsSteps)
    return { label: Globals.translate('registration.continue'), open: () => openRegistration() }
  if (registrationProgress.registrationStatus !== UNVERIFIED_STATUS) return undefined
  return { label: registrationProgress.verifyText, open: verifyIdentity }
}

/** Why the bets were not placed, or can't be. */
export const ErrorDetailsBanner = observer(function ErrorDetailsBanner() {
  const [closedText, setClosedText] = useState('')
  const { rejectionReason, warningMessage, clearErrors } = core.betslip
  const legs = legsText()
  // Once no leg has a message the closed text is forgotten, so the same message can show again
  // later. React allows a component to set its own state while rendering; the check on closedText
  // keeps it from looping.
  if (!legs && closedText) setClosedText('')
  const message = [rejectionReason, warningMessage].filter(Boolean).join(' ')
  // With "X" closed, the banner stays hidden while legsText gives "X" and returns when that turns
  // into "Y".
  const text = message || (legs === closedText ? '' : legs)
  if (!text) return null
  // With a message, a warning text decides the look, even next to a rejection reason; without one,
  // moved legs do.
  const isWarning = message ? warningMessage !== '' : core.betslip.movedLegs.length > 0
  const way = remedy()
  const ink = isWarning ? colors.common.black : colors.common.white
  return (
    <LiveRegion {...heldPress} urgent says={text} style={[styles.banner, isWarning ? styles.warning : styles.error]}>
      <ThemedText style={[styles.text, { color: ink }]}>{text}</ThemedText>
      {way && (
        <ThemedButton
          onPress={() => {
            // The call toggles, so without the check it would open a closed slip.
            if (core.betslip.isOpen) core.betslip.onToggleBetslip()
            way.open()
          }}
          style={styles.remedy}
        >
          <ThemedText style={styles.remedyText}>{way.label}</ThemedText>
        </ThemedButton>
      )}
      <IconButton
        icon="close-circle"
        label={Globals.translate('betslip.close_message')}
        size={20}
        color={ink}
        hitSlop={{ top: 4, bottom: 4 }}
        onPress={message ? clearErrors : () => setClosedText(legs)}
        style={styles.close}
      />
    </LiveRegion>
  )
})

const styles = createStyle({
  banner: { paddingVertical: 10, paddingLeft: 12, flexDirection: 'row', alignItems: 'center', borderTopWidth: 2 },
  error: { borderTopColor: '#9a0e0e', backgroundColor: withOpacity('#9a0e0e', 0.9) },
  warning: { borderTopColor: '#ff8c00', backgroundColor: withOpacity('#ff8c00', 0.9) },
  text: { flex: 1, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  remedy: { minHeight: 44, marginLeft: 8, justifyContent: 'center' },
  remedyText: { fontSize: 14, lineHeight: 18, fontWeight: '700', textDecorationLine: 'underline', color: '@white' },
  close: { height: 36 },
})
