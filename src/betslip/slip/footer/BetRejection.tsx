/*
 * Shows the bet's rejection reason next to an alert icon, and nothing at all without one.
 */
import { observer } from 'mobx-react-lite'
import type { Bet } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'

/** Why this bet was last rejected. Cleared as soon as the bet changes. */
export const BetRejection = observer(function BetRejection({ bet }: { bet: Bet }) {
  if (!bet.rejectionReason) return null
  return (
    <ThemedView style={styles.row}>
      <ThemedEntypoIcon name="alert" size={14} style={styles.icon} />
      <ThemedText style={styles.text}>{bet.rejectionReason}</ThemedText>
    </ThemedView>
  )
})

/**
 * The text may shrink, so a long reason wraps beside the icon rather than running out of the row.
 */
const styles = createStyle({
  row: { flexDirection: 'row', gap: 6 },
  icon: { marginTop: 1, color: '@down' },
  text: { flexShrink: 1, fontSize: 12, lineHeight: 16, color: '@down' },
})
