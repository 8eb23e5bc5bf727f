/*
 * Draws a multiple bet in pieces that the slip's list places as separate rows: one per leg, then a
 * footer for the bet as a whole. Each leg is handed its colours and the line segments above and
 * below its dot, so that neighbouring rows join into one continuous timeline without knowing of
 * each other. The footer reads the bet itself and arranges name, odds and stake by the type of
 * bet.
 */
import { observer } from 'mobx-react-lite'
import { memo } from 'react'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { BetRejection } from '@/betslip/slip/footer/BetRejection'
import { withOpacity } from '@/betslip/slip/shades'
import type { Leg } from '@/betslip/slip/slipRows'
import { BonusSelector } from '@/betslip/slip/stake/BonusSelector'
import { StakeRow } from '@/betslip/slip/stake/StakeRow'
import type { Bet } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { ComboBoostNote } from './ComboBoostNote'
import { OddsDisplay } from './OddsDisplay'
import { RemoveButton } from './RemoveButton'
import { SelectionRow } from './SelectionRow'
import { SuspendedOverlay } from './SuspendedOverlay'

/** One leg of a multiple. */
export const LegRow = memo(function LegRow({ selection, color, hasDot, lineAbove, lineBelow }: Leg) {
  // Without a colour of its own, a leg gets no tint and its dot takes the accent colour. A segment
  // without a colour is invisible but keeps its space, so the dot stays at the same height.
  return (
    <SuspendedOverlay selection={selection}>
      <ThemedView style={[styles.leg, color ? { backgroundColor: withOpacity(color, 0.05) } : null]}>
        {hasDot && (
          <ThemedView style={styles.timeline}>
            <ThemedView style={[styles.above, { backgroundColor: lineAbove }]} />
            <ThemedView style={[styles.dot, { backgroundColor: color ?? colors.brands.b1 }]} />
            <ThemedView style={[styles.below, { backgroundColor: lineBelow }]} />
          </ThemedView>
        )}
        <ThemedView style={styles.selection}>
          <SelectionRow selection={selection} color={color} />
        </ThemedView>
        <RemoveButton selection={selection} />
      </ThemedView>
    </SuspendedOverlay>
  )
})

/** Below the legs: the bet's name, payout and stake. */
export const MultiBetFooter = observer(function MultiBetFooter({ bet }: { bet: Bet }) {
  const { betType, numberOfBets } = bet
  // Three bets named Double read "Double x3", a single one just "Double". The stake row gets the
  // same text as its owner.
  const name = numberOfBets > 1 ? `${bet.name} x${numberOfBets}` : bet.name
  // A system has its stake row beside the name, in place of the odds and without the winnings.
  // Other bets show the odds there and the stake row on a line below, so there is one stake row
  // either way.
  const isSystem = betType === 'SYSTEM'
  return (
    <ThemedView style={styles.footer}>
      <ThemedView style={styles.head}>
        <ThemedText style={styles.name}>{name}</ThemedText>
        {isSystem ? (
          <ThemedView style={styles.stake}>
            <StakeRow bet={bet} owner={name} hideToWin />
          </ThemedView>
        ) : (
          <OddsDisplay bet={bet} />
        )}
      </ThemedView>
      {!isSystem && <StakeRow bet={bet} owner={name} />}
      <ComboBoostNote bet={bet} />
      <BetRejection bet={bet} />
      <BonusSelector bet={bet} />
    </ThemedView>
  )
})

/**
 * The dot's centre lies 19 below the top of the row, 14 for the line above plus half the dot,
 * however tall the leg gets, because the line below takes up the rest. In the head, the stake
 * keeps its 140 and a long name gives way.
 */
const styles = createStyle({
  leg: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: '@dark3' },
  selection: { flex: 1, minWidth: 0, paddingVertical: 10, paddingLeft: 12 },
  timeline: { width: 10, marginLeft: 12, alignItems: 'center' },
  above: { width: 1, height: 14 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  // Over the separator.
  below: { flex: 1, width: 1, marginBottom: -1 },
  footer: { paddingTop: 9, paddingHorizontal: 12, paddingBottom: 12, gap: 9 },
  head: { minHeight: 20, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontWeight: '800', color: colors.text.primary },
  stake: { width: 140 },
})
