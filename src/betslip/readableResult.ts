/*
 * Filters one bet's placement reply down to the members that screens can read. Three check tables
 * name the members that may be dropped on their own; a member without an entry there passes
 * untouched. Legs are checked whole against isLeg, and the bet is rebuilt around those that
 * validEntries returns.
 */
import { membersOf, optional, recordOf, validEntries, type Check, is } from '@/core/wire/checks'
import type { PlacementResult } from '@/net/replies/bets'

const text = optional(is.text)
const number = optional(is.number)
const named = optional(recordOf({ name: text, code: text }))
const odds = optional(recordOf({ decimal: number, fractional: text, moneyline: text }))
const placeTerms = optional(recordOf({ placedFraction: is.text, numPlaces: is.number }))

const isLeg = recordOf({
  selection: named,
  market: named,
  event: named,
  sport: named,
  odds,
  teaserAdjust: number,
  placeTerms,
})

const partChecks = {
  odds: recordOf({ decimal: is.number }),
  selectionName: is.text,
  marketName: is.text,
  eventName: is.text,
  competition: is.text,
  eventTime: is.time,
}
const betChecks = {
  type: is.text,
  teaserPrice: is.number,
  oddsBoostBonusPcnt: is.number,
  potentialTotalPayout: is.number,
}
const resultChecks = {
  betType: is.text,
  rejectionReason: is.text,
  totalPrice: is.number,
  potentialBonusWinnings: is.number,
}

/**
 * The fallback to true covers names without a check. A failing check returns false, which ??
 * doesn't replace, so that member is left out while its neighbours stay.
 */
const withoutUnreadable = (record: unknown, checks: Record<string, Check<unknown>>) =>
  Object.fromEntries(Object.entries(membersOf(record)).filter(([name, value]) => checks[name]?.(value) ?? true))

/** Leaves out the details that can't be shown. The bet's status and money are checked, and stand without them. */
export function readableResult(result: Partial<PlacementResult>): Partial<PlacementResult> {
  const bet = withoutUnreadable(result.bet, betChecks)
  // The spread comes first, so that the filtered bet and betPartPlacementResult replace the raw
  // ones it copies.
  return {
    ...withoutUnreadable(result, resultChecks),
    bet: { ...bet, parts: { betPart: validEntries(membersOf(bet.parts).betPart, isLeg) } },
    betPartPlacementResult: validEntries(result.betPartPlacementResult, recordOf({})).map((part) =>
      withoutUnreadable(part, partChecks),
    ),
  } as Partial<PlacementResult>
}
