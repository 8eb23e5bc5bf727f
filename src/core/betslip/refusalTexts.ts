import { groupsBy } from '@/core/groupsBy'
import { formatMoney } from '@/core/money'
import { options } from '@/core/options'
import { nodeCache } from '@/core/sports/nodeCache'
import type { BetResult } from './betRequests'
import { betslipInputs } from './betslipInputs'
import { selectionIdsOf, type RequestedBet } from './compareBets'
import { legName } from './legName'

/** Never empty: an empty message would mean success. */
export const textOf = (key: string, params?: Record<string, unknown>): string => options.translate(key, params) || key

/**
 * Why the server rejected a bet. Some reasons have a variant for when no amount is given; a text whose placeholders
 * can't be filled falls back to the generic one.
 */
export function refusalText({ rejectionReason, limitedStake }: BetResult): string {
  if (rejectionReason === 'NOT_LOGGED_IN') return textOf('betslip.session_ended')
  const explained = betslipInputs.explainRefusal?.(rejectionReason)
  if (explained) return explained
  const key = `betslip.error.${rejectionReason.toLowerCase()}`
  const limit = limitedStake ?? (rejectionReason === 'MIN_STAKE' ? betslipInputs.minStake : undefined)
  const text = limit
    ? options.translate(key, { amount: formatMoney(limit) })
    : options.translate(`${key}.no_amount`) || options.translate(key)
  return text && !/\{\w+\}/.test(text) ? text : textOf('betslip.error.betslip_rejected')
}

export const legNamesOf = (bet: RequestedBet): string =>
  selectionIdsOf(bet)
    .map((id) => nodeCache.getSelection(id))
    .flatMap((leg) => (leg ? legName(leg) : []))
    .join(', ')

/** "Gulls, 2 Team Parlay: Too high a stake", with a line for each reason. */
export function namedRefusals(results: readonly BetResult[], names: readonly string[]): string {
  const refusals = results.flatMap((result, place) =>
    result.status === 'REJECTED' ? { name: names[place], text: refusalText(result) } : [],
  )
  return groupsBy(refusals, ({ text }) => text)
    .map(([text, bets]) => {
      // After a restart the selections of an earlier placement may be unknown.
      const own = bets.flatMap(({ name }) => name || []).join(', ')
      return own ? `${own}: ${text}` : text
    })
    .join('\n')
}
