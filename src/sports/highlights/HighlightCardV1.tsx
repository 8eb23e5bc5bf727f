import { observer } from 'mobx-react-lite'
import { Pressable, View } from 'react-native'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { addressOf } from '@/sports/row/openEvent'
import { displayTime } from '@/ui/format/utils'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { HighlightCardPM } from './HighlightCardPM'
import { HighlightSelectionCell } from './HighlightSelectionCell'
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
        <View>
          {selections.map((selection) => (
            <HighlightSelectionCell key={selection.id} selection={selection} />
          ))}
        </View>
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

const HighlightDateBar = observer(function HighlightDateBar({ event }: { event: EventNode }) {
  const start = displayTime(event.eventTime)
  return (
    <ThemedView style={styles.dateBar}>
      <ThemedText numberOfLines={1} style={styles.day}>
        {start.format('dddd Do')}
      </ThemedText>
      <ThemedText numberOfLines={1} style={styles.detail}>
        {start.format('MM/DD/YYYY hh:mm A')}
      </ThemedText>
    </ThemedView>
  )
})

const fill = { position: 'absolute', top: 0, left: 0, right: 0, bottom: 0 } as const

const styles = createStyle({
  card: { width: 290, borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  fill: { ...fill, width: '100%', height: '100%' },
  shade: { ...fill, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  dateBar: {
    height: 32,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  day: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: '@white' },
  detail: { fontSize: 12, lineHeight: 16, color: '@whisperDarker' },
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
