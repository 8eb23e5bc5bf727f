/*
 * Puts a label, a framed input and an error message together as one field. The props it does not
 * use itself go on to the input, while focus, error and disabled are reduced to one state that the
 * frame draws. The text is not stored here; only the focus is, and it is tracked by wrapping the
 * caller's own focus handlers.
 */
import { useState, type ComponentProps, type ReactNode } from 'react'
import type { ColorValue, TextInputProps } from 'react-native'
import { hasKeyboard } from '@/platform/input/keyboardFocus'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { FieldFrame, type FieldFrameProps } from './FieldFrame'
import { ThemedTextInput } from './ThemedTextInput'

export interface TextFieldProps extends Omit<TextInputProps, 'style' | 'editable'> {
  /**
   * It is not taken out of the props below, so it reaches the input and not the outer view.
   */
  ref?: ComponentProps<typeof ThemedTextInput>['ref']
  label?: string
  required?: boolean
  /** A short, single-line error. The entered text stays. */
  error?: string
  /** Marks the field as invalid; the message is shown elsewhere. */
  wrong?: boolean
  disabled?: boolean
  /** A prefix, such as a currency symbol. */
  start?: ReactNode
  /** A suffix, such as an icon or a button. */
  end?: ReactNode
  style?: ThemedStyleProp
  /**
   * Called with the current state on each render, so the frame can look different while focused,
   * wrong or disabled. `style` goes to the outer view and `inputStyle` to the input itself.
   */
  frameStyle?: (state: FieldFrameProps['state']) => ThemedStyleProp
  inputStyle?: ThemedStyleProp
}

/** A field with its label above and its error below. */
export function TextField(props: TextFieldProps) {
  // What is left in `input` is spread in the middle of the input's props. The defaults before it,
  // such as the accessibility label and the colors, can be replaced by the caller; `editable`, the
  // focus handlers and the style come after it and can't.
  const { label, required, error, wrong, disabled, start, end, style, frameStyle, inputStyle, ...input } = props
  const [focused, setFocused] = useState(false)
  // Disabled comes before wrong, and wrong before focus, so an invalid field does not change its
  // frame when the customer enters it. An empty `error` counts as none.
  const state = disabled ? 'disabled' : error || wrong ? 'wrong' : focused ? 'writing' : 'idle'
  return (
    <ThemedView style={style}>
      {label ? (
        <ThemedText style={styles.label}>
          {label}
          {required && <ThemedText style={styles.required}> *</ThemedText>}
        </ThemedText>
      ) : null}
      <FieldFrame state={state} style={frameStyle?.(state)}>
        {start}
        <ThemedTextInput
          accessibilityLabel={label ?? input.placeholder}
          aria-required={required}
          aria-invalid={Boolean(error || wrong)}
          placeholderTextColor={desiredSkinTheme.formPlaceholderColor}
          selectionColor={desiredSkinTheme.bc1}
          blurOnSubmit={!input.multiline && !hasKeyboard}
          {...input}
          editable={!disabled}
          onFocus={(event) => {
            setFocused(true)
            // The handler given here replaces the one in the spread props, so the caller's must be
            // called by hand or it would be lost. The same goes for blur.
            input.onFocus?.(event)
          }}
          onBlur={(event) => {
            setFocused(false)
            input.onBlur?.(event)
          }}
          style={[styles.input, inputStyle, disabled && styles.disabledText]}
        />
        {end}
      </FieldFrame>
      {error ? <FieldError text={error} /> : null}
    </ThemedView>
  )
}

/**
 * Shows an error with its icon and has it announced at once to screen readers. It needs no field
 * around it. A given `color` comes last in the style and so replaces the theme's error color for
 * both icon and text.
 */
export function FieldError({ text, color }: { text: string; color?: ColorValue }) {
  const style = [styles.errorText, color ? { color } : null]
  return (
    <LiveRegion urgent says={text} style={styles.error}>
      <ThemedEntypoIcon name="alert" size={14} style={style} />
      <ThemedText style={style}>{text}</ThemedText>
    </LiveRegion>
  )
}

const styles = createStyle({
  label: { marginBottom: 6, fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@formLabelColor' },
  required: { color: '@formRequiredText' },
  // The frame already shows the focus.
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    marginLeft: '@textInputMarginLeft',
    paddingHorizontal: 14,
    // Android's own padding would push a tall amount down.
    paddingVertical: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
    fontSize: 16,
    textAlign: '@textInputTextAlign',
    color: '@formInputText',
  },
  disabledText: { color: '@formInputDisabledText' },
  error: { flexDirection: 'row', alignItems: 'center', gap: 5, marginTop: 6 },
  errorText: { flexShrink: 1, fontSize: 12, lineHeight: 16, color: '@formErrorColor' },
})
