/*
 * Draws four placeholder rows in the size the caller gives, to stand in for the messages while
 * they load.
 */
import { Skeleton, SkeletonShape } from '@/ui/feedback/Skeleton'
import { createStyle } from '@/ui/theme/resolveStyle'

export function MessagesSkeleton({ rowHeight, gap }: { rowHeight: number; gap: number }) {
  return [0, 1, 2, 3].map((row) => (
    <Skeleton key={row} style={[styles.row, { height: rowHeight, marginBottom: gap }]}>
      <SkeletonShape width="60%" height={14} />
    </Skeleton>
  ))
}

/**
 * The padding of 32 starts the bar where a card's subject starts.
 */
const styles = createStyle({ row: { marginHorizontal: 8, paddingLeft: 32, justifyContent: 'center' } })
