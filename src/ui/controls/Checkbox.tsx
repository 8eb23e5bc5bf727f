/*
 * Draws a controlled checkbox in two layers: a pressable that carries the role and state, and the
 * plain box inside it. Rows that are pressable themselves use the box alone, so that no second
 * control is nested in them. Neither keeps state; a press only calls the owner, who passes the new
 * `checked`.
 */
import { View } from 'react-native'
import { Icon } from '@/ui/icons/Icon'
import { createStyle } from '@/ui/theme/resolveStyle'
import { themed } from '@/ui/theme/themedComponent'
import { Touchable, type TouchableProps } from './Touchable'

const Box = themed(View)

interface CheckboxProps extends Omit<TouchableProps, 'onPress' | 'children'> {
  checked: boolean
  onPress: () => void
  /**
   * Required, because the box has no text that could name it.
   */
  accessibilityLabel: string
}

/** A bare checkbox; for one with a text use CheckboxWithLabel. */
export function Checkbox({ checked, ...props }: CheckboxProps) {
  // The caller's props may replace the touch margin, but not the role or the state, which follow
  // them. The margin makes the 20-pixel box 20 + 2 × 12 = 44 to a finger.
  return (
    <Touchable
      hitSlop={12}
      {...props}
      accessibilityRole="checkbox"
      accessibilityState={{ checked, disabled: props.disabled ?? false }}
      aria-checked={checked}
    >
      <CheckMark checked={checked} />
    </Touchable>
  )
}

/** Only the box, for rows that are pressed as a whole. */
export function CheckMark({ checked }: { checked: boolean }) {
  return (
    <Box style={[styles.box, checked && styles.checked]}>
      {checked && <Icon name="check" size={18} color="black" />}
    </Box>
  )
}

/**
 * The border stays when the box is checked, so its size doesn't change, and the icon of 18 fills
 * what the two border lines leave of 20.
 */
const styles = createStyle({
  box: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 3,
    borderWidth: 1,
    borderColor: '@checkboxWithLabelButtonContainer',
  },
  checked: { borderColor: '@checkboxWithLabelIcon', backgroundColor: '@checkboxWithLabelIcon' },
})
