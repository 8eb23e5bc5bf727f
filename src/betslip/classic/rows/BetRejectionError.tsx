/*
 * Shows the reason for a bet's rejection as a pressable notice under its row. The text comes from
 * `warningOf`, and being an observer the notice follows the bet's rejection as it changes. The
 * press calls the slip's core, which holds the rejections, so no state is kept here.
 */
import { observer } from 'mobx-react-lite'
import { errorBackground, Notice } from '@/betslip/classic/Notice'
import { core, type Bet } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedTriangle, ThemedView } from '@/ui/theme/themed'
import { warningOf } from './warningOf'

/** Why the bet was rejected, pointing up at its row. A press hides the warnings of all rows. */
export const BetRejectionError = observer(function BetRejectionError({ bet }: { bet: Bet | undefined }) {
  const message = warningOf(bet?.rejection)
  // The text is empty for a missing bet, a bet without a rejection and a reason that has no
  // warning of its own here.
  if (!message) return null
  return (
    <ThemedView>
      <ThemedTriangle size={12} color={errorBackground} style={styles.pointer} />
      <ThemedButton
        accessibilityLabel={message}
        hitSlop={{ top: 3, bottom: 3 }}
        onPress={core.betslip.forgetRejections}
      >
        <Notice kind="error">{message}</Notice>
      </ThemedButton>
    </ThemedView>
  )
})

const styles = createStyle({ pointer: { position: 'absolute', top: -9, alignSelf: 'center' } })
