import { BetTypeCalculator } from '@/betslip/bets/BetTypeCalculator'
import { shownPrice } from '@/core/bets/moneyLine'
import type { PlacedLeg } from '@/net/replies/bets'
import type { PlacedBet } from '@/net/replies/myBets'

// The server's bets as the lists read them. But for a settled bet's payout, an amount of 0 may also mean that the server
// hasn't named it.

export type BetHistoryPart = ReturnType<typeof parseLeg>
export type OpenBet = ReturnType<typeof parseOpenBet>
export type SettledBet = ReturnType<typeof parseSettledBet>
export type BetRecord = OpenBet | SettledBet

const parseLeg = (leg: PlacedLeg) => ({
  eventName: leg.event.name,
  eventTime: leg.eventTime,
  eventIsInplay: leg.eventIsInplay,
  competitionName: leg.competition.name,
  selectionId: leg.selection.id || leg.selectionId,
  selectionName: leg.selection.name,
  market: leg.market,
  odds: leg.odds,
  resultType: leg.resultType || 'NOT_SET',
  teaserAdjust: leg.teaserAdjust,
  placeTerms: leg.placeTerms,
})

/** An each-way bet lists every selection twice. Its place legs are shown, as "PLACE" where only they have won. */
function filterEachWayWinAndPlace(legs: readonly PlacedLeg[]): readonly PlacedLeg[] {
  const hasLostWinLeg = ({ selectionId }: PlacedLeg) =>
    legs.some((leg) => leg.winType === 'WIN' && leg.selectionId === selectionId && leg.resultType === 'LOSE')
  const places = legs.filter(({ winType }) => winType === 'PLACE')
  // Without their sides, the legs can't be told apart.
  if (!places.length) return legs
  return places.map((leg) => (leg.resultType === 'WIN' && hasLostWinLeg(leg) ? { ...leg, resultType: 'PLACE' } : leg))
}

function parseBet(bet: PlacedBet) {
  const legs = bet.parts.betPart
  const { type, losingMultiplesCut = 0, numLegs = legs.length, bonusStake, bonusFundsStake } = bet
  const bonusStakes = (bonusStake?.amount ?? 0) + (bonusFundsStake?.amount ?? 0)
  const totalStake = bet.stake.amount || bonusStakes
  const betParts = (bet.winType === 'EACH_WAY' ? filterEachWayWinAndPlace(legs) : legs).map(parseLeg)
  const isTeaser = BetTypeCalculator.isTeaserBet(bet)
  const refundsStake = bet.losingMultiplesBonus && bet.losingMultiplesType === 'STAKE_PERCENTAGE_FREE_BET'
  return {
    id: bet.id,
    betSlipId: bet.betSlipId,
    type,
    winType: bet.winType,
    displayStatus: bet.displayStatus,
    betTime: bet.betTime,
    totalStake,
    /** Still at risk: less than the stake after a partial cash-out. */
    capturedStake: bet.capturedStake?.amount ?? totalStake,
    cashedOutAmount: bet.cashedOutAmount ?? 0,
    bonusStakes,
    freeBet: bet.freeBet,
    /** The part of the stake that a free bet paid: all of it where the server names no amount. */
    freeStake: bet.freeBet ? bonusStake?.amount || totalStake : 0,
    buildABet: bet.buildABet,
    boosted: bet.oddsBoostBonus,
    oddsBoostBonusPcnt: bet.oddsBoostBonusPcnt ?? 0,
    insurance: bet.losingMultiplesBonus,
    losingMultiplesCut,
    partialInsurance: refundsStake && losingMultiplesCut < numLegs,
    betParts,
    displayName: BetTypeCalculator.getDisplayName(type, betParts.length, {
      isTeaser,
      isSameGame: bet.buildABet,
      points: legs[0]?.teaserAdjust ?? 0,
      legs: betParts,
    }),
    /** Decimal. The server gives a teaser's price as an American one. */
    totalOdds: isTeaser ? shownPrice(bet.teaserPrice ?? 0) : (bet.totalPrice ?? 0),
    sport: legs[0]?.sport,
  }
}

export const parseOpenBet = (bet: PlacedBet) => ({
  ...parseBet(bet),
  isSettled: false as const,
  autocashout: bet.autocashout,
  potentialPayout: bet.potentialTotalPayout || bet.potentialPayout || 0,
  potentialTotalPayout: bet.potentialTotalPayout ?? 0,
  potentialBonusWinnings: bet.potentialBonusWinnings ?? 0,
})

export function parseSettledBet(bet: PlacedBet) {
  const payout = bet.payout ?? bet.totalPayout ?? (bet.displayStatus === 'LOSE' ? 0 : undefined)
  // These have returned something.
  const isUnnamed = payout === undefined || (!payout && ['WIN', 'CASHED'].includes(bet.displayStatus))
  return {
    ...parseBet(bet),
    isSettled: true as const,
    /** Undefined where the server hasn't named it. */
    payout: isUnnamed ? undefined : Math.max(0, payout),
    potentialTotalPayout: bet.totalPayout ?? 0,
    potentialBonusWinnings: bet.bonusWinnings ?? 0,
  }
}

/** Only a bet with a slip id can be re-bet. */
export const filterRebets = (bet: { betSlipId?: string | number | null }): boolean => Boolean(bet.betSlipId)
