// The sandbox's games, for the journeys of all platforms.
import type { Journey } from '../journey'

/** A game that starts sooner could go live in the middle of a journey. */
const longestJourney = 5 * 60_000

/**
 * Upcoming games in page order. Only the top league: the list is grouped by league and virtualised, and which league
 * plays next depends on the hour.
 */
export function gamesOf({ sandbox }: Pick<Journey, 'sandbox'>) {
  const { sports, clock } = sandbox.world
  const games = [...sports.events.values()]
    .filter(({ competition, record }) => competition.row.name === 'Pro Football' && !record.outright)
    .toSorted((one, other) => one.record.eventTime - other.record.eventTime)
  // Prices are found by their team's name, so it must be that team's first game on the page.
  return games.filter(
    (game) =>
      game.record.eventTime > clock.now() + longestJourney &&
      games.find(({ sides }) => sides.includes(game.sides[0]!)) === game,
  )
}

export type Game = ReturnType<typeof gamesOf>[number]

export const homeTeam = ({ sides }: Game) => sides[0]!.participant

export function priceWinner({ control }: Pick<Journey, 'control'>, game: Game, decimal: number): Promise<unknown> {
  const { id } = game.markets
    .flatMap(({ selections }) => selections)
    .find(({ record }) => record.name === homeTeam(game).name)!.record
  return control('event', { eventId: game.record.id, action: 'price', selectionId: id, decimal })
}
