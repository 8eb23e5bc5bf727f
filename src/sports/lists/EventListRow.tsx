import { memo, useEffect } from 'react'
import { View } from 'react-native'
import { EventRow } from '@/sports/row/EventRow'
import type { EventRowProps } from '@/sports/row/EventRowV1'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

export interface EventListRowProps extends EventRowProps {
  /** A group's events share one card, which this row starts or ends. */
  isFirst?: boolean
  isLast?: boolean
  /** Set on a row near the end of the list. */
  onNearEnd?: (() => void) | undefined
}

/** Above each card. */
export const cardGap = 8

/** One event in a list. Recycled, so it must keep no state across a change of event. */
export const EventListRow = memo(function EventListRow({ isFirst, isLast, onNearEnd, ...props }: EventListRowProps) {
  useEffect(() => void onNearEnd?.(), [onNearEnd, props.event])
  const isNarrow = useIsNarrow()
  return (
    <View style={isFirst ? { paddingTop: cardGap } : null}>
      <ThemedView style={[styles.row, isNarrow && styles.narrow, isFirst && styles.first, isLast && styles.last]}>
        <EventRow {...props} />
      </ThemedView>
    </View>
  )
})

const styles = createStyle({
  row: { marginHorizontal: 8 },
  narrow: { marginHorizontal: 4 },
  first: { overflow: 'hidden', borderTopLeftRadius: 6, borderTopRightRadius: 6 },
  last: { overflow: 'hidden', borderBottomLeftRadius: 6, borderBottomRightRadius: 6 },
})
