import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { EventNode, MarketNode } from '@/core'
import { SelectionView } from '@/sports/price/SelectionView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { priceColumns } from './priceLines'

interface KeyMarketPriceRowProps {
  market: MarketNode | undefined
  event: EventNode
  version?: string
}

/** The prices of one market side by side. */
export const KeyMarketPriceRow = observer(function KeyMarketPriceRow({
  market,
  event,
  version,
}: KeyMarketPriceRowProps) {
  const columns = market ? priceColumns(market) : []
  const isColumn = event.isVerticalDisplayed && !Globals.Features('events.eventsRowV2')
  return (
    <ThemedView style={isColumn ? styles.column : styles.row}>
      {market?.isOu && <ThemedText style={styles.line}>{market.lineValue}</ThemedText>}
      {columns.map((selection, index) => (
        <ThemedView key={index} style={version === 'v3' ? styles.fixedCell : styles.cell}>
          <SelectionView
            selectionId={selection?.id ?? 0}
            index={index}
            selectionLength={columns.length}
            isVertical={event.isVerticalDisplayed}
            priceBlockWithTeamNames={event.priceBlockWithTeamNames}
            version={version}
          />
        </ThemedView>
      ))}
    </ThemedView>
  )
})

const styles = createStyle({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  column: { gap: 6 },
  line: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: '@lineLabel' },
  cell: { flex: 1 },
  fixedCell: { width: 58, height: 50, marginRight: 8 },
})
