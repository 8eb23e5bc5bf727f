/*
 * Shows three placeholder rows during loading. Each takes up exactly rowHeight, its margin
 * included: 56 gives a height of 55 and 1 below.
 */
import { Skeleton, SkeletonShape } from '@/ui/feedback/Skeleton'
import { createStyle } from '@/ui/theme/resolveStyle'

export function RowsSkeleton({ rowHeight }: { rowHeight: number }) {
  return [0, 1, 2].map((row) => (
    <Skeleton key={row} style={[styles.row, { height: rowHeight - 1 }]}>
      <SkeletonShape width="45%" height={12} />
      <SkeletonShape width="65%" height={14} />
    </Skeleton>
  ))
}

const styles = createStyle({ row: { marginBottom: 1, paddingLeft: 12, gap: 8, justifyContent: 'center' } })
