import { membersOf } from '@/core/wire/checks'

/** Every line is moved by `point` in the customer's favour; `price` is American. */
export interface TeaserPoint {
  point: number
  price: number
}

/** By sport code. */
export type TeaserTable = ReadonlyMap<string, ReturnType<typeof readSport>>

const records = (value: unknown) => (Array.isArray(value) ? value.map(membersOf) : [])

/** The points by number of selections, in server order. */
function readSport(prices: unknown) {
  const rows = records(membersOf(membersOf(prices).properties).teaserTeams)
    .map(({ team, teaserPoints }): [number, TeaserPoint[]] => [
      Number(team),
      records(teaserPoints)
        .map(({ point, price }) => ({ point: Number(point), price: Number(price) }))
        .filter(({ point, price }) => Number.isFinite(point) && Number.isFinite(price)),
    ])
    .filter(([team]) => Number.isInteger(team))
    .sort(([one], [other]) => one - other)
  return {
    minTeams: rows[0]?.[0] ?? 0,
    maxTeams: rows.at(-1)?.[0] ?? 0,
    points: new Map<number, readonly TeaserPoint[]>(rows),
  }
}

/** Parses the server's reply. A malformed one gives no teasers. */
export const readTeaserTable = (reply: unknown): TeaserTable =>
  new Map(
    records(membersOf(reply).teaserSports).map(({ sportCode, teaserPrices }) => [
      String(sportCode),
      readSport(teaserPrices),
    ]),
  )

/** The options for a teaser of this sport and selection count. */
export const teaserPoints = (table: TeaserTable, sport: string, teams: number): readonly TeaserPoint[] =>
  table.get(sport)?.points.get(teams) ?? []

/** The American price, 0 when there is none. */
export const teaser = (table: TeaserTable, sport: string, teams: number, point: number): number =>
  teaserPoints(table, sport, teams).find((entry) => entry.point === point)?.price ?? 0
