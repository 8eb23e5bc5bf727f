/*
 * Draws the browser's own date input inside the shared field frame. The value arrives in the
 * brand's format and is converted to the year-first text that such an input needs; an edit is
 * converted back before it is reported. State keeps the input's text beside the text last
 * reported, so the render that follows a report does not wipe a half-typed date.
 */
import { useState } from 'react'
import { StyleSheet, type ViewStyle } from 'react-native'
import { unstable_createElement as createElement } from 'react-native-web'
import { FieldFrame } from '@/ui/controls/fields/FieldFrame'
import { baseTextStyle } from '@/ui/theme/baseTextStyle'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import type { DateBoxProps } from './DateBox'
import { dateFrameStyle } from './dateFrameStyle'
import { dateText } from './dateText'

/** The browser's date input: typing a birthday is faster than finding it in a calendar. */
const browsersPattern = 'YYYY-MM-DD'

export function DateBox({ value, onChange, minDate, maxDate, disabled, wrong, ...props }: DateBoxProps) {
  // While typing, the input holds years such as 0019. They are not a value yet, but must not be cleared.
  const [typed, setTyped] = useState({ shown: '', reported: '' })
  const [isFocused, setIsFocused] = useState(false)
  // With a `minDate` in 1900, typing 0019-05-01 reports ''. The value is then '' too, so the typed
  // text stays. If the owner sets another date, the two differ and that date is shown instead.
  const shown = typed.reported === value ? typed.shown : (dateText(value, browsersPattern) ?? '')
  const change = ({ target }: { target: HTMLInputElement }) => {
    // An incomplete date or one outside the limits counts as empty.
    const reported = (target.validity.valid && dateText(target.value)) || ''
    setTyped({ shown: target.value, reported })
    // Several invalid years in a row report '' just once.
    if (reported !== value) onChange(reported)
  }
  return (
    <FieldFrame
      state={disabled ? 'disabled' : wrong ? 'wrong' : isFocused ? 'writing' : 'idle'}
      style={dateFrameStyle()}
    >
      {createElement('input', {
        type: 'date',
        id: props.id,
        'aria-label': props.accessibilityLabel,
        'aria-describedby': props['aria-describedby'],
        'aria-invalid': wrong,
        autoComplete: props.autoComplete,
        value: shown,
        min: dateText(minDate, browsersPattern),
        max: dateText(maxDate, browsersPattern),
        disabled,
        onChange: change,
        onFocus: () => setIsFocused(true),
        onBlur: () => setIsFocused(false),
        style: [
          baseTextStyle,
          styles.input,
          { color: disabled || !shown ? desiredSkinTheme.light3 : desiredSkinTheme.white },
        ],
      })}
    </FieldFrame>
  )
}

const input = {
  width: '100%',
  height: '100%',
  paddingHorizontal: 14,
  borderWidth: 0,
  outlineStyle: 'solid',
  outlineWidth: 0,
  borderRadius: 6,
  backgroundColor: 'transparent',
  fontSize: 16,
  colorScheme: 'dark',
}
const styles = StyleSheet.create({ input: input as ViewStyle })
