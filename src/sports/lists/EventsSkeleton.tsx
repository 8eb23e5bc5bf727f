import { memo } from 'react'
import { Skeleton, SkeletonShape } from '@/ui/feedback/Skeleton'
import { Waiting } from '@/ui/feedback/Waiting'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

const columns = [0, 1, 2]

/** Skeleton rows sized like the real ones. */
export const EventsSkeleton = memo(function EventsSkeleton({ rows = 3 }: { rows?: number }) {
  return (
    <Waiting>
      <Skeleton style={styles.card}>
        {Array.from({ length: rows }, (_, row) => (
          <ThemedView key={row} style={[styles.row, row > 0 && styles.line]}>
            <ThemedView style={[styles.strip, styles.header]}>
              <ThemedView style={styles.names}>{row === 0 && <SkeletonShape width={96} height={12} />}</ThemedView>
              {columns.map((column) => (
                <ThemedView key={column} style={styles.title}>
                  {row === 0 && <SkeletonShape width={40} height={8} />}
                </ThemedView>
              ))}
            </ThemedView>
            {(['60%', '45%'] as const).map((width) => (
              <ThemedView key={width} style={[styles.strip, styles.team]}>
                <ThemedView style={styles.names}>
                  <SkeletonShape width={22} height={22} round />
                  <SkeletonShape width={width} height={12} />
                </ThemedView>
                {columns.map((column) => (
                  <SkeletonShape key={column} width="auto" height={35} style={styles.price} />
                ))}
              </ThemedView>
            ))}
            <ThemedView style={[styles.strip, styles.footer]}>
              <SkeletonShape width={84} height={10} />
              <SkeletonShape width={104} height={10} />
            </ThemedView>
          </ThemedView>
        ))}
      </Skeleton>
    </Waiting>
  )
})

const styles = createStyle({
  card: { marginHorizontal: 8, marginTop: 8 },
  row: { paddingHorizontal: 10 },
  line: { borderTopWidth: 1, borderTopColor: '@dark4' },
  strip: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  header: { height: 30 },
  team: { marginBottom: 9 },
  names: { flex: 2, flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, alignItems: 'center' },
  price: { flex: 1 },
  footer: { height: 34, justifyContent: 'space-between' },
})
