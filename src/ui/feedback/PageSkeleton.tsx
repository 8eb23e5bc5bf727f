import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { Skeleton, SkeletonShape } from './Skeleton'

/** Placeholder for a page that has no skeleton of its own. */
export function PageSkeleton() {
  return (
    <ThemedView style={styles.page}>
      <SkeletonShape width={150} height={16} />
      <Skeleton style={styles.card} />
      <Skeleton style={styles.card} />
    </ThemedView>
  )
}

const styles = createStyle({
  page: { padding: 8, gap: 8 },
  card: { height: 164 },
})
