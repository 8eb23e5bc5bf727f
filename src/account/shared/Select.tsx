/*
 * Puts a label above the app's picker, for pages that need a choice without a form. It keeps no
 * state of its own: the caller passes the value and has to store what onChange reports.
 */
import { Picker } from '@/ui/controls/fields/Picker'
import { PickerItem } from '@/ui/controls/fields/PickerItem'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

export interface SelectProps<Value extends string | number> {
  label: string
  /** Only screen readers get the label. */
  hidesLabel?: boolean
  /**
   * The values also serve as React keys, so each may occur only once.
   */
  items: readonly { label: string; value: Value }[]
  value: Value
  onChange: (value: Value) => void
  placeholder?: string
  style?: ThemedStyleProp
}

/** A labelled select field outside any form. */
export function Select<Value extends string | number>({ label, items, value, onChange, ...props }: SelectProps<Value>) {
  // The picker's report is passed on only if it differs from the current value, so picking the
  // selected item again causes no save.
  return (
    <ThemedView style={props.style}>
      {!props.hidesLabel && <ThemedText style={styles.label}>{label}</ThemedText>}
      <Picker
        accessibilityLabel={label}
        placeholder={props.placeholder}
        selectedValue={value}
        onValueChange={(chosen) => chosen !== value && onChange(chosen as Value)}
      >
        {items.map((item) => (
          <PickerItem key={item.value} {...item} />
        ))}
      </Picker>
    </ThemedView>
  )
}

const styles = createStyle({
  label: { marginBottom: 6, fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@formInputLabelColor' },
})
