/*
 * Draws a labelled checkbox as a single pressable row, bound to its model by `presenter`. The
 * check state and the texts come straight from the props, while a press goes through the model's
 * action to the owner's `onPress`. The mark changes only when the owner passes a new `check`.
 */
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { CheckMark } from './Checkbox'
import { CheckboxWithLabelModel } from './CheckboxWithLabelModel'

/**
 * `lightLabel` and `narrowLabel` hold only what differs from `label` and must follow it in the
 * style list, as `top` must follow `row`.
 */
const styles = createStyle({
  touchable: { padding: 10, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center' },
  top: { alignItems: 'flex-start' },
  texts: { flex: 1 },
  label: {
    flex: 1,
    fontSize: 13,
    fontWeight: 'bold',
    textAlign: 'left',
    paddingLeft: 12,
    color: '@checkboxWithLabelText',
  },
  lightLabel: { color: '@checkboxWithLabelTextLight' },
  narrowLabel: { flex: 0, fontSize: 12, paddingLeft: 4 },
  additionalText: {
    fontSize: 10,
    fontWeight: 'bold',
    textAlign: 'left',
    paddingLeft: 12,
    color: '@responsibleGamingText',
  },
})

/** A checkbox with a label; the whole row is pressable. */
export const CheckboxWithLabel = presenter(CheckboxWithLabelModel, function CheckboxWithLabel({ pm, ...props }) {
  // The row carries the role, name and checked state for the whole control, which is why it holds
  // the bare `CheckMark` and not a `Checkbox`, a second pressable. The additional text is not part
  // of the accessible name.
  return (
    <ThemedButton
      accessibilityRole="checkbox"
      accessibilityLabel={props.label}
      aria-checked={props.check}
      style={[styles.touchable, { marginTop: Variables.BetSlipFooter.acceptAllOddsLabelMargin }]}
      onPress={pm.onPress}
    >
      <ThemedView style={[styles.row, props.checkboxAlignTop && styles.top]}>
        <CheckMark checked={props.check} />
        <ThemedView style={styles.texts}>
          <ThemedText
            style={[styles.label, props.lightText && styles.lightLabel, props.showClearBetslip && styles.narrowLabel]}
          >
            {props.label}
          </ThemedText>
          {props.additionalText ? <ThemedText style={styles.additionalText}>{props.additionalText}</ThemedText> : null}
        </ThemedView>
      </ThemedView>
    </ThemedButton>
  )
})
