import {
  isCode,
  isFlag,
  isId,
  isMoney,
  listOf,
  mapOf,
  optional,
  recordOf,
  trusted,
  type Check,
  type Checked,
} from '@/core/wire/checks'
import { isCashoutOffer, isPlacedBet, type PlacedBet } from './bets'
import { isStatusReply, type ReplyChecks } from './common'

const isCashoutOutcome = recordOf({
  status: isCode,
  betId: optional(isId),
  balance: optional(isMoney),
  cashedOutAmount: optional(isMoney),
  rejectionCode: trusted<string | undefined>(),
  calculatedOfferAmount: optional(isMoney),
})

export type CashoutOutcome = Checked<typeof isCashoutOutcome>

/** A missing payout counts as 0, which is wrong for a bet that has paid. */
const isSettledBet = (bet: unknown): bet is PlacedBet =>
  isPlacedBet(bet) && (isMoney(bet.payout) || !['WIN', 'CASHED'].includes(bet.displayStatus))

/** The server may leave an empty list out. */
const betListOf = (isBet: Check<PlacedBet>) => recordOf({ Bets: optional(recordOf({ bet: optional(listOf(isBet)) })) })

export const myBetsReplies = {
  calculateCashout: recordOf({ CalculateCashoutResponse: recordOf({ cashoutResult: listOf(isCashoutOffer) }) }),
  cashoutBet: isCashoutOutcome,
  autoCashout: isStatusReply,
  resetAutoCashout: isStatusReply,
  /** By bet id. */
  validateBetswapOpenBets: mapOf(recordOf({ isValid: isFlag })),
} satisfies ReplyChecks

export const myBetsClassicReplies = {
  getOpenBets: betListOf(isPlacedBet),
  getClosedBets: betListOf(isSettledBet),
} satisfies ReplyChecks
