import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { TokenReference } from '@/ui/theme/themedStyle'

interface PillButtonProps {
  label: string
  onPress: () => void
  /** Begins with the label. */
  accessibilityLabel?: string
  icon?: TokenReference | undefined
  iconOnly?: boolean | undefined
  /** For one of several options. */
  selected?: boolean
  greyed?: boolean
  disabled?: boolean
}

/** A compact button that is still 44 high to the finger. */
export function PillButton(props: PillButtonProps) {
  const { label, accessibilityLabel = label, icon, iconOnly, selected, disabled, onPress } = props
  const isGreyed = props.greyed || disabled
  return (
    <ThemedButton
      accessibilityLabel={accessibilityLabel}
      aria-pressed={selected}
      disabled={disabled}
      onPress={onPress}
      style={styles.target}
    >
      <ThemedView
        style={[styles.pill, selected === false && styles.quiet, selected && styles.selected, isGreyed && styles.quiet]}
      >
        {icon && <ThemedImage source={icon} style={[styles.icon, isGreyed && styles.greyedIcon]} />}
        {!iconOnly && (
          <ThemedText style={[styles.label, selected && styles.selectedLabel, isGreyed && styles.greyedLabel]}>
            {label}
          </ThemedText>
        )}
      </ThemedView>
    </ThemedButton>
  )
}

const styles = createStyle({
  target: { minWidth: 44, height: 44, justifyContent: 'center' },
  pill: {
    height: 32,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@bc1',
  },
  quiet: { borderColor: '@dark4', backgroundColor: '@dark4' },
  selected: { backgroundColor: '@bc1' },
  icon: { width: 16, height: 16, tintColor: '@goldText' },
  greyedIcon: { tintColor: '@light2' },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '700' },
  selectedLabel: { color: '@black' },
  greyedLabel: { color: '@light2' },
})
