/*
 * Draws three identical placeholder cards, each with three thin bars and a taller one. It takes no
 * props and reads no store, so it can be shown before any bet is known.
 */
import { Skeleton, SkeletonShape } from '@/ui/feedback/Skeleton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

export function BetsSkeleton() {
  return (
    <ThemedView style={styles.list}>
      {[0, 1, 2].map((card) => (
        <Skeleton key={card} style={styles.card}>
          <SkeletonShape width="55%" height={16} />
          <SkeletonShape width="40%" height={12} />
          <SkeletonShape width="75%" height={12} />
          <SkeletonShape width="100%" height={44} />
        </Skeleton>
      ))}
    </ThemedView>
  )
}

const styles = createStyle({ list: { paddingHorizontal: 8, gap: 8 }, card: { padding: 12, gap: 14 } })
