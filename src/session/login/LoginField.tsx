import { useState, type ReactNode } from 'react'
import { Platform, type TextInputProps } from 'react-native'
import { TextInputConstants } from '@/base/Constants'
import { FieldFrame } from '@/ui/controls/fields/FieldFrame'
import { ThemedTextInput } from '@/ui/controls/fields/ThemedTextInput'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'

interface LoginFieldProps extends Omit<TextInputProps, 'style' | 'onSubmitEditing'> {
  placeholder: string
  onSubmit?: (() => void) | undefined
  start?: ReactNode
  end?: ReactNode
}

/** A field of the login modal. Its placeholder is also its accessible name. */
export function LoginField({ onSubmit, start, end, ...input }: LoginFieldProps) {
  const [focused, setFocused] = useState(false)
  return (
    <FieldFrame state={focused ? 'writing' : 'idle'} style={[styles.frame, !focused && styles.idle]}>
      {start}
      <ThemedTextInput
        accessibilityLabel={input.placeholder}
        autoCorrect={false}
        autoCapitalize="none"
        returnKeyType={TextInputConstants.returnKeyTypeDone}
        placeholderTextColor={desiredSkinTheme.loginModalUsernamePlaceHolderText}
        selectionColor={desiredSkinTheme.bc1}
        // On the web the field keeps the focus, so that typing continues here after a refusal.
        blurOnSubmit={Platform.OS !== 'web'}
        {...input}
        onSubmitEditing={onSubmit}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={styles.input}
      />
      {end}
    </FieldFrame>
  )
}

const styles = createStyle({
  frame: {
    height: '@loginModalTextInputHeight',
    borderRadius: '@loginModalTextInputBorderRadius',
    backgroundColor: '@loginModalTextInputBackground',
  },
  idle: { borderColor: '@loginModalTextInputBorder' },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingLeft: '@loginModalTextInputPaddingLeft',
    paddingRight: 14,
    // The frame already shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
    fontSize: 16,
    color: '@loginModalTextInputText',
  },
})
