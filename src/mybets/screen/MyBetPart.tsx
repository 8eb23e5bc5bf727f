/*
 * Draws one leg as a row: a coloured marker at the edge, the texts in the middle and the odds at
 * the end. The model made in the same draw decides what state the leg is in, and this code maps
 * that to styles. A pre-built parlay replaces the selection, market and time with a list of its
 * legs. The each-way terms and the result follow in both layouts.
 */
import { observer } from 'mobx-react-lite'
import { LegLinesList } from '@/betslip/legs/LegLinesList'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { MyBetPartPM, type MyBetPartProps } from './MyBetCardPM'

/** One leg of a card. */
export const MyBetPart = observer(function MyBetPart(props: MyBetPartProps) {
  // Made from the current props each time, because a row that is keyed by place may be handed
  // another leg.
  const pm = new MyBetPartPM(props)
  const { betPart, isEachWay } = props
  // Undefined lines select the ordinary layout, and an empty result text draws no result at all.
  const { numberOfLines, preBuiltAccaLines, resultText } = pm
  // The marker's styles are in order of precedence: a leg that is already lost while its event is
  // in play is red, not blue. In the ordinary layout the style goes by position, so a missing
  // selection name doesn't promote the market's name to the bold style. The event's time gives way
  // once there is a result.
  return (
    <ThemedView style={styles.leg}>
      <ThemedView
        style={[styles.marker, pm.isInPlay && styles.inPlay, pm.isLose && styles.lost, pm.isWin && styles.won]}
      />
      <ThemedView style={styles.texts}>
        {preBuiltAccaLines ? (
          <>
            <ThemedText style={styles.name}>PRE-BUILT SGP</ThemedText>
            <ThemedText style={styles.detail}>{betPart.eventName}</ThemedText>
            <LegLinesList
              data={preBuiltAccaLines}
              renderItem={(line) => <ThemedText style={styles.accaLine}>{line}</ThemedText>}
            />
          </>
        ) : (
          <>
            {[betPart.selectionName, betPart.market.name, betPart.eventName].map((text, line) =>
              text ? (
                <ThemedText key={line} numberOfLines={numberOfLines} style={line ? styles.detail : styles.name}>
                  {text}
                </ThemedText>
              ) : null,
            )}
            {!pm.hasResults && pm.eventTimeText ? (
              <ThemedText style={[styles.detail, pm.isInPlay && styles.started]}>{pm.eventTimeText}</ThemedText>
            ) : null}
          </>
        )}
        {isEachWay && <ThemedText style={[styles.detail, styles.eachWay]}>Each Way{pm.eachWayTerms}</ThemedText>}
        {resultText ? (
          <ThemedText style={[styles.result, pm.isWin ? styles.wonText : styles.lostText]}>{resultText}</ThemedText>
        ) : null}
      </ThemedView>
      {pm.isPlace && <ThemedText style={styles.placed}>Placed</ThemedText>}
      <ThemedText style={styles.odds}>{pm.formattedOdds}</ThemedText>
    </ThemedView>
  )
})

/**
 * The leg has no padding on the left, so the marker touches the card's edge and is rounded only on
 * its right side.
 */
const styles = createStyle({
  leg: {
    paddingVertical: 8,
    paddingRight: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderBottomWidth: 1,
    borderBottomColor: '@dark4',
  },
  marker: { width: 4, alignSelf: 'stretch', borderTopRightRadius: 2, borderBottomRightRadius: 2 },
  inPlay: { backgroundColor: '#1782f0' },
  lost: { backgroundColor: '#bf001d' },
  won: { backgroundColor: '#2ca72b' },
  texts: { flex: 1 },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  detail: { fontSize: 12, lineHeight: 16, color: '@light2' },
  accaLine: { fontSize: 12, lineHeight: 16 },
  started: { fontWeight: '600', color: '#58a6ff' },
  eachWay: { color: '@betslipModalSportsBetItemEventInfoText' },
  result: { fontSize: 12, lineHeight: 16, fontWeight: '700' },
  wonText: { color: '@up' },
  lostText: { color: '@down' },
  placed: {
    paddingHorizontal: 10,
    fontSize: 12,
    lineHeight: 30,
    fontWeight: '700',
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: '@won',
  },
  odds: { fontSize: 16, fontWeight: '700', color: '@up' },
})
