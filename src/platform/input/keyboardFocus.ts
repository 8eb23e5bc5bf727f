import { AccessibilityInfo, type HostInstance } from 'react-native'

/** Else a focused field opens a keyboard on the screen, which Enter closes. */
export const hasKeyboard: boolean = false

/** Phones have no keyboard focus to restore. */
export const keepFocus = (): (() => void) => () => {}

/** Moves the screen reader there. */
export function moveFocus(view: HostInstance | null): void {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus')
}
