import { brokenLimit } from '@/core/bets/usableBonus'
import { betBonusOf } from '@/core/bonuses/bonuses'
import { config } from '@/core/config'
import { currencySymbol, formatMoney } from '@/core/money'
import { options } from '@/core/options'
import { oddsConverter } from '@/core/sports/oddsConverter'
import type { Bet } from './Bet'
import type { BetResult } from './betRequests'
import { betslipInputs } from './betslipInputs'

/** Never empty: an empty text would mean that all is well. */
export const textOf = (key: string, params?: Record<string, unknown>): string => options.translate(key, params) || key

/**
 * Why the operator did not take a bet. Some reasons have a second text for when no amount comes with them; a text that
 * needs more than came gives way to the general one.
 */
export function refusalText({ rejectionReason, limitedStake }: BetResult): string {
  if (rejectionReason === 'NOT_LOGGED_IN') return textOf('betslip.session_ended')
  const key = `betslip.error.${rejectionReason.toLowerCase()}`
  const limit = limitedStake ?? (rejectionReason === 'MIN_STAKE' ? betslipInputs.minStake : undefined)
  const text = limit
    ? options.translate(key, { amount: formatMoney(limit) })
    : options.translate(`${key}.no_amount`) || options.translate(key)
  return text && !/\{\w+\}/.test(text) ? text : textOf('betslip.error.betslip_rejected')
}

/** Which limit of its bonus a bet breaks; nothing when it keeps them all. */
export function limitText({ selectedBonus, totalStake, price }: Bet): string {
  const bonus = selectedBonus && betBonusOf(selectedBonus.data)
  const broken = bonus && brokenLimit(bonus.rules, { stake: totalStake, odds: price, currency: config.currency })
  if (!broken) return ''
  const { limit, value } = broken
  const odds = oddsConverter.convertDecimalTo(value)
  return textOf(`betslip.error.${limit}_${bonus.type}`, {
    currency: currencySymbol(),
    minStake: value,
    maxStake: value,
    minOdds: odds,
    maxOdds: odds,
    boost: selectedBonus.data.bonus.oddsBoost?.boostPercentage,
  })
}
