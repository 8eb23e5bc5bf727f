/*
 * Draws a themed button whose look is built by layering styles: base, outlined, disabled, then the
 * caller's. On narrow screens the label shrinks from 16 to 14. It keeps no state of its own.
 */
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

interface ActionButtonProps {
  label: string
  onPress: () => void
  /** For the lesser choice beside a filled button. */
  outlined?: boolean
  disabled?: boolean
  /**
   * Applied last, so it also overrides the disabled look, for example when it sets a background.
   */
  style?: ThemedStyleProp
}

export function ActionButton({ label, onPress, outlined, disabled, style }: ActionButtonProps) {
  const isNarrow = useIsNarrow()
  return (
    <ThemedButton
      disabled={disabled}
      style={[styles.button, outlined && styles.outlined, disabled && styles.disabled, style]}
      onPress={onPress}
    >
      <ThemedText style={[styles.label, isNarrow && styles.narrowLabel, disabled && styles.disabledLabel]}>
        {label}
      </ThemedText>
    </ThemedButton>
  )
}

/**
 * `disabled` must follow `outlined` in the style array: it removes the border and fills the
 * background, so both kinds look alike when disabled. The minimum height lets a wrapped label grow
 * the button.
 */
const styles = createStyle({
  button: {
    minHeight: 44,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@cashOutButtonContainerBackground',
  },
  outlined: { borderWidth: 1, borderColor: '@up', backgroundColor: 'transparent' },
  disabled: { borderWidth: 0, backgroundColor: '@formDisabledButtonBackground' },
  label: { fontSize: 16, lineHeight: 20, fontWeight: '700', textAlign: 'center', color: '@cashOutButtonText' },
  narrowLabel: { fontSize: 14 },
  disabledLabel: { color: '@light2' },
})
