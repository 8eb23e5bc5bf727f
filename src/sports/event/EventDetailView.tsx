/*
 * Chooses what the event page shows. Without an event, EventMissing covers loading, failure and
 * absence. With one, an event on display gets its markets, and any other gets a notice that it is
 * over or gone, both below the same top part.
 */
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { presenter } from '@/ui/binding/presenter'
import { ThemedScrollView } from '@/ui/theme/themed'
import { EventDetailPM } from './EventDetailPM'
import { EventHeader, EventHeaderBar } from './EventHeader'
import { EventSkeleton } from './EventSkeleton'
import { EventGone, EventMissing, EventOver } from './EventStates'
import { MarketGroups } from './markets/MarketGroups'
import { PageFooter } from './PageFooter'
import { GenericScoreboard } from './scoreboard/GenericScoreboard'
import { ProviderScoreboard } from './scoreboard/ProviderScoreboard'

/** The event page: its state and all its markets. */
export const EventDetailView = presenter(EventDetailPM, function EventDetailView({ pm }) {
  // The model also offers an event passed in by the previous page, so that one shows without a
  // skeleton.
  if (pm.event) return <EventPage event={pm.event} />
  return <EventMissing pm={pm} loading={<EventSkeleton />} header={<EventHeaderBar />} />
})

const EventPage = observer(function EventPage({ event }: { event: EventNode }) {
  // Keeps the same element between redraws, so MarketGroups does not get a new header each time.
  // EventTop is an observer and still follows changes of the event.
  const top = useMemo(() => <EventTop event={event} />, [event])
  if (event.isDisplayed) return <MarketGroups event={event} header={top} />
  return (
    <ThemedScrollView>
      {top}
      {event.state === 'COMPLETED' ? <EventOver event={event} /> : <EventGone />}
      <PageFooter />
    </ThemedScrollView>
  )
})

const EventTop = observer(function EventTop({ event }: { event: EventNode }) {
  // The generic board is the last choice: it is left out when the provider's key is set, and also
  // when the statsScore feature is on and the event has an id for it.
  const hasOtherBoard = Boolean(Globals.Features('statsScore') && event.betradarId)
  return (
    <>
      {Globals.Features('scoreBoard.betradar.key') ? (
        <ProviderScoreboard event={event} betradarId={event.betradarId} />
      ) : (
        !hasOtherBoard && <GenericScoreboard event={event} />
      )}
      {Boolean(Globals.Features('eventPage.eventHeaderEnabled')) && <EventHeader event={event} />}
    </>
  )
})
