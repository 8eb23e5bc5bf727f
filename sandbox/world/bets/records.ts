/*
 * Converts drafts and bets from cents and model objects into the dollar records that replies
 * carry. betRecord and placementRecord are the two entry points; both build on the same helpers
 * for legs, terms and potential payout, so a stored bet and a fresh placement describe these
 * alike. Many fields that don't apply are left out through conditional spreads, where spreading
 * false, 0 or undefined adds nothing.
 */
import type { Sent } from '@sandbox/http/replyTypes'
import { dollars } from '@sandbox/world/accounts/Account'
import { freeBetOf } from '@sandbox/world/accounts/entitlements'
import { totalCents } from '@sandbox/world/accounts/money'
import { priceLadder } from '@sandbox/world/priceLadder'
import { moneyLine } from '@/core/bets/moneyLine'
import { packPrice } from '@/core/wire/wire'
import type { PlacementResult } from '@/net/replies/bets'
import { cashedOutOf, costOf, leftOf, payoutOf, priceOf } from './amounts'
import { isOpen, priceMove, type Rejection } from './checks'
import type { Draft } from './draftBet'
import { isOfBonus } from './funds'
import type { Leg, PlacedBet, Ticket } from './model'

// Bets in their reply format.

const fractions = new Map(priceLadder.map(({ price, fractional }) => [price, fractional]))

/**
 * Zero gets no sign; a negative number brings its own.
 */
const signed = (value: number) => (value > 0 ? `+${value}` : String(value))

/** Includes the line that the bet is settled at, with teaser points. */
function nameOf({ selection: { record }, line }: Leg, points = 0): string {
  const { name = '', type } = record
  if (line === undefined) return name
  // Teaser points move the line in the customer's favour: Over 45.5 with 6 points becomes Over
  // 39.5, and Under 45.5 becomes Under 51.5.
  if (type === 'Over') return `${name} ${line - points}`
  if (type === 'Under') return `${name} ${line + points}`
  // The line is negated for BH before the points are added: a line of -3.5 with 6 points reads
  // +9.5 for BH and +2.5 for other types.
  return `${name} ${signed((type === 'BH' ? -line : line) + points)}`
}

/**
 * A starting price without a result goes out as the price type alone; once the leg has a result,
 * the odds follow as well. The fraction is looked up by packed price, so it is undefined for a
 * price that isn't on the ladder.
 */
const oddsOf = ({ price, atStartingPrice, result }: Leg) => ({
  ...(atStartingPrice && { priceType: 'STARTING' }),
  ...((!atStartingPrice || result) && {
    decimal: price,
    fractional: fractions.get(packPrice(price)),
    moneyline: moneyLine(price, true),
  }),
})

/** Each way is two bets, so each of its selections comes twice: for the win, then for the place. */
const sidesOf = ({ eachWay }: Ticket) => (eachWay ? (['WIN', 'PLACE'] as const) : (['WIN'] as const))

/**
 * A placed leg loses its win side and wins its place side; other results hold for both sides.
 * Without a result of its own, a leg of a settled bet reads CASHED or CLOSED.
 */
function resultType({ result }: Leg, side: 'WIN' | 'PLACE', settled: PlacedBet['settled']): string {
  if (result) return result === 'PLACE' ? (side === 'PLACE' ? 'WIN' : 'LOSE') : result
  if (settled) return settled.outcome === 'CASHED' ? 'CASHED' : 'CLOSED'
  return 'NOT_SET'
}

