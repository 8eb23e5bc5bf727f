/*
 * Turns the first row of a quick links widget into cells for the shared two-column grid. Texts and
 * presses are delegated to quickLinksV2.
 */
import { observer } from 'mobx-react-lite'
import type { QuickLinksWidget } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { LinkGrid } from './LinkGrid'
import { quickLinksV2 } from './quickLinksV2'

export const QuickLinksV2View = observer(function QuickLinksV2View({ widget }: { widget: QuickLinksWidget }) {
  // Further rows are ignored, and a widget without rows gives an empty grid. Links without a node
  // use their route as key.
  const cells = (widget.rows[0] ?? []).map((link) => ({
    key: link.node?.id ?? link.route,
    top: quickLinksV2.topText(link),
    bottom: quickLinksV2.bottomText(link),
    // The result is dropped, as a cell's handler returns nothing.
    onPress: () => void quickLinksV2.onPress(link),
  }))
  return (
    <ThemedView style={styles.widget}>
      <ThemedView style={Variables.QuickLinks.grid}>
        <LinkGrid cells={cells} height={42} />
      </ThemedView>
    </ThemedView>
  )
})

const styles = createStyle({ widget: { paddingVertical: 8 } })
