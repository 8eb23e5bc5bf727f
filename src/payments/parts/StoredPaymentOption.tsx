import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'

/** A radio row for a saved card or account. */
export function StoredPaymentOption(props: { label: string; selected: boolean; onPress: () => void }) {
  const { label, selected, onPress } = props
  return (
    <ThemedButton accessibilityRole="radio" aria-checked={selected} onPress={onPress} style={styles.row}>
      <ThemedView style={[styles.circle, selected && styles.selectedCircle]}>
        {selected && <ThemedView style={styles.dot} />}
      </ThemedView>
      <ThemedText numberOfLines={1} style={styles.label}>
        {label}
      </ThemedText>
    </ThemedButton>
  )
}

const styles = createStyle({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  circle: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    borderWidth: 2,
    borderColor: '@dark7',
  },
  selectedCircle: { borderColor: '@bc1' },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '@bc1' },
  label: { flex: 1, fontSize: 14, lineHeight: 20 },
})
