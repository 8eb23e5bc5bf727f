import type { ReactNode } from 'react'
import type { ViewStyle } from 'react-native'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Shimmer } from './Shimmer'

/** Stands where a card will be while it loads, in the card's size. Holds the shapes of what the card will hold. */
export function Skeleton({ style, children }: { style?: ThemedStyleProp; children?: ReactNode }) {
  return (
    <ThemedView
      accessibilityRole="progressbar"
      accessibilityLabel={Globals.translate('page.loading', 'Loading')}
      style={[styles.card, style]}
    >
      {children}
      <Shimmer />
    </ThemedView>
  )
}

export interface SkeletonShapeProps {
  width: ViewStyle['width']
  height: number
  round?: boolean
  style?: ThemedStyleProp
}

/** One line of text, one button, one badge. */
export function SkeletonShape({ width, height, round, style }: SkeletonShapeProps) {
  return <ThemedView style={[styles.shape, { width, height }, round && { borderRadius: height / 2 }, style]} />
}

const styles = createStyle({
  card: { borderRadius: 6, overflow: 'hidden', backgroundColor: '#1b1b1b' },
  shape: { borderRadius: 6, backgroundColor: '@skeleton' },
})
