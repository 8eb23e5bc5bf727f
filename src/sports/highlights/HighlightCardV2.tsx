import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { ClubImage } from '@/sports/clubImages/ClubImage'
import { addressOf } from '@/sports/row/openEvent'
import { getImages } from '@/ui/icons/getImages'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { HighlightCardPM } from './HighlightCardPM'
import { HighlightPrice } from './HighlightPrice'

/** Competition and date, the two sides with their lines, and a row of prices. */
export const HighlightCardV2 = observer(function HighlightCardV2({ pm }: { pm: HighlightCardPM }) {
  const { event, market, selections } = pm
  const { sport, compName } = event
  const hasLogos = Globals.Features('highlights.showTeamLogos')?.includes(compName.toUpperCase())
  return (
    <ThemedButton accessible={false} activeOpacity={1} style={styles.card} onPress={pm.onGoToEvent}>
      <ThemedView style={styles.line}>
        <ThemedText numberOfLines={1} style={styles.competition}>
          {pm.competition}
        </ThemedText>
        <ThemedText style={styles.date}>
          {pm.isLive
            ? Globals.translate('mybets.bet_status.live', 'Live', undefined, 2)
            : `${pm.dateText} ${pm.UStime}`.trim()}
        </ThemedText>
        {pm.isLive && <ThemedEntypoIcon name="live" size={16} style={styles.live} />}
      </ThemedView>
      <ThemedButton accessibilityRole="link" to={addressOf(event)} style={styles.teams} onPress={pm.onGoToEvent}>
        {pm.participants.map((name, side) => (
          <ThemedView key={side} style={styles.line}>
            {hasLogos ? (
              <ClubImage sport={sport} compName={compName} teamName={name} />
            ) : (
              <ThemedImage source={getImages(sport, false, false, sport)} style={styles.icon} />
            )}
            <ThemedText style={styles.name}>{name}</ThemedText>
            {market?.isSpread && <ThemedText style={styles.handicap}>{pm.lines[side]?.lineValue}</ThemedText>}
          </ThemedView>
        ))}
      </ThemedButton>
      <ThemedView style={styles.prices}>
        {selections.map((selection) => (
          <ThemedView key={selection.id} style={styles.price}>
            <HighlightPrice selection={selection} />
          </ThemedView>
        ))}
      </ThemedView>
    </ThemedButton>
  )
})

const styles = createStyle({
  card: {
    width: 230,
    minHeight: 170,
    padding: 12,
    justifyContent: 'space-between',
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  teams: { gap: 8 },
  line: { minHeight: 22, flexDirection: 'row', alignItems: 'center', gap: 6 },
  competition: { flex: 1, fontSize: 12, lineHeight: 16, fontWeight: '700', color: '@compName' },
  date: { fontSize: 12, lineHeight: 16, color: '@light2' },
  live: { color: '@goldText' },
  icon: { width: 16, height: 16, tintColor: '@light2' },
  name: {
    flexShrink: 1,
    fontSize: 14,
    lineHeight: 18,
    fontWeight: '600',
    textTransform: 'capitalize',
    color: '@white',
  },
  handicap: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@lineLabel' },
  prices: { flexDirection: 'row', gap: 6 },
  price: { flex: 1 },
})
