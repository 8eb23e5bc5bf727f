/*
 * Draws one leg of a bet builder: a circle with the joining line on the left, the leg's name and
 * market in the middle, and a remove icon on the right. The row is an observer without state of
 * its own, so a change in the leg's suspension redraws it in place. Removal goes to
 * selectionController by the leg's id.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { SingleBetSummaryImpl } from '@/betslip/bets/SingleBetSummaryImpl'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { RemoveIcon, SuspendedBar } from '@/betslip/classic/rows/rowParts'
import { selectionController } from '@/betslip/selectionController'
import { legName } from '@/core/betslip/legName'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

interface BetBuilderLegRowProps {
  item: SingleBetSummaryImpl
  /**
   * The last leg draws no line, as no circle follows for it to reach.
   */
  isLast: boolean
}

/** One leg, joined to the next by a line. A suspended one is greyed in layout v2 and labelled in the others. */
export const BetBuilderLegRow = observer(function BetBuilderLegRow({ item, isLast }: BetBuilderLegRowProps) {
  const isV2 = Globals.Features('betslip.v2')
  const name = legName(item.sportingSelection)
  // False for every leg outside layout v2, where SuspendedBar is shown instead, so the two marks
  // exclude each other.
  const isGreyed = isV2 && item.isSuspended
  return (
    <ThemedView style={styles.row}>
      {!isLast && <ThemedView style={styles.line} />}
      <ThemedView style={[styles.circle, isGreyed && styles.greyCircle]} />
      <ThemedView style={classicStyles.fill}>
        <ThemedText style={[classicStyles.name, isV2 && styles.large, isGreyed && styles.grey]}>{name}</ThemedText>
        <ThemedText style={[classicStyles.market, isGreyed && styles.grey]}>{item.marketName}</ThemedText>
        {item.isSuspended && !isV2 && <SuspendedBar />}
      </ThemedView>
      <RemoveIcon
        icon={isV2 ? 'close' : 'trash'}
        name={name}
        onPress={() => selectionController.removeSelectionById(item.id)}
      />
    </ThemedView>
  )
})

/**
 * The line starts at 15, where the circle ends (margin 5 plus height 10), and runs 5 past the row
 * to meet the next circle, whose top margin is 5. Its left of 4.5 centres a width of 1 on a circle
 * of 10. These numbers have to change together.
 */
const styles = createStyle({
  row: { paddingBottom: 16, flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  line: { position: 'absolute', top: 15, bottom: -5, left: 4.5, width: 1, backgroundColor: '@bc1' },
  circle: { width: 10, height: 10, marginTop: 5, borderWidth: 1, borderRadius: 5, borderColor: '@bc1' },
  greyCircle: { borderColor: '@dark7' },
  large: { fontSize: 16 },
  grey: { color: '@light3' },
})
