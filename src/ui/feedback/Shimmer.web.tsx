/*
 * Leaves the sweep to the browser, so there is no loop to start or stop here.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { shimmerBand, shimmerTime } from './shimmerBand'
import { useReducedMotion } from './useReducedMotion'

/** A shimmer over loading content, as a CSS animation. */
export function Shimmer() {
  return useReducedMotion() ? null : <View style={[StyleSheet.absoluteFill, shimmerBand, styles.sweep]} />
}

/**
 * The percentages refer to the band's own width, so the window needn't be measured.
 */
const sweep = {
  animationDuration: `${shimmerTime}ms`,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
  animationKeyframes: { from: { transform: 'translateX(-100%)' }, to: { transform: 'translateX(100%)' } },
}
const styles = StyleSheet.create({ sweep: sweep as ViewStyle })
