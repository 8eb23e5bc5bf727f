/*
 * Decides whether a drafted bet may be placed, and gives the reason if not. `findRejection` runs
 * the `checks` list over one `Attempt` and stops at the first failure. The order sets which reason
 * the customer sees: first the customer's location and account, then the legs and how they
 * combine, then line and price changes, and last the bonus, the stake and the limits. The checks
 * only read the attempt.
 */
import type { Account } from '@sandbox/world/accounts/Account'
import { betRulesOf, freeBetOf } from '@sandbox/world/accounts/entitlements'
import { pathOf } from '@sandbox/world/sports/model'
import { teaserMarkets } from '@sandbox/world/sports/teasers'
import { areDistinct } from '@/core/bets/areDistinct'
import { conflict } from '@/core/bets/conflict'
import { brokenLimit, isUsable } from '@/core/bets/usableBonus'
import { priceScale } from '@/core/wire/wire'
import { costOf, priceOf, sameGameOf } from './amounts'
import type { Draft } from './draftBet'
import { highestUnit, leastStake, limits, type BettingState } from './limits'
import type { Leg, RequestedLeg } from './model'

const mostLegs = 14

export interface Attempt extends Draft, BettingState {
  locationRefusal: string | undefined
  products: { sportsbook: boolean; inplayBetting: boolean }
  /** Accept any price change. */
  acceptsChanges: boolean
}

export interface Rejection {
  reason: string
  /** Dollars per line. */
  limitedStake?: number
}

/**
 * A string is short for a rejection with only a reason. False and undefined both mean that the
 * check passed.
 */
type Check = (attempt: Attempt) => Rejection | string | false | undefined

const documentRefusals: Record<Account['documents'], string | undefined> = {
  GOOD: undefined,
  MISSING: 'NO_VALID_DOCUMENT',
  EXPIRED: 'DOCUMENT_EXPIRED',
  PENDING: 'DOCUMENT_PENDING',
}

/**
 * A leg with no usable price is still open if it is taken at the starting price. `displayed` hides
 * something only when it is false; undefined counts as shown.
 */
export function isOpen({ selection: { record, market }, atStartingPrice }: Leg): boolean {
  const { event } = market
  return (
    (record.price > priceScale || atStartingPrice) &&
    !market.record.suspended &&
    !event.record.suspended &&
    [record, market.record, event.record].every(({ displayed }) => displayed !== false)
  )
}

/**
 * Unlike a suspension, this is treated as final, even for a live leg.
 */
const isOver = ({ selection: { record, market } }: Leg) =>
  market.event.record.state === 'COMPLETED' || record.displayed === false || market.record.displayed === false

/**
 * Fewer legs than requested means that some were not found. A closed leg is judged by its kind: a
 * suspended market makes a live leg a LIVE_SUSPENSION, but a pre-match leg an
 * UNAVAILABLE_SELECTION.
 */
function unavailable({ requested, ticket: { legs } }: Attempt): string | undefined {
  if (legs.length < requested.legs.length || legs.some((leg) => isOver(leg) || (!leg.isLive && !isOpen(leg))))
    return 'UNAVAILABLE_SELECTION'
  return legs.every(isOpen) ? undefined : 'LIVE_SUSPENSION'
}

const areDependent = (legs: readonly Leg[]) =>
  conflict(
    legs.map(({ selection: { market } }) => ({
      eventId: market.event.record.id,
      ...(market.record.relatedContigencyNum !== undefined && {
        relatedContigencyNum: market.record.relatedContigencyNum,
      }),
    })),
  )

/**
 * Each requested leg must be moved by the teaser's own number of points, and all legs must share
 * one competition's rules object, compared by reference with that of the first leg. A teaser price
 * of 0 fails.
 */
function isTeaser({ requested, ticket: { legs, teaser, eachWay } }: Attempt): boolean {
  const [first] = legs
  return (
    teaser !== undefined &&
    teaser.price !== 0 &&
    !eachWay &&
    requested.type === 'MULTIPLE' &&
    requested.legs.every(({ teaserAdjust, atStartingPrice }) => teaserAdjust === teaser.point && !atStartingPrice) &&
    legs.every(
      ({ selection: { market } }) =>
        market.record.isMostBalanced === true &&
        teaserMarkets.includes(market.record.type) &&
        market.event.competition.rules === first?.selection.market.event.competition.rules,
    )
  )
}

/** A teaser may hold several lines of one game, but no market twice. */
function fitTogether({ legs, isSameGame, teaser }: Attempt['ticket']): boolean {
  if (isSameGame) return sameGameOf(legs).valid
  return teaser ? areDistinct(legs.map(({ selection }) => selection.market)) : !areDependent(legs)
}

/** Checks that the legs form a bet of the requested type. */
function combination(attempt: Attempt): string | undefined {
  const { lines, ticket } = attempt
  const { legs, eachWay, isSameGame, teaser } = ticket
  // Teasers and same-game parlays have one price for the whole bet. They exclude each other, and
  // neither goes with each-way or starting prices.
  const isSpecial = isSameGame || teaser !== undefined
  if (legs.length > mostLegs) return 'MAX_SELECTIONS'
  if (
    !lines ||
    (teaser && (isSameGame || !isTeaser(attempt))) ||
    (isSameGame && ticket.type !== 'MULTIPLE') ||
    (eachWay && (isSpecial || !legs.every(({ selection }) => selection.market.record.isEachWayAvail))) ||
    legs.some(({ atStartingPrice, selection }) => atStartingPrice && (isSpecial || !selection.market.record.isSPAvail))
  )
    return 'MULTIPLES_VALIDATION'
  return fitTogether(ticket) ? undefined : 'CONTINGENCY_RULE_CANNOT_COMBINE_RELATED_MARKETS'
}

