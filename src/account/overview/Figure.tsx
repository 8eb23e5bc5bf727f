/*
 * Shows one amount, formatted as money here, with a label that the caller has already translated;
 * the highlight changes nothing but the amount's colour.
 */
import { formatMoney } from '@/core/money'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/** An amount above its label. Several share a row evenly. */
export function Figure({ label, amount, isHighlighted }: { label: string; amount: string; isHighlighted?: boolean }) {
  return (
    <ThemedView style={styles.figure}>
      <ThemedText style={[styles.amount, isHighlighted && styles.highlight]}>{formatMoney(amount)}</ThemedText>
      <ThemedText style={styles.label}>{label}</ThemedText>
    </ThemedView>
  )
}

/**
 * `flex: 1` makes the widths in a row independent of the text: two figures get half each.
 */
const styles = createStyle({
  figure: { flex: 1, alignItems: 'center' },
  amount: { fontSize: 20, lineHeight: 26, fontWeight: '700' },
  highlight: { color: '@goldText' },
  label: { fontSize: 12, lineHeight: 16, color: '@light2' },
})
