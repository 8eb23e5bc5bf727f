import { Platform, type TextInputProps } from 'react-native'

/** Props of a multiline field in which Enter submits and Shift with Enter starts a new line. */
export const submitOnEnter = (submit: () => void): TextInputProps =>
  Platform.OS === 'web'
    ? {
        onKeyPress(event) {
          const { key, shiftKey, isComposing, keyCode } = event.nativeEvent as unknown as KeyboardEvent
          // Enter also accepts what an input method suggests. Safari tells that only by this code.
          if (key !== 'Enter' || shiftKey || isComposing || keyCode === 229) return
          event.preventDefault()
          submit()
        },
      }
    : { submitBehavior: 'submit', onSubmitEditing: submit }
