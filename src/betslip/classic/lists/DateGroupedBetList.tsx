/*
 * Lists single bets as rows, by default grouped by day under a header. Each row is a SingleBetItem
 * that receives the same options, passed through untouched. Layout v3 keeps the grouped order but
 * leaves out the headers, and with them the hint about removal that they carry.
 */
import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { Globals } from '@/base/Globals'
import type { SingleBetSummaryImpl } from '@/betslip/bets/SingleBetSummaryImpl'
import { classicStyles } from '@/betslip/classic/classicStyles'
import type { SelectionRowOptions } from '@/betslip/classic/rows/BetslipSelectionPM'
import { SingleBetItem } from '@/betslip/classic/rows/SingleBetItem'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { groupByDay } from './groupByDay'

/**
 * Whatever is not bets or grouped is a row option and reaches each row, so a new option needs no
 * change here.
 */
interface DateGroupedBetListProps extends SelectionRowOptions {
  bets: readonly SingleBetSummaryImpl[]
  grouped?: boolean
}

export const DateGroupedBetList = observer(function DateGroupedBetList(props: DateGroupedBetListProps) {
  const { bets, grouped = true, ...options } = props
  // Keyed by the bet's id, so a row keeps its state when another one is removed.
  const rows = (items: typeof bets) => items.map((bet) => <SingleBetItem key={bet.id} item={bet} {...options} />)
  // Ungrouped rows keep the order in which the bets came.
  if (!grouped) return rows(bets)
  return groupByDay(bets).map((group) => (
    <Fragment key={group.day}>
      {!Globals.Features('betslip.v3') && <BetGroupHeader title={group.title} />}
      {rows(group.bets)}
    </Fragment>
  ))
})

/**
 * A group with an empty title still gets its bar, which separates it from the one above and holds
 * the hint.
 */
function BetGroupHeader({ title }: { title: string }) {
  return (
    <ThemedView style={classicStyles.headerBar}>
      <HoldToRemove inline />
      {title !== '' && (
        <ThemedText accessibilityRole="header" style={styles.title}>
          {title}
        </ThemedText>
      )}
    </ThemedView>
  )
}

/** The hint for brands whose rows have no close button. */
export const HoldToRemove = observer(function HoldToRemove({ inline = false }: { inline?: boolean }) {
  // Inside a header the bar supplies the spacing; standing alone, the hint brings its own padding.
  if (!Globals.Features('betslip.twoStepsBetRemove')) return null
  return (
    <ThemedText style={[styles.hint, !inline && styles.ownLine]}>
      {Globals.translate('betslip.holdToRemove')}
    </ThemedText>
  )
})

const styles = createStyle({
  title: {
    flex: 1,
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '700',
    textAlign: 'right',
    color: '@betslipModalBetGroupHeaderTitleText',
  },
  hint: { fontSize: 11, lineHeight: 16, fontStyle: 'italic', color: '@light2' },
  ownLine: { paddingTop: 8, paddingHorizontal: 12 },
})
