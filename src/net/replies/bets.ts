import {
  either,
  isCode,
  isId,
  isMoney,
  isText,
  listOf,
  oneOf,
  optional,
  recordOf,
  type Check,
} from '@/core/wire/checks'
import { isMoneyRecord, type Money, type ReplyChecks } from './common'

export interface PlacedBet {
  id: number
  betSlipId: number
  type: string
  /** ACCEPTED, PENDING, SETTLED. */
  betStatus: string
  /** OPEN, WIN, LOSE, CASHED, VOID, CANCELLED, CLOSED, NOT_SET. */
  displayStatus: string
  betTime: number
  winType: string
  numLegs: number
  stake: { amount: number }
  /** Still at risk. */
  capturedStake: { amount: number }
  /** Paid by cash-outs so far. */
  cashedOutAmount?: number
  bonusStake?: { amount: number }
  bonusFundsStake?: { amount: number }
  freeBet: boolean
  liveBet: boolean
  buildABet: boolean
  totalPrice: number
  teaserPrice?: number
  oddsBoostBonus?: boolean
  oddsBoostBonusPcnt?: number
  potentialOddsBoostBonusWinnings?: number
  losingMultiplesBonus?: boolean
  losingMultiplesType?: string
  losingMultiplesCut?: number
  potentialPayout?: number
  potentialTotalPayout?: number
  potentialBonusWinnings?: number
  autocashout?: { stopLoss?: number; stopWin?: number }
  payout?: number
  winnings?: number
  totalPayout?: number
  bonusWinnings?: number
  /** The bet that this one copies. */
  referredBetId?: number
  parts: { betPart: PlacedLeg[] }
}

export interface PlacedLeg {
  id: number
  partNo: number
  selectionId: number
  selection: { id: number; name: string }
  /** ":ACCA:" in `code` marks a pre-built same-game parlay. */
  market: { id: number; name: string; code: string }
  event: { id: number; name: string }
  eventTime: number
  eventIsInplay: boolean
  competition: { id: number; name: string }
  competitionParent: { name: string }
  sport: { id: number; name: string; code: string }
  odds: { decimal?: number; fractional?: string; moneyline?: string; priceType?: string }
  oddsType: string
  stake: number
  winType: string
  placeTerms?: { placedFraction: string; numPlaces: number }
  teaserAdjust?: number
  resultType: string
  settlementTime?: number
}

export interface PlacementResult {
  status: 'ACCEPTED' | 'REJECTED'
  rejectionReason?: string
  limitedStake?: number
  betType: string
  betNo: number
  betId?: number
  totalStake: number
  totalPrice: number
  potentialPayout: number
  potentialTotalPayout: number
  potentialBonusWinnings?: number
  betPartPlacementResult: {
    partNo: number
    selectionId: number
    /** OK, NEW_ODDS, SUSPENDED. */
    status: string
    // The rest is missing for a selection that has been removed.
    odds?: { decimal: number }
    selectionName?: string
    marketName?: string
    eventName?: string
    competition?: string
    eventTime?: number
    winType?: string
  }[]
  /** Also set for rejected bets. */
  bet: Partial<PlacedBet>
}

export interface Placement {
  betSlipId?: number
  /** In request order; each bet has its own result. */
  betPlacementResult: PlacementResult[]
  /** Present whenever a bet was accepted. */
  newBalance?: Money
  geolocationFailureDetails?: string
}

export interface CashoutOffer {
  betId: number
  betNo?: number
  /** "OK" or "SUSPENDED". */
  status: string
  cashoutValue: number
}

interface TeaserSport {
  sportCode: string
  teaserPrices: {
    /** `price` is American. */
    properties: { teaserTeams: { team: number; teaserPoints: { point: number; price: number }[] }[] }
  }
}

const isPlacement = recordOf<Placement>({
  betSlipId: optional(isId),
  newBalance: optional(isMoneyRecord),
  betPlacementResult: listOf(
    recordOf<PlacementResult>({
      status: oneOf('ACCEPTED', 'REJECTED'),
      betId: optional(isId),
      limitedStake: optional(isMoney),
      totalStake: isMoney,
      potentialPayout: isMoney,
      potentialTotalPayout: isMoney,
    }),
  ),
})

export type PlacementReply = Placement | { PlaceBetsResponse: Placement }

const isPlacementReply: Check<PlacementReply> = either(recordOf({ PlaceBetsResponse: isPlacement }), isPlacement)

export const isCashoutOffer = recordOf<CashoutOffer>({ betId: isId, status: isCode, cashoutValue: isMoney })

export const betsReplies = {
  placeBets: isPlacementReply,
  getTeaserPrices: recordOf({ teaserSports: listOf(recordOf<TeaserSport>({ sportCode: isText })) }),
  getTeaserMarkets: listOf(recordOf({ marketTypeCode: isText })),
} satisfies ReplyChecks

export const betsClassicReplies = {
  placeBets: isPlacementReply,
  /** The maximum stake; 0 for no maximum. */
  getMaxAllowedBetStake: recordOf({ Double: isMoney }),
  /** The code of the saved slip. */
  saveBetslip: recordOf({ Result: recordOf({ id: isCode }) }),
} satisfies ReplyChecks
