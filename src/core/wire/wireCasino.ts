// The wire format of the game catalogue and the live tables, with the checks of what arrives.

import { listOf, optional, recordOf, validEntries, type Checked, is } from './checks'

const isGame = recordOf({
  id: is.code,
  /** The aggregator's own id. */
  rgsGameId: is.code,
  rgsGameCode: optional(is.text),
  name: is.code,
  names: optional(recordOf({ en: optional(is.text) })),
  provider: optional(is.text),
  aggregator: optional(is.text),
  category: optional(is.text),
  /** "Live games" for a live table. */
  type: optional(is.text),
  imageUrl: optional(is.text),
  imageUrlCDN: optional(is.text),
  /** `type` is "landscape", "portrait" or "square". */
  gameImages: optional(listOf(recordOf({ type: is.text, url: is.text }))),
  /** `type` "TAG" is a badge, "TILE_TYPE" the theme under a tile. */
  tags: optional(listOf(recordOf({ id: is.number, type: is.text, name: is.text, colour: optional(is.text) }))),
  gameDemoUrl: optional(is.text),
  gameRealUrl: optional(is.text),
  demoPlayDisabled: optional(is.flag),
})

export type CasinoGameInfo = Checked<typeof isGame>

export interface Catalogue {
  games: CasinoGameInfo[]
  /** Catalogue ids by category. */
  categories: Record<string, string[]>
}

const withTextId = (game: unknown) => (is.record(game) && is.number(game.id) ? { ...game, id: String(game.id) } : game)

/** Skips invalid games. Undefined when the reply has no list of games. */
export function readCatalogue({ games, categories }: Record<string, unknown>): Catalogue | undefined {
  if (!Array.isArray(games)) return undefined
  const lists = Object.entries(is.record(categories) ? categories : {})
  return {
    games: validEntries(games.map(withTextId), isGame),
    categories: Object.fromEntries(lists.map(([name, ids]) => [name, Array.isArray(ids) ? ids.map(String) : []])),
  }
}

export const isLiveTable = recordOf({
  rgsGameId: is.code,
  tableName: optional(is.text),
  tableImage: optional(is.text),
  tableLimits: recordOf({ minBet: is.number, maxBet: is.number }),
  totalSeatedPlayers: is.number,
  dealer: optional(recordOf({ name: optional(is.text) })),
  last20Results: optional(listOf(recordOf({ result: is.text, color: is.text }))),
})

export type LiveTable = Checked<typeof isLiveTable>