function legRecords(ticket: Ticket, id: number, settled?: PlacedBet['settled']) {
  const { legs, teaser, eachWay, unit } = ticket
  return legs.flatMap((leg) => {
    const { partNo, selection, oddsType, settledAt } = leg
    const { market } = selection
    const { event } = market
    const { competition } = event
    // Bet 7 gets ids 702 and 703 for the sides of part 1, 704 and 705 for part 2. The ids of
    // neighbouring bets don't meet up to part 50.
    return sidesOf(ticket).map((side, i) => ({
      id: id * 100 + partNo * 2 + i,
      partNo,
      selectionId: selection.record.id,
      selection: { id: selection.record.id, name: nameOf(leg, teaser?.point) },
      market: { id: market.record.id, name: market.record.name ?? '', code: market.record.type ?? '' },
      event: { id: event.record.id, name: event.record.name ?? '' },
      eventTime: event.record.eventTime ?? 0,
      eventIsInplay: event.record.state === 'INPLAY',
      competition: { id: competition.record.id, name: competition.record.name },
      competitionParent: { name: competition.categoryName },
      sport: { id: competition.rules.id, name: competition.rules.name, code: competition.rules.code },
      odds: oddsOf(leg),
      oddsType,
      stake: dollars(unit),
      winType: side,
      ...(eachWay && {
        placeTerms: { placedFraction: market.record.deduction ?? '', numPlaces: market.record.numPlaces ?? 0 },
      }),
      ...(teaser && { teaserAdjust: teaser.point }),
      resultType: resultType(leg, side, settled),
      ...(settledAt !== undefined && { settlementTime: settledAt }),
    }))
  })
}

/** The potential payout; unknown with a starting price. */
function potentialOf(ticket: Ticket, left = (cents: number) => cents) {
  // One starting-price leg without a result is enough to make the payout unknown, which goes out
  // as zero amounts, not as missing fields.
  const isKnown = !ticket.legs.some(({ atStartingPrice, result }) => atStartingPrice && !result)
  const { payout, boost } = isKnown ? payoutOf(ticket) : { payout: 0, boost: 0 }
  // The bonus part is the difference between these two results, not a conversion of its own, so
  // rounding in `left` can't make the parts miss the total.
  const [plain, total] = [left(payout), left(payout + boost)]
  return {
    potentialPayout: dollars(plain),
    potentialTotalPayout: dollars(total),
    potentialBonusWinnings: dollars(total - plain),
  }
}

/**
 * Full insurance reports the leg count as the cut, so a five-leg bet shows 5; otherwise the
 * bonus's own cutLegs is used. The empty-object fallback lets a ticket without an entitlement
 * through, with its flags false.
 */
function bonusRecord(ticket: Ticket) {
  const { oddsBoost, losingMultipleInsurance } = ticket.entitlement?.bonus ?? {}
  const insurance = losingMultipleInsurance?.losingMultipleInsuranceCutLegs
  return {
    freeBet: ticket.entitlement !== undefined && freeBetOf(ticket.entitlement) > 0,
    oddsBoostBonus: oddsBoost !== undefined,
    ...(oddsBoost && { oddsBoostBonusPcnt: oddsBoost.boostPercentage }),
    losingMultiplesBonus: insurance !== undefined,
    ...(insurance && {
      losingMultiplesType: 'STAKE_PERCENTAGE_FREE_BET',
      losingMultiplesCut: insurance.fullInsurance ? ticket.legs.length : insurance.cutLegs,
    }),
  }
}

const termsRecord = (ticket: Ticket) => ({
  winType: ticket.eachWay ? 'EACH_WAY' : 'WIN',
  buildABet: ticket.isSameGame,
  ...(ticket.teaser && { teaserPrice: ticket.teaser.price }),
  ...bonusRecord(ticket),
})

