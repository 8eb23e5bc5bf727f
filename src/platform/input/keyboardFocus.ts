import { AccessibilityInfo, type HostInstance } from 'react-native'

/** Enter in a field closes the keyboard on the screen. */
export const leavesFieldOnEnter: boolean = true

/** Phones have no keyboard focus to restore. */
export const keepFocus = (): (() => void) => () => {}

/** Moves the screen reader there. */
export function moveFocus(view: HostInstance | null): void {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus')
}
