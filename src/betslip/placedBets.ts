import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { readPlacement as readReply, type PlacementResult } from '@/net/replies/bets'
import { BetTypeCalculator } from './bets/BetTypeCalculator'

function payoutOf({ potentialPayout, potentialTotalPayout, bet }: PlacementResult): number {
  const total = potentialTotalPayout || bet.potentialTotalPayout || potentialPayout
  return Globals.Features('betslip.potentialPayoutPriority') ? potentialPayout || total : total
}

/** One bet of the last placement. Fields that the server omitted are empty or 0. */
function statusOf(result: PlacementResult) {
  const legs = result.bet.parts.betPart
  const parts = result.betPartPlacementResult
  const ids = parts.map(({ selectionId }) => selectionId)
  const sport = core.sports.nodeCache.getSelection(ids[0] ?? 0)?.event?.sport ?? legs[0]?.sport.code ?? ''
  const betType = result.betType ?? result.bet.type
  const isTeaser = BetTypeCalculator.isTeaserBet({ type: betType, teaserPrice: result.bet.teaserPrice })
  const ownId = betType === 'SINGLE' ? (ids[0] ?? legs[0]?.selectionId) : isTeaser && `TEASER_${sport}`
  return {
    /** Matches the slip's bet ids: a single's selection, "TEASER_" plus the sport for a teaser, else the type. */
    id: String(ownId || betType),
    betType,
    totalStake: result.totalStake,
    /** Decimal. */
    totalPrice: result.totalPrice ?? 0,
    potentialPayout: payoutOf(result),
    isTeaser,
    /** The sport code of its first leg. */
    sport,
    /** An each-way bet lists each selection once. */
    betParts:
      result.bet.winType === 'EACH_WAY'
        ? parts.filter(({ selectionId }, position) => ids.indexOf(selectionId) === position)
        : parts,
  }
}

function acceptedOf(result: PlacementResult, ticketRef: string) {
  const status = statusOf(result)
  const { bet } = result
  const betPartsHistory = bet.parts.betPart
  return {
    ...status,
    betId: result.betId ?? 0,
    ticketRef,
    /** Placed by an earlier press whose answer was lost. Every receipt must say so. */
    isEarlier: undefined as boolean | undefined,
    displayedBetType: BetTypeCalculator.getDisplayName(status.betType, status.betParts.length, {
      isTeaser: status.isTeaser,
      isSameGame: bet.buildABet,
      points: betPartsHistory[0]?.teaserAdjust ?? 0,
      legs: status.betParts,
    }),
    /** The shorter name on the classic slip's receipt. */
    betName: status.isTeaser
      ? `${status.betParts.length} Team Teaser`
      : BetTypeCalculator.getDisplayName(status.betType, status.betParts.length),
    potentialTotalPayout: result.potentialTotalPayout,
    potentialBonusWinnings: result.potentialBonusWinnings ?? 0,
    oddsBoostBonus: bet.oddsBoostBonus,
    oddsBoostBonusPcnt: bet.oddsBoostBonusPcnt ?? 0,
    isEachWay: bet.winType === 'EACH_WAY',
    isBuildABet: bet.buildABet,
    isFreeBet: bet.freeBet,
    /** The legs as the server stores them, including the market codes. */
    betPartsHistory,
    /** The bet of another customer that it copies. */
    referredBetId: bet.referredBetId,
  }
}

export type AcceptedBet = ReturnType<typeof acceptedOf>

const rejectedOf = (result: PlacementResult) => ({
  ...statusOf(result),
  /** "STAKE_LIMIT" */
  rejectionReason: result.rejectionReason,
})

export type RejectedBet = ReturnType<typeof rejectedOf>

/** Each bet has its own result, independent of the others. */
export function readPlacement(reply: unknown) {
  const { betPlacementResult: results = [], betSlipId = '', newBalance } = readReply(reply) ?? {}
  return {
    accepted: results
      .filter(({ status }) => status === 'ACCEPTED')
      .map((result) => acceptedOf(result, String(betSlipId))),
    rejected: results.filter(({ status }) => status === 'REJECTED').map(rejectedOf),
    ...(newBalance && { newBalance }),
  }
}
