import { formatMoney } from '@/core/money'
import { options } from '@/core/options'
import type { BetResult } from './betRequests'
import { betslipInputs } from './betslipInputs'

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
