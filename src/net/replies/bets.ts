import {
  present,
  listOf,
  oneOf,
  optional,
  orEmpty,
  withDefault,
  read,
  recordOf,
  type Read,
  type Reader,
} from '@/core/wire/readers'
import { unwrapped, type ReplyReaders } from './common'

const text = withDefault(read.text, '')
const flag = withDefault(read.flag, false)
const money = withDefault(read.money, 0)
/** 0 for an amount that the server doesn't name: no bet has such a stake. */
const readAmount = orEmpty(recordOf({ amount: money }))
const readNamed = orEmpty(recordOf({ id: withDefault(read.id, 0), name: text }))
const readCoded = orEmpty(recordOf({ id: optional(read.id), name: text, code: text }))

const readLeg = recordOf({
  selectionId: optional(read.id),
  selection: readNamed,
  /** ":ACCA:" in `code` marks a pre-built same-game parlay. */
  market: readCoded,
  event: readNamed,
  eventTime: optional(read.time),
  competition: readNamed,
  sport: readCoded,
  odds: orEmpty(recordOf({ decimal: optional(read.number), priceType: optional(read.text) })),
  placeTerms: optional(recordOf({ placedFraction: read.text, numPlaces: read.number })),
  teaserAdjust: optional(read.number),
  resultType: text,
  eventIsInplay: flag,
  winType: text,
})

export type PlacedLeg = Read<typeof readLeg> & { selectionId: number }

/** The selection's id may come only with its name. */
const readPlacedLeg: Reader<PlacedLeg> = (value) => {
  const leg = readLeg(value)
  return leg && { ...leg, selectionId: leg.selectionId ?? leg.selection.id }
}

const placedBet = {
  betSlipId: optional(read.id),
  type: text,
  /** OPEN, WIN, LOSE, CASHED, VOID, CANCELLED, CLOSED, NOT_SET. */
  displayStatus: text,
  betTime: optional(read.time),
  stake: readAmount,
  /** Still at risk. */
  capturedStake: optional(recordOf({ amount: read.money })),
  /** Paid by cash-outs so far. */
  cashedOutAmount: optional(read.money),
  bonusStake: optional(readAmount),
  bonusFundsStake: optional(readAmount),
  totalPrice: optional(read.number),
  teaserPrice: optional(read.number),
  oddsBoostBonusPcnt: optional(read.number),
  losingMultiplesCut: optional(read.number),
  potentialPayout: optional(read.money),
  potentialTotalPayout: optional(read.money),
  potentialBonusWinnings: optional(read.money),
  autocashout: optional(recordOf({ stopLoss: optional(read.money), stopWin: optional(read.money) })),
  payout: optional(read.money),
  totalPayout: optional(read.money),
  bonusWinnings: optional(read.money),
  /** The bet that this one copies. */
  referredBetId: optional(read.id),
  parts: orEmpty(recordOf({ betPart: listOf<PlacedLeg>(readPlacedLeg) })),
  winType: text,
  numLegs: optional(read.number),
  freeBet: flag,
  buildABet: flag,
  oddsBoostBonus: flag,
  losingMultiplesBonus: flag,
  losingMultiplesType: optional(read.text),
}

export const readPlacedBet = recordOf({
  ...placedBet,
  id: read.id,
  /** ACCEPTED, PENDING, SETTLED. */
  betStatus: text,
})

export type PlacedBet = Read<typeof readPlacedBet>

const readPlacementResult = recordOf({
  status: oneOf('ACCEPTED', 'REJECTED'),
  limitedStake: optional(read.money),
  betId: optional(read.id),
  totalStake: money,
  potentialPayout: money,
  potentialTotalPayout: money,
  rejectionReason: text,
  betType: optional(read.text),
  totalPrice: optional(read.number),
  potentialBonusWinnings: optional(read.money),
  betPartPlacementResult: listOf(
    recordOf({
      selectionId: optional(read.id),
      /** OK, NEW_ODDS, SUSPENDED. */
      status: text,
      // The rest is missing for a selection that has been removed.
      odds: orEmpty(recordOf({ decimal: withDefault(read.number, 0) })),
      selectionName: text,
      marketName: text,
      eventName: text,
      competition: text,
      eventTime: withDefault(read.time, 0),
      winType: text,
    }),
  ),
  /** Also set for rejected bets. */
  bet: orEmpty(recordOf(placedBet)),
})

export type PlacementResult = Read<typeof readPlacementResult>

const readBody = recordOf({
  betSlipId: optional(read.id),
  /** In request order; each bet has its own result. */
  betPlacementResult: present(listOf(readPlacementResult)),
  /** Present whenever a bet was accepted. */
  newBalance: optional(recordOf({ amount: optional(read.money), currency: optional(read.currency) })),
})

/** Comes bare or wrapped. */
export const readPlacement = unwrapped('PlaceBetsResponse', readBody)

export type Placement = Read<typeof readPlacement>

const readTeaserPrices = recordOf({
  properties: recordOf({
    teaserTeams: listOf(
      recordOf({
        team: read.number,
        /** `price` is American. */
        teaserPoints: listOf(recordOf({ point: read.number, price: read.number })),
      }),
    ),
  }),
})

export const betsReplies = {
  placeBets: readPlacement,
  getTeaserPrices: recordOf({
    teaserSports: listOf(recordOf({ sportCode: read.text, teaserPrices: readTeaserPrices })),
  }),
  getTeaserMarkets: listOf(recordOf({ marketTypeCode: read.text })),
} satisfies ReplyReaders

export const betsClassicReplies = {
  placeBets: readPlacement,
  /** The maximum stake; 0 for no maximum. */
  getMaxAllowedBetStake: recordOf({ Double: read.money }),
  /** The code of the saved slip. */
  saveBetslip: recordOf({ Result: recordOf({ id: read.code }) }),
} satisfies ReplyReaders
