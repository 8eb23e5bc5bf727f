import { LegendList } from '@legendapp/list/react-native'
import { useWindowDimensions, View } from 'react-native'
import { columnOf } from '@/platform/column'
import { eventRowHeight } from '@/sports/row/EventRowV2'
import { cardGap, EventListRow, type EventListRowProps } from './EventListRow'
import { subTitleHeights } from './SectionHeaderPMs'

/** Wide enough for a row, with the next one partly visible. */
const shareOfWindow = 0.9

/** A horizontal list of event cards. */
export function HorizontalEvents({ events }: { events: readonly EventListRowProps[] }) {
  const width = columnOf(useWindowDimensions().width) * shareOfWindow
  // The list places its cards absolutely, so they give it no height.
  const titles = events.some(({ subtitleMarket }) => subtitleMarket) ? subTitleHeights.full : 0
  const height = cardGap + titles + Math.max(...events.map((row) => eventRowHeight({ ...row, showHeader: true })))
  return (
    <LegendList
      horizontal
      data={events}
      keyExtractor={({ event }) => event.id}
      getFixedItemSize={() => width}
      estimatedItemSize={width}
      renderItem={({ item }) => (
        <View style={{ width }}>
          <EventListRow {...item} width={width} showHeader isFirst isLast />
        </View>
      )}
      recycleItems
      showsHorizontalScrollIndicator={false}
      style={{ minHeight: height }}
    />
  )
}
