import { formatAmount } from '@/core/money'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { BonusSummary } from './bonusSummary'

/** How much of a bonus has been earned. Nothing shows before the first step. */
export function BonusProgressBar({ entitlement: progress }: { entitlement: BonusSummary['progress'] }) {
  if (!progress?.completionPercent) return null
  return (
    <ThemedView style={styles.block}>
      <PercentBar percent={progress.completionPercent} label="Progress" />
      <ThemedView style={styles.ends}>
        <ThemedText style={styles.text}>{formatAmount(progress.bonusCompletion)}</ThemedText>
        <ThemedText style={styles.text}>{formatAmount(progress.depositGoal)}</ThemedText>
      </ThemedView>
    </ThemedView>
  )
}

/** The text may pass 100%; the fill stops at the end of the track. */
export function PercentBar({ percent, label }: { percent: number; label: string }) {
  const filled = Math.min(100, Math.max(0, percent || 0))
  return (
    <ThemedView style={styles.bar}>
      <ThemedView role="progressbar" aria-label={label} aria-valuenow={filled} style={styles.track}>
        <ThemedView style={[styles.fill, { width: `${filled}%` }]} />
      </ThemedView>
      <ThemedText style={styles.text}>{formatAmount(percent)}%</ThemedText>
    </ThemedView>
  )
}

const styles = createStyle({
  block: { gap: 4 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  track: {
    flex: 1,
    height: 8,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: '@accountPromotionsProgressBarBackground',
  },
  fill: { height: '100%', backgroundColor: '@accountPromotionsProgressBarFilledBackground' },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  text: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@accountPromotionsProgressBarText' },
})
