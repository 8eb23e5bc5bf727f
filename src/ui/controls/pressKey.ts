import { Platform, type PressableProps } from 'react-native'

/** By role, the activation key that react-native-web does not handle. */
const keys: Readonly<Record<string, string>> = {
  checkbox: ' ',
  link: 'Enter',
  menuitem: ' ',
  radio: ' ',
  switch: ' ',
  tab: ' ',
}

type Control = Pick<PressableProps, 'accessibilityRole' | 'disabled' | 'onPress'> & { href?: string | undefined }

/** Makes a pressable operable by keyboard. */
export function pressKey({ accessibilityRole = 'button', disabled, onPress, href }: Control): object | undefined {
  // On an address the browser itself handles Enter, and with it Ctrl and Enter.
  const wanted = href ? (accessibilityRole === 'button' ? ' ' : undefined) : keys[accessibilityRole]
  if (Platform.OS !== 'web' || wanted === undefined || !onPress) return undefined
  return {
    onKeyDownCapture(event: KeyboardEvent) {
      if (event.key !== wanted || event.repeat) return
      event.preventDefault()
      if (!disabled) onPress(event as never)
    },
  }
}
