import { listOf, mapOf, optional, recordOf, trusted, type Check, type Checked, is } from '@/core/wire/checks'
import { isCashoutOffer, isPlacedBet, type PlacedBet } from './bets'
import { isStatusReply, type ReplyChecks } from './common'

const isCashoutOutcome = recordOf({
  status: is.code,
  betId: optional(is.id),
  balance: optional(is.money),
  cashedOutAmount: optional(is.money),
  calculatedOfferAmount: optional(is.money),
  ...trusted<{ rejectionCode?: string }>(),
})

export type CashoutOutcome = Checked<typeof isCashoutOutcome>

/** A missing payout counts as 0, which is wrong for a bet that has paid. */
const isSettledBet = (bet: unknown): bet is PlacedBet =>
  isPlacedBet(bet) && (is.money(bet.payout) || !['WIN', 'CASHED'].includes(bet.displayStatus))

/** The server may leave an empty list out. */
const betListOf = (isBet: Check<PlacedBet>) => recordOf({ Bets: optional(recordOf({ bet: optional(listOf(isBet)) })) })

export const myBetsReplies = {
  calculateCashout: recordOf({ CalculateCashoutResponse: recordOf({ cashoutResult: listOf(isCashoutOffer) }) }),
  cashoutBet: isCashoutOutcome,
  autoCashout: isStatusReply,
  resetAutoCashout: isStatusReply,
  /** By bet id. */
  validateBetswapOpenBets: mapOf(recordOf({ isValid: is.flag })),
} satisfies ReplyChecks

export const myBetsClassicReplies = {
  getOpenBets: betListOf(isPlacedBet),
  getClosedBets: betListOf(isSettledBet),
} satisfies ReplyChecks
