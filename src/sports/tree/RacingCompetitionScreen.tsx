import type { PageProps } from '@/base/routeTable'
import { EventDetailPM } from '@/sports/event/EventDetailPM'
import { EventGone, EventMissing, EventOver } from '@/sports/event/EventStates'
import { EventsSkeleton } from '@/sports/lists/EventsSkeleton'
import { RaceCard } from '@/sports/racing/RaceCard'
import { presenter } from '@/ui/binding/presenter'
import { ThemedScrollView } from '@/ui/theme/themed'

/** The page of one race. The header's tabs change the race within the page. */
export const RacingCompetitionScreen = ({ params }: PageProps<'RACING_COMPETITION'>) => (
  <Race key={params.eventId} params={params} />
)

const Race = presenter(EventDetailPM, function Race({ pm }) {
  const { event } = pm
  if (!event) return <EventMissing pm={pm} loading={<EventsSkeleton />} />
  return (
    <ThemedScrollView style={{ flex: 1 }}>
      <RaceCard event={event} />
      {!event.isDisplayed && (event.state === 'COMPLETED' ? <EventOver event={event} /> : <EventGone />)}
    </ThemedScrollView>
  )
})
