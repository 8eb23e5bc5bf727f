/*
 * Draws certain markets as tables, score columns or lists of legs, all inside the common market
 * wrapper. The functions from marketTables arrange markets and selections into titles, rows and
 * columns, and the components here only lay out the result. Pre-built parlays need no arranging
 * and go straight from market to selection.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { EventNode, MarketNode } from '@/core'
import { PreBuiltAccaSelection } from '@/sports/acca/PreBuiltAccaSelection'
import { MarketViewWrapper } from '@/sports/event/markets/MarketViewWrapper'
import { SelectionView } from '@/sports/price/SelectionView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { correctScoreColumns, goalScorerTable, overUnderTable, type MarketTable } from './marketTables'

// Tables that a brand can switch on in place of the default list of lines.

interface CustomMarketProps {
  panel: string
  /**
   * Stands for the whole panel: the wrapper gets this market even when the table is made from
   * several.
   */
  first: MarketNode
  markets: readonly MarketNode[]
  /**
   * Only the correct score layout reads it, for the participants' names.
   */
  event: EventNode
}

/**
 * The price columns share the width equally with the name column.
 */
export const OverUnderMarket = observer(function OverUnderMarket({ panel, first, markets }: CustomMarketProps) {
  return (
    <MarketViewWrapper panel={panel} marketName={first.name} market={first}>
      <Table {...overUnderTable(markets)} cell="shared" />
    </MarketViewWrapper>
  )
})

/**
 * The title is a translated text and not the first market's name, because the table covers all the
 * markets passed in. Fixed price columns leave the remaining width to the names.
 */
export const GoalScorersMarket = observer(function GoalScorersMarket({ panel, first, markets }: CustomMarketProps) {
  return (
    <MarketViewWrapper panel={panel} marketName={Globals.translate('event.markets.goalscorers')} market={first}>
      <Table {...goalScorerTable(markets)} cell="fixed" missing="-" />
    </MarketViewWrapper>
  )
})

interface TableProps extends MarketTable {
  /**
   * Each value is also the name of a style below, looked up as styles[cell], so a new value needs
   * a style of the same name.
   */
  cell: 'shared' | 'fixed'
  /** Shown in a cell without a price. */
  missing?: string
}

/**
 * The header starts with an empty cell as wide as the name column, which puts the titles above
 * their prices. With two prices in a width of 360, padding and gaps leave 332: shared cells get
 * about 110 each, while fixed ones take 62 each and leave 208 for the name. A selection that is
 * absent or not displayed still fills its cell, so later prices stay in their columns. Rows are
 * keyed by name, which must be unique within a table.
 */
const Table = observer(function Table({ titles, rows, cell, missing = '' }: TableProps) {
  return (
    <ThemedView style={styles.table}>
      <ThemedView style={styles.row}>
        <ThemedView style={styles.shared} />
        {titles.map((title, column) => (
          <ThemedText key={column} numberOfLines={1} style={[styles.title, styles[cell]]}>
            {title}
          </ThemedText>
        ))}
      </ThemedView>
      {rows.map(({ name, cells }) => (
        <ThemedView key={name} style={[styles.row, styles.priceRow]}>
          <ThemedText numberOfLines={2} style={[styles.name, styles.shared]}>
            {name}
          </ThemedText>
          {cells.map((selection, index) => (
            <ThemedView key={index} style={styles[cell]}>
              {selection?.isDisplayed ? (
                <SelectionView selectionId={selection.id} index={index} selectionLength={cells.length} playerProps />
              ) : (
                <ThemedText style={styles.title}>{missing}</ThemedText>
              )}
            </ThemedView>
          ))}
        </ThemedView>
      ))}
    </ThemedView>
  )
})

/**
 * Uses the first market alone, unlike the other layouts here.
 */
export const CorrectScoreMarket = observer(function CorrectScoreMarket({ panel, first, event }: CustomMarketProps) {
  // In the order of the columns from correctScoreColumns. Empty columns are skipped only while
  // drawing, so the index still fits: with scores in the first and third, the third keeps the
  // second participant's name and the two share the width.
  const titles = [event.participantA, 'Draw', event.participantB]
  return (
    <MarketViewWrapper panel={panel} marketName={first.name} market={first}>
      <ThemedView style={[styles.table, styles.columns]}>
        {correctScoreColumns(first).map((scores, column) =>
          scores.length ? (
            <ThemedView key={column} style={[styles.shared, styles.scores]}>
              <ThemedText numberOfLines={1} style={styles.title}>
                {titles[column]}
              </ThemedText>
              {scores.map(({ id, isDisplayed }, index) => (
                <SelectionView
                  key={id}
                  selectionId={id}
                  isDisplayed={isDisplayed}
                  index={index}
                  selectionLength={scores.length}
                  labelWithPriceInNewRow
                  showName
                />
              ))}
            </ThemedView>
          ) : null,
        )}
      </ThemedView>
    </MarketViewWrapper>
  )
})

/**
 * Each selection of each market is a parlay of its own, so the two levels are flattened into one
 * list, keyed by selection.
 */
export const PreBuiltAccaMarket = observer(function PreBuiltAccaMarket({ panel, first, markets }: CustomMarketProps) {
  return (
    <MarketViewWrapper panel={panel} marketName={first.name} market={first} isAcca>
      {markets.flatMap(({ selections }) =>
        selections.map((selection) => (
          <PreBuiltAccaSelection
            key={selection.id}
            selection={selection}
            containerStyle={styles.acca}
            legStyle={styles.accaLeg}
          />
        )),
      )}
    </MarketViewWrapper>
  )
})

/**
 * The title style also serves the text in cells without a price, so a change affects both. On the
 * web, minWidth 0 lets a shared cell become narrower than its content, so a long name cannot push
 * the prices aside.
 */
const styles = createStyle({
  table: { paddingHorizontal: 8, paddingBottom: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  priceRow: { minHeight: 50 },
  shared: { flex: 1, minWidth: 0 },
  fixed: { width: 62 },
  title: { paddingVertical: 6, fontSize: 12, lineHeight: 16, fontWeight: '600', textAlign: 'center', color: '@light2' },
  name: { paddingLeft: 4, fontSize: 14, lineHeight: 18, fontWeight: '600' },
  columns: { flexDirection: 'row', gap: 6 },
  scores: { gap: 5 },
  acca: { padding: 12, gap: 8 },
  // The legs' own colour is that of a price button's label, which is black in this brand.
  accaLeg: { color: '@white' },
})
