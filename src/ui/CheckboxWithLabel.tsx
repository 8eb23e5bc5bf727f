import { CheckboxWithLabelModel } from './CheckboxWithLabelModel'
import { presenter } from './presenter'
import { createStyle } from './theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from './themed'

const styles = createStyle({
  touchable: { padding: 10, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center' },
  top: { alignItems: 'flex-start' },
  box: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '@checkboxWithLabelButtonContainer',
  },
  tick: {
    width: '80%',
    height: '80%',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '@checkboxWithLabelIcon',
  },
  tickMark: { color: '@black' },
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

/** A box to tick, with its text: the whole row is pressed. */
export const CheckboxWithLabel = presenter(
  CheckboxWithLabelModel,
  function CheckboxWithLabel({ pm, styles, ...props }) {
    return (
      <ThemedButton
        accessibilityRole="checkbox"
        accessibilityLabel={props.label}
        aria-checked={props.check}
        style={styles.touchable}
        onPress={pm.onPress}
      >
        <ThemedView style={[styles.row, props.checkboxAlignTop && styles.top]}>
          <ThemedView style={styles.box}>
            {props.check && (
              <ThemedView style={styles.tick}>
                <ThemedEntypoIcon name="check" size={14} style={styles.tickMark} />
              </ThemedView>
            )}
          </ThemedView>
          <ThemedView style={styles.texts}>
            <ThemedText
              style={[styles.label, props.lightText && styles.lightLabel, props.showClearBetslip && styles.narrowLabel]}
            >
              {props.label}
            </ThemedText>
            {props.additionalText ? (
              <ThemedText style={styles.additionalText}>{props.additionalText}</ThemedText>
            ) : null}
          </ThemedView>
        </ThemedView>
      </ThemedButton>
    )
  },
  styles,
)
