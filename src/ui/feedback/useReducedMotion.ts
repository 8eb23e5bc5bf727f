import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'

/** Does the customer's device ask for less movement? Chevrons, carousels and shimmers then stand still. */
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
