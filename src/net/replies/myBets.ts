import {
  isCode,
  isFlag,
  isId,
  isMoney,
  isNumber,
  isText,
  isTime,
  listOf,
  mapOf,
  optional,
  recordOf,
  type Check,
} from '@/core/wire/checks'
import { isCashoutOffer, type PlacedBet, type PlacedLeg } from './bets'
import { isStatusReply, type StatusReply, type ReplyChecks } from './common'

export interface CashoutOutcome extends StatusReply {
  betId?: number
  balance?: number
  cashedOutAmount?: number
  rejectionCode?: string
  calculatedOfferAmount?: number
}

const isAmount = recordOf({ amount: isMoney })
const isNamed = recordOf({ id: isId, name: isText })

const isPlaceTerms = recordOf({ placedFraction: isText, numPlaces: isNumber })

const isPlacedLeg = recordOf<PlacedLeg>({
  id: isId,
  selectionId: isId,
  selection: isNamed,
  market: recordOf({ id: isId, name: isText, code: isText }),
  event: isNamed,
  eventTime: isTime,
  competition: isNamed,
  competitionParent: recordOf({ name: isText }),
  settlementTime: optional(isTime),
  teaserAdjust: optional(isNumber),
  sport: recordOf({ id: isId, name: isText, code: isText }),
  stake: isMoney,
  odds: recordOf<PlacedLeg['odds']>({
    decimal: optional(isNumber),
    fractional: optional(isText),
    moneyline: optional(isText),
  }),
  resultType: isText,
  placeTerms: optional(isPlaceTerms),
})

const isPlacedBet = recordOf<PlacedBet>({
  id: isId,
  betSlipId: isId,
  referredBetId: optional(isId),
  type: isText,
  betTime: isTime,
  betStatus: isCode,
  displayStatus: isCode,
  stake: isAmount,
  capturedStake: isAmount,
  cashedOutAmount: optional(isMoney),
  bonusStake: optional(isAmount),
  bonusFundsStake: optional(isAmount),
  totalPrice: isNumber,
  teaserPrice: optional(isNumber),
  oddsBoostBonusPcnt: optional(isNumber),
  losingMultiplesCut: optional(isNumber),
  potentialPayout: optional(isMoney),
  potentialTotalPayout: optional(isMoney),
  potentialBonusWinnings: optional(isMoney),
  potentialOddsBoostBonusWinnings: optional(isMoney),
  payout: optional(isMoney),
  winnings: optional(isMoney),
  totalPayout: optional(isMoney),
  bonusWinnings: optional(isMoney),
  autocashout: optional(recordOf({ stopLoss: optional(isMoney), stopWin: optional(isMoney) })),
  parts: recordOf({ betPart: listOf(isPlacedLeg) }),
})

/** A missing payout counts as 0, which is wrong for a bet that has paid. */
const isSettledBet = (bet: unknown): bet is PlacedBet =>
  isPlacedBet(bet) && (isMoney(bet.payout) || !['WIN', 'CASHED'].includes(bet.displayStatus))

/** The server may leave an empty list out. */
const betListOf = (isBet: Check<PlacedBet>) => recordOf({ Bets: optional(recordOf({ bet: optional(listOf(isBet)) })) })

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
  getOpenBets: betListOf(isPlacedBet),
  getClosedBets: betListOf(isSettledBet),
} satisfies ReplyChecks
