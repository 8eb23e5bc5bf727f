/*
 * Draws grey placeholders: a card that is announced as loading and shimmers, and plain shapes to
 * put inside it or beside it.
 */
import type { ReactNode } from 'react'
import type { ViewStyle } from 'react-native'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Shimmer } from './Shimmer'

/** A card-sized loading placeholder that holds skeleton shapes. */
export function Skeleton({ style, children }: { style?: ThemedStyleProp; children?: ReactNode }) {
  // The shimmer comes after the children, so that it passes over them, and the card's hidden
  // overflow cuts it off at the edges.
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

interface SkeletonShapeProps {
  width: ViewStyle['width']
  height: number
  round?: boolean
  style?: ThemedStyleProp
}

/** The skeleton of a text line, a button or a badge. */
export function SkeletonShape({ width, height, round, style }: SkeletonShapeProps) {
  // A round shape 16 high gets a radius of 8, which makes its ends half circles. `style` comes
  // last and can override all of this.
  return <ThemedView style={[styles.shape, { width, height }, round && { borderRadius: height / 2 }, style]} />
}

const styles = createStyle({
  card: { borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  shape: { borderRadius: 6, backgroundColor: '@skeleton' },
})
