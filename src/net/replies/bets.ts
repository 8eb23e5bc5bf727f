import {
  either,
  isCode,
  isId,
  isMoney,
  isNumber,
  isText,
  isTime,
  listOf,
  oneOf,
  optional,
  recordOf,
  trusted,
  type Check,
  type Checked,
} from '@/core/wire/checks'
import { isMoneyRecord, type ReplyChecks } from './common'

const isAmount = recordOf({ amount: isMoney })
const isNamed = recordOf({ id: isId, name: isText })
const isCoded = recordOf({ id: isId, name: isText, code: isText })

const isPlacedLeg = recordOf({
  id: isId,
  partNo: trusted<number>(),
  selectionId: isId,
  selection: isNamed,
  /** ":ACCA:" in `code` marks a pre-built same-game parlay. */
  market: isCoded,
  event: isNamed,
  eventTime: isTime,
  eventIsInplay: trusted<boolean>(),
  competition: isNamed,
  competitionParent: recordOf({ name: isText }),
  sport: isCoded,
  odds: recordOf({
    decimal: optional(isNumber),
    fractional: optional(isText),
    moneyline: optional(isText),
    priceType: trusted<string | undefined>(),
  }),
  oddsType: trusted<string>(),
  stake: isMoney,
  winType: trusted<string>(),
  placeTerms: optional(recordOf({ placedFraction: isText, numPlaces: isNumber })),
  teaserAdjust: optional(isNumber),
  resultType: isText,
  settlementTime: optional(isTime),
})

export type PlacedLeg = Checked<typeof isPlacedLeg>

export const isPlacedBet = recordOf({
  id: isId,
  betSlipId: isId,
  type: isText,
  /** ACCEPTED, PENDING, SETTLED. */
  betStatus: isCode,
  /** OPEN, WIN, LOSE, CASHED, VOID, CANCELLED, CLOSED, NOT_SET. */
  displayStatus: isCode,
  betTime: isTime,
  winType: trusted<string>(),
  numLegs: trusted<number>(),
  stake: isAmount,
  /** Still at risk. */
  capturedStake: isAmount,
  /** Paid by cash-outs so far. */
  cashedOutAmount: optional(isMoney),
  bonusStake: optional(isAmount),
  bonusFundsStake: optional(isAmount),
  freeBet: trusted<boolean>(),
  liveBet: trusted<boolean>(),
  buildABet: trusted<boolean>(),
  totalPrice: isNumber,
  teaserPrice: optional(isNumber),
  oddsBoostBonus: trusted<boolean | undefined>(),
  oddsBoostBonusPcnt: optional(isNumber),
  potentialOddsBoostBonusWinnings: optional(isMoney),
  losingMultiplesBonus: trusted<boolean | undefined>(),
  losingMultiplesType: trusted<string | undefined>(),
  losingMultiplesCut: optional(isNumber),
  potentialPayout: optional(isMoney),
  potentialTotalPayout: optional(isMoney),
  potentialBonusWinnings: optional(isMoney),
  autocashout: optional(recordOf({ stopLoss: optional(isMoney), stopWin: optional(isMoney) })),
  payout: optional(isMoney),
  winnings: optional(isMoney),
  totalPayout: optional(isMoney),
  bonusWinnings: optional(isMoney),
  /** The bet that this one copies. */
  referredBetId: optional(isId),
  parts: recordOf({ betPart: listOf(isPlacedLeg) }),
})

export type PlacedBet = Checked<typeof isPlacedBet>

const isPlacementResult = recordOf({
  status: oneOf('ACCEPTED', 'REJECTED'),
  rejectionReason: trusted<string | undefined>(),
  limitedStake: optional(isMoney),
  betType: trusted<string>(),
  betNo: trusted<number>(),
  betId: optional(isId),
  totalStake: isMoney,
  totalPrice: trusted<number>(),
  potentialPayout: isMoney,
  potentialTotalPayout: isMoney,
  potentialBonusWinnings: trusted<number | undefined>(),
  betPartPlacementResult: trusted<
    {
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
  >(),
  /** Also set for rejected bets. */
  bet: trusted<Partial<PlacedBet>>(),
})

export type PlacementResult = Checked<typeof isPlacementResult>

const isPlacement = recordOf({
  betSlipId: optional(isId),
  /** In request order; each bet has its own result. */
  betPlacementResult: listOf(isPlacementResult),
  /** Present whenever a bet was accepted. */
  newBalance: optional(isMoneyRecord),
  geolocationFailureDetails: trusted<string | undefined>(),
})

export type Placement = Checked<typeof isPlacement>

export type PlacementReply = Placement | { PlaceBetsResponse: Placement }

const isPlacementReply: Check<PlacementReply> = either(recordOf({ PlaceBetsResponse: isPlacement }), isPlacement)

export const isCashoutOffer = recordOf({
  betId: isId,
  betNo: trusted<number | undefined>(),
  /** "OK" or "SUSPENDED". */
  status: isCode,
  cashoutValue: isMoney,
})

export type CashoutOffer = Checked<typeof isCashoutOffer>

interface TeaserPrices {
  /** `price` is American. */
  properties: { teaserTeams: { team: number; teaserPoints: { point: number; price: number }[] }[] }
}

export const betsReplies = {
  placeBets: isPlacementReply,
  getTeaserPrices: recordOf({
    teaserSports: listOf(recordOf({ sportCode: isText, teaserPrices: trusted<TeaserPrices>() })),
  }),
  getTeaserMarkets: listOf(recordOf({ marketTypeCode: isText })),
} satisfies ReplyChecks

export const betsClassicReplies = {
  placeBets: isPlacementReply,
  /** The maximum stake; 0 for no maximum. */
  getMaxAllowedBetStake: recordOf({ Double: isMoney }),
  /** The code of the saved slip. */
  saveBetslip: recordOf({ Result: recordOf({ id: isCode }) }),
} satisfies ReplyChecks