/** An open or settled bet. */
export function betRecord(bet: PlacedBet) {
  const { settled, captured, entitlement, funds, paid, legs, autoCashout } = bet
  const bonusFunds = totalCents(funds.filter(isOfBonus))
  const cost = costOf(bet)
  const freeBet = entitlement ? freeBetOf(entitlement) : 0
  // Potential amounts pass through leftOf here, while a placement reply gives them as payoutOf
  // returns them.
  const potential = potentialOf(bet, (cents) => leftOf(bet, cents))
  // A settled bet carries final amounts in place of the potential ones. Winnings never go below 0:
  // with 1000 cents paid, a payout of 2500 gives winnings of 1500, and a payout of 400 gives 0.
  return {
    id: bet.id,
    betSlipId: bet.slipId,
    ...(bet.reqId && { reqId: bet.reqId }),
    type: bet.type,
    betStatus: settled ? 'SETTLED' : 'ACCEPTED',
    displayStatus: settled?.outcome ?? 'OPEN',
    betTime: bet.placedAt,
    numLegs: legs.length,
    stake: { amount: dollars(cost) },
    capturedStake: { amount: dollars(captured) },
    ...(bet.cashouts && { cashedOutAmount: dollars(cashedOutOf(bet)) }),
    ...(freeBet && { bonusStake: { amount: dollars(freeBet) } }),
    ...(bonusFunds && { bonusFundsStake: { amount: dollars(bonusFunds) } }),
    liveBet: legs.some(({ isLive }) => isLive),
    totalPrice: priceOf(bet),
    ...termsRecord(bet),
    potentialOddsBoostBonusWinnings: potential.potentialBonusWinnings,
    ...(bet.referredBetId !== undefined && { referredBetId: bet.referredBetId }),
    ...(settled
      ? {
          payout: dollars(settled.payout),
          winnings: dollars(Math.max(0, settled.payout - paid)),
          totalPayout: dollars(settled.payout),
          bonusWinnings: dollars(settled.boost),
        }
      : potential),
    ...(!settled && autoCashout && { autocashout: autoCashout }),
    parts: { betPart: legRecords(bet, bet.id, settled) },
  }
}

/** The result for one bet of a slip. A rejected bet has no id. */
export function placementRecord(
  draft: Draft,
  betNo: number,
  { bet, rejection }: { bet?: PlacedBet; rejection?: Rejection },
): Sent<PlacementResult> & { betNo: number } {
  const { ticket, requested } = draft
  // Only the placed bet knows whether it got its combo boost.
  const potential = potentialOf(bet ?? ticket)
  // A leg that isn't open reads SUSPENDED even if its price has moved too. NEW_ODDS needs a
  // rejection, so an accepted bet never shows it.
  const statusOf = (leg: Leg) => (!isOpen(leg) ? 'SUSPENDED' : rejection && priceMove(draft, leg) ? 'NEW_ODDS' : 'OK')
  // These come from the draft's ticket even when a bet was placed. Without a bet the id is 0, so
  // part 1 gets the ids 2 and 3 when each way.
  const records = legRecords(ticket, bet?.id ?? 0)
  // Runs over the requested legs, so that a removed selection still gets an answer.
  const parts = requested.legs.flatMap<Sent<PlacementResult['betPartPlacementResult'][number]>>(
    ({ selectionId }, position) => {
      // Matched by partNo because array indexes shift once a leg has dropped out.
      const leg = ticket.legs.find(({ partNo }) => partNo === position + 1)
      // Nothing else is known about a removed selection.
      if (!leg) return [{ partNo: position + 1, selectionId, status: 'SUSPENDED' }]
      // An each-way leg gives two entries, which differ only in winType.
      return records
        .filter(({ partNo }) => partNo === leg.partNo)
        .map(({ partNo, selection, market, event, competition, eventTime, winType }) => ({
          partNo,
          selectionId,
          winType,
          status: statusOf(leg),
          odds: { decimal: leg.price },
          selectionName: selection.name,
          marketName: market.name,
          eventName: event.name,
          competition: competition.name,
          eventTime,
        }))
    },
  )
  // Stake and total price come from the draft's ticket, while the potential amounts come from the
  // placed bet when there is one.
  return {
    status: bet ? 'ACCEPTED' : 'REJECTED',
    ...(rejection && { rejectionReason: rejection.reason }),
    ...(rejection?.limitedStake && { limitedStake: rejection.limitedStake }),
    betType: ticket.type,
    betNo,
    ...(bet && { betId: bet.id }),
    totalStake: dollars(costOf(ticket)),
    totalPrice: priceOf(ticket),
    ...potential,
    betPartPlacementResult: parts,
    bet: {
      ...termsRecord(ticket),
      potentialTotalPayout: potential.potentialTotalPayout,
      ...(requested.referredBetId !== undefined && { referredBetId: requested.referredBetId }),
      parts: { betPart: records },
    },
  }
}
