import { compareShallow, computed } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useMemo, useState } from 'react'
import { Globals } from '@/base/Globals'
import type { MarketNode, SelectionNode } from '@/core'
import { SelectionView } from '@/sports/price/SelectionView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { contenders } from './outrightOrder'

interface OutrightMarketPanelProps {
  market: MarketNode
  /** Initially expanded. */
  expanded: boolean
}

/** Contenders shown before the list is expanded. */
export const NUM_BY_DEFAULT = 3

/** The contenders with their prices. */
export const OutrightMarketPanel = observer(function OutrightMarketPanel(props: OutrightMarketPanelProps) {
  const Panel = Globals.Features('events.outrights.horizontal')
    ? HorizontalOutrightMarketPanel
    : VerticalOutrightMarketPanel
  return <Panel {...props} />
})

/** Tracks prices for the order, but re-renders the rows only when the order changes. Use in an observer. */
const useContenders = (market: MarketNode): SelectionNode[] =>
  useMemo(() => computed(() => contenders(market.selections), { equals: compareShallow }), [market]).get()

const VerticalOutrightMarketPanel = observer(function VerticalOutrightMarketPanel({
  market,
  expanded,
}: OutrightMarketPanelProps) {
  const [isOpen, setIsOpen] = useState(expanded)
  const [showAll, setShowAll] = useState(false)
  const selections = useContenders(market)
  const isShort = selections.length <= NUM_BY_DEFAULT
  return (
    <ThemedView style={styles.panel}>
      <ThemedButton
        accessibilityState={{ expanded: isOpen }}
        aria-expanded={isOpen}
        style={styles.heading}
        onPress={() => setIsOpen(!isOpen)}
      >
        <ThemedText numberOfLines={2} style={styles.name}>
          {market.name}
        </ThemedText>
        <ThemedEntypoIcon name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} style={styles.chevron} />
      </ThemedButton>
      {isOpen && (
        <ThemedView style={styles.rows}>
          {(showAll ? selections : selections.slice(0, NUM_BY_DEFAULT)).map(({ id }) => (
            <SelectionView key={id} selectionId={id} showName version="outright" />
          ))}
        </ThemedView>
      )}
      {isOpen && !showAll && !isShort && (
        <ThemedButton style={styles.more} onPress={() => setShowAll(true)}>
          <ThemedText style={styles.moreText}>{Globals.translate('widgets.footer.show_more')}</ThemedText>
        </ThemedButton>
      )}
    </ThemedView>
  )
})

const HorizontalOutrightMarketPanel = observer(function HorizontalOutrightMarketPanel({
  market,
  expanded,
}: OutrightMarketPanelProps) {
  const [isOpen, setIsOpen] = useState(expanded)
  const selections = useContenders(market)
  const shown = isOpen ? selections : selections.slice(0, NUM_BY_DEFAULT)
  const { catName, compName } = market.parent
  return (
    <ThemedView style={styles.panel}>
      <ThemedView style={styles.heading}>
        <ThemedText accessibilityRole="header" numberOfLines={2} style={styles.name}>
          {`${catName} - ${compName} - ${market.name}`}
        </ThemedText>
      </ThemedView>
      {shown.map(({ id, name }, place) => (
        <ThemedView key={id} style={[styles.contender, place < shown.length - 1 && styles.divided]}>
          <ThemedText numberOfLines={2} style={styles.contenderName}>
            {name}
          </ThemedText>
          <ThemedView style={styles.price}>
            <SelectionView selectionId={id} />
          </ThemedView>
        </ThemedView>
      ))}
      {!isOpen && (
        <ThemedButton style={styles.full} onPress={() => setIsOpen(true)}>
          <ThemedText style={styles.moreText}>{Globals.translate('event.full_market')}</ThemedText>
          <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
        </ThemedButton>
      )}
    </ThemedView>
  )
})

const styles = createStyle({
  panel: { marginHorizontal: 8, marginBottom: 8, overflow: 'hidden', borderRadius: 6, backgroundColor: '@dark1' },
  heading: {
    minHeight: 44,
    paddingHorizontal: 12,
    paddingVertical: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: '@dark3',
  },
  name: { flexShrink: 1, maxWidth: '90%', fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@white' },
  chevron: { color: '@goldText' },
  rows: { padding: 8, gap: 9 },
  more: { height: 44, alignItems: 'center', justifyContent: 'center' },
  moreText: { fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@highlighted' },
  full: { height: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  contender: { minHeight: 52, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 12 },
  divided: { borderBottomWidth: 1, borderBottomColor: '@dark4' },
  contenderName: { flex: 1, fontSize: 14, lineHeight: 18, color: '@white' },
  price: { width: 118, height: 38, justifyContent: 'center' },
})
