// The wire format of the game catalogue and the live tables, with the checks of what arrives.

import { isCode, isFlag, isNumber, isRecord, isText, listOf, optional, recordOf, validEntries } from './checks'
import type { Checked } from './checks'

const isGame = recordOf({
  id: isCode,
  /** The aggregator's own id. */
  rgsGameId: isCode,
  rgsGameCode: optional(isText),
  name: isCode,
  names: optional(recordOf({ en: optional(isText) })),
  provider: optional(isText),
  aggregator: optional(isText),
  category: optional(isText),
  /** "Live games" for a live table. */
  type: optional(isText),
  imageUrl: optional(isText),
  imageUrlCDN: optional(isText),
  /** `type` is "landscape", "portrait" or "square". */
  gameImages: optional(listOf(recordOf({ type: isText, url: isText }))),
  /** `type` "TAG" is a badge, "TILE_TYPE" the theme under a tile. */
  tags: optional(listOf(recordOf({ id: isNumber, type: isText, name: isText, colour: optional(isText) }))),
  gameDemoUrl: optional(isText),
  gameRealUrl: optional(isText),
  demoPlayDisabled: optional(isFlag),
})

export type CasinoGameInfo = Checked<typeof isGame>

export interface Catalogue {
  games: CasinoGameInfo[]
  /** Catalogue ids by category. */
  categories: Record<string, string[]>
}

const withTextId = (game: unknown) => (isRecord(game) && isNumber(game.id) ? { ...game, id: String(game.id) } : game)

/** Skips invalid games. Undefined when the reply has no list of games. */
export function readCatalogue({ games, categories }: Record<string, unknown>): Catalogue | undefined {
  if (!Array.isArray(games)) return undefined
  const lists = Object.entries(isRecord(categories) ? categories : {})
  return {
    games: validEntries(games.map(withTextId), isGame),
    categories: Object.fromEntries(lists.map(([name, ids]) => [name, Array.isArray(ids) ? ids.map(String) : []])),
  }
}

export const isLiveTable = recordOf({
  rgsGameId: isCode,
  tableName: optional(isText),
  tableImage: optional(isText),
  tableLimits: recordOf({ minBet: isNumber, maxBet: isNumber }),
  totalSeatedPlayers: isNumber,
  dealer: optional(recordOf({ name: optional(isText) })),
  last20Results: optional(listOf(recordOf({ result: isText, color: isText }))),
})

export type LiveTable = Checked<typeof isLiveTable>
