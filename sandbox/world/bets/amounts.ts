import { freeBetOf } from '@sandbox/world/accounts/entitlements'
import { sameGameTerms } from '@sandbox/world/sports/sameGameTerms'
import { teaserTable } from '@sandbox/world/sports/teasers'
import { comboBoostCents } from '@/core/bets/comboBoost'
import { shownPrice } from '@/core/bets/moneyLine'
import { fromAmerican, parlayPrice, returns, toCents, totalStake } from '@/core/bets/returns'
import { sameGameParlay } from '@/core/bets/sameGame'
import { teaser as teaserPrice } from '@/core/bets/teaser'
import type { Leg, Outcome, PlacedBet, Ticket } from './model'

/** Price of a same-game parlay, and whether its legs are compatible. */
export function sameGameOf(legs: readonly Leg[]) {
  const events = new Map(legs.map(({ selection: { market } }) => [String(market.event.record.id), market.event]))
  return sameGameParlay(
    legs.map(({ selection: { market }, price }) => ({
      marketId: market.record.id,
      marketType: market.record.type,
      buildABetEligible: market.record.buildABetEligible ?? false,
      eventId: market.event.record.id,
      price,
    })),
    (eventId) => {
      const event = events.get(eventId)
      return event && sameGameTerms(event)
    },
  )
}

/** The decimal price of the whole bet, summed over its lines. 0 while a starting price is unknown. */
export function priceOf({ legs, lines, isSameGame, teaser }: Ticket): number {
  if (teaser) return shownPrice(teaser.price)
  if (isSameGame) return sameGameOf(legs).price
  return legs.some(({ atStartingPrice, result }) => atStartingPrice && !result) ? 0 : parlayPrice(legs, lines)
}

const bonusStakeOf = ({ entitlement }: Ticket) => (entitlement ? freeBetOf(entitlement) : 0)

/** Total cost in cents, including the free bet. */
export const costOf = (ticket: Ticket): number =>
  toCents(
    totalStake({
      stake: ticket.unit / 100,
      bonusStake: bonusStakeOf(ticket) / 100,
      eachWay: ticket.eachWay,
      numberOfBets: ticket.lines.numberOfBets,
    }),
  )

/** Cents that the customer pays. A free bet covers the win part, not the place part. */
export const ownStakeOf = (ticket: Ticket): number => costOf(ticket) - bonusStakeOf(ticket)

const isLost = ({ result }: Leg) => result === 'LOSE' || result === 'PLACE'

/** Parlay rescue drops losing legs, up to the number it covers. */
function countedLegs({ legs, entitlement }: Ticket): readonly Leg[] {
  const terms = entitlement?.bonus.losingMultipleInsurance?.losingMultipleInsuranceCutLegs
  if (terms?.losingMultipleInsuranceType !== 'NUMBER_OF_REMAINING_LEGS') return legs
  return legs.filter(isLost).length > terms.cutLegs
    ? legs
    : legs.map((leg) => (isLost(leg) ? { ...leg, result: 'VOID' } : leg))
}

/** For bets whose price is not the product of their legs: the price recomputed without void legs. */
function specialPrice({ isSameGame, teaser, legs }: Ticket) {
  if (!isSameGame && !teaser) return undefined
  const left = legs.filter(({ result }) => result !== 'VOID')
  if (left.some(isLost)) return 0
  if (!teaser) return left.length ? sameGameOf(left).price : 1
  const sport = legs[0]?.selection.market.event.competition.rules.code ?? ''
  const american =
    left.length === legs.length ? teaser.price : teaserPrice(teaserTable, sport, left.length, teaser.point)
  // Too few legs left for a teaser: the stake is returned.
  return american ? fromAmerican(american) : 1
}

/** Payout in cents, counting unsettled legs as won. `boost` is the part that an odds boost adds. */
export function payoutOf(ticket: Ticket): { payout: number; boost: number } {
  const legs = countedLegs(ticket)
  const price = specialPrice({ ...ticket, legs })
  const pay = (boostPercent: number) =>
    toCents(
      returns({
        legs: legs.map(({ price, result, selection: { market } }) => ({
          price,
          ...(result && { result }),
          ...(market.record.deduction && { deduction: market.record.deduction }),
        })),
        lines: ticket.lines,
        ...(price !== undefined && { price }),
        stake: ticket.unit / 100,
        bonusStake: bonusStakeOf(ticket) / 100,
        boostPercent,
        eachWay: ticket.eachWay,
      }),
    )
  const plain = pay(0)
  const percent = ticket.entitlement?.bonus.oddsBoost?.boostPercentage
  return { payout: plain, boost: (percent ? pay(percent) - plain : 0) + comboBoostOf(ticket, plain) }
}

/** In cents. The boost is for the whole combination, so a void leg ends it. */
function comboBoostOf({ comboBoost, legs, unit }: Ticket, payout: number): number {
  if (!comboBoost || legs.some(({ result }) => result && result !== 'WIN')) return 0
  return comboBoostCents(comboBoost, payout, unit)
}

/** The share of an amount that remains after partial cash-outs, in whole cents. */
export const leftOf = (bet: PlacedBet, cents: number): number => Math.floor((cents * bet.captured) / costOf(bet))

/** What cash-outs have paid, in cents. */
export const cashedOutOf = ({ cashouts = [] }: PlacedBet): number => cashouts.reduce((sum, cents) => sum + cents, 0)

/** The outcome of a bet whose legs are all settled. */
export function outcomeOf(ticket: Ticket): Outcome {
  const legs = countedLegs(ticket)
  if (legs.every(({ result }) => result === 'VOID') || specialPrice({ ...ticket, legs }) === 1) return 'VOID'
  return payoutOf(ticket).payout > 0 ? 'WIN' : 'LOSE'
}

/** The free bet, in cents, that an insured parlay refunds. */
export function insuredStake(ticket: Ticket): number {
  const terms = ticket.entitlement?.bonus.losingMultipleInsurance?.losingMultipleInsuranceCutLegs
  if (!terms || terms.losingMultipleInsuranceType !== 'NUMBER_OF_LOSING_LEGS') return 0
  const lost = ticket.legs.filter(isLost).length
  return lost > 0 && (terms.fullInsurance || lost <= terms.cutLegs) ? ownStakeOf(ticket) : 0
}
