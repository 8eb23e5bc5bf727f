/*
 * Draws a controlled on/off switch from a track and a knob. A press reports the opposite of
 * `value`, and the knob moves only when the owner passes that value back.
 */
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedView } from '@/ui/theme/themed'

interface SwitchProps {
  value: boolean
  onValueChange: (value: boolean) => void
  accessibilityLabel: string
  disabled?: boolean
}

export function Switch({ value, onValueChange, disabled, ...props }: SwitchProps) {
  // The touch margin brings the height of 30 to 30 + 2 × 7 = 44.
  return (
    <ThemedButton
      {...props}
      accessibilityRole="switch"
      accessibilityState={{ checked: value, disabled }}
      aria-checked={value}
      disabled={disabled}
      hitSlop={{ top: 7, bottom: 7 }}
      onPress={() => onValueChange(!value)}
      style={[styles.track, disabled && styles.disabled]}
    >
      <ThemedView style={[styles.knob, value && styles.on]} />
    </ThemedButton>
  )
}

/**
 * Inside its border and padding the track is 44 wide, so the knob of 24 moves by 20 when `on`
 * aligns it to the end.
 */
const styles = createStyle({
  track: {
    width: 50,
    height: 30,
    padding: 2,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: '@grey',
    backgroundColor: '@formSwitchTrackColor',
  },
  disabled: { opacity: 0.5 },
  knob: { width: 24, height: 24, borderRadius: 12, backgroundColor: '@light3' },
  on: { alignSelf: 'flex-end', backgroundColor: '@formSwitchColor' },
})
