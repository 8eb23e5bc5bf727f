import type { PageProps } from '../../base/appStore'
import { presenter } from '../../ui/presenter'
import { ThemedScrollView } from '../../ui/themed'
import { EventDetailPM } from '../event/EventDetailPM'
import { EventGone, EventNotLoaded } from '../event/EventFaces'
import { EventsSkeleton } from '../lists/EventsSkeleton'
import { RaceCard } from '../racing/RaceCard'

/** The page of one race. */
export const RacingCompetitionScreen = presenter<PageProps, EventDetailPM>(
  EventDetailPM,
  function RacingCompetitionScreen({ pm }) {
    const { event } = pm
    if (!event)
      return pm.hasFailed ? <EventNotLoaded onRetry={pm.load} /> : pm.isLoading ? <EventsSkeleton /> : <EventGone />
    return (
      <ThemedScrollView style={{ flex: 1 }}>
        {event.displayed ? <RaceCard event={event} /> : <EventGone />}
      </ThemedScrollView>
    )
  },
)
