import { RadioMark } from '@/ui/controls/RadioMark'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'

/** A radio row for a saved card or account. */
export function StoredPaymentOption(props: { label: string; selected: boolean; onPress: () => void }) {
  const { label, selected, onPress } = props
  return (
    <ThemedButton accessibilityRole="radio" aria-checked={selected} onPress={onPress} style={styles.row}>
      <RadioMark checked={selected} color={selected ? '@bc1' : '@dark7'} />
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
  label: { flex: 1, fontSize: 14, lineHeight: 20 },
})
