/*
 * Builds the display texts for each leg of an accepted bet, and converts decimal odds to the
 * format that the user has set. A bet comes with two lists of its legs: `betParts` sets the number
 * and order of the results, and `betPartsHistory` is searched for the matching entry of each.
 */
import { Globals } from '@/base/Globals'
import { isStartingPrice } from '@/betslip/bets/isStartingPrice'
import { eventDate } from '@/betslip/classic/eventDate'
import { placeTermsText } from '@/betslip/legs/placeTermsText'
import type { AcceptedBet } from '@/betslip/placedBets'
import { core } from '@/core'

export const convertOdds = (decimal: number | undefined): string =>
  core.sports.oddsConverter.convertDecimalTo(decimal, Globals.oddsType)

export type ReceiptLeg = ReturnType<typeof receiptLegs>[number]

/** The texts of a bet's legs. The stored leg has the line that the bet is settled at, so its names come first. */
export function receiptLegs({ betParts, betPartsHistory, isEachWay }: AcceptedBet) {
  return betParts.map((part) => {
    // Ids are compared as strings, so a number matches its text. An each-way bet takes the PLACE
    // entry, whose place terms are read below. Without a match `stored` is undefined, and the
    // part's own names, odds and time are used.
    const stored = betPartsHistory.find(
      ({ selectionId, winType }) =>
        String(selectionId) === String(part.selectionId) && (!isEachWay || winType === 'PLACE'),
    )
    return {
      selectionName: stored?.selection?.name || part.selectionName,
      marketName: stored?.market?.name || part.marketName,
      eventName: stored?.event?.name || part.eventName,
      selectionOdds: isStartingPrice(stored) ? 'SP' : convertOdds(part.odds.decimal || stored?.odds.decimal),
      eventDate: eventDate(part.eventTime || (stored?.eventTime ?? 0)),
      eachWay: isEachWay ? `Each Way${placeTermsText(stored?.placeTerms)}` : '',
    }
  })
}
