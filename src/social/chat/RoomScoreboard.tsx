/*
 * Shows the scoreboard of the model's selected event above a strip of chips that select another
 * one. A press goes to the model, whose event then changes and redraws this observer. One feature
 * setting decides between the provider's scoreboard and the app's own for the whole room.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { PillButton } from '@/social/PillButton'
import { GenericScoreboard } from '@/sports/event/scoreboard/GenericScoreboard'
import { ProviderScoreboard } from '@/sports/event/scoreboard/ProviderScoreboard'
import { displayTime } from '@/ui/format/displayTime'
import { Strip } from '@/ui/layout/Strip'
import { ThemedView } from '@/ui/theme/themed'
import { shortNameOf } from './roomTitles'
import type { SocialChatRoomPM } from './SocialChatRoomPM'

/**
 * Empty or missing parts are dropped before joining, so they leave no double spaces in the label.
 */
const chipLabel = (event: EventNode) =>
  [
    shortNameOf(event),
    Globals.translate('social.room.versus'),
    event.participantBVeryShortName,
    displayTime(event.eventTime).format('h:mm A'),
  ]
    .filter(Boolean)
    .join(' ')

/** The selected event's scoreboard, and a chip for each event of the combination. */
export const RoomScoreboard = observer(function RoomScoreboard({ pm }: { pm: SocialChatRoomPM }) {
  // Until a chip is pressed, the model gives the first event. It is taken from the same list as
  // the chips, so comparing by reference finds the selected one.
  const { event, events } = pm
  const hasProvider = Boolean(Globals.Features('scoreBoard.betradar.key'))
  // Without any scoreboard a chip would do nothing. The app's own shows games in play only.
  if (!event || !events.some(({ betradarId, isInplay }) => (hasProvider ? betradarId : isInplay))) return null
  // The check above covers the whole list, not just the selected event: one event with a
  // scoreboard is enough to keep the chips, since they are the way to reach it.
  return (
    <ThemedView>
      {hasProvider ? (
        <ProviderScoreboard event={event} betradarId={event.betradarId} liveChat />
      ) : (
        <GenericScoreboard event={event} />
      )}
      <Strip contentContainerStyle={chips}>
        {events.map((each) => (
          <PillButton
            key={each.id}
            label={chipLabel(each)}
            selected={each === event}
            onPress={() => pm.onClick(each)}
          />
        ))}
      </Strip>
    </ThemedView>
  )
})

const chips = { paddingHorizontal: 8, paddingTop: 4, gap: 8 }
