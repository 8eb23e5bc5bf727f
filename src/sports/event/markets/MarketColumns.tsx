import { observer } from 'mobx-react-lite'
import { Constants } from '@/base/Constants'
import type { MarketNode } from '@/core'
import { SelectionView } from '@/sports/price/SelectionView'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { columnCountOf } from './marketLines'

/** One market's prices as a grid. A removed one leaves a gap, so that no other moves into its place. */
export const MarketColumns = observer(function MarketColumns({ market }: { market: MarketNode }) {
  const isNarrow = useIsNarrow()
  if (!market.isDisplayed || !market.name) return null
  const { selections, isAcca } = market
  const columnCount = columnCountOf(market)
  const cells = Constants.device.isTablet ? columnCount : Math.min(columnCount, 2)
  // Half a small phone's width can't fit a name next to its price.
  const isStacked = cells > 1 && isNarrow
  return (
    <ThemedView style={isAcca ? styles.stack : styles.grid}>
      {selections.map(({ id }, index) => (
        <ThemedView key={id} style={isAcca ? styles.cell : [styles.cell, { width: `${100 / cells}%` }]}>
          <SelectionView
            selectionId={id}
            index={index}
            selectionLength={selections.length}
            columnCount={columnCount}
            labelWithPriceInNewRow={isStacked}
            showName
          />
        </ThemedView>
      ))}
    </ThemedView>
  )
})

const styles = createStyle({
  // Each price has half the gap on either side.
  grid: { marginHorizontal: '@marketViewMarginHorizontal', flexDirection: 'row', flexWrap: '@marketViewFlexWrap' },
  stack: { paddingHorizontal: 4 },
  cell: { paddingHorizontal: 4, paddingVertical: 4.5, minWidth: 0 },
})
