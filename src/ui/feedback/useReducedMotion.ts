import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'

/** Whether the device asks for reduced motion. Chevrons, carousels and shimmers are then static. */
export function useReducedMotion(): boolean {
  const [reduced, setReduced] = useState(false)
  useEffect(() => {
    let listening = true
    const report = (value: boolean) => listening && setReduced(value)
    void AccessibilityInfo.isReduceMotionEnabled().then(report)
    const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', report)
    return () => {
      listening = false
      subscription?.remove()
    }
  }, [])
  return reduced
}
