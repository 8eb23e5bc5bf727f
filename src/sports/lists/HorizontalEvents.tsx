import { LegendList } from '@legendapp/list/react-native'
import { useWindowDimensions, View } from 'react-native'
import { columnOf } from '@/platform/column'
import { EventListRow, type EventListRowProps } from './EventListRow'

/** Wide enough for a row, with the next one partly visible. */
const shareOfWindow = 0.9

/** A horizontal list of event cards. */
export function HorizontalEvents({ events }: { events: readonly EventListRowProps[] }) {
  const width = columnOf(useWindowDimensions().width) * shareOfWindow
  return (
    <LegendList
      horizontal
      data={events}
      keyExtractor={({ event }) => event.id}
      getFixedItemSize={() => width}
      estimatedItemSize={width}
      renderItem={({ item }) => (
        <View style={{ width }}>
          <EventListRow {...item} showHeader isFirst isLast />
        </View>
      )}
      recycleItems
      showsHorizontalScrollIndicator={false}
      style={{ minHeight: 170 }}
    />
  )
}
