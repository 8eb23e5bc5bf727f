import { observer } from 'mobx-react-lite'
import type { SelectionNode } from '../../core'
import { createStyle } from '../../ui/theme/resolveStyle'
import type { ThemedStyleProp } from '../../ui/theme/themedStyle'
import { ThemedText, ThemedView } from '../../ui/themed'
import { SelectionView } from '../price/SelectionView'
import { LegLinesList } from './LegLinesList'
import { legsOf } from './legsOf'

export interface PreBuiltAccaSelectionProps {
  selection: SelectionNode
  containerStyle?: ThemedStyleProp
  legStyle?: ThemedStyleProp
  lineCircleStyle?: ThemedStyleProp
}

/** A parlay that the operator has put together, with its legs and one price. */
export const PreBuiltAccaSelection = observer(function PreBuiltAccaSelection(props: PreBuiltAccaSelectionProps) {
  const { id, name } = props.selection
  return (
    <ThemedView style={props.containerStyle}>
      <LegLinesList
        data={legsOf(name)}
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
