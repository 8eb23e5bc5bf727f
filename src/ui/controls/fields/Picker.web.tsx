/*
 * Lays a real select element, stretched over the shared frame, under a chevron of its own. The
 * options carry item indexes instead of values, so a change is turned back into an item by its
 * index before the caller hears of it. The select is controlled: it shows what `selectedValue`
 * points to, and a choice lasts only if the caller stores it.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import { unstable_createElement as createElement } from 'react-native-web'
import { Icon } from '@/ui/icons/Icon'
import { baseTextStyle } from '@/ui/theme/baseTextStyle'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { PickerFrame, valueColorOf } from './PickerFrame'
import { itemsOf, type PickerProps } from './PickerItem'

/** The browser's native select, which phones and screen readers handle well. */
export function Picker(props: PickerProps & { style?: StyleProp<ViewStyle> }) {
  const { selectedValue, onValueChange, enabled = true, placeholder, accessibilityLabel, style } = props
  const items = itemsOf(props.children)
  // The open list of a desktop browser takes the field's white text, but would be white itself.
  const option = {
    color: desiredSkinTheme.formSelectionItemText,
    backgroundColor: desiredSkinTheme.formSelectionTextContainerBackground,
  }
  // A value that no item has gives -1, which is the value of the hidden placeholder option below.
  // That option exists only in this case, so it can't be chosen again once an item is selected.
  const chosen = items.findIndex((item) => item.value === selectedValue)
  return (
    <View style={style}>
      <PickerFrame of={props}>
        {createElement('select', {
          id: props.id,
          'aria-label': accessibilityLabel,
          'aria-describedby': props['aria-describedby'],
          'aria-invalid': Boolean(props.wrong),
          disabled: !enabled,
          value: chosen,
          onChange: ({ target }: { target: HTMLSelectElement }) => {
            // The DOM hands the value over as a string, such as "2". Going through the index gives
            // the caller the item's own value, so a number stays a number.
            const index = Number(target.value)
            onValueChange(items[index]!.value, index)
          },
          style: [baseTextStyle, styles.select, { color: valueColorOf(props, chosen >= 0) }],
          // oxlint-disable-next-line react/no-children-prop -- it takes them no other way
          children: (
            <>
              {chosen < 0 && (
                <option value={-1} disabled hidden>
                  {placeholder}
                </option>
              )}
              {items.map((item, index) => (
                <option key={index} value={index} disabled={item.enabled === false} style={option}>
                  {item.label}
                </option>
              ))}
            </>
          ),
        })}
        <View style={styles.chevron}>
          <Icon name="chevron-down" size={20} color={desiredSkinTheme.formSelectionArrow} />
        </View>
      </PickerFrame>
    </View>
  )
}

/**
 * The right padding keeps a long label clear of the chevron, which is 20 wide and 12 from the
 * edge: it takes 32 of the 40. The background is transparent to let the frame's color through.
 */
const select = {
  width: '100%',
  height: '100%',
  paddingLeft: 14,
  paddingRight: 40,
  borderWidth: 0,
  borderRadius: 6,
  backgroundColor: 'transparent',

  fontSize: 16,
  textOverflow: 'ellipsis',
  appearance: 'none',
  colorScheme: 'dark',
  // A browser dims a disabled one further.
  opacity: 1,
}
/**
 * The cast is needed because the object holds CSS that `ViewStyle` does not know, such as
 * `appearance`. The chevron lies over the select and takes no pointer events, so a click on it
 * still opens the list.
 */
const styles = StyleSheet.create({
  select: select as ViewStyle,
  chevron: { position: 'absolute', right: 12, pointerEvents: 'none' },
})
