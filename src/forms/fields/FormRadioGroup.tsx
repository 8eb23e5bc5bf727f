/*
 * Draws a string field as a group of radio buttons inside the common field shell. The chosen
 * option isn't kept here: each render compares the items' values with the field's value. A press
 * hands the new value to the field, and the observer in formField then redraws the group.
 */
import { formField, type FieldProps } from '@/forms/formField'
import { RadioMark } from '@/ui/controls/RadioMark'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { FieldShell } from './FieldParts'

interface FormRadioGroupProps extends FieldProps<string> {
  /**
   * Values serve as React keys and decide which option is chosen, so they must be unique. Labels
   * may repeat.
   */
  items: readonly { label: string; value: string }[]
  /** Lays the options out in a row. */
  formHorizontal?: boolean
}

export const FormRadioGroup = formField<FormRadioGroupProps>(function FormRadioGroup({ field, id, items, ...props }) {
  return (
    <FieldShell {...props} field={field} id={id} keepsLabel>
      <ThemedView
        accessibilityRole="radiogroup"
        accessibilityLabel={props.label}
        style={[styles.group, props.formHorizontal && styles.row]}
      >
        {items.map(({ label, value }) => {
          // A field value that matches no item leaves all options unchecked. The flag also makes a
          // press on the chosen option do nothing, so a choice can be replaced but not cleared.
          const isChosen = value === field.value
          return (
            <ThemedButton
              key={value}
              accessibilityRole="radio"
              accessibilityLabel={label}
              accessibilityState={{ checked: isChosen, disabled: props.disabled }}
              aria-checked={isChosen}
              disabled={props.disabled}
              onPress={() => isChosen || field.change(value)}
              style={styles.choice}
            >
              <RadioMark
                checked={isChosen}
                color={isChosen ? '@formRadioSelectedButtonColor' : '@formRadioButtonColor'}
              />
              <ThemedText style={[styles.label, isChosen && styles.chosenLabel]}>{label}</ThemedText>
            </ThemedButton>
          )
        })}
      </ThemedView>
    </FieldShell>
  )
})

const styles = createStyle({
  group: { alignItems: 'flex-start' },
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24 },
  choice: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { fontSize: 14, lineHeight: 20, color: '@formRadioLabelColor' },
  chosenLabel: { color: '@formRadioSelectedLabelColor' },
})
