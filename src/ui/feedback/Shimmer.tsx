/*
 * Sweeps a faint band sideways over its parent in an endless loop, or renders nothing under
 * reduced motion.
 */
import { useEffect } from 'react'
import { Animated, Easing, StyleSheet, useAnimatedValue } from 'react-native'
import { device } from '@/platform/device'
import { shimmerBand, shimmerTime } from './shimmerBand'
import { useReducedMotion } from './useReducedMotion'

/** A shimmer over loading content. */
export function Shimmer() {
  const reduced = useReducedMotion()
  const progress = useAnimatedValue(0)
  useEffect(() => {
    if (reduced) return
    const easing = Easing.linear
    const loop = Animated.loop(
      Animated.timing(progress, { toValue: 1, duration: shimmerTime, easing, useNativeDriver: true }),
    )
    loop.start()
    // Also runs when reduced motion is switched on while the loop is going.
    return () => loop.stop()
  }, [reduced, progress])
  if (reduced) return null
  const { width } = device.window
  // In a window 400 wide the band moves from -400 to 400, covering its parent halfway.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [-width, width] })
  return <Animated.View style={[StyleSheet.absoluteFill, shimmerBand, { transform: [{ translateX }] }]} />
}
