/*
 * Draws the two sides of an event, or a single one, as a link to the event's page. The
 * presentation model turns the props into feed positions, and each line asks it for the name,
 * score letter and pitcher of its position. Both components are observers, so a change in the live
 * event reaches them without new props.
 */
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { Globals } from '@/base/Globals'
import { ClubImage } from '@/sports/clubImages/ClubImage'
import { getClubImagePath } from '@/sports/clubImages/getClubImagePath'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { EventParticipantsPM, type EventParticipantsProps } from './EventParticipantsPM'
import { addressOf } from './openEvent'
import { pressOnce } from './pressOnce'
import { Score } from './Score'

/** The sides of an event, or one of them, with their scores. */
export const EventParticipants = observer(function EventParticipants({
  event,
  displaySinglePos,
  horizontal,
}: EventParticipantsProps) {
  const pm = useMemo(
    () => new EventParticipantsPM({ event, displaySinglePos, horizontal }),
    [event, displaySinglePos, horizontal],
  )
  // Memoised because pressOnce merges repeated presses over time: a wrapper made on each render
  // would lose track of a press that is still waiting.
  const onPress = useMemo(() => pressOnce(pm.onClick), [pm])
  return (
    <ThemedButton accessibilityRole="link" to={addressOf(event)} onPress={onPress}>
      {pm.positions.map((position) => (
        <ParticipantLine key={position} pm={pm} position={position} />
      ))}
    </ThemedButton>
  )
})

const ParticipantLine = observer(function ParticipantLine({
  pm,
  position,
}: {
  pm: EventParticipantsPM
  position: number
}) {
  const isNarrow = useIsNarrow()
  const { event } = pm.props
  const participant = event.participants[position]
  // Without displaySinglePos the model gives two positions, so an event with one participant gets
  // here with nothing at position 1. The check has to stay below the hook.
  if (!participant) return null
  const { sport, compName } = event
  // Scores go by letter, not by position: with swapNames set, position 0 is team B.
  const team = pm.getScoreTeam(position)
  const scoreLast = Boolean(Globals.Features('events.eventsRowV2'))
  const hasImage = !isNarrow && getClubImagePath(sport, compName, participant.name) !== undefined
  // A hidden name stays available to screen readers, as the label of an empty view with the image
  // role.
  const hidesName = (event.isInplay && hasImage) || (pm.horizontal && event.priceBlockWithTeamNames)
  const pitcher = Globals.Features('events.sports.showPitchers') ? pm.getPitcher(position) : undefined
  return (
    <ThemedView>
      <ThemedView style={styles.line}>
        {!scoreLast && <Score event={event} team={team} />}
        {!isNarrow && Boolean(Globals.Features('events.markets.showNflLogos')) && (
          <ClubImage sport={sport} compName={compName} teamName={participant.name} />
        )}
        {hidesName ? (
          <ThemedView role="img" aria-label={participant.name} />
        ) : (
          <ThemedText numberOfLines={1} style={styles.name}>
            {pm.getName(position)}
          </ThemedText>
        )}
        {scoreLast && (
          <Score
            event={event}
            team={team}
            showKeys={
              position === event.participants.length - 1 && Boolean(Globals.Features('events.eventRow.showScoreKeys'))
            }
          />
        )}
        {scoreLast && sport === 'TENNIS' && (
          <ThemedView style={styles.serve}>
            {event.simpleMatchState?.onServeNow === team && <ThemedView style={styles.ball} />}
          </ThemedView>
        )}
      </ThemedView>
      {pitcher !== undefined && (
        <ThemedText numberOfLines={1} style={styles.pitcher}>
          {pitcher}
        </ThemedText>
      )}
    </ThemedView>
  )
})

/**
 * The serve box is as wide as the ball and is rendered for both tennis players, so the scores stay
 * aligned when the serve changes sides.
 */
const styles = createStyle({
  line: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 5 },
  name: { flexShrink: 1, fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@eventDetailTeamName' },
  pitcher: { fontSize: 10, lineHeight: 14, color: '@eventDetailPitcherName' },
  serve: { width: 6 },
  ball: { width: 6, height: 6, borderRadius: 3, backgroundColor: '@tennisScoreboardOnServe' },
})
