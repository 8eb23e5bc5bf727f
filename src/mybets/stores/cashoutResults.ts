import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import type { Answer } from './cashoutRequests'

export const CashoutType = { FULL: 0, PARTIAL: 1, AUTO: 2 } as const
export type CashoutType = (typeof CashoutType)[keyof typeof CashoutType]

export interface CashedOutResult {
  type: CashoutType
  status: 'SUCCESS'
  cashedOutAmount: number
}

export interface CashedOutRejection {
  type: CashoutType
  status: string
  rejectionCode: string
  rejectionText?: string | undefined
  /** Set when the offer had changed, with whether it is the higher one. */
  newOffer?: number | undefined
  hasOfferRisen?: boolean | undefined
  /** The server did not answer, so the list may be out of date. */
  wasLost?: boolean
}

export type Outcome = CashedOutResult | CashedOutRejection

/** `askedValue` is the offer that the customer has seen. */
export function outcomeOf(type: CashoutType, answer: Answer, askedValue = 0): Outcome {
  if (answer.kind === 'done') return { type, status: 'SUCCESS', cashedOutAmount: answer.amount }
  const { status, code: rejectionCode, text: rejectionText, offer, wasLost } = answer
  const newOffer = rejectionCode === 'CASHOUT_WINNINGS_CHANGED' ? offer : undefined
  const hasOfferRisen = newOffer === undefined ? undefined : newOffer > askedValue
  return { type, status, rejectionCode, rejectionText, newOffer, hasOfferRisen, wasLost }
}

export const outcomeMessage = (outcome: Outcome): string =>
  'cashedOutAmount' in outcome ? successMessage(outcome) : rejectionMessage(outcome)

export function successMessage({ type, cashedOutAmount }: CashedOutResult): string {
  if (type === CashoutType.AUTO) return Globals.translate('betslip.auto_cash_out_success', 'Auto Cash Out Updated')
  const key = type === CashoutType.PARTIAL ? 'betslip.partial_cash_out_success' : 'betslip.cashout_success'
  return `${Globals.translate(key)} ${formatMoney(cashedOutAmount)}`
}

export function rejectionMessage({ rejectionCode, rejectionText, hasOfferRisen }: CashedOutRejection): string {
  if (hasOfferRisen !== undefined)
    return Globals.translate(hasOfferRisen ? 'betslip.cashout_changed_up' : 'betslip.cashout_changed_down')
  return (
    Globals.translate(`betslip.cashout_error.${rejectionCode.toLowerCase()}`) ||
    rejectionText ||
    Globals.translate('betslip.cashout_expired')
  )
}
