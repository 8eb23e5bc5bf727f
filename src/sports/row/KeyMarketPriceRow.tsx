import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { EventNode, MarketNode } from '@/core'
import { SelectionView } from '@/sports/price/SelectionView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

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
  const ordered = (market?.allSelections ?? []).toSorted((a, b) => a.col - b.col)
  if (event.swapNames) ordered.reverse()
  const isColumn = event.isVerticalDisplayed && !Globals.Features('events.eventsRowV2')
  return (
    <ThemedView style={isColumn ? styles.column : styles.row}>
      {market?.isOu && <ThemedText style={styles.line}>{market.lineValue}</ThemedText>}
      {ordered.map(({ id }, index) => (
        <ThemedView key={id} style={version === 'v3' ? styles.fixedCell : styles.cell}>
          <SelectionView
            selectionId={id}
            index={index}
            selectionLength={ordered.length}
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
