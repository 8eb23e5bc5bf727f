import { LegendList } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { Globals } from '@/base/Globals'
import { CasinoGame } from '@/casino/tiles/CasinoGame'
import { listTileSize } from '@/casino/tiles/CasinoGameListTile'
import type { WidgetOnPage } from '@/cms/widgets/widgetRenderer'
import { DoubleRowWidget as DoubleRowWidgetModel } from '@/core/casino/casinoWidgets'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { stripContent } from './gameLists'
import { WidgetState } from './WidgetState'

const gap = 10

/** The first half of the games goes in the upper row. */
function columnsOf(games: CasinoGameInfo[]): CasinoGameInfo[][] {
  const numColumns = Math.ceil(games.length / 2)
  return games.slice(0, numColumns).map((game, column) => [game, games[numColumns + column] ?? []].flat())
}

/** Compact tiles in two rows that scroll sideways together. */
export const DoubleRowWidget = observer(function DoubleRowWidget(page: WidgetOnPage<'doubleRowWidget'>) {
  const { props, type } = page.widget
  const widget = useMemo(() => new DoubleRowWidgetModel(props, type, ''), [props, type])
  const { games } = widget
  const columns = useMemo(() => columnsOf(games), [games])
  return (
    <ThemedView>
      <ThemedText accessibilityRole="header" style={[styles.title, { color: Variables.CasinoGame.title }]}>
        {props.title?.toUpperCase()}
      </ThemedText>
      {games.length ? (
        <LegendList
          horizontal
          recycleItems
          data={columns}
          keyExtractor={(column) => column.map(({ rgsGameId }) => rgsGameId).join()}
          getFixedItemSize={() => listTileSize.doubleRowWidth}
          renderItem={({ item }) => (
            <ThemedView style={styles.column}>
              {item.map((game, row) => (
                <CasinoGame key={row} game={game} doubleRowLayout />
              ))}
            </ThemedView>
          )}
          showsHorizontalScrollIndicator={false}
          style={{ height: Math.min(2, games.length) * (listTileSize.height + gap) }}
          contentContainerStyle={stripContent}
        />
      ) : widget.isReady ? (
        <ThemedText style={styles.none}>{Globals.translate('casino.no_games')}</ThemedText>
      ) : (
        <WidgetState widget={widget} />
      )}
    </ThemedView>
  )
})

const styles = createStyle({
  title: { paddingHorizontal: 16, paddingVertical: 12, fontSize: 18, lineHeight: 24, fontWeight: 'bold' },
  column: { gap },
  none: { paddingHorizontal: 16, paddingBottom: gap, fontSize: 14, lineHeight: 20, color: '@casinoDetailText' },
})
