/*
 * Lays out a tile for each of the widget's sports, centred and wrapped over as many lines as they
 * need.
 */
import { observer } from 'mobx-react-lite'
import { oneRow } from '@/cms/widgets/widgetRenderer'
import type { SportsMenuWidget } from '@/core'
import { AllSportsItem } from '@/sports/AllSportsItem'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

const SportsMenuWidgetView = observer(function SportsMenuWidgetView({ widget }: { widget: SportsMenuWidget }) {
  return (
    <ThemedView style={styles.tiles}>
      {widget.sports.map((sport) => (
        <AllSportsItem key={sport.code} sport={sport} />
      ))}
    </ThemedView>
  )
})

/**
 * The number of sports is the row's condition, so a menu without sports gives 0, which is falsy.
 */
export const sportsMenuRows = oneRow(SportsMenuWidgetView, ({ widget }) => widget.sports.length)

const styles = createStyle({
  tiles: { paddingVertical: 8, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
})
