/*
 * Draws the placeholders of the event page until its data is there. The whole-page skeleton is put
 * together from the real header bar, a row of tabs and a few market panels, and the last two are
 * exported for use on their own.
 */
import { Skeleton, SkeletonShape } from '@/ui/feedback/Skeleton'
import { Waiting } from '@/ui/feedback/Waiting'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { EventHeaderBar } from './EventHeader'

/** Skeleton of the whole page, while the event is unknown. */
export function EventSkeleton() {
  // With the real bar the way back, where the feature shows it, is there during loading too. The
  // two shapes take 16 + 8 + 12 = 36, which fits the bar's minimum height.
  return (
    <>
      <EventHeaderBar>
        <Skeleton style={styles.title}>
          <SkeletonShape width={220} height={16} />
          <SkeletonShape width={120} height={12} />
        </Skeleton>
      </EventHeaderBar>
      <TabsSkeleton />
      <MarketsSkeleton />
    </>
  )
}

/**
 * The widths serve as keys as well, so they must differ from each other.
 */
export function TabsSkeleton() {
  return (
    <ThemedView style={styles.tabs}>
      {[24, 76, 56, 68].map((width) => (
        <SkeletonShape key={width} width={width} height={14} />
      ))}
    </ThemedView>
  )
}

/** Shaped like the panels that most events begin with. */
export function MarketsSkeleton() {
  // Each number is a count of lines with two cells: 1 gives two cells and 3 gives six. As 3 occurs
  // twice, the index is the key.
  return (
    <Waiting>
      {[1, 3, 3].map((lines, panel) => (
        <Skeleton key={panel} style={styles.panel}>
          <ThemedView style={styles.heading}>
            <SkeletonShape width={110} height={14} />
          </ThemedView>
          <ThemedView style={styles.lines}>
            {Array.from({ length: lines * 2 }, (_, place) => (
              <ThemedView key={place} style={styles.cell}>
                <SkeletonShape width="100%" height={35} />
              </ThemedView>
            ))}
          </ThemedView>
        </Skeleton>
      ))}
    </Waiting>
  )
}

/**
 * Cells of half the width wrap after two. One is 35 + 9 = 44 high with its padding, so a panel of
 * three lines takes 32 + 7 + 132 = 171.
 */
const styles = createStyle({
  title: { alignItems: 'center', gap: 8, backgroundColor: '@black' },
  tabs: {
    height: 44,
    marginBottom: 8,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderBottomColor: '@dark4',
  },
  panel: { marginHorizontal: 8, marginBottom: 8 },
  heading: { height: 32, paddingHorizontal: 12, justifyContent: 'center', backgroundColor: '@dark3' },
  lines: { paddingHorizontal: 4, paddingVertical: 3.5, flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '50%', paddingHorizontal: 4, paddingVertical: 4.5 },
})
