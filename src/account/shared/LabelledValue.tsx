/*
 * Renders a label and its value as one row. The caller's style reaches the value alone and comes
 * last there, so it can override the colour or weight.
 */
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

/** A line with its label at the left and its value at the right. */
export function LabelledValue({ label, value, style }: { label: string; value: string; style?: ThemedStyleProp }) {
  return (
    <ThemedView style={styles.line}>
      <ThemedText style={styles.label}>{label}</ThemedText>
      <ThemedText style={[styles.value, style]}>{value}</ThemedText>
    </ThemedView>
  )
}

/**
 * flexShrink lets a long value wrap inside the row instead of running past its edge.
 */
const styles = createStyle({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8, paddingVertical: 4 },
  label: { fontSize: 12, lineHeight: 18, color: '@light2' },
  value: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '600', textAlign: 'right' },
})
