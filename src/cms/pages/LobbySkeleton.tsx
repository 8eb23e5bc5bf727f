/*
 * Draws grey blocks in place of a casino page while it loads: search, banner, tabs and two titled
 * groups of tiles, all with fixed heights except the tiles, which follow the width.
 */
import { Skeleton } from '@/ui/feedback/Skeleton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

/**
 * The three tiles share the width equally and are square: at a width of 352, padding takes 32 and
 * the gaps 20, which leaves 100 by 100 for each.
 */
export const TilesSkeleton = () => (
  <ThemedView style={styles.tiles}>
    {[0, 1, 2].map((key) => (
      <Skeleton key={key} style={styles.tile} />
    ))}
  </ThemedView>
)

/** Shaped like the casino's pages, and as light. */
export const LobbySkeleton = () => (
  <ThemedView style={styles.lobby}>
    <Skeleton style={styles.search} />
    <Skeleton style={styles.banner} />
    <Skeleton style={styles.tabs} />
    {[0, 1].map((key) => (
      <ThemedView key={key}>
        <Skeleton style={styles.title} />
        <TilesSkeleton />
      </ThemedView>
    ))}
  </ThemedView>
)

/**
 * The blocks set their own colour, to stand out from the casino background that `lobby` paints
 * behind them.
 */
const styles = createStyle({
  lobby: { flex: 1, backgroundColor: '@casinoBackground' },
  search: { height: 46, marginTop: 10, marginHorizontal: 15, backgroundColor: '@casinoGameImageBackground' },
  banner: { height: 148, margin: 8, backgroundColor: '@casinoGameImageBackground' },
  tabs: { height: 44, marginTop: 20, marginHorizontal: 8, backgroundColor: '@casinoGameImageBackground' },
  title: { width: 150, height: 16, margin: 16, backgroundColor: '@casinoGameImageBackground' },
  tiles: { paddingHorizontal: 16, paddingBottom: 46, flexDirection: 'row', gap: 10 },
  tile: { flex: 1, aspectRatio: 1, borderRadius: 8, backgroundColor: '@casinoGameImageBackground' },
})
