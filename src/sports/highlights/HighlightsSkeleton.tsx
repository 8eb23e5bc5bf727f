import { Skeleton } from '@/ui/feedback/Skeleton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

/** Cards sized like the real ones; the second is partly visible. */
export function HighlightsSkeleton() {
  return (
    <ThemedView style={styles.strip}>
      <Skeleton style={styles.card} />
      <Skeleton style={styles.card} />
    </ThemedView>
  )
}

const styles = createStyle({
  strip: { paddingLeft: 8, flexDirection: 'row', gap: 8, overflow: 'hidden' },
  card: { width: 290, height: 168, flexShrink: 0 },
})
