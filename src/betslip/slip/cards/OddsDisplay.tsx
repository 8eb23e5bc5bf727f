/*
 * Shows a bet's price and which way it has moved. The two move flags become one direction, which
 * picks the triangle, its colour and the text style together, so these can't disagree. A bet at SP
 * shows "SP" in place of the converted price.
 */
import { observer } from 'mobx-react-lite'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { core, type Bet } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedTriangle, ThemedView } from '@/ui/theme/themed'

/** A bet's price, in its own observer so that only it re-renders on a move. */
export const OddsDisplay = observer(function OddsDisplay({ bet }: { bet: Bet }) {
  const { price, priceIncreased, priceDecreased } = bet
  // An increase wins if both flags are set; with neither there is no triangle and the text keeps
  // its base colour.
  const move = priceIncreased ? 'up' : priceDecreased ? 'down' : undefined
  return (
    <ThemedView style={styles.odds}>
      {move && <ThemedTriangle direction={move} size={8} color={moveColors[move]} />}
      <ThemedText style={[styles.price, move && styles[move]]}>
        {bet.isAtSP ? 'SP' : core.sports.oddsConverter.convertDecimalTo(price)}
      </ThemedText>
    </ThemedView>
  )
})

/**
 * Must stand above the styles, which read it while the module loads.
 */
const moveColors = { up: colors.common.green, down: colors.common.red }

const styles = createStyle({
  odds: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 6 },
  price: { fontSize: 17, lineHeight: 20, fontWeight: '700', textAlign: 'right', color: colors.text.primary },
  up: { color: moveColors.up },
  down: { color: moveColors.down },
})
