/*
 * Draws a bordered row with a text input, a search icon laid over it and whatever the caller adds
 * at the end. It keeps no text of its own: the value and the change handlers pass through to the
 * input with the other props. The defaults, such as the label and the return key, come before that
 * spread, so a caller can override them.
 */
import type { ReactNode } from 'react'
import type { TextInputProps } from 'react-native'
import { ThemedTextInput } from '@/ui/controls/fields/ThemedTextInput'
import { useAutoFocus } from '@/ui/overlays/useAutoFocus'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Variables } from '@/ui/theme/Variables'

/**
 * `style` is taken out of the input's props and declared again because it goes to the surrounding
 * box, not to the input.
 */
interface SearchBoxProps extends Omit<TextInputProps, 'style'> {
  placeholder: string
  onIconPress?: () => void
  style?: ThemedStyleProp
  /** After the input. */
  children?: ReactNode
}

/** The casino's light search field. */
export function SearchBox({ onIconPress, style, children, ...input }: SearchBoxProps) {
  // Spread after the caller's props, so it wins wherever both set the same one.
  const field = useAutoFocus(input.autoFocus ?? false)
  // The icon button is positioned absolutely and takes no room in the row, so the input's left
  // padding has to keep the text clear of it.
  const { borderWidth, borderRadius, fontSize, padding, paddingLeft } = Variables.CasinoSearchWidget.searchInput
  return (
    <ThemedView style={[styles.box, { borderWidth, borderRadius }, style]}>
      <ThemedTextInput
        accessibilityLabel={input.placeholder}
        placeholderTextColor={desiredSkinTheme.searchCasinoTextInput}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="done"
        {...input}
        {...field}
        style={[styles.input, { borderRadius, fontSize, padding, paddingLeft: paddingLeft + 4 }]}
      />
      {/* The return key does the same, so this is no control of its own. */}
      <ThemedButton accessible={false} style={styles.iconButton} onPress={onIconPress}>
        <ThemedEntypoIcon name="search" size={20} style={styles.icon} />
      </ThemedButton>
      {children}
    </ThemedView>
  )
}

const styles = createStyle({
  box: {
    height: 46,
    flexDirection: 'row',
    borderColor: '@casinoFilterWidgetBorderColor',
    backgroundColor: '@searchCasinoBackground',
  },
  input: { flex: 1, minWidth: 0, fontFamily: '@fontBase', color: '@searchCasinoInputText' },
  iconButton: { position: 'absolute', width: 40, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: '@searchCasinoInputIcon' },
})
