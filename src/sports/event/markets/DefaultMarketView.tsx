/*
 * Shows the active markets of a panel below each other, cut to the first few until the user asks
 * for the rest. The choice is kept through usePanel, and observer redraws the stack when the
 * markets change.
 */
import { observer } from 'mobx-react-lite'
import type { MarketNode } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { MarketColumns } from './MarketColumns'
import { activeMarkets, lineLimit } from './marketLines'
import { ShowMore } from './ShowMore'
import { usePanel } from './usePanel'

interface DefaultMarketViewProps {
  panel: string
  markets: readonly MarketNode[]
}

/** Markets of one kind, stacked, one per line value. */
export const DefaultMarketView = observer(function DefaultMarketView({ panel, markets }: DefaultMarketViewProps) {
  // The suffix keeps this state apart from the one stored under the plain panel key.
  const [isShowAll, toggle] = usePanel(`${panel} lines`, false)
  const active = activeMarkets(markets)
  // With exactly lineLimit markets nothing is hidden, so there is no button.
  const hasMore = active.length > lineLimit
  return (
    <ThemedView style={styles.lines}>
      {(hasMore && !isShowAll ? active.slice(0, lineLimit) : active).map((market) => (
        <MarketColumns key={market.id} market={market} />
      ))}
      {hasMore && <ShowMore isShowAll={isShowAll} onPress={toggle} />}
    </ThemedView>
  )
})

const styles = createStyle({ lines: { paddingVertical: 3.5 } })
