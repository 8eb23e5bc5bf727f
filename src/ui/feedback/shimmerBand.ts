/*
 * Holds the look and the duration that both `Shimmer` components share.
 */
import type { ViewStyle } from 'react-native'

export const shimmerTime = 1200

export const shimmerBand: ViewStyle = {
  pointerEvents: 'none',
  backgroundImage: 'linear-gradient(100deg, transparent 25%, rgba(255, 255, 255, 0.06) 50%, transparent 75%)',
}
