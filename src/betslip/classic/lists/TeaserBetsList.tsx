/*
 * Lists the teasers from classicBets, or a notice when there are none. Each Teaser stacks a header
 * with the choice of points, the legs, and then a stake row or the reasons why there is no bet.
 * The chosen points live on the TeaserBet: the header writes teaserAdjust, and the observers that
 * read it redraw the legs with the new value. The stake row depends on teaserBet.bet, which can be
 * missing while the legs are already listed.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { classicBets } from '@/betslip/bets/classicBets'
import type { TeaserBet } from '@/betslip/bets/TeaserBet'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { ListScroll } from '@/betslip/classic/ListScroll'
import { Notice } from '@/betslip/classic/Notice'
import { BetRejectionError } from '@/betslip/classic/rows/BetRejectionError'
import { BetStakeInput } from '@/betslip/classic/stake/BetStakeInput'
import { formatSport } from '@/ui/format/texts'
import { getImages } from '@/ui/icons/getImages'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { DateGroupedBetList, HoldToRemove } from './DateGroupedBetList'

/** One teaser for each sport: its points, its legs with their moved lines, and its stake. */
export const TeaserBetsList = observer(function TeaserBetsList() {
  const { teaserBets } = classicBets
  return (
    <ListScroll>
      {!teaserBets.length && <Notice>{Globals.translate('betslip.teaser.error.sports_teaser_selections')}</Notice>}
      {teaserBets.map((teaserBet) => (
        <Teaser key={teaserBet.id} teaserBet={teaserBet} />
      ))}
    </ListScroll>
  )
})

interface TeaserProps {
  teaserBet: TeaserBet
}

const Teaser = observer(function Teaser({ teaserBet }: TeaserProps) {
  // Without a bet there is nothing to stake, so the stake row gives way to notices. The
  // wrong-count and same-market notices are independent and can show together. The missing-price
  // notice waits until both of those checks pass, so it does not hide the real cause. If prices
  // existed for 2 and 4 legs, 3 legs would lie within the range and still have no bet, and the
  // notice would then give the count 3.
  const { bet, bets, teaserAdjust, correctNumberOfSelections, isUniqueMarkets } = teaserBet
  const range = { minSel: teaserBet.minSelections, maxSel: teaserBet.maxSelections }
  return (
    <>
      <TeaserBetHeader teaserBet={teaserBet} />
      <DateGroupedBetList bets={bets} grouped={false} hideStake isMultiple teaser adjust={teaserAdjust} />
      {bet && <TeaserBetItem teaserBet={teaserBet} />}
      {!correctNumberOfSelections && (
        <Notice>{Globals.translate('betslip.teaser.error.min_max_selections', '', range)}</Notice>
      )}
      {!isUniqueMarkets && <Notice>{Globals.translate('betslip.teaser.error.same_market')}</Notice>}
      {/* The server's prices can skip a number between the lowest and the highest. */}
      {!bet && correctNumberOfSelections && isUniqueMarkets && (
        <Notice>{Globals.translate('betslip.teaser.error.no_price', '', { count: bets.length })}</Notice>
      )}
    </>
  )
})

/**
 * Pressing a point assigns it to teaserBet.teaserAdjust. Teaser reads the same field and hands it
 * to the legs as adjust, so header and legs cannot disagree.
 */
const TeaserBetHeader = observer(function TeaserBetHeader({ teaserBet }: TeaserProps) {
  const { sportCode, adjusts, teaserAdjust } = teaserBet
  const sport = formatSport(sportCode)
  // The points act as a radio group named after the sport. Strict equality with teaserAdjust marks
  // the chosen one, and the point doubles as the key, so a sport's points must be distinct.
  return (
    <>
      <ThemedView style={[classicStyles.headerBar, styles.header]}>
        <ThemedImage source={getImages(sportCode)} style={styles.icon} />
        <ThemedText accessibilityRole="header" numberOfLines={1} style={[classicStyles.name, styles.sport]}>
          {sport}
        </ThemedText>
        <ThemedView accessibilityRole="radiogroup" accessibilityLabel={sport} style={styles.points}>
          {adjusts.map(({ point }) => (
            <ThemedButton
              key={point}
              accessibilityRole="radio"
              aria-checked={point === teaserAdjust}
              style={[styles.point, point === teaserAdjust && styles.chosen]}
              onPress={() => (teaserBet.teaserAdjust = point)}
            >
              <ThemedText style={[classicStyles.odds, point === teaserAdjust && styles.chosenText]}>{point}</ThemedText>
            </ThemedButton>
          ))}
        </ThemedView>
      </ThemedView>
      <HoldToRemove />
    </>
  )
})

/**
 * Teaser mounts this only while teaserBet.bet exists, and the rejection text relies on that bet.
 * The stake input gets the teaserBet around it instead.
 */
const TeaserBetItem = observer(function TeaserBetItem({ teaserBet }: TeaserProps) {
  const { displayName, formattedOdds } = teaserBet
  const isV2 = Globals.Features('betslip.v2')
  // Without v2 the title and the stake share a line and the title takes the spare width; with v2
  // they are stacked.
  return (
    <>
      <ThemedView style={[styles.item, !isV2 && classicStyles.columns]}>
        <ThemedText style={[classicStyles.name, !isV2 && classicStyles.fill]}>
          {displayName} @ {formattedOdds}
        </ThemedText>
        <BetStakeInput bet={teaserBet} name={displayName} />
      </ThemedView>
      <BetRejectionError bet={teaserBet.bet} />
    </>
  )
})

/**
 * The point buttons are 44 square, as tall as the header's minimum height, and the zero right
 * padding lets the last one reach the edge.
 */
const styles = createStyle({
  header: { minHeight: 44, paddingRight: 0 },
  icon: { width: 20, height: 20, tintColor: '@white' },
  sport: { flexGrow: 1 },
  points: { flexDirection: 'row' },
  point: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderLeftWidth: 1,
    borderLeftColor: '@dark0',
  },
  chosen: { backgroundColor: '@bc1' },
  chosenText: { color: '@black' },
  item: { padding: 12, gap: 8, backgroundColor: '@dark1' },
})
