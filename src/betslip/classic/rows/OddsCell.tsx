/*
 * Draws the odds of a selection and the former odds of a combined bet. For a selection the bet
 * itself knows the accepted price and the direction of the move, so the cell only picks how to
 * show them. A combined bet's odds arrive as a finished string, so the component has to remember
 * the previous one itself.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { classicBets } from '@/betslip/bets/classicBets'
import type { SingleBetSummaryImpl } from '@/betslip/bets/SingleBetSummaryImpl'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { core } from '@/core'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedTriangle, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

interface OddsCellProps {
  bet: SingleBetSummaryImpl
  /** The selection's own odds by default. */
  odds?: string
  additionalStyles?: ThemedStyleProp
}

/** A selection's odds. Until a move is accepted, layout v2 shows its direction and the others the accepted odds. */
export const OddsCell = observer(function OddsCell({ bet, odds, additionalStyles }: OddsCellProps) {
  const { useSP, odds: ownOdds } = bet.sportingSelection
  const { priceIncreased, priceDecreased, acceptedPrice } = bet.bet
  const isV2 = Globals.Features('betslip.v2')
  const move = priceIncreased ? 'up' : priceDecreased ? 'down' : undefined
  // Outside v2 this stays undefined, which leaves out both the triangle and the colour. The struck
  // accepted price appears instead, so a row never has both marks.
  const direction = isV2 ? move : undefined
  return (
    <ThemedView style={styles.cell}>
      {direction && <ThemedTriangle direction={direction} size={8} color={desiredSkinTheme[direction]} />}
      {move && !isV2 && (
        <ThemedText style={[classicStyles.odds, classicStyles.struck]}>
          {core.sports.oddsConverter.convertDecimalTo(acceptedPrice)}
        </ThemedText>
      )}
      <ThemedText style={[classicStyles.odds, direction && styles[direction], additionalStyles]}>
        {useSP ? 'SP' : (odds ?? ownOdds)}
      </ThemedText>
    </ThemedView>
  )
})

/** What a combined bet's `odds` were before they last changed, struck through while the slip has moved prices. */
export const OldOdds = observer(function OldOdds({ odds }: { odds: string }) {
  const [seen, setSeen] = useState({ odds, oldOdds: '' })
  // Setting state while rendering makes React render again at once, and the comparison ends the
  // loop. When 2.50 becomes 2.75, `seen` turns into 2.75 with 2.50 as the old odds. This must run
  // before the return below, so that changes are also recorded while nothing is shown.
  if (seen.odds !== odds) setSeen({ odds, oldOdds: seen.odds })
  // On the first render the old odds are empty, so nothing is struck through until a change was
  // seen.
  if (!classicBets.oddsChanged || !odds || !seen.oldOdds) return null
  return <ThemedText style={[classicStyles.odds, classicStyles.struck]}>{seen.oldOdds}</ThemedText>
})

const styles = createStyle({
  cell: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  up: { color: '@up' },
  down: { color: '@down' },
})
