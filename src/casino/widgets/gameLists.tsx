import { LegendList } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { useWindowDimensions, View } from 'react-native'
import { Globals } from '@/base/Globals'
import { recentlyPlayed } from '@/casino/recentlyPlayed'
import { CasinoGame } from '@/casino/tiles/CasinoGame'
import { listTileSize } from '@/casino/tiles/CasinoGameListTile'
import { horizontalTileHeight, type CasinoGameProps } from '@/casino/tiles/CasinoGameTilePM'
import { captionHeight, ringSpace } from '@/casino/tiles/tileParts'
import { TilesSkeleton } from '@/cms/pages/LobbySkeleton'
import { casino } from '@/core/casino/casino'
import { session } from '@/core/session'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import type { ListRow } from '@/sports/lists/ListRow'
import { RowList } from '@/sports/lists/RowList'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { CasinoWidgetPM } from './CasinoWidgetPM'

type TileLook = Pick<CasinoGameProps, 'gameViewType' | 'imageOrientation' | 'aspectRatio' | 'heading'>

interface GamesProps extends TileLook {
  games: CasinoGameInfo[]
}

const gap = 10

export const gameRowHeight = listTileSize.height + 2 * gap + 1

/** Equal cells; those that a last row lacks stay empty. */
function Cells({ games, columns, ...tile }: GamesProps & { columns: number }) {
  return Array.from({ length: columns }, (_, index) => (
    <View key={index} style={cell}>
      {games[index] && <CasinoGame game={games[index]} gameViewType="COLUMN_VIEW" {...tile} />}
    </View>
  ))
}

export const GridRow = (props: GamesProps & { columns: number }) => (
  <ThemedView style={[styles.row, styles.inWidget]}>
    <Cells {...props} />
  </ThemedView>
)

export const GameRow = ({ isFirst, ...tile }: CasinoGameProps & { isFirst: boolean }) => (
  <ThemedView style={[styles.gameRow, isFirst && styles.firstGameRow]}>
    <CasinoGame {...tile} />
  </ThemedView>
)

/** A list that scrolls inside its page. */
export function InnerList({ rows }: { rows: ListRow[] }) {
  const { height } = useWindowDimensions()
  return (
    <View style={{ height: Math.min(0.65 * height, rows.length * gameRowHeight + 16) }}>
      <RowList rows={rows} />
    </View>
  )
}

const stripHeight = () => horizontalTileHeight() + captionHeight() + gap

export const GameStrip = ({ games, ...tile }: GamesProps) => (
  <LegendList
    horizontal
    recycleItems
    data={games}
    keyExtractor={({ rgsGameId, provider }) => `${rgsGameId} ${provider}`}
    renderItem={({ item }) => (
      <View style={stripCell}>
        <CasinoGame game={item} gameViewType="HORIZONTAL_VIEW" {...tile} />
      </View>
    )}
    estimatedItemSize={horizontalTileHeight() * (tile.aspectRatio ?? 1)}
    showsHorizontalScrollIndicator={false}
    style={{ minHeight: stripHeight() }}
    contentContainerStyle={{ paddingLeft: stripContent.paddingLeft - ringSpace.side }}
  />
)

/** One large tile, and a block of small ones beside it. */
export const HighlightedGames = observer(function HighlightedGames({ pm }: { pm: CasinoWidgetPM }) {
  const { gameViewType, gameNumberOfColumns: columns } = pm
  const heading = pm.widget.props.title
  const [first, ...beside] = pm.highlightedGames
  const rows = [beside.slice(0, columns), beside.slice(columns)].filter((games) => games.length)
  return (
    <ThemedView style={[styles.row, styles.inWidget]}>
      <View style={cell}>{first && <CasinoGame game={first} gameViewType={gameViewType} heading={heading} />}</View>
      {pm.numberOfSeparatedGames > 0 && (
        <ThemedView style={[styles.beside, columns > 1 && styles.wideBeside]}>
          {rows.map((games, index) => (
            <ThemedView key={index} style={styles.row}>
              <Cells games={games} columns={columns} gameViewType={gameViewType} heading={heading} />
            </ThemedView>
          ))}
        </ThemedView>
      )}
    </ThemedView>
  )
})

export const NoGames = observer(function NoGames({ pm }: { pm: CasinoWidgetPM }) {
  const hasNotPlayed = pm.isRecentlyPlayed && !pm.gamesCount && !casino.searchFilter
  if (hasNotPlayed && recentlyPlayed.hasFailed)
    return <PartNotLoaded title={Globals.translate('casino.games_not_loaded')} of={recentlyPlayed} />
  const isStrip = hasNotPlayed && session.isLoggedIn
  const text = (
    <ThemedText style={[styles.inWidget, styles.none, isStrip && styles.inStrip]}>
      {Globals.translate(hasNotPlayed ? 'casino.nothing_played' : 'casino.no_games')}
    </ThemedText>
  )
  if (!isStrip) return text
  // As high as the strip of games that may come, or the games below would move.
  return <View style={[strip, { height: stripHeight() }]}>{recentlyPlayed.value ? text : <TilesSkeleton />}</View>
})

const cell = { flex: 1, minWidth: 0 }

const strip = { justifyContent: 'center' } as const

/** The list cuts off what leaves its cells, as a tile's focus ring does. */
const stripCell = { paddingLeft: ringSpace.side, marginRight: -ringSpace.side, paddingBottom: ringSpace.below }

export const stripContent = { paddingLeft: 16 }

const styles = createStyle({
  inWidget: { paddingHorizontal: 16, paddingBottom: gap },
  row: { flexDirection: 'row', gap },
  gameRow: { marginHorizontal: 16, paddingVertical: gap, borderTopWidth: 1, borderTopColor: '@whisperDarker' },
  firstGameRow: { borderTopColor: 'transparent' },
  beside: { width: '31.5%', gap },
  wideBeside: { width: '48.5%' },
  none: { fontSize: 14, lineHeight: 20, color: '@casinoDetailText' },
  inStrip: { textAlign: 'center' },
})
