/*
 * Draws a column of grey blocks, sized by a given layout, for as long as `visible` is true. By
 * default it lies over its parent and hides what is there.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { SkeletonShape } from '@/core'
import { Skeleton } from '@/ui/feedback/Skeleton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

interface Props {
  visible: boolean
  layout?: readonly SkeletonShape[]
  /** Covers its parent instead of taking its own space. */
  isOverlay?: boolean
}

/**
 * Used only when `layout` is undefined; an empty array is kept, and leaves just the background.
 */
const wholePart = [{ key: 'loader', width: '100%', height: 700 }]

/** A skeleton with a layout from the CMS. */
export const SkeletonLoader = observer(function SkeletonLoader({
  visible,
  layout = wholePart,
  isOverlay = true,
}: Props) {
  if (!visible) return null
  // Light unless the brand asks for dark. The base style is black, so `light` has to come last in
  // the list to override it.
  const isLight = !Globals.Features('skeleton.dark')
  return (
    <ThemedView style={[styles.loader, isOverlay && styles.overlay, isLight && styles.light]}>
      {layout.map(({ key, width, height }) => (
        <Skeleton key={key} style={{ width: width as `${number}%`, height }} />
      ))}
    </ThemedView>
  )
})

const styles = createStyle({
  loader: { padding: 8, gap: 8, backgroundColor: '@black' },
  overlay: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, zIndex: 1 },
  light: { backgroundColor: '@white' },
})
