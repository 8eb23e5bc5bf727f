/*
 * Draws the receipt of one accepted bet: heading, ticket reference, legs, then stake, odds and
 * winnings. The legs' texts come from betParts, while their market codes are looked up in
 * betPartsHistory by selection id. That code and a brand feature decide whether Leg lists a
 * pre-built parlay's picks or shows plain lines. Row lays out a label beside a value that the card
 * passes as finished text.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { isStartingPrice } from '@/betslip/bets/isStartingPrice'
import { LegLinesList } from '@/betslip/legs/LegLinesList'
import { preBuiltLegs } from '@/betslip/legs/preBuiltLegs'
import type { AcceptedBet } from '@/betslip/placedBets'
import { formatMoney } from '@/core/money'
import { priceLadder } from '@/net/priceLadder'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'

/** Formats with cents. An amount that the server omitted is not shown as zero. */
const payout = (amount: number) => (amount ? formatMoney(amount) : '-')

/** One accepted bet with its legs. */
export function PlacedBetCard({ bet }: { bet: AcceptedBet }) {
  // A bonus of 4 adds the boost and total rows, and the total becomes the last row; with 0 the
  // card ends at the potential winnings.
  const { totalPrice, potentialBonusWinnings } = bet
  // The stake drops empty cents, as in $10, while winnings keep them, as in $25.00. Without a
  // total price the odds read SP if some part of the history is a starting price, and a dash
  // otherwise.
  return (
    <ThemedView style={styles.card}>
      <ThemedText accessibilityRole="header" style={styles.heading}>
        {bet.displayedBetType}
      </ThemedText>
      {bet.isEarlier && (
        <ThemedText style={styles.earlier}>{Globals.translate('betslip.unconfirmed.already_placed')}</ThemedText>
      )}
      <Row label="Ticket Ref." value={bet.ticketRef} />
      {bet.betParts.map((part, place) => (
        <Leg key={place} part={part} market={marketOf(bet, part.selectionId)} />
      ))}
      <Row label="Wager" value={formatMoney(bet.totalStake, { trimCents: true })} />
      <Row
        label="Odds"
        value={totalPrice ? priceLadder.convertTo(totalPrice) : bet.betPartsHistory.some(isStartingPrice) ? 'SP' : '-'}
      />
      <Row label="Potential winnings" value={payout(bet.potentialPayout)} isLast={!potentialBonusWinnings} />
      {potentialBonusWinnings !== 0 && (
        <>
          <Row label="Boost amount" value={payout(potentialBonusWinnings)} />
          <Row label="Total payout" value={payout(bet.potentialTotalPayout)} isLast />
        </>
      )}
    </ThemedView>
  )
}

/** A leg's market code, which identifies a pre-built parlay. */
const marketOf = ({ betPartsHistory }: AcceptedBet, id: number | undefined): string =>
  betPartsHistory.find(({ selectionId }) => String(selectionId) === String(id))?.market?.code ?? ''

/**
 * The caller passes an empty market code when no history entry matches the selection, and such a
 * leg gets the plain layout.
 */
const Leg = observer(function Leg({ part, market }: { part: AcceptedBet['betParts'][number]; market: string }) {
  const { selectionName, marketName, eventName, competition } = part
  // The colons on both sides make ACCA match as a whole segment: SOCCER:FT:ACCA:3 qualifies,
  // SOCCER:FT:OU doesn't. In this layout selectionName holds all the picks in one text, so 'A, B
  // ,C' becomes the lines A, B and C.
  if (Globals.Features('markets.preBuiltAccaCustomDisplay') && market.includes(':ACCA:'))
    return (
      <ThemedView style={styles.leg}>
        <ThemedView style={styles.ready}>
          <ThemedText style={styles.readyTitle}>PRE-BUILT SGP</ThemedText>
          <ThemedText style={[styles.detail, styles.readyEvent]}>{eventName}</ThemedText>
        </ThemedView>
        <LegLinesList
          data={preBuiltLegs(selectionName)}
          renderItem={(leg) => <ThemedText style={styles.detail}>{leg}</ThemedText>}
          itemCircleStyle={styles.circle}
        />
      </ThemedView>
    )
  // Missing or empty details are filtered out before they get a line, so they leave no gap.
  return (
    <ThemedView style={styles.leg}>
      <ThemedText style={styles.selection}>{selectionName}</ThemedText>
      {[marketName, eventName, competition].filter(Boolean).map((detail, line) => (
        <ThemedText key={line} style={styles.detail}>
          {detail}
        </ThemedText>
      ))}
    </ThemedView>
  )
})

function Row({ label, value, isLast }: { label: string; value: string; isLast?: boolean }) {
  // lastRow comes last in the array, so its zero border width wins over a width set before it. For
  // other rows the entry is false or undefined, which adds no style.
  return (
    <ThemedView style={[styles.row, Variables.BetPlacedModal.item, isLast && styles.lastRow]}>
      <ThemedText style={styles.label}>{label}</ThemedText>
      <ThemedText style={styles.value}>{value}</ThemedText>
    </ThemedView>
  )
}

/**
 * The card clips its overflow so that the heading's background follows the rounded corners.
 */
const styles = createStyle({
  card: { paddingBottom: 4, overflow: 'hidden', borderRadius: 6, backgroundColor: '@dark1' },
  heading: {
    paddingHorizontal: 17,
    fontSize: 16,
    lineHeight: 40,
    fontWeight: '700',
    textTransform: 'uppercase',
    color: '@white',
    backgroundColor: '@dark3',
  },
  earlier: {
    paddingTop: 12,
    paddingHorizontal: 17,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '600',
    color: '@goldText',
  },
  row: {
    minHeight: 42,
    marginHorizontal: 17,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    borderBottomColor: '@dark4',
  },
  lastRow: { borderBottomWidth: 0 },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontWeight: '600', color: '@light2' },
  value: { flexShrink: 0, fontSize: 16, lineHeight: 20, fontWeight: '700', textAlign: 'right', color: '@white' },
  leg: { paddingVertical: 12, paddingHorizontal: 17, borderBottomWidth: 1, borderBottomColor: '@dark4' },
  selection: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: '@white' },
  detail: { fontSize: 13, lineHeight: 18, color: '@light2' },
  ready: { marginBottom: 6, flexDirection: 'row', alignItems: 'center', gap: 8 },
  readyTitle: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: '@white' },
  readyEvent: { flex: 1, textAlign: 'right' },
  circle: { backgroundColor: '@black' },
})
