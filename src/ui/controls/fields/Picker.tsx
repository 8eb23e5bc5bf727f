/*
 * Draws a select field that opens a sheet of choices when pressed. The children are read into
 * items, and the selected value is looked up among them to find the label to show and the row to
 * mark. Only whether the sheet is open is kept here: a choice goes to the caller as value and
 * index, and the field shows it once the caller passes it back as `selectedValue`.
 */
import { useState } from 'react'
import { Text, type StyleProp, type ViewStyle } from 'react-native'
import { Touchable } from '@/ui/controls/Touchable'
import { Icon } from '@/ui/icons/Icon'
import { ChoiceSheet } from '@/ui/overlays/ChoiceSheet'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { themed } from '@/ui/theme/themedComponent'
import { PickerFrame, valueColorOf } from './PickerFrame'
import { itemsOf, type PickerProps } from './PickerItem'

const Value = themed(Text)

/** A select field. */
export function Picker(props: PickerProps & { style?: StyleProp<ViewStyle> }) {
  const { selectedValue, onValueChange, enabled = true, placeholder = '', accessibilityLabel, style } = props
  const [open, setOpen] = useState(false)
  const items = itemsOf(props.children)
  // The result is -1 when no item matches, so `value` is undefined and the placeholder appears in
  // its own color. The comparison is strict: a selected '1' does not find an item whose value is
  // 1.
  const chosen = items.findIndex((item) => item.value === selectedValue)
  const value = items[chosen]?.label
  return (
    <Touchable
      accessibilityRole="combobox"
      accessibilityLabel={accessibilityLabel}
      accessibilityValue={{ text: value ?? placeholder }}
      disabled={!enabled}
      onPress={() => setOpen(true)}
      style={style}
    >
      <PickerFrame of={props} isOpen={open}>
        <Value numberOfLines={1} style={[styles.value, { color: valueColorOf(props, chosen >= 0) }]}>
          {value ?? placeholder}
        </Value>
        <Icon name="chevron-down" size={20} color={desiredSkinTheme.formSelectionArrow} style={atEnd} />
      </PickerFrame>
      <ChoiceSheet
        visible={open}
        title={accessibilityLabel}
        choices={items.map((item) => ({ label: item.label, disabled: item.enabled === false }))}
        chosen={chosen}
        onChoose={(index) => onValueChange(items[index]!.value, index)}
        onClose={() => setOpen(false)}
      />
    </Touchable>
  )
}

const atEnd = { marginHorizontal: 12 }

const styles = createStyle({
  value: { flex: 1, paddingLeft: 14, fontSize: 16, lineHeight: '@formSelectionTextContainerLineHeight' },
})
