import type { PlaceRequest } from '@/core/bets/placeRequest'

export type RequestedBet = PlaceRequest['bets']['bet'][number]

interface Pick {
  type: string
  selectionIds: readonly (string | number)[]
  isSameGame: boolean
  isTeaser: boolean
}

/** Identifies one bet among all that a set of legs allows, whatever its stake and price. */
export const pickKey = ({ type, selectionIds, isSameGame, isTeaser }: Pick): string =>
  [type, isSameGame, isTeaser, ...[...new Set(selectionIds.map(String))].sort()].join()

export const selectionIdsOf = ({ parts }: RequestedBet) => parts.betPart.map(({ selectionId }) => String(selectionId))

export const pickOf = (bet: RequestedBet): string =>
  pickKey({
    type: bet.type,
    selectionIds: selectionIdsOf(bet),
    isSameGame: 'buildABet' in bet,
    isTeaser: 'teaserPrice' in bet,
  })

/** Everything that the customer chose about a bet. Prices are left out: they move by themselves. */
const termsOf = (bet: RequestedBet): string =>
  JSON.stringify([
    pickOf(bet),
    bet.winType,
    bet.stake.amount,
    'accountBonusId' in bet && bet.accountBonusId,
    bet.parts.betPart.map((part) => 'teaserAdjust' in part && part.teaserAdjust),
  ])

/** Does `outer` hold every bet of `inner`, on the same terms? */
export function includesBets(outer: PlaceRequest, inner: PlaceRequest): boolean {
  const terms = outer.bets.bet.map(termsOf)
  return (
    (outer.acceptPriceChange || !inner.acceptPriceChange) && inner.bets.bet.every((bet) => terms.includes(termsOf(bet)))
  )
}

export function shareSelection(one: PlaceRequest, other: PlaceRequest): boolean {
  const ids = one.bets.bet.flatMap(selectionIdsOf)
  return other.bets.bet.flatMap(selectionIdsOf).some((id) => ids.includes(id))
}
