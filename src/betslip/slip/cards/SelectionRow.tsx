/*
 * Stacks the texts that say what a bet is on: the selection's name with its line, the market, then
 * one or two lines for the event. The texts are worked out during rendering, so a missing market
 * leaves its text empty and a missing event leaves out its lines.
 */
import { observer } from 'mobx-react-lite'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { textColorOn } from '@/betslip/slip/shades'
import type { EventNode, SelectionNode } from '@/core'
import { legName } from '@/core/betslip/legName'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/**
 * Participants "Gulls" and "Hawks" with the separator "@" give "Gulls @" and "Hawks"; an outright
 * gives its name alone.
 */
function linesOf({ outright, name, compName, participantA, separator, participantB }: EventNode): string[] {
  if (outright) return [name]
  // A race has no opponents, and its name is only a number.
  return participantB ? [`${participantA} ${separator}`, participantB] : [name, compName]
}

/** What is bet on: the selection, its market and its event. */
export const SelectionRow = observer(function SelectionRow({
  selection,
  color,
}: {
  selection: SelectionNode
  /**
   * Passed to textColorOn, whose result colours the event lines; it is not the text colour itself.
   */
  color?: string | undefined
}) {
  const { market, event } = selection
  return (
    <ThemedView style={styles.row}>
      <ThemedText numberOfLines={3} style={styles.name}>
        {legName(selection)}
      </ThemedText>
      <ThemedText numberOfLines={2} style={styles.market}>
        {market?.name}
      </ThemedText>
      {event &&
        linesOf(event).map((line, place) => (
          <ThemedText
            key={place}
            numberOfLines={2}
            style={[styles.event, color ? { color: textColorOn(color) } : null]}
          >
            {line}
          </ThemedText>
        ))}
    </ThemedView>
  )
})

const styles = createStyle({
  row: { flex: 1, minWidth: 0 },
  name: { fontSize: 15, lineHeight: 19, fontWeight: '700', color: colors.text.primary },
  market: { fontSize: 12, lineHeight: 16, color: colors.text.primary },
  event: { fontSize: 12, lineHeight: 16, color: colors.brands.b1 },
})
