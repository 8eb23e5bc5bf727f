/*
 * Draws a page of events, each with up to three prices, from the list that the page model keeps.
 * The page shows the list, a skeleton, an error with a retry or an empty state, and each row
 * subscribes to its own event's key market. Rows, state lines and prices are separate observers,
 * so a moving price or score redraws its own part and leaves the list alone.
 */
import { LegendList } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'
import type { PageProps } from '../base/appStore'
import { Globals } from '../base/Globals'
import type { EventNode, SelectionNode } from '../core'
import { presenter } from '../ui/presenter'
import { Skeleton } from '../ui/Skeleton'
import { StatusBlock } from '../ui/StatusBlock'
import { createStyle } from '../ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '../ui/themed'
import { dateFormatter } from '../ui/utils'
import { LiveEventsScreenPM } from './LiveEventsScreenPM'

/**
 * The list is told a fixed size per item and does not measure it, so this height and the gap must
 * match the row style: 84 + 8 = 92 for each event.
 */
const rowHeight = 84
const gap = 8

/** Games with the prices of their first key market. */
export const LiveEventsScreen = presenter<PageProps, LiveEventsScreenPM>(LiveEventsScreenPM, ({ pm }) => {
  // Events are checked first, so a list that was loaded once stays in view during a reload and
  // also after a reload that failed.
  if (pm.events.length)
    return (
      <>
        <Heading />
        <LegendList
          data={pm.events}
          keyExtractor={(event) => event.id}
          renderItem={({ item }) => <EventRow event={item} />}
          getFixedItemSize={() => rowHeight + gap}
          estimatedItemSize={rowHeight + gap}
          recycleItems
          style={list.fill}
        />
      </>
    )
  // The model stops waiting once a load has failed, so a retry keeps the error block with its busy
  // button and does not fall back to these placeholders. They use the real row style and take the
  // same space as the rows.
  if (pm.isWaiting)
    return (
      <ThemedView>
        <Heading />
        {[0, 1, 2, 3, 4].map((place) => (
          <Skeleton key={place} style={styles.row} />
        ))}
      </ThemedView>
    )
  // Reached only without events: either the last load failed, or it succeeded and returned
  // nothing.
  return pm.hasFailed ? (
    <StatusBlock
      icon="cloud-off"
      title={Globals.translate('live_events.not_loaded')}
      text={Globals.translate('page.check_connection')}
      onRetry={pm.load}
      retrying={pm.isLoading}
    />
  ) : (
    <StatusBlock
      icon="calendar"
      title={Globals.translate('live_events.empty')}
      text={Globals.translate('live_events.empty_hint')}
    />
  )
})

/**
 * Stands outside the list, so it does not scroll away, and it keeps its place when the rows
 * replace the skeleton.
 */
function Heading() {
  return (
    <ThemedText accessibilityRole="header" style={styles.heading}>
      {Globals.translate('live_events.title')}
    </ThemedText>
  )
}

/**
 * The list recycles rows, so a mounted row can be handed another event. Local state added here
 * would carry over to that event.
 */
const EventRow = observer(function EventRow({ event }: { event: EventNode }) {
  const open = () => Globals.navigate('DETAILED_EVENT_VIEW', { eventId: event.id, sport: event.sport })
  // With the event as dependency, a recycled row subscribes again for its new event. What
  // subscribe returns goes to React as the effect's cleanup.
  useEffect(() => event.subscribe('keyMarket'), [event])
  // Without a key market this is undefined, and the row shows the teams and no prices.
  const [market] = event.keyMarkets
  // Cut to three before any reversal: A, B, C, D becomes A, B, C and, with swapped names, C, B, A.
  // Both slice and toReversed copy, so the market's own array keeps its order.
  const selections = (market?.selections ?? []).slice(0, 3)
  // A press on a price opens the event page, just as a press on the teams does. Without a first
  // participant the event's name takes that line.
  return (
    <ThemedView style={styles.row}>
      <ThemedButton accessibilityLabel={event.name} style={styles.teams} onPress={open}>
        <ThemedText numberOfLines={1} style={styles.competition}>
          {event.compName}
        </ThemedText>
        <ThemedText numberOfLines={1} style={styles.team}>
          {event.participantA || event.name}
        </ThemedText>
        <ThemedText numberOfLines={1} style={styles.team}>
          {event.participantB}
        </ThemedText>
        <State event={event} />
      </ThemedButton>
      {(event.swapNames ? selections.toReversed() : selections).map((selection) => (
        <Price key={selection.id} selection={selection} onPress={open} />
      ))}
    </ThemedView>
  )
})

/**
 * In play, the parts that are missing are dropped before joining, so a status without a score
 * leaves no trailing spaces, and no scores at all give an empty line. Otherwise the start time is
 * shown.
 */
const State = observer(function State({ event }: { event: EventNode }) {
  const { isInplay, scores, eventTime } = event
  return (
    <ThemedText numberOfLines={1} style={[styles.time, isInplay && styles.live]}>
      {isInplay ? [scores?.status, scores?.inplayScore].filter(Boolean).join('  ') : dateFormatter(eventTime)}
    </ThemedText>
  )
})

/** The one part that redraws when its price moves. */
const Price = observer(function Price({ selection, onPress }: { selection: SelectionNode; onPress: () => void }) {
  const { name, odds, isSuspended, priceChanged, priceChangedUp } = selection
  // False while the price has not changed, which adds no style. The dim style comes later in the
  // list below, so a suspended price loses its up or down colour.
  const move = priceChanged && (priceChangedUp ? styles.up : styles.down)
  return (
    <ThemedButton
      accessibilityLabel={`${name} ${odds}`}
      onPress={onPress}
      style={[styles.price, isSuspended && styles.suspended]}
    >
      <ThemedText numberOfLines={1} style={styles.selection}>
        {name}
      </ThemedText>
      <ThemedText style={[styles.odds, move, isSuspended && styles.dim]}>{odds}</ThemedText>
    </ThemedButton>
  )
})

/**
 * Lets the list fill the space under the heading and scroll within it.
 */
const list = StyleSheet.create({ fill: { flex: 1 } })

/**
 * The four text lines of a row take 16 + 19 + 19 + 16 = 70 of its 84, so larger line heights soon
 * need a larger row. The price's transparent border reserves its width, so suspension only colours
 * it and moves nothing.
 */
const styles = createStyle({
  heading: { padding: 12, fontSize: 16, lineHeight: 22, fontWeight: '700', color: '@white' },
  row: {
    height: rowHeight,
    marginHorizontal: 8,
    marginBottom: gap,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  teams: { flex: 1, height: '100%', justifyContent: 'center' },
  competition: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@bc1' },
  team: { fontSize: 14, lineHeight: 19, fontWeight: '600', color: '@white' },
  time: { fontSize: 12, lineHeight: 16, color: '@light2' },
  live: { color: '@goldText' },
  price: {
    width: 62,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 6,
    backgroundColor: '@dark5',
  },
  suspended: { borderColor: '@dark7' },
  selection: { paddingHorizontal: 4, fontSize: 10, lineHeight: 14, color: '@light2' },
  odds: { fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@white' },
  up: { color: '@up' },
  down: { color: '@down' },
  dim: { color: '@light2' },
})
