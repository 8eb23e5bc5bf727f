/*
 * Draws a button and, while the model says it is open, a modal layer with a scrollable list.
 * Pressing a row goes to the model, which reports the entry to the caller, remembers its value and
 * closes the list. A list that isn't centred needs two steps: it is first laid out with no
 * opacity, then its layout event makes the model measure the button through `containerRef` and
 * work out a position.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalTop } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { SelectorDropdownPM, type SelectorDropdownProps } from './SelectorDropdownPM'

/** A button that opens a list of entries over the screen. */
export const SelectorDropdown = presenter(SelectorDropdownPM, function SelectorDropdown({ pm, ...props }) {
  const { butonContainer, placeHolder, icon, dropdown } = Variables.SelectorDropdown
  // The list is centred unless the caller passes false, so `dropdownAlignment` and `selectorGap`
  // have a visible effect only with `centered={false}`.
  const { data, centered = true, dropdownBorderRadius = dropdown.borderRadius, iconPosition = icon.position } = props
  const { isDropdownOpen } = pm
  // The model's `y` counts from the top of the window, but the list is placed inside the modal.
  // The negative margin takes off the difference: with a modal top of 24, a `y` of 200 lands at
  // 176 in the modal, which is 200 in the window.
  const modalTop = useModalTop()
  // Without a `placeHolder` this is empty, and the button then shows no text, since a
  // `customPlaceHolder` is drawn only when there is a label too.
  const label = props.placeHolder && Globals.translate(props.placeHolder, props.placeHolder)
  const text = props.customPlaceHolder ?? (
    <ThemedText style={[styles.placeHolder, placeHolder, props.textStyle]}>{label}</ThemedText>
  )
  // Only the default arrow turns with the open state; a custom icon is drawn as given.
  const arrow = props.customIcon ?? (
    <ThemedEntypoIcon
      name={isDropdownOpen ? 'chevron-up' : 'chevron-down'}
      size={icon.height + 5}
      style={[styles.icon, props.iconStyle]}
    />
  )
  // `collapsable={false}` keeps this view in Android's native tree. A view that only groups its
  // children can otherwise be flattened away, which would leave the model nothing to measure.
  return (
    <View ref={pm.containerRef} collapsable={false}>
      <ThemedButton
        accessibilityLabel={label}
        aria-expanded={isDropdownOpen}
        style={[
          styles.button,
          butonContainer,
          iconPosition === 'left' && styles.reversed,
          isDropdownOpen && styles.open,
        ]}
        onPress={pm.toggleDropdown}
      >
        {props.displayPlaceHolder !== false && label ? text : null}
        {props.displayButtonIcon !== false && arrow}
      </ThemedButton>
      {isDropdownOpen && (
        <ModalLayer backdrop="shade" animationType="none" accessibilityLabel={label} onRequestClose={pm.toggleDropdown}>
          <ThemedView style={styles.cover}>
            <ThemedView
              style={[
                styles.panel,
                { maxHeight: pm.dropdownMaxHeight, borderRadius: dropdownBorderRadius },
                centered ? styles.centered : [styles.placed, pm.positionStyle, { marginTop: -modalTop }],
              ]}
              onLayout={pm.onDropdownLayout}
            >
              <ThemedScrollView role="group" accessibilityLabel={label}>
                {data.map((entry, index) => (
                  <SelectorRow
                    key={entry.key}
                    {...props}
                    item={entry.value}
                    isCurrentlySelected={pm.isCurrentlySelected(entry)}
                    isLastItem={index === data.length - 1}
                    onPress={() => pm.onItemPress(entry)}
                  />
                ))}
              </ThemedScrollView>
            </ThemedView>
          </ThemedView>
        </ModalLayer>
      )}
    </View>
  )
})

/**
 * The looks that a row takes over from the dropdown. They arrive by spreading the dropdown's
 * props, and the row's own props follow that spread so that they win.
 */
type RowLook = 'customRow' | 'rowTextStyle' | 'displayDivider' | 'customDivider' | 'dividerStyle'

interface SelectorRowProps extends Pick<SelectorDropdownProps, RowLook> {
  item: string
  isCurrentlySelected: boolean
  isLastItem: boolean
  onPress: () => void
}

/**
 * A `customRow` replaces the text and the highlight, but stays inside the button, so pressing it
 * still chooses the entry. The divider is drawn outside the button, after each row but the last,
 * unless `displayDivider` is exactly false.
 */
function SelectorRow({ item, isCurrentlySelected, isLastItem, onPress, ...look }: SelectorRowProps) {
  const { container, text, divider } = Variables.SelectorDropdown.SelectorRow
  // Pressing is tracked here because `activeOpacity={1}` turns off the usual dimming. A pressed
  // row gets the same style as the chosen one.
  const [isPressed, setPressed] = useState(false)
  return (
    <>
      <ThemedButton
        accessibilityRole="radio"
        accessibilityLabel={item}
        aria-checked={isCurrentlySelected}
        activeOpacity={1}
        onPressIn={() => setPressed(true)}
        onPressOut={() => setPressed(false)}
        onPress={onPress}
      >
        {look.customRow ?? (
          <ThemedView style={[styles.row, container, (isPressed || isCurrentlySelected) && styles.activeRow]}>
            <ThemedText style={[styles.rowText, text, look.rowTextStyle]}>{item}</ThemedText>
          </ThemedView>
        )}
      </ThemedButton>
      {!isLastItem &&
        look.displayDivider !== false &&
        (look.customDivider ?? <ThemedView style={[styles.divider, divider, look.dividerStyle]} />)}
    </>
  )
}

/**
 * With `box-none` the cover takes no touches itself, only its children do, so a press beside the
 * panel goes to what lies behind it.
 */
const styles = createStyle({
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderWidth: 1,
    borderColor: '@casinoFilterWidgetBorderColor',
    backgroundColor: '@selectorDropdownButtonBG',
  },
  reversed: { flexDirection: 'row-reverse' },
  open: { backgroundColor: '@selectorDropdownActiveBG' },
  placeHolder: { fontWeight: '600', color: '@selectorDropdownPlaceHolderColor' },
  icon: { color: '@selectorDropdownIconColor' },
  cover: { flex: 1, justifyContent: 'center', pointerEvents: 'box-none' },
  panel: { overflow: 'hidden', backgroundColor: '@selectorDropdownBG' },
  centered: { marginHorizontal: 20 },
  placed: { position: 'absolute', minWidth: 140 },
  row: { minHeight: 44, justifyContent: 'center', backgroundColor: '@selectorDropdownRowBG' },
  activeRow: { backgroundColor: '@selectorDropdownRowActiveBG' },
  rowText: { color: '@selectorDropdownTextColor' },
  divider: { backgroundColor: '@selectorDropdownDividerColor' },
})
