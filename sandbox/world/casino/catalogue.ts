/*
 * Builds the casino's list of games from theme lists, and shapes a game's URLs and catalogue
 * record. The id decides the kind and helps decide the categories; the position within that kind
 * drives motif, palette, name, provider and, with one exception, aggregator. Nothing is random, so
 * the same count gives the same games, and a larger count only appends to them.
 */
import { palettes, slotMotifs, studios, tableMotifs, type Motif, type Palette } from './themes'

/** Aggregators that have a launch request. OGS games are launched by a URL that the app builds. */
export const launchAggregators = [
  'PARIPLAY',
  'EVOLUTION',
  'PRAGMATICPLAY',
  'PRAGMATICPLAY_LIVE',
  'GAMESGLOBAL',
  'SPRIBE',
  'PLAYNGO',
] as const

/** Its catalogue URLs carry no session, so its one game is free to play. */
const houseAggregator = 'HOUSE'

type Kind = 'slots' | 'table' | 'live'

export interface Game {
  id: number
  rgsGameId: string
  name: string
  kind: Kind
  aggregator: string
  provider: string
  motif: Motif
  theme: string
  palette: Palette
  categories: string[]
}

/**
 * Repeated entries get more turns: OGS has two of every seven slots.
 */
const aggregators: Record<Kind, readonly string[]> = {
  slots: ['PARIPLAY', 'OGS', 'PRAGMATICPLAY', 'GAMESGLOBAL', 'PLAYNGO', 'OGS', 'SPRIBE'],
  table: ['OGS', 'PARIPLAY', 'GAMESGLOBAL', 'PLAYNGO'],
  live: ['EVOLUTION', 'PRAGMATICPLAY', 'PRAGMATICPLAY_LIVE', 'PRAGMATICPLAY'],
}

const inTurn = <T>(list: readonly T[], position: number): T => list[position % list.length]!

/**
 * Of 20 consecutive ids, one is live, two are table games and 17 are slots.
 */
const kindOf = (id: number): Kind => (id % 20 === 0 ? 'live' : id % 10 === 2 ? 'table' : 'slots')

/** The `position`-th game of its kind. Each round through the motifs moves every one of them to the next palette. */
function gameAt(id: number, kind: Kind, position: number): Game {
  const motifs = Object.entries(kind === 'slots' ? slotMotifs : tableMotifs)
  const [motif, { theme, words }] = inTurn(motifs, position)
  const round = Math.floor(position / motifs.length)
  const column = position % motifs.length
  // With 10 motifs, position 23 would be round 2, column 3, and so palette 3 * 2 + 2 = 8, wrapped
  // to the list's length.
  const palette = inTurn(palettes, column * 2 + round)
  // Counts full passes through motifs and palettes. Each pass shifts the name's first word, every
  // third also shifts the second, and after nine passes names end in a number, starting with 2.
  const cycle = Math.floor(round / palettes.length)
  const sequel = Math.floor(cycle / 9)
  const name = [
    inTurn(palette.words, column + cycle),
    inTurn<string>(words, round + Math.floor(cycle / 3)),
    kind === 'live' && 'Live',
    sequel && sequel + 1,
  ]
  // The rules can overlap: game 13 is both hot and a jackpot game. Game 22 has the jackpot
  // remainder too, but is a table game.
  const categories = [
    kind,
    kind !== 'live' && 'demo',
    kind !== 'live' && id % 6 === 1 && 'hot',
    kind !== 'live' && id % 14 === 3 && 'new',
    kind === 'slots' && id % 9 === 4 && 'jackpot',
  ]
  return {
    id,
    rgsGameId: String(7000 + id),
    name: name.filter(Boolean).join(' '),
    kind,
    aggregator: id === 12 ? houseAggregator : inTurn(aggregators[kind], position),
    provider: inTurn(studios, position + round),
    motif: motif as Motif,
    theme,
    palette,
    categories: categories.filter((category) => category !== false),
  }
}

export function buildCatalogue(count: number): Game[] {
  const made = { slots: 0, table: 0, live: 0 }
  // The counter goes up after use, so the positions of each kind run from 0 without gaps, while
  // ids start at 1.
  return Array.from({ length: count }, (_, index) => gameAt(index + 1, kindOf(index + 1), made[kindOf(index + 1)]++))
}

export const imageUrlOf = ({ rgsGameId }: Game, base: string, orientation: string) =>
  `${base}/s3/velmora/games/rgs/${rgsGameId}-${orientation}.png`

export const pageUrlOf = ({ aggregator, rgsGameId }: Game, provider: string, query: Record<string, string>) =>
  `${provider}/games/${aggregator.toLowerCase()}/${rgsGameId}?${new URLSearchParams(query)}`

/**
 * A badge shows only if its lower-cased name is one of the game's categories.
 */
const badges = [
  { id: 1, type: 'TAG', name: 'Hot', colour: '#C2185B' },
  { id: 2, type: 'TAG', name: 'New', colour: '#1565C0' },
  { id: 3, type: 'TAG', name: 'Live', colour: '#1A7A3C' },
]

const typeNames: Record<Kind, string> = { slots: 'Slots', table: 'Table games', live: 'Live games' }

/** A game as the catalogue request lists it. */
export function recordOf(game: Game, site: string, provider: string) {
  // Odd ids carry imageUrl and even ones imageUrlCDN, so readers must accept either. The house
  // game's real URL opens demo mode as well.
  const { id, rgsGameId, name, kind, aggregator, categories } = game
  return {
    id,
    rgsGameId,
    rgsGameCode: `game-${rgsGameId}`,
    name,
    names: { en: name },
    provider: game.provider,
    aggregator,
    category: kind,
    type: typeNames[kind],
    [id % 2 ? 'imageUrl' : 'imageUrlCDN']: imageUrlOf(game, site, 'square'),
    gameImages: ['landscape', 'portrait', 'square'].map((type) => ({ type, url: imageUrlOf(game, site, type) })),
    tags: [
      ...badges.filter((badge) => categories.includes(badge.name.toLowerCase())),
      { id: 10, type: 'TILE_TYPE', name: game.theme },
    ],
    ...(kind === 'live' ? { demoPlayDisabled: true } : { gameDemoUrl: pageUrlOf(game, provider, { mode: 'demo' }) }),
    ...(aggregator === houseAggregator && { gameRealUrl: pageUrlOf(game, provider, { mode: 'demo' }) }),
  }
}
