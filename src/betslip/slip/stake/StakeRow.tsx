/*
 * Presents a bet's stake and winnings as two amount fields. Both read from and write to the bet,
 * which keeps the amounts; the code here adapts them to StakeInput and decides what to show. A
 * narrow screen stacks the two fields unless the caller asks for the full width.
 */
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { Globals } from '@/base/Globals'
import { core, type Bet } from '@/core'
import { toCents } from '@/core/bets/returns'
import { formatAmount } from '@/core/money'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { AmountField } from './customKeypadStore'
import { StakeInput } from './StakeInput'

const stakeOf = (bet: Bet): AmountField => ({
  get text() {
    return bet.stake
  },
  change: bet.onStakeChange,
})

/**
 * With a boost the amount includes the bonus, added in cents to avoid binary rounding: 10.10 and
 * 2.02 become 1010 + 202 = 1212, then 12.12. StakeInput makes the field read-only in that case, so
 * this sum isn't edited as if it were the bet's own winnings.
 */
const winningsOf = (bet: Bet): AmountField => ({
  get text() {
    return bet.bonusPercentage ? formatAmount((toCents(bet.toWin) + toCents(bet.bonusAmount)) / 100) : bet.toWin
  },
  change: bet.onToWinChange,
  end: bet.onToWinEnd,
})

/** A bet's stake and winnings. Typing one computes the other. */
export const StakeRow = observer(function StakeRow({
  bet,
  owner,
  hideToWin = bet.isAtSP,
  isWide,
}: {
  bet: Bet
  owner: string
  hideToWin?: boolean
  /** Takes the full width, so that both fields fit side by side on every phone. */
  isWide?: boolean
}) {
  // Kept between renders: with a new object, StakeInput would detach the keypad in the middle of
  // typing.
  const stake = useMemo(() => stakeOf(bet), [bet])
  const winnings = useMemo(() => winningsOf(bet), [bet])
  const hasMax = bet.betType !== 'TEASER' && core.config.session !== ''
  // The hook stands first because && could skip it further on, and React needs the same hooks at
  // each render.
  const isStacked = useIsNarrow() && !hideToWin && !isWide
  const half = !isStacked && styles.half
  return (
    <ThemedView style={[styles.row, isStacked && styles.stacked]}>
      <StakeInput
        field={stake}
        label={Globals.translate('generic.bet')}
        owner={owner}
        onMaxStakePress={hasMax ? () => void core.betslip.setMaxAllowedStake(bet) : undefined}
        style={half}
      />
      {!hideToWin && (
        <StakeInput
          field={winnings}
          label={Globals.translate('betslip.to_win')}
          owner={owner}
          bonus={bet.bonusPercentage}
          style={half}
        />
      )}
    </ThemedView>
  )
})

const styles = createStyle({
  row: { flexDirection: 'row', gap: 8 },
  stacked: { flexDirection: 'column' },
  half: { flex: 1, minWidth: 0 },
})
