/*
 * Shows races in one horizontal strip, soonest first, as small race cards or as plain buttons with
 * time and course. The display type picks the item component for the whole strip, and each item
 * hides itself when its race is not displayed, so the list is not filtered here.
 */
import { observer } from 'mobx-react-lite'
import type { EventNode } from '@/core'
import { openRace } from '@/sports/lists/openSport'
import { useLiveEvent } from '@/sports/row/useLiveEvent'
import { displayTime } from '@/ui/format/displayTime'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { RaceCard } from './RaceCard'

/** A horizontal list of the next races: small cards, or ("h3") only time and course. */
export const RacingHighlights = observer(function RacingHighlights({
  events,
  displayType,
}: {
  /**
   * May come in any order: toSorted below makes a sorted copy and leaves the caller's array as it
   * is.
   */
  events: readonly EventNode[]
  /**
   * Any value other than "h3" gives the cards.
   */
  displayType: string
}) {
  const Item = displayType === 'h3' ? RaceListItem : RaceCardTile
  return (
    <Strip>
      <ThemedView style={styles.strip}>
        {events
          .toSorted((a, b) => a.eventTime - b.eventTime)
          .map((event) => (
            <Item key={event.id} event={event} />
          ))}
      </ThemedView>
    </Strip>
  )
})

/**
 * The hook has to run before the early return, to keep the order of hooks the same for hidden and
 * shown races.
 */
const RaceListItem = observer(function RaceListItem({ event }: { event: EventNode }) {
  useLiveEvent(event)
  if (!event.isDisplayed) return null
  return (
    <ThemedButton style={styles.item} onPress={() => openRace(event)}>
      <ThemedText style={styles.time}>{displayTime(event.eventTime).format('HH:mm')}</ThemedText>
      <ThemedText numberOfLines={1} style={styles.name}>
        {event.catName}
      </ThemedText>
    </ThemedButton>
  )
})

/**
 * RaceCard can render nothing by itself, but the tile around it would still leave a gap 290 wide,
 * hence the check here.
 */
const RaceCardTile = observer(function RaceCardTile({ event }: { event: EventNode }) {
  if (!event.isDisplayed) return null
  return (
    <ThemedView style={styles.tile}>
      <RaceCard event={event} isSmall />
    </ThemedView>
  )
})

const styles = createStyle({
  strip: { padding: 8, flexDirection: 'row', gap: 8 },
  item: {
    width: 110,
    minHeight: 56,
    padding: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  time: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@white' },
  name: { fontSize: 12, lineHeight: 16, color: '@light2' },
  tile: { width: 290 },
})
