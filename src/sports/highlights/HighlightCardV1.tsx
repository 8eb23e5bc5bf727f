import { observer } from 'mobx-react-lite'
import { Pressable, View } from 'react-native'
import { Globals } from '@/base/Globals'
import type { EventNode, SelectionNode } from '@/core'
import { lineBesideName } from '@/core/betslip/legName'
import { ClubImage } from '@/sports/clubImages/ClubImage'
import { addressOf } from '@/sports/row/openEvent'
import { Blank } from '@/ui/controls/Blank'
import { displayTime } from '@/ui/format/displayTime'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { HighlightCardPM } from './HighlightCardPM'
import { HighlightPrice } from './HighlightPrice'
import { sportBackground } from './sportBackground'

/** Date, named prices and competition, on the sport's background image. */
export const HighlightCardV1 = observer(function HighlightCardV1({ pm }: { pm: HighlightCardPM }) {
  const { event, selections } = pm
  const opensCompetition = Boolean(Globals.Features('events.highlights.moreToCompetition'))
  return (
    <ThemedView style={styles.card}>
      <ThemedImage source={sportBackground(event.sport)} resizeMode="cover" style={styles.fill} />
      <ThemedView style={styles.shade} />
      <Pressable accessible={false} tabIndex={-1} onPress={pm.onGoToEvent}>
        <HighlightDateBar event={event} />
        <ThemedView style={styles.body}>
          <ThemedButton accessibilityRole="link" to={addressOf(event)} style={styles.sides} onPress={pm.onGoToEvent}>
            {selections.map((selection) => (
              <Side key={selection.id} selection={selection} />
            ))}
          </ThemedButton>
          <View>
            {selections.map((selection) => (
              <ThemedView key={selection.id} style={styles.price}>
                <HighlightPrice selection={selection} />
              </ThemedView>
            ))}
          </View>
        </ThemedView>
        <ThemedView style={styles.footer}>
          <ThemedText numberOfLines={1} style={styles.competition}>
            {pm.competition}
          </ThemedText>
          <ThemedButton
            accessibilityLabel={`More: ${opensCompetition ? pm.competition : event.name}`}
            accessibilityRole="link"
            to={opensCompetition ? event.competition?.url : addressOf(event)}
            style={styles.more}
            onPress={opensCompetition ? pm.onGoToCompetition : pm.onGoToEvent}
          >
            <ThemedText style={styles.detail}>More</ThemedText>
            <ThemedEntypoIcon name="chevron-right" size={14} style={styles.chevron} />
          </ThemedButton>
        </ThemedView>
      </Pressable>
    </ThemedView>
  )
})

const Side = observer(function Side({ selection }: { selection: SelectionNode }) {
  const { name, event } = selection
  const team = event?.participants.find((side) => [side.name, side.names.shortName].includes(name))
  return (
    <ThemedView style={styles.side}>
      {event && team && <ClubImage sport={event.sport} compName={event.compName} teamName={team.name} />}
      <ThemedText style={styles.name}>{`${name} ${lineBesideName(selection)}`.trim()}</ThemedText>
      <Blank />
    </ThemedView>
  )
})

const HighlightDateBar = observer(function HighlightDateBar({ event }: { event: EventNode }) {
  const start = displayTime(event.eventTime)
  return (
    <ThemedView style={styles.dateBar}>
      <ThemedText style={styles.day}>{start.format('dddd Do')}</ThemedText>
      <ThemedText style={styles.detail}>{start.format('MM/DD/YYYY hh:mm A')}</ThemedText>
    </ThemedView>
  )
})

const fill = { position: 'absolute', top: 0, left: 0, right: 0, bottom: 0 } as const

const styles = createStyle({
  card: { width: 290, borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  fill: { ...fill, width: '100%', height: '100%' },
  shade: { ...fill, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  dateBar: {
    minHeight: 32,
    paddingHorizontal: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  day: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: '@white' },
  detail: { fontSize: 12, lineHeight: 16, color: '@whisperDarker' },
  body: { flexDirection: 'row', paddingHorizontal: 12 },
  sides: { flex: 1, minWidth: 0 },
  side: { flexGrow: 1, minHeight: 46, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@white' },
  price: { width: 76, flexGrow: 1, minHeight: 46, justifyContent: 'center' },
  footer: {
    height: 44,
    paddingLeft: 12,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  competition: { flex: 1, fontSize: 12, lineHeight: 16, color: '@white' },
  more: { height: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 4 },
  chevron: { color: '@white' },
})
