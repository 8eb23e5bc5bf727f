import { Globals } from '@/base/Globals'
import { isRecord } from '@/config/mergeLayers'
import type { Placement, PlacementResult } from '@/net/replies/bets'
import { BetTypeCalculator } from './bets/BetTypeCalculator'
import { readableResult } from './readableResult'

type Result = Partial<PlacementResult>

/** The server can't describe a selection that has been removed. */
const blankPart = {
  odds: { decimal: 0 },
  selectionName: '',
  marketName: '',
  eventName: '',
  competition: '',
  eventTime: 0,
}

/** One bet of the last placement. Fields that the server omitted are empty or 0. */
export interface PlacedBetStatus {
  /** Matches the slip's bet ids: a single's selection, "TEASER_" plus the sport for a teaser, else the type. */
  id: string
  betType: string
  totalStake: number
  /** Decimal. */
  totalPrice: number
  potentialPayout: number
  isTeaser: boolean
  /** An each-way bet lists each selection once. */
  betParts: (PlacementResult['betPartPlacementResult'][number] & typeof blankPart)[]
}

export interface AcceptedBet extends PlacedBetStatus {
  betId: number
  ticketRef: string
  /** Placed by an earlier press whose answer was lost. Every receipt must say so. */
  isEarlier?: boolean
  displayedBetType: string
  /** The shorter name on the classic slip's receipt. */
  betName: string
  potentialTotalPayout: number
  potentialBonusWinnings: number
  oddsBoostBonus: boolean
  oddsBoostBonusPcnt: number
  isEachWay: boolean
  isBuildABet: boolean
  isFreeBet: boolean
  /** The sport code of its first leg. */
  sport: string
  /** The legs as the server stores them, including the market codes. */
  betPartsHistory: NonNullable<PlacementResult['bet']['parts']>['betPart']
  /** The bet of another customer that it copies. */
  referredBetId: number | undefined
}

export interface RejectedBet extends PlacedBetStatus {
  /** "STAKE_LIMIT" */
  rejectionReason: string
  /** The limit as the server gave it, if it did. */
  limitedStake: number | undefined
  geolocationFailureDetails?: string
}

interface ReadPlacement extends Pick<Placement, 'newBalance'> {
  accepted: AcceptedBet[]
  rejected: RejectedBet[]
}

function payoutOf({ potentialPayout, potentialTotalPayout, bet }: Result): number {
  const total = potentialTotalPayout || bet?.potentialTotalPayout || potentialPayout || 0
  return Globals.Features('betslip.potentialPayoutPriority') ? potentialPayout || total : total
}

function statusOf(result: Result): PlacedBetStatus {
  const legs = result.bet?.parts?.betPart ?? []
  const parts = (result.betPartPlacementResult ?? []).map((part) => ({ ...blankPart, ...part }))
  const ids = parts.map(({ selectionId }) => selectionId)
  const betType = result.betType ?? result.bet?.type ?? ''
  const isTeaser = BetTypeCalculator.isTeaserBet({ type: betType, teaserPrice: result.bet?.teaserPrice })
  const ownId = betType === 'SINGLE' ? (ids[0] ?? legs[0]?.selectionId) : isTeaser && `TEASER_${legs[0]?.sport?.code}`
  return {
    id: String(ownId || betType),
    betType,
    totalStake: result.totalStake ?? 0,
    totalPrice: result.totalPrice ?? 0,
    potentialPayout: payoutOf(result),
    isTeaser,
    betParts:
      result.bet?.winType === 'EACH_WAY'
        ? parts.filter(({ selectionId }, position) => ids.indexOf(selectionId) === position)
        : parts,
  }
}

function acceptedOf(result: Result, ticketRef: string): AcceptedBet {
  const status = statusOf(result)
  const bet = result.bet ?? {}
  const betPartsHistory = bet.parts?.betPart ?? []
  const isBuildABet = bet.buildABet ?? false
  return {
    ...status,
    betId: result.betId ?? 0,
    ticketRef,
    displayedBetType: BetTypeCalculator.getDisplayName(status.betType, status.betParts.length, {
      isTeaser: status.isTeaser,
      isSameGame: isBuildABet,
      points: betPartsHistory[0]?.teaserAdjust ?? 0,
      legs: status.betParts,
    }),
    betName: status.isTeaser
      ? `${status.betParts.length} Team Teaser`
      : BetTypeCalculator.getDisplayName(status.betType, status.betParts.length),
    potentialTotalPayout: result.potentialTotalPayout ?? 0,
    potentialBonusWinnings: result.potentialBonusWinnings ?? 0,
    oddsBoostBonus: bet.oddsBoostBonus ?? false,
    oddsBoostBonusPcnt: bet.oddsBoostBonusPcnt ?? 0,
    isEachWay: bet.winType === 'EACH_WAY',
    isBuildABet,
    isFreeBet: bet.freeBet ?? false,
    sport: betPartsHistory[0]?.sport?.code ?? '',
    betPartsHistory,
    referredBetId: bet.referredBetId,
  }
}

/** Each bet has its own result, independent of the others. */
export function readPlacement(reply: unknown): ReadPlacement {
  const body = isRecord(reply) ? (reply.PlaceBetsResponse ?? reply) : {}
  const { betPlacementResult, betSlipId, newBalance, geolocationFailureDetails } = (
    isRecord(body) ? body : {}
  ) as Partial<Placement>
  const results: Result[] = Array.isArray(betPlacementResult)
    ? betPlacementResult.filter(isRecord).map(readableResult)
    : []
  return {
    accepted: results
      .filter(({ status }) => status === 'ACCEPTED')
      .map((result) => acceptedOf(result, String(betSlipId ?? ''))),
    rejected: results
      .filter(({ status }) => status === 'REJECTED')
      .map((result) => ({
        ...statusOf(result),
        rejectionReason: result.rejectionReason ?? '',
        limitedStake: result.limitedStake || undefined,
        ...(geolocationFailureDetails && { geolocationFailureDetails }),
      })),
    ...(newBalance && { newBalance }),
  }
}
