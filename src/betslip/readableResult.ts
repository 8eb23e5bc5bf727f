import { isNumber, isText, isTime, membersOf, optional, recordOf, validEntries, type Check } from '@/core/wire/checks'
import type { PlacementResult } from '@/net/replies/bets'

const text = optional(isText)
const number = optional(isNumber)
const named = optional(recordOf({ name: text, code: text }))
const odds = optional(recordOf({ decimal: number, fractional: text, moneyline: text }))
const placeTerms = optional(recordOf({ placedFraction: isText, numPlaces: isNumber }))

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
  odds: recordOf({ decimal: isNumber }),
  selectionName: isText,
  marketName: isText,
  eventName: isText,
  competition: isText,
  eventTime: isTime,
}
const betChecks = { type: isText, teaserPrice: isNumber, oddsBoostBonusPcnt: isNumber, potentialTotalPayout: isNumber }
const resultChecks = {
  betType: isText,
  rejectionReason: isText,
  totalPrice: isNumber,
  potentialBonusWinnings: isNumber,
}

const withoutUnreadable = (record: unknown, checks: Record<string, Check<unknown>>) =>
  Object.fromEntries(Object.entries(membersOf(record)).filter(([name, value]) => checks[name]?.(value) ?? true))

/** Leaves out the details that can't be shown. The bet's status and money are checked, and stand without them. */
export function readableResult(result: Partial<PlacementResult>): Partial<PlacementResult> {
  const bet = withoutUnreadable(result.bet, betChecks)
  return {
    ...withoutUnreadable(result, resultChecks),
    bet: { ...bet, parts: { betPart: validEntries(membersOf(bet.parts).betPart, isLeg) } },
    betPartPlacementResult: validEntries(result.betPartPlacementResult, recordOf({})).map((part) =>
      withoutUnreadable(part, partChecks),
    ),
  } as Partial<PlacementResult>
}
