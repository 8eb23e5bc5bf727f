import { Globals } from '@/base/Globals'
import { CasinoGameViewTypes } from '@/casino/tiles/CasinoGameTilePM'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { recycledRow, row, type ListRow } from '@/sports/lists/ListRow'
import { CasinoWidgetHead } from './CasinoWidgetHead'
import type { CasinoWidgetPM } from './CasinoWidgetPM'
import { GameRow, gameRowHeight, GameStrip, GridRow, HighlightedGames, InnerList, NoGames } from './gameLists'
import { WidgetState } from './WidgetState'

/** A games widget as rows of the list that it is in, which then renders only the tiles near the screen. */
export function casinoWidgetRows(key: string, pm: CasinoWidgetPM): ListRow[] {
  const { widget } = pm
  const head = row(key, CasinoWidgetHead, { pm })
  if (!widget.isReady) return [head, row(stripKey(key), WidgetState, { widget })]
  if (!pm.displayedGames.length) return [head, row(stripKey(key), NoGames, { pm })]
  const highlighted = pm.isFirstGameHighlighted ? [row(`${key} highlighted`, HighlightedGames, { pm })] : []
  return [head, ...highlighted, ...gameRows(key, pm)]
}

function gameRows(key: string, pm: CasinoWidgetPM): ListRow[] {
  const { listedGames: games, gameViewType, numberOfColumns: columns, aspectRatio } = pm
  const { imageOrientation, title: heading } = pm.widget.props
  const tile = { imageOrientation, aspectRatio, heading }
  if (!games.length) return []
  if (gameViewType === CasinoGameViewTypes.HORIZONTAL_VIEW) return [row(stripKey(key), GameStrip, { games, ...tile })]

  // Keyed by position: after a search the same rows show other games, and nothing is mounted or measured again.
  if (gameViewType === CasinoGameViewTypes.COLUMN_VIEW)
    return inGroups(games, columns).map((group, index) =>
      recycledRow(`${key} ${index}`, `games ${columns}`, GridRow, { games: group, columns, ...tile }),
    )
  const rows = games.map((game, index) =>
    recycledRow(`${key} ${index}`, 'game', GameRow, { game, isFirst: !index, ...tile }, { height: gameRowHeight }),
  )
  return Globals.Features('casino.fullHeight') ? rows : [row(`${key} list`, InnerList, { rows })]
}

/** One key for a strip and for what shows in its place: the list would guess a new row's height, and move the next ones. */
const stripKey = (key: string) => `${key} strip`

const inGroups = (games: CasinoGameInfo[], size: number) =>
  Array.from({ length: Math.ceil(games.length / size) }, (_, index) => games.slice(index * size, (index + 1) * size))
