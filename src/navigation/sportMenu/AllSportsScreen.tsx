/*
 * Turns the sports of the shared tree into wrapping tiles with a footer below, or shows the tree's
 * state while there are none.
 */
import { observer } from 'mobx-react-lite'
import { core } from '@/core'
import { AllSportsItem } from '@/sports/AllSportsItem'
import { PageFooter } from '@/sports/event/PageFooter'
import { TreeNodeState } from '@/sports/tree/TreeNodeState'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedView } from '@/ui/theme/themed'

/** Every sport as a tile. */
export const AllSportsScreen = observer(function AllSportsScreen() {
  // Read during the render, so the observer can follow the tree. One in-play event is enough to
  // mark a sport as live.
  const sports = core.sports.tree.Sports
  if (!sports.length) return <TreeNodeState />
  return (
    <ThemedScrollView style={styles.page}>
      <ThemedView style={styles.tiles}>
        {sports.map(({ code, numEventsInplay }) => (
          <AllSportsItem key={code} sport={{ code, isLive: numEventsInplay > 0 }} />
        ))}
      </ThemedView>
      <PageFooter />
    </ThemedScrollView>
  )
})

/**
 * The minimum height keeps the footer down when there are few tiles.
 */
const styles = createStyle({
  page: { flex: 1, backgroundColor: '@allSportsBackground' },
  tiles: { minHeight: 700, paddingVertical: 8, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
})
