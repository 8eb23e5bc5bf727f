/*
 * Draws the app's labelled button as one themed pressable with either a spinner or an optional
 * icon, a label and a detail line inside. The props settle one text style first, `ink`, and the
 * icon, label and detail share it. `kind` picks the frame's colours, and `disabled` is laid over
 * them. It keeps no state, so the owner sets and clears `busy` itself.
 */
import { ActivityIndicator } from 'react-native'
import type { IconProps } from '@/ui/icons/iconStyle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Blank } from './Blank'

export interface ButtonProps {
  label: string
  onPress: () => void
  /** `main` is a screen's single primary action; `second` is a secondary one. */
  kind?: 'main' | 'second' | 'quiet'
  /** Shows a spinner and ignores presses. */
  busy?: boolean
  /**
   * Blocks presses like `busy`, but also greys the frame and the text; a button that is only busy
   * keeps the colours of its kind.
   */
  disabled?: boolean
  icon?: IconProps['name']
  /** A smaller second line, such as an amount. */
  detail?: string
  style?: ThemedStyleProp
  /** A disabled button keeps its own text colour. */
  labelStyle?: ThemedStyleProp
}

export function Button(props: ButtonProps) {
  const { label, onPress, kind = 'main', busy, disabled, icon, detail, style, labelStyle } = props
  // Disabled is tested first because its dark background replaces the gold one: an enabled `main`
  // button gets black text, a disabled one grey.
  const ink = disabled ? styles.disabledText : kind === 'main' ? styles.textOnGold : styles.text
  // The label is set here as well as drawn, so the button keeps its name while the spinner stands
  // in for the texts. With a detail the two are joined, as in "Place bet, $5". The caller's
  // `style` comes last and so wins even over the disabled look.
  return (
    <ThemedButton
      activeOpacity={0.8}
      accessibilityLabel={detail ? `${label}, ${detail}` : label}
      accessibilityState={{ busy, disabled: disabled || busy }}
      aria-busy={busy}
      disabled={disabled || busy}
      onPress={onPress}
      style={[styles.button, styles[kind], disabled && styles.disabled, style]}
    >
      {busy ? (
        <ActivityIndicator aria-hidden color={kind === 'main' ? 'black' : 'white'} />
      ) : (
        <>
          {icon && <ThemedEntypoIcon name={icon} size={18} style={ink} />}
          <ThemedView style={styles.texts}>
            <ThemedText numberOfLines={2} style={[styles.label, ink, labelStyle, disabled && ink]}>
              {label}
            </ThemedText>
            <Blank />
            {detail ? (
              <ThemedText numberOfLines={1} style={[styles.detail, ink]}>
                {detail}
              </ThemedText>
            ) : null}
          </ThemedView>
        </>
      )}
    </ThemedButton>
  )
}

/**
 * `main`, `second` and `quiet` must match the values of `kind`, which looks them up by name. The
 * height is a minimum because two label lines and a detail need 2 × 20 + 16 = 56, more than 48.
 */
const styles = createStyle({
  button: {
    minHeight: 48,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    borderRadius: 6,
    borderWidth: 1,
  },
  main: { backgroundColor: '@bc1', borderColor: '@bc1' },
  second: { backgroundColor: 'transparent', borderColor: '@bc1' },
  quiet: { backgroundColor: '@dark4', borderColor: '@dark4' },
  disabled: { backgroundColor: '@dark4', borderColor: '@dark4' },
  texts: { flexShrink: 1, alignItems: 'center' },
  label: { fontSize: 16, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  detail: { fontSize: 12, lineHeight: 16 },
  text: { color: '@white' },
  textOnGold: { color: '@black' },
  disabledText: { color: '#a8a8a8' },
})
