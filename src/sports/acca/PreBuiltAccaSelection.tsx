/*
 * Shows a selection whose name describes several legs. The name is split into one line per leg,
 * and a single price button underneath stands for all of them.
 */
import { observer } from 'mobx-react-lite'
import { LegLinesList } from '@/betslip/legs/LegLinesList'
import { preBuiltLegs } from '@/betslip/legs/preBuiltLegs'
import type { SelectionNode } from '@/core'
import { SelectionView } from '@/sports/price/SelectionView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

/**
 * The style props come after the component's own styles in each list, so a caller can override
 * single values and keep the rest.
 */
interface PreBuiltAccaSelectionProps {
  selection: SelectionNode
  containerStyle?: ThemedStyleProp
  legStyle?: ThemedStyleProp
  lineCircleStyle?: ThemedStyleProp
}

/** A pre-built parlay with its legs and one price. */
export const PreBuiltAccaSelection = observer(function PreBuiltAccaSelection(props: PreBuiltAccaSelectionProps) {
  const { id, name } = props.selection
  // The button hides its name because the lines above already spell it out. It is the only one in
  // its group, hence a length of 1.
  return (
    <ThemedView style={props.containerStyle}>
      <LegLinesList
        data={preBuiltLegs(name)}
        itemCircleStyle={[styles.circle, props.lineCircleStyle]}
        renderItem={(leg) => <ThemedText style={[styles.leg, props.legStyle]}>{leg}</ThemedText>}
      />
      <SelectionView selectionId={id} index={1} selectionLength={1} showName={false} version="v2" />
    </ThemedView>
  )
})

const styles = createStyle({
  circle: { backgroundColor: '@detailedEventViewMarketSelectionContainerBackground' },
  leg: { fontSize: 12, lineHeight: 16, color: '@priceBlockLabel' },
})
