import {
  either,
  listOf,
  oneOf,
  optional,
  recordOf,
  trusted,
  type Check,
  type Checked,
  is,
  isMoneyRecord,
} from '@/core/wire/checks'
import { type ReplyChecks } from './common'

const isAmount = recordOf({ amount: is.money })
const isNamed = recordOf({ id: is.id, name: is.text })
const isCoded = recordOf({ id: is.id, name: is.text, code: is.text })

const isPlacedLeg = recordOf({
  id: is.id,
  selectionId: is.id,
  selection: isNamed,
  /** ":ACCA:" in `code` marks a pre-built same-game parlay. */
  market: isCoded,
  event: isNamed,
  eventTime: is.time,
  competition: isNamed,
  competitionParent: recordOf({ name: is.text }),
  sport: isCoded,
  odds: recordOf({
    decimal: optional(is.number),
    fractional: optional(is.text),
    moneyline: optional(is.text),
    ...trusted<{ priceType?: string }>(),
  }),
  stake: is.money,
  placeTerms: optional(recordOf({ placedFraction: is.text, numPlaces: is.number })),
  teaserAdjust: optional(is.number),
  resultType: is.text,
  settlementTime: optional(is.time),
  ...trusted<{ partNo: number; eventIsInplay: boolean; oddsType: string; winType: string }>(),
})

export type PlacedLeg = Checked<typeof isPlacedLeg>

export const isPlacedBet = recordOf({
  id: is.id,
  betSlipId: is.id,
  /** Names the request that placed it. */
  reqId: optional(is.number),
  type: is.text,
  /** ACCEPTED, PENDING, SETTLED. */
  betStatus: is.code,
  /** OPEN, WIN, LOSE, CASHED, VOID, CANCELLED, CLOSED, NOT_SET. */
  displayStatus: is.code,
  betTime: is.time,
  stake: isAmount,
  /** Still at risk. */
  capturedStake: isAmount,
  /** Paid by cash-outs so far. */
  cashedOutAmount: optional(is.money),
  bonusStake: optional(isAmount),
  bonusFundsStake: optional(isAmount),
  totalPrice: is.number,
  teaserPrice: optional(is.number),
  oddsBoostBonusPcnt: optional(is.number),
  potentialOddsBoostBonusWinnings: optional(is.money),
  losingMultiplesCut: optional(is.number),
  potentialPayout: optional(is.money),
  potentialTotalPayout: optional(is.money),
  potentialBonusWinnings: optional(is.money),
  autocashout: optional(recordOf({ stopLoss: optional(is.money), stopWin: optional(is.money) })),
  payout: optional(is.money),
  winnings: optional(is.money),
  totalPayout: optional(is.money),
  bonusWinnings: optional(is.money),
  /** The bet that this one copies. */
  referredBetId: optional(is.id),
  parts: recordOf({ betPart: listOf(isPlacedLeg) }),
  ...trusted<{
    winType: string
    numLegs: number
    freeBet: boolean
    liveBet: boolean
    buildABet: boolean
    oddsBoostBonus?: boolean
    losingMultiplesBonus?: boolean
    losingMultiplesType?: string
  }>(),
})

export type PlacedBet = Checked<typeof isPlacedBet>

const isPlacementResult = recordOf({
  status: oneOf('ACCEPTED', 'REJECTED'),
  limitedStake: optional(is.money),
  betId: optional(is.id),
  totalStake: is.money,
  potentialPayout: is.money,
  potentialTotalPayout: is.money,
  ...trusted<{
    rejectionReason?: string
    betType: string
    betNo: number
    totalPrice: number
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
    bet: Omit<Partial<PlacedBet>, 'parts'> & { parts?: { betPart?: Partial<PlacedLeg>[] } }
  }>(),
})

export type PlacementResult = Checked<typeof isPlacementResult>

const isPlacement = recordOf({
  betSlipId: optional(is.id),
  /** In request order; each bet has its own result. */
  betPlacementResult: listOf(isPlacementResult),
  /** Present whenever a bet was accepted. */
  newBalance: optional(isMoneyRecord),
  ...trusted<{ geolocationFailureDetails?: string }>(),
})

export type Placement = Checked<typeof isPlacement>

export type PlacementReply = Placement | { PlaceBetsResponse: Placement }

const isPlacementReply: Check<PlacementReply> = either(recordOf({ PlaceBetsResponse: isPlacement }), isPlacement)

export const isCashoutOffer = recordOf({
  betId: is.id,
  /** "OK" or "SUSPENDED". */
  status: is.code,
  cashoutValue: is.money,
  ...trusted<{ betNo?: number }>(),
})

export type CashoutOffer = Checked<typeof isCashoutOffer>

interface TeaserPrices {
  /** `price` is American. */
  properties: { teaserTeams: { team: number; teaserPoints: { point: number; price: number }[] }[] }
}

export const betsReplies = {
  placeBets: isPlacementReply,
  getTeaserPrices: recordOf({
    teaserSports: listOf(recordOf({ sportCode: is.text, ...trusted<{ teaserPrices: TeaserPrices }>() })),
  }),
  getTeaserMarkets: listOf(recordOf({ marketTypeCode: is.text })),
} satisfies ReplyChecks

export const betsClassicReplies = {
  placeBets: isPlacementReply,
  /** The maximum stake; 0 for no maximum. */
  getMaxAllowedBetStake: recordOf({ Double: is.money }),
  /** The code of the saved slip. */
  saveBetslip: recordOf({ Result: recordOf({ id: is.code }) }),
} satisfies ReplyChecks
