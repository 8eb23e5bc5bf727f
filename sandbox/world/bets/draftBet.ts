/*
 * Turns a bet as the client sent it into a draft priced from the server's own selections, events
 * and account. Each requested selection is looked up, the ones found become the ticket's legs, and
 * the line layout, teaser and entitlement are worked out around them. The request stays in the
 * draft, so callers can still compare it with the result.
 */
import type { Account } from '@sandbox/world/accounts/Account'
import { activeEntitlement } from '@sandbox/world/accounts/entitlements'
import type { SportsBook } from '@sandbox/world/sports/SportsBook'
import { teaserTable } from '@sandbox/world/sports/teasers'
import { systemBetOf, type SystemBet } from '@/core/bets/betTypes'
import { teaser } from '@/core/bets/teaser'
import { unpackPrice } from '@/core/wire/wire'
import type { Leg, Ticket, RequestedBet } from './model'

/**
 * Stands in when type and leg count don't match, so that a ticket has lines in either case.
 */
const oneLine = (type: string, legs: number): SystemBet => ({
  type,
  numberOfBets: 1,
  partsPerBet: legs,
  fullCover: false,
  selectionsCount: legs,
  includesSingles: false,
})

export interface Draft {
  requested: RequestedBet
  /** At current prices and lines, with the legs that still exist. */
  ticket: Ticket
  /** The lines for this type and leg count; undefined when the two don't match. */
  lines: SystemBet | undefined
}

/** Resolves a requested bet against the server's current data. */
export function draftBet(requested: RequestedBet, sports: SportsBook, account: Account, now: number): Draft {
  // A missing selection drops out, but partNo keeps the requested position: if the first of three
  // is gone, the others stay 2 and 3.
  const legs = requested.legs.flatMap(({ selectionId, atStartingPrice, oddsType }, position): Leg[] => {
    const selection = sports.selections.get(selectionId)
    if (!selection) return []
    const { record, event } = selection.market
    const price = unpackPrice(selection.record.price)
    const isLive = event.record.state === 'INPLAY'
    const line = record.line ?? undefined
    return [{ partNo: position + 1, selection, price, atStartingPrice, line, oddsType, isLive }]
  })
  // Counts the requested legs, not the surviving ones, so a removed selection doesn't turn a
  // treble into a double.
  const count = requested.legs.length
  const lines = systemBetOf(requested.type, count)
  const point = requested.legs[0]?.teaserAdjust
  const sport = legs[0]?.selection.market.event.competition.rules.code ?? ''
  const entitlement =
    requested.accountBonusId === undefined ? undefined : activeEntitlement(account, requested.accountBonusId, now)
  return {
    requested,
    lines,
    ticket: {
      type: requested.type,
      lines: lines ?? oneLine(requested.type, count),
      legs,
      eachWay: requested.eachWay,
      isSameGame: requested.buildABet,
      teaser: point === undefined ? undefined : { point, price: teaser(teaserTable, sport, count, point) },
      unit: requested.unit ?? 0,
      entitlement,
    },
  }
}
