import type { Selection, SportEvent } from '@sandbox/world/sports/model'
import type { SportsBook } from '@sandbox/world/sports/SportsBook'
import { placeRequest, type BetToPlace } from '@/core/bets/placeRequest'
import { unpackPrice } from '@/core/wire/wire'

/** Upcoming events, soonest first. */
export const comingEvents = (sports: SportsBook, sport?: string): SportEvent[] =>
  [...sports.events.values()]
    .filter(({ record, competition }) => record.state === 'OPEN' && (!sport || competition.rules.code === sport))
    .sort((one, other) => one.record.eventTime - other.record.eventTime)

export const liveEvents = (sports: SportsBook): SportEvent[] =>
  [...sports.events.values()].filter(({ record }) => record.state === 'INPLAY')

/** The main line of a kind. */
export function pick(event: SportEvent | undefined, kind: string, position = 0): Selection {
  const market = event?.markets.find((each) => each.kind === kind && each.offset === 0)
  const selection = market?.selections[position]
  if (!selection) throw new Error(`${event?.record.name} has no ${kind}`)
  return selection
}

/** A leg as sent by a client that shows the current price and line. */
export const legOf = ({ record, market }: Selection) => ({
  selectionId: String(record.id),
  decimalOdds: unpackPrice(record.price),
  line: market.record.line === undefined ? '' : String(market.record.line),
})

/** By default a single, or a parlay for several selections. */
export const bet = (selections: readonly Selection[], stake: number | string, more: Partial<BetToPlace> = {}) => ({
  type: selections.length > 1 ? 'MULTIPLE' : 'SINGLE',
  legs: selections.map(legOf),
  stake,
  ...more,
})

let lastRequest = 0

/** The exact body that clients send. */
export const slipOf = (bets: readonly BetToPlace[], more: Partial<Parameters<typeof placeRequest>[1]> = {}) =>
  placeRequest(bets, {
    accountId: 1,
    channelId: 6,
    currency: 'USD',
    reqId: ++lastRequest,
    acceptPriceChange: false,
    oddsType: 'MONEYLINE',
    geolocationDetails: '',
    ...more,
  })