/**
 * Lines are compared as numbers, so "3.50" matches 3.5. The test for an empty string is needed
 * because `Number('')` is 0, which would match a line of 0.
 */
const hasLine = ({ line }: Leg, asked: RequestedLeg | undefined) =>
  line === undefined ? !asked?.line : asked?.line !== '' && Number(asked?.line) === line

/** How a leg's price moved since the customer saw it. Prices that the bet does not depend on count as unchanged. */
export function priceMove({ ticket, requested }: Draft, { partNo, price, atStartingPrice }: Leg): number {
  if (ticket.teaser || atStartingPrice) return 0
  // Rounding to whole wire units keeps floating-point noise from counting as a move. `partNo`
  // starts at 1. A leg that was requested without a price is compared with 0, so it shows as an
  // increase.
  return Math.round((price - (requested.legs[partNo - 1]?.price ?? 0)) * priceScale)
}

function priceChange(attempt: Attempt): string | false {
  const { ticket, requested, acceptsChanges } = attempt
  if (acceptsChanges) return false
  // A teaser gives a single move, so its position is 0 and the first leg decides between LIVE and
  // PRELIVE. From -120 to -110 is a move of 10, an increase. For other bets the first leg that
  // moved decides: moves of 0, -5 and 3 report a decrease for the second leg.
  const moves = ticket.teaser
    ? [ticket.teaser.price - (requested.teaserPrice ?? 0)]
    : ticket.legs.map((leg) => priceMove(attempt, leg))
  const position = moves.findIndex((move) => move !== 0)
  if (position < 0) return false
  return `${ticket.legs[position]?.isLive ? 'LIVE' : 'PRELIVE'}_ODDS_${(moves[position] ?? 0) > 0 ? 'INCREASE' : 'DECREASE'}`
}

function bonus({ requested, ticket }: Attempt): string | false {
  const { entitlement, legs, type, isSameGame, teaser, eachWay } = ticket
  if (requested.accountBonusId === undefined && !requested.wantsFreeBet) return false
  const rules = entitlement && betRulesOf(entitlement)
  // Covers a requested bonus that the ticket has no entitlement for, and a wish for a free bet
  // when the entitlement holds none.
  if (!rules || (requested.wantsFreeBet && !freeBetOf(entitlement))) return 'BONUS_VALIDATION'
  const odds = priceOf(ticket)
  const bet = {
    betType: isSameGame ? 'BET_BUILDER' : type,
    odds,
    legs: legs.map(({ selection: { market }, isLive }) => ({ path: pathOf(market.event), isInplay: isLive })),
  }
  // The bonus limits look at the win part alone, so the cost is taken as if the bet were not
  // each-way, and turned from cents into dollars.
  const isMet =
    !teaser &&
    !(eachWay && entitlement.bonus.losingMultipleInsurance) &&
    isUsable(rules, bet) &&
    !brokenLimit(rules, { stake: costOf({ ...ticket, eachWay: false }) / 100, odds, currency: 'USD' })
  return !isMet && 'BONUS_REQUIREMENTS_NOT_MET'
}

function stake({ requested, ticket }: Attempt): Rejection | string | false {
  if (requested.unit === undefined) return 'ENTER_STAKE'
  // A unit of 0 is allowed only when a free bet pays for the bet.
  const isFree = requested.unit === 0 && ticket.entitlement !== undefined && freeBetOf(ticket.entitlement) > 0
  return requested.unit < leastStake && !isFree && { reason: 'MIN_STAKE', limitedStake: leastStake / 100 }
}

function limit(attempt: Attempt): Rejection | undefined {
  const broken = limits.find(({ keeps }) => !keeps(attempt.ticket, attempt))
  if (!broken) return undefined
  // The highest unit is worked out for the broken limit alone, so another limit may still refuse
  // that stake. A result of 0 leaves `limitedStake` out.
  const most = broken.revealsStake ? highestUnit(attempt.ticket, attempt, [broken]) : 0
  return { reason: broken.reason, ...(most && { limitedStake: most / 100 }) }
}

/** Run in this order; the first failure rejects the bet. */
const checks: readonly Check[] = [
  ({ locationRefusal }) => locationRefusal,
  ({ account, now }) => (account.timeoutUntil ?? 0) > now && 'SELF_LIMIT_TIMEOUT',
  ({ account }) => account.status !== 'ACTIVE' && 'READ_ONLY_ACCOUNT',
  ({ account }) => account.registration.registrationStatus !== 'COMPLETED' && 'NOT_REGISTERED_ACCOUNT',
  ({ account }) => documentRefusals[account.documents],
  ({ account }) => account.lifetimeLimitExceeded && 'LIFETIME_DEPOSIT_LIMIT_EXCEEDED',
  ({ products, ticket: { legs } }) =>
    !(products.sportsbook && (products.inplayBetting || !legs.some(({ isLive }) => isLive))) && 'PRODUCT_VISIBILITY',
  unavailable,
  combination,
  ({ ticket, requested }) =>
    !ticket.legs.every((leg) => hasLine(leg, requested.legs[leg.partNo - 1])) && 'LINE_CHANGED',
  priceChange,
  bonus,
  stake,
  limit,
]

export function findRejection(attempt: Attempt): Rejection | undefined {
  for (const check of checks) {
    const found = check(attempt)
    if (found) return typeof found === 'string' ? { reason: found } : found
  }
  return undefined
}
