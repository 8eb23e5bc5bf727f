import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { Globals } from '@/base/Globals'
import { GamePicture } from '@/casino/tiles/CasinoGameImage'
import { heroImageUrl } from '@/casino/tiles/gameImageUrl'
import { startGame } from '@/casino/tiles/startGame'
import { oneRow, type WidgetOnPage } from '@/cms/widgets/widgetRenderer'
import { casino } from '@/core/casino/casino'
import { HeroWidget as HeroWidgetModel } from '@/core/casino/casinoWidgets'
import { Button } from '@/ui/controls/Button'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { WidgetState } from './WidgetState'

const shade = gradient('linear-gradient(rgba(0, 0, 0, 0.6), rgba(0, 0, 0, 0))')

/** One featured game. */
const HeroWidget = observer(function HeroWidget({ widget: { props, type } }: WidgetOnPage<'heroWidget'>) {
  const widget = useMemo(() => new HeroWidgetModel(props, type, ''), [props, type])
  const { game } = widget
  if (!game) return widget.isReady ? null : <WidgetState widget={widget} />
  return (
    <ThemedView style={styles.hero}>
      <ThemedView style={styles.picture}>
        <GamePicture url={heroImageUrl(game)}>
          {props.title ? (
            <ThemedView style={[styles.titleBand, shade]}>
              <ThemedText accessibilityRole="header" style={styles.title}>
                {props.title.toUpperCase()}
              </ThemedText>
            </ThemedView>
          ) : null}
        </GamePicture>
      </ThemedView>
      <ThemedView style={styles.details}>
        <ThemedText style={styles.name}>{game.names?.en || game.name}</ThemedText>
        <ThemedText style={styles.provider}>{game.provider}</ThemedText>
        <Button label={Globals.translate('casino.play_game')} style={styles.play} onPress={() => startGame(game)} />
      </ThemedView>
    </ThemedView>
  )
})

export const heroRows = oneRow(HeroWidget, ({ widget }) => {
  const { isLoaded, flatGames } = casino.casinoGames
  return !isLoaded || flatGames.some(({ id }) => id === widget.props.gameId)
})

const styles = createStyle({
  hero: { marginHorizontal: 16, marginTop: 35, marginBottom: 20, borderRadius: 8, overflow: 'hidden' },
  picture: { height: 250, backgroundColor: '@black' },
  titleBand: { paddingHorizontal: 8, paddingTop: 12, paddingBottom: 32 },
  title: { fontSize: 30, lineHeight: 34, fontWeight: '800', textAlign: 'center' },
  details: { height: 150, alignItems: 'center', justifyContent: 'center', backgroundColor: '@white' },
  name: { fontSize: 22, lineHeight: 28, fontWeight: '800', color: '@casinoWidgetTitleColor' },
  provider: { fontSize: 16, lineHeight: 22, color: '@casinoDetailText' },
  play: { width: 180, marginTop: 12 },
})
