import { useEffect, type ReactNode } from 'react'
import { AccessibilityInfo, Animated, type ViewStyle } from 'react-native'

const fade = 500

// One light for all that blinks: however many prices move, the phone animates a single value and React draws nothing.
const light = new Animated.Value(1)
const style = { opacity: light }
const blinking = Animated.loop(
  Animated.sequence(
    [0, 1].map((toValue) => Animated.timing(light, { toValue, duration: fade, useNativeDriver: true })),
  ),
)
let shown = 0
let isStill = false

function update() {
  blinking.stop()
  light.setValue(1)
  if (shown && !isStill) blinking.start()
}

function setStill(still: boolean) {
  if (still === isStill) return
  isStill = still
  update()
}

function join() {
  if (shown++ === 0) update()
  return () => {
    if (--shown === 0) update()
  }
}

void AccessibilityInfo.isReduceMotionEnabled().then(setStill)
AccessibilityInfo.addEventListener('reduceMotionChanged', setStill)

/** Fades its children out and in, half a second each. They stand still for customers who want less movement. */
export function Blink({ at, children }: { at: ViewStyle; children: ReactNode }) {
  useEffect(join, [])
  return <Animated.View style={[at, style]}>{children}</Animated.View>
}
