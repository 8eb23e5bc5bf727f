import { isCode, isFlag, isId, isMoney, listOf, mapOf, optional, recordOf } from '@/core/wire/checks'
import { isBetList, isCashoutOffer } from './bets'
import { isStatusReply, type StatusReply, type ReplyChecks } from './common'

export interface CashoutOutcome extends StatusReply {
  betId?: number
  balance?: number
  cashedOutAmount?: number
  rejectionCode?: string
  calculatedOfferAmount?: number
}

export const myBetsReplies = {
  calculateCashout: recordOf({ CalculateCashoutResponse: recordOf({ cashoutResult: listOf(isCashoutOffer) }) }),
  cashoutBet: recordOf<CashoutOutcome>({
    status: isCode,
    betId: optional(isId),
    balance: optional(isMoney),
    cashedOutAmount: optional(isMoney),
    calculatedOfferAmount: optional(isMoney),
  }),
  autoCashout: isStatusReply,
  resetAutoCashout: isStatusReply,
  /** By bet id. */
  validateBetswapOpenBets: mapOf(recordOf({ isValid: isFlag })),
} satisfies ReplyChecks

export const myBetsClassicReplies = {
  getClosedBets: isBetList,
} satisfies ReplyChecks
