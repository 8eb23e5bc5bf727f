/*
 * Draws one accepted bet as its legs plus the stake and returns. The presenter supplies the
 * formatted amounts and odds, and receiptLegs turns the bet into display rows. The showFooter flag
 * decides where the amounts go: into a footer with the bet's name and odds, or beside the legs.
 * The optional wheel adds its panel to the footer and switches the footer to dark colours.
 */
import { Globals } from '@/base/Globals'
import { receiptWheel } from '@/betslip/classic/classicSlots'
import { classicStyles as text } from '@/betslip/classic/classicStyles'
import { Notice } from '@/betslip/classic/Notice'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Variables } from '@/ui/theme/Variables'
import { ReceiptBetItemPM } from './ReceiptBetItemPM'
import { receiptLegs, type ReceiptLeg } from './receiptLegs'

/** One accepted bet. Alone it fills the receipt, and its legs scroll above the footer. */
export const ReceiptBetItem = presenter(ReceiptBetItemPM, function ReceiptBetItem({ pm, bet, isOneBetOnly }) {
  // The amounts belong to the whole bet, not to a leg. With a footer the rows get no summary, so
  // the figures are not shown twice.
  const { showFooter, stakeValue, returnsValue, hasSpinWheel } = pm
  // A lone bet fills the receipt and scrolls its legs, which keeps the footer in view. As one card
  // among several it must not scroll, because BetConfirmation scrolls the cards.
  const Legs = isOneBetOnly ? ThemedScrollView : ThemedView
  const Panel = receiptWheel()?.Panel
  // Pair text is white by default, which would not show on the light footer used without a wheel,
  // so black is laid over it there. With a wheel this is false, which a style list ignores.
  const ink = !hasSpinWheel && styles.darkText
  // Legs are keyed by their place, which is enough for a receipt whose legs are not reordered. The
  // band with name and odds has its own dark background, so its pairs do without the ink that the
  // summary below needs.
  return (
    <ThemedView style={isOneBetOnly ? text.fill : styles.card}>
      {bet.isEarlier && <Notice>{Globals.translate('betslip.unconfirmed.already_placed')}</Notice>}
      <Legs>
        {receiptLegs(bet).map((leg, place) => (
          <ReceiptBetPartRow key={place} leg={leg} summary={showFooter ? undefined : { stakeValue, returnsValue }} />
        ))}
      </Legs>
      {showFooter && (
        <ThemedView style={hasSpinWheel ? styles.darkFooter : styles.lightFooter}>
          <ThemedView style={styles.band}>
            <Pair label={bet.betName.toLowerCase()} value={pm.betOdds} style={[styles.strong, text.capitalised]} />
            {pm.isBoosted && <Pair label="Boosted" value={pm.boostedOdds} style={[styles.strong, styles.boosted]} />}
          </ThemedView>
          <ThemedView style={styles.summary}>
            <Pair label={`${Globals.translate('betslip.total_stake')}:`} value={stakeValue} style={ink} />
            <Pair
              label={`${Globals.translate('betslip.label.potential_returns')}:`}
              value={returnsValue}
              style={[styles.strong, ink]}
            />
          </ThemedView>
          {Panel && <Panel betId={bet.betId} />}
        </ThemedView>
      )}
    </ThemedView>
  )
})

/**
 * The caller's style comes last on both texts, so it can override the white colour. Only the label
 * fills the width, which pushes the value to the right edge.
 */
function Pair({ label, value, style }: { label: string; value: string; style: ThemedStyleProp }) {
  return (
    <ThemedView style={text.columns}>
      <ThemedText style={[styles.pair, text.fill, style]}>{label}</ThemedText>
      <ThemedText style={[styles.pair, style]}>{value}</ThemedText>
    </ThemedView>
  )
}

/**
 * An undefined summary means that the footer shows the amounts, and the row then leaves out its
 * right-hand column.
 */
interface ReceiptBetPartRowProps {
  leg: ReceiptLeg
  summary: { stakeValue: string; returnsValue: string } | undefined
}

/**
 * An empty eachWay text drops its line altogether, so no blank gap is left under the date.
 */
function ReceiptBetPartRow({ leg, summary }: ReceiptBetPartRowProps) {
  return (
    <ThemedView style={[text.columns, styles.leg, Variables.Bets.eventInfo]}>
      <ThemedView style={text.fill}>
        <ThemedView style={text.columns}>
          <ThemedText style={[text.name, text.fill]}>{leg.selectionName}</ThemedText>
          <ThemedText style={text.odds}>{leg.selectionOdds}</ThemedText>
        </ThemedView>
        <ThemedText style={text.market}>{leg.marketName}</ThemedText>
        <ThemedText style={text.event}>{leg.eventName}</ThemedText>
        <ThemedText style={text.detail}>{leg.eventDate}</ThemedText>
        {leg.eachWay !== '' && <ThemedText style={text.detail}>{leg.eachWay}</ThemedText>}
      </ThemedView>
      {summary && (
        <ThemedView style={styles.amounts}>
          <ThemedText style={text.detail}>Stake:</ThemedText>
          <ThemedText style={text.odds}>{summary.stakeValue}</ThemedText>
          <ThemedText style={text.detail}>To Return:</ThemedText>
          <ThemedText style={text.odds}>{summary.returnsValue}</ThemedText>
        </ThemedView>
      )}
    </ThemedView>
  )
}

/**
 * The footer colours and the ink depend on each other: lightFooter needs darkText, while
 * darkFooter and band rely on the white set in pair.
 */
const styles = createStyle({
  card: { marginTop: 8, marginHorizontal: 8, overflow: 'hidden', borderRadius: 6, backgroundColor: '@dark1' },
  leg: { padding: 12, borderBottomColor: '@dark4' },
  amounts: { minWidth: 80, alignItems: 'flex-end', borderLeftWidth: 1, borderLeftColor: '@dark4' },
  lightFooter: { backgroundColor: '@light1' },
  darkFooter: { backgroundColor: '@dark1' },
  band: { paddingVertical: 10, paddingHorizontal: 12, gap: 2, backgroundColor: '@dark3' },
  summary: { paddingVertical: 10, paddingHorizontal: 12, gap: 2 },
  pair: { fontSize: 15, lineHeight: 20, color: '@white' },
  strong: { fontWeight: '700' },
  boosted: { color: '@goldText' },
  darkText: { color: '@black' },
})
