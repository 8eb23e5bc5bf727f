import { observer } from 'mobx-react-lite'
import { memo } from 'react'
import type { EventNode } from '@/core'
import { TeamBadge } from '@/sports/clubImages/TeamBadge'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { LiveClock } from '@/ui/match/LiveClock'
import { matchStatus } from '@/ui/match/matchStatus'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { boardImage } from './boardImages'

/** Clock and score of an in-play game, over an image of its field. */
export const GenericScoreboard = observer(function GenericScoreboard({ event }: { event: EventNode }) {
  const { scoreboard } = event.scores ?? {}
  if (!event.isInplay || !scoreboard) return null
  const { fields, A, B } = scoreboard
  const isLong = fields.length > 6
  return (
    <ThemedView style={styles.board}>
      <ThemedImage source={boardImage(event.sport)} resizeMode="cover" style={styles.picture} />
      <ThemedView style={styles.panel}>
        <ScoreboardParticipants event={event} isLong={isLong} />
        {fields.map((title, place) => (
          <ScorePointColumn
            key={place}
            title={title}
            home={String(A[place] ?? '')}
            away={String(B[place] ?? '')}
            isLong={isLong}
            isTotal={place === fields.length - 1}
          />
        ))}
      </ThemedView>
    </ThemedView>
  )
})

interface ScoreboardParticipantsProps {
  event: EventNode
  /** So many columns that space is tight. */
  isLong: boolean
}

const ScoreboardParticipants = observer(function ScoreboardParticipants({
  event,
  isLong,
}: ScoreboardParticipantsProps) {
  const isNarrow = useIsNarrow()
  return (
    <ThemedView style={styles.participants}>
      <ThemedView style={styles.state}>
        {!event.noClock && <LiveClock event={event} showIcon={!isNarrow} />}
        <ThemedText numberOfLines={1} style={styles.status}>
          {matchStatus(event)}
        </ThemedText>
      </ThemedView>
      {[event.participantA, event.participantB].map((name, place) => (
        <ThemedView key={place} style={[styles.line, place === 0 && styles.ruled]}>
          {!isNarrow && name ? <TeamBadge name={name} size={24} /> : null}
          <ThemedText numberOfLines={2} style={[styles.team, isLong && styles.smallTeam]}>
            {name}
          </ThemedText>
        </ThemedView>
      ))}
    </ThemedView>
  )
})

interface ScorePointColumnProps {
  title: string
  home: string
  away: string
  isLong: boolean
  isTotal: boolean
}

const ScorePointColumn = memo(function ScorePointColumn({ title, home, away, isLong, isTotal }: ScorePointColumnProps) {
  const points = [styles.points, isLong && styles.smallPoints, isTotal && styles.total]
  return (
    <ThemedView style={[styles.column, isLong && styles.smallColumn]}>
      <ThemedView style={styles.state}>
        <ThemedText style={[styles.title, isTotal && styles.totalTitle]}>{title}</ThemedText>
      </ThemedView>
      {[home, away].map((value, place) => (
        <ThemedView key={place} style={[styles.line, styles.middle, place === 0 && styles.ruled]}>
          <ThemedText style={points}>{value}</ThemedText>
        </ThemedView>
      ))}
    </ThemedView>
  )
})

const styles = createStyle({
  board: { height: 160, paddingHorizontal: 8, paddingVertical: 12 },
  picture: { position: 'absolute', top: 0, left: 0, right: 0, bottom: 0 },
  panel: {
    flex: 1,
    paddingHorizontal: 12,
    paddingVertical: 6,
    flexDirection: 'row',
    borderRadius: 6,
    backgroundColor: '@genericScoreboardBackground',
  },
  participants: { flex: 1 },
  state: { height: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  status: { flex: 1, fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@goldText' },
  line: { height: 42, flexDirection: 'row', alignItems: 'center', gap: 8 },
  ruled: { borderBottomWidth: 1, borderBottomColor: '@genericScoreboardBorder' },
  middle: { justifyContent: 'center' },
  team: { flex: 1, fontSize: 14, lineHeight: 17, fontWeight: '600', color: '@genericScoreboardTeamText' },
  smallTeam: { fontSize: 12, lineHeight: 15 },
  column: { minWidth: 26 },
  smallColumn: { minWidth: 17 },
  title: { paddingHorizontal: 3, fontSize: 12, lineHeight: 16, textAlign: 'center', color: '@light2' },
  totalTitle: { fontWeight: '700' },
  points: { fontSize: 14, lineHeight: 18, color: '@genericScoreboardText' },
  smallPoints: { fontSize: 12, lineHeight: 16 },
  total: { paddingLeft: 4, fontSize: 18, lineHeight: 22, fontWeight: '700', color: '@genericScoreboardTeamText' },
})
