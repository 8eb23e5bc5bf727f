import { AccessibilityInfo } from 'react-native'

/** Has the screen reader say it, after what it is saying. */
export const announce = (text: string): void =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true })
