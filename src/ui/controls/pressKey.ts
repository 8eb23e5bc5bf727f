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

const steps: Readonly<Record<string, number>> = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 }

/**
 * Moves the focus to the radio button before or after. In a `radiogroup` that also chooses it, as with the browser's own
 * radio buttons; buttons that close or open something stand in a `group`, where only Space and Enter choose.
 */
function moveBeside({ key, currentTarget }: KeyboardEvent): boolean {
  const step = steps[key]
  const group = step && (currentTarget as HTMLElement).closest('[role=radiogroup], [role=group]')
  if (!group) return false
  const buttons = [...group.querySelectorAll<HTMLElement>('[role=radio]:not([aria-disabled=true])')]
  const next = buttons.at((buttons.indexOf(currentTarget as HTMLElement) + step) % buttons.length)
  next?.focus()
  if (group.matches('[role=radiogroup]')) next?.click()
  return true
}

/** Makes a pressable operable by keyboard. */
export function pressKey({ accessibilityRole = 'button', disabled, onPress, href }: Control): object | undefined {
  // On an address the browser itself handles Enter, and with it Ctrl and Enter.
  const wanted = href ? (accessibilityRole === 'button' ? ' ' : undefined) : keys[accessibilityRole]
  if (Platform.OS !== 'web' || wanted === undefined || !onPress) return undefined
  return {
    onKeyDownCapture(event: KeyboardEvent) {
      if (accessibilityRole === 'radio' && moveBeside(event)) return event.preventDefault()
      if (event.key !== wanted || event.repeat) return
      event.preventDefault()
      if (!disabled) onPress(event as never)
    },
  }
}
