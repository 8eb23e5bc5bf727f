/*
 * Prints one line with a bet's boost and the minimum stake it asks for, or nothing for a bet
 * without a boost.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { Bet } from '@/core'
import { boostedValue } from '@/core/bets/comboBoost'
import { formatMoney } from '@/core/money'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'

/** The terms of a copied parlay's boost. What it adds shows in the totals. */
export const ComboBoostNote = observer(function ComboBoostNote({ bet: { comboBoost } }: { bet: Bet }) {
  if (!comboBoost) return null
  // The keys are the placeholder names in the translated text, so the two have to change together.
  const values = { value: boostedValue(comboBoost), stake: formatMoney(comboBoost.minStake, { trimCents: true }) }
  return <ThemedText style={styles.note}>{Globals.translate('betslip.combo_boost', '', values)}</ThemedText>
})

const styles = createStyle({ note: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@goldText' } })
