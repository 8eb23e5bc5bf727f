import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { SelectionNode } from '@/core'
import { ClubImage } from '@/sports/clubImages/ClubImage'
import { lineBesideName } from '@/sports/price/PriceBlockPM'
import { SelectionView } from '@/sports/price/SelectionView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/** A labelled price on a highlight card. */
export const HighlightSelectionCell = observer(function HighlightSelectionCell({
  selection,
}: {
  selection: SelectionNode
}) {
  const isCompact = Boolean(Globals.Features('highlights.v2'))
  const price = (
    <SelectionView
      selectionId={selection.id}
      index={1}
      selectionLength={1}
      isHighlighted
      priceBlockWithTeamNames={isCompact}
      version="v2"
    />
  )
  if (isCompact) return <ThemedView style={styles.cell}>{price}</ThemedView>
  const { name, event } = selection
  const team = event?.participants.find((side) => [side.name, side.names.shortName].includes(name))
  return (
    <ThemedView style={styles.row}>
      {event && team && <ClubImage sport={event.sport} compName={event.compName} teamName={team.name} />}
      <ThemedText numberOfLines={1} style={styles.name}>
        {`${name} ${lineBesideName(selection)}`.trim()}
      </ThemedText>
      <ThemedView style={styles.price}>{price}</ThemedView>
    </ThemedView>
  )
})

const styles = createStyle({
  cell: { flex: 1 },
  row: { height: 46, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@white' },
  price: { width: 76 },
})
