import { AccessibilityInfo } from 'react-native'

/** Has the screen reader say it, after what it is saying. */
export const announce = (text: string): void =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true })

/** Reports whether one is on, now and whenever that changes. Returns what ends the reports. */
export function followScreenReader(report: (isOn: boolean) => void): () => void {
  void AccessibilityInfo.isScreenReaderEnabled().then(report)
  const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', report)
  return () => subscription.remove()
}
