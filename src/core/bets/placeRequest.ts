type Id = string | number

interface Money {
  amount: number | string
  currency: string
}

interface LegToPlace {
  selectionId: Id
  decimalOdds: number | undefined
  fractionalOdds?: string
  /** Taken at the starting price. */
  useSP?: boolean
  /** The market's line, "" without one. */
  line: string | number
}

export interface BetToPlace {
  /** "SINGLE", "MULTIPLE", "SYSTEM_2" and up, or the name of a full cover. */
  type: string
  /** Each selection once, in slip order. */
  legs: readonly LegToPlace[]
  /** Per line, excluding a free bet. */
  stake: number | string
  eachWay?: boolean
  bonusStake?: Money
  accountBonusId?: Id
  /** A same-game parlay and its price. */
  buildABet?: { totalPrice: number }
  referredBetId?: Id
  comboBoostId?: Id
  /** American price and points of a teaser. */
  teaser?: { price: number; point: number }
}

interface PlaceContext {
  accountId: Id
  channelId: number
  currency: string
  /** Time of the first attempt, used as the idempotency key: a resent body keeps it and is placed once. */
  reqId: number
  acceptPriceChange: boolean
  /** "MONEYLINE", "DECIMAL" or "FRACTIONAL". */
  oddsType: string
  /** Left out for requests that place nothing. */
  geolocationDetails?: string
}

function oddsOf({ useSP, decimalOdds, fractionalOdds }: LegToPlace, oddsType: string) {
  if (useSP) return { priceType: 'STARTING' }
  return { decimal: decimalOdds, ...(oddsType === 'FRACTIONAL' ? { fractional: fractionalOdds } : {}) }
}

function teaserBody({ legs, teaser }: BetToPlace, stake: Money) {
  const betPart = legs.map((leg, position) => ({
    partNo: position + 1,
    selectionId: leg.selectionId,
    odds: { decimal: leg.decimalOdds },
    line: leg.line,
    teaserAdjust: teaser?.point,
  }))
  return { type: 'MULTIPLE', winType: 'WIN', stake, parts: { betPart }, teaserPrice: teaser?.price }
}

function betBody(bet: BetToPlace, { currency, oddsType }: PlaceContext) {
  const stake = { amount: (Number(bet.stake) || 0).toFixed(2), currency }
  if (bet.teaser) return teaserBody(bet, stake)
  const betPart = bet.legs.map((leg, position) => ({
    partNo: position + 1,
    selectionId: leg.selectionId,
    oddsType,
    odds: oddsOf(leg, oddsType),
    line: leg.line,
  }))
  const { bonusStake, accountBonusId, referredBetId, comboBoostId, buildABet } = bet
  return {
    type: buildABet ? 'MULTIPLE' : bet.type,
    winType: bet.eachWay ? 'EACH_WAY' : 'WIN',
    parts: { betPart },
    stake,
    ...(bonusStake && { bonusStake }),
    ...(accountBonusId !== undefined && { accountBonusId }),
    ...(buildABet && { buildABet: true, totalPrice: buildABet.totalPrice }),
    ...(referredBetId !== undefined && { referredBetId }),
    ...(comboBoostId !== undefined && { comboBoostId }),
  }
}

export type PlaceRequest = ReturnType<typeof placeRequest>

/** The placement request body. Empty members are omitted, and the order is the agreed one. */
export function placeRequest(slip: readonly BetToPlace[], context: PlaceContext) {
  const { accountId, channelId, reqId, acceptPriceChange, geolocationDetails } = context
  return {
    accountId: Number(accountId) || 0,
    bets: { bet: slip.map((bet) => betBody(bet, context)) },
    channelId,
    reqId,
    acceptPriceChange,
    ...(geolocationDetails !== undefined && { geolocationDetails }),
  }
}
