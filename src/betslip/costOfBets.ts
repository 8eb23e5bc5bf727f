/*
 * Sums up the staked bets in one line of text, with their number and their cost.
 */
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { formatMoney } from '@/core/money'
import { pluralise } from '@/ui/format/texts'

/** "2 bets, $12.50 + $15.00 Free Bet": the cash part is shown separately. */
export function costOfBets(): string {
  const { stakedBets, totalStake, totalFreeBets } = core.betslip
  const { length } = stakedBets
  // The total includes the free bets: 27.50 with 15.00 of them leaves 12.50 in cash.
  const money = totalStake - totalFreeBets
  // A part of 0 is falsy and gets filtered out, along with its plus sign.
  const costs = [
    money && formatMoney(money),
    totalFreeBets && `${formatMoney(totalFreeBets)} ${Globals.translate('betslip.bonus.freebet')}`,
  ]
  return `${length} ${pluralise('bet', length)}, ${costs.filter(Boolean).join(' + ')}`
}
