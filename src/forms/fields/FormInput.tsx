/*
 * Renders a form's text field, with a reveal toggle and a strength meter for passwords. Entered
 * text is masked, kept in local state and passed on trimmed to `field.change`; the input shows the
 * local text as long as its trimmed form equals the held value. The input also registers itself
 * with the form store under the field's name, through which the store moves the focus on the
 * return key and to the first error.
 */
import { useState, type ReactNode } from 'react'
import { Keyboard, Platform, type TextInputProps } from 'react-native'
import { Globals } from '@/base/Globals'
import { withoutZipExtension } from '@/forms/address'
import { formField, type FieldProps } from '@/forms/formField'
import type { FieldInput } from '@/forms/FormStore'
import { PasswordStrengthMeter } from '@/forms/security/PasswordStrengthMeter'
import { TextField } from '@/ui/controls/fields/TextField'
import { IconButton } from '@/ui/controls/IconButton'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import { autoCompleteOf } from './autoCompleteOf'
import { FieldShell, messageId } from './FieldParts'
import { filterOutNumbers } from './filterOutNumbers'

interface FormInputProps
  extends
    FieldProps<string>,
    Pick<TextInputProps, 'autoCorrect' | 'autoCapitalize' | 'keyboardType' | 'autoComplete' | 'textContentType'> {
  placeholder?: string
  /** Masks the text, with a toggle to reveal it. */
  password?: boolean
  /**
   * Needs `password` as well. While the field is empty, the meter appears only if the brand
   * displays it by default.
   */
  passwordStrengthMeter?: boolean
  /** Keeps leading and trailing whitespace. */
  allowSpaces?: boolean
  /** A phone number's digit count. */
  fieldMask?: { length: number }
  hidePhonePrefix?: boolean
  hasDisclaimer?: boolean
  renderDisclaimer?: (text: string) => ReactNode
  /** The owner's values are loading, so a missing one is not an error yet. */
  isFetching?: boolean
}

export const FormInput = formField<FormInputProps>(
  function FormInput({ field, id, name, label, password, disabled, ...props }) {
    // The text before trimming. After typing "New " the field gets "New" and the input still shows
    // the space. If the value then becomes "Texas" from elsewhere, the two no longer match and
    // "Texas" is shown, so this state needs no reset.
    const [typed, setTyped] = useState('')
    // Each field has its own state, so revealing a password leaves the one that confirms it
    // masked.
    const [isRevealed, setIsRevealed] = useState(false)
    // The input's ref is a new function at each render, so React removes the input from the store
    // and adds it again. The order of registration therefore says nothing about the order on
    // screen. A disabled input is passed as null, which keeps it out of the focus order.
    const { formStore } = field.props
    // A password is never trimmed.
    const cleaned = (text: string) => (props.allowSpaces || password ? text : text.trim())
    // A missing value becomes '', which matches the initial local text.
    const held = String(field.value ?? '')

    // Masking comes before both updates, so the input and the form agree: a `postCode` of
    // 12345-6789 becomes 12345 in both. Keeping the raw text in state would break the comparison
    // that decides what is shown. `fieldMask` has an effect only on the field named `phoneNumber`.
    const onChangeText = (text: string) => {
      const { fieldMask } = props
      const masked = fieldMask && name === 'phoneNumber' ? filterOutNumbers(text, fieldMask.length) : text
      const entered = name === 'postCode' ? withoutZipExtension(masked) : masked
      setTyped(entered)
      field.change(cleaned(entered))
    }
    // `focusAfter` returns false for the last registered input. Only then does the web submit,
    // which does nothing if no button is registered, while phones close the keyboard.
    const onReturnKey = () => {
      if (formStore.focusAfter(name)) return
      if (Platform.OS === 'web') formStore.pressButton()
      else Keyboard.dismiss()
    }
    // When the brand hides labels, the label takes the place of the placeholder inside the input.
    const hasNoLabel = Boolean(Globals.Features('registration.noLabel'))
    // The key follows the field's name: `email` gives `register.email.disclaimer_text`.
    const disclaimerKey: string = `register.${name}.disclaimer_text`
    const disclaimer = props.hasDisclaimer ? Globals.translate(disclaimerKey) : ''

    return (
      <FieldShell
        {...props}
        field={field}
        id={id}
        label={label}
        message={props.isFetching ? '' : field.message}
        disclaimer={disclaimer}
      >
        <TextField
          ref={(input: FieldInput | null) => formStore.setInput(name, disabled ? null : input)}
          id={id}
          accessibilityLabel={label || props.placeholder}
          accessibilityHint={field.message || field.refusal || disclaimer}
          aria-describedby={messageId(id)}
          aria-required={props.required}
          wrong={field.isWrong}
          disabled={disabled}
          // Trailing spaces stay visible while the next word is being typed.
          value={cleaned(typed) === held ? typed : held}
          onChangeText={onChangeText}
          onBlur={field.touch}
          onSubmitEditing={onReturnKey}
          blurOnSubmit={false}
          returnKeyType="done"
          secureTextEntry={password && !isRevealed}
          autoComplete={props.autoComplete ?? autoCompleteOf(name)}
          autoCorrect={props.autoCorrect ?? false}
          autoCapitalize={props.autoCapitalize ?? 'none'}
          keyboardType={props.keyboardType}
          textContentType={props.textContentType}
          placeholder={(hasNoLabel && label) || props.placeholder}
          placeholderTextColor={props.placeholderColor ?? desiredSkinTheme.formPlaceholderColor}
          underlineColorAndroid={props.androidLineColor}
          start={hasPhonePrefix(name) && !props.hidePhonePrefix && <ThemedText style={styles.prefix}>+1</ThemedText>}
          end={
            password &&
            canReveal(name) && (
              <IconButton
                icon={isRevealed ? 'eye' : 'eye-off'}
                label={isRevealed ? 'Hide password' : 'Show password'}
                size={20}
                color="@light2"
                onPress={() => setIsRevealed(!isRevealed)}
              />
            )
          }
        />
        {password &&
          props.passwordStrengthMeter &&
          Boolean(held || Globals.Features('registration.passwordStrengthMeterDisplayDefault')) && (
            <PasswordStrengthMeter password={held} />
          )}
      </FieldShell>
    )
  },
  { isCorrected: true },
)

/**
 * The prefix is only drawn beside the input; +1 does not become part of the value.
 */
const hasPhonePrefix = (name: string) =>
  (name === 'phoneNumber' || name === 'officePhoneNumber') &&
  Boolean(Globals.Features('registration.showCountryCodeForPhoneNumber'))

/**
 * `hideConfirmPassEye` affects only the field named `confirmPassword`. Without the toggle a
 * password stays masked, as nothing else reveals it.
 */
const canReveal = (name: string) =>
  Boolean(Globals.Features('registration.enablePassEye')) &&
  !(name === 'confirmPassword' && Globals.Features('registration.hideConfirmPassEye'))

const styles = createStyle({
  prefix: { paddingLeft: 14, fontSize: 16, color: '@formInputText' },
})
