/*
 * Selects upcoming games and bets from the sports book for the boosts and the treble banner.
 * `favorites` builds on `nextGames`, asking it for one game per competition, and a competition
 * without an open game adds nothing.
 */
import type { Market, SportEvent } from '@sandbox/world/sports/model'
import type { SportsBook } from '@sandbox/world/sports/SportsBook'
import type { Id } from '@/core/wire/wire'

/** The next games of a competition, the soonest first. */
export function nextGames(book: SportsBook, competition: string, count: number): SportEvent[] {
  return [...book.events.values()]
    .filter(
      ({ record, competition: { record: its } }) =>
        its.name === competition && record.state === 'OPEN' && !record.outright && !record.suspended,
    )
    .sort((a, b) => a.record.eventTime - b.record.eventTime)
    .slice(0, count)
}

const cheapest = (market: Market | undefined) =>
  market?.selections.toSorted((a, b) => Math.abs(a.record.price) - Math.abs(b.record.price))[0]

/** The favorite of the next game in each of these competitions. */
export function favorites(book: SportsBook, competitions: readonly string[]): { ids: Id[]; until: number } {
  const games = competitions.flatMap((name) => nextGames(book, name, 1))
  const ids = games.flatMap(
    ({ markets }) => cheapest(markets.find(({ record }) => record.type.endsWith(':FT:ML')))?.record.id ?? [],
  )
  // Counts games even if they gave no bet. Without any game the minimum is `Infinity`, which the
  // treble banner turns into 0.
  return { ids, until: Math.min(...games.map(({ record }) => record.eventTime)) }
}
