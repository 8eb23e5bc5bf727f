import { Switch } from '@/ui/controls/Switch'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

export interface SwitchItem {
  label: string
  subLabel?: string
  value: boolean
  onValueChange: (value: boolean) => void
  disabled?: boolean
}

/** A setting with its switch at the right. It belongs to no form. */
export function SwitchRow({ item: { label, subLabel, ...control } }: { item: SwitchItem }) {
  return (
    <ThemedView style={switchRowStyles.container}>
      <ThemedView style={switchRowStyles.flex}>
        <ThemedText style={switchRowStyles.switchLabel}>{label}</ThemedText>
        {subLabel ? <ThemedText style={switchRowStyles.switchSubLabel}>{subLabel}</ThemedText> : null}
      </ThemedView>
      <Switch accessibilityLabel={label} {...control} />
    </ThemedView>
  )
}

/** Also for rows of other kinds in the same list. */
export const switchRowStyles = createStyle({
  container: { minHeight: 46, paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 12 },
  flex: { flex: 1 },
  switchLabel: { fontSize: 14, lineHeight: 20 },
  switchSubLabel: { fontSize: 12, lineHeight: 16, color: '@light2' },
})
