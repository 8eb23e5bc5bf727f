/*
 * Draws a game as a square picture with a caption, together one button that starts real play. Tags
 * and the favourite button each depend on a feature flag. As an observer it redraws when MobX
 * state that it read while rendering changes.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedView } from '@/ui/theme/themed'
import { CasinoGameImage } from './CasinoGameImage'
import type { CasinoGameTilePM } from './CasinoGameTilePM'
import { FavouriteButton } from './FavouriteButton'
import { CasinoGameTags, JackpotBanner, TileCaption, tileStyles } from './tileParts'

/** Fills the width of its grid cell. */
export const CasinoGameColumnTile = observer(function CasinoGameColumnTile({ pm }: { pm: CasinoGameTilePM }) {
  // The box is square whatever `aspectRatio` says. That prop only picks the fit: exactly 1 shows
  // the whole picture, while another value or none fills the square and crops the rest.
  const { game } = pm
  return (
    <ThemedView>
      <ThemedButton style={tileStyles.control} onPress={pm.onPlayRealClick}>
        <ThemedView style={[tileStyles.imageBox, styles.square]}>
          <CasinoGameImage game={game} url={pm.imageUrl} resizeMode={pm.props.aspectRatio === 1 ? 'contain' : 'cover'}>
            {Globals.Features('casino.gameTags') && <CasinoGameTags tags={game.tags} heading={pm.props.heading} />}
          </CasinoGameImage>
          <JackpotBanner game={game} />
        </ThemedView>
        <TileCaption pm={pm} />
      </ThemedButton>
      {/* Beside the tile's button: screen readers can't reach a control inside another. */}
      {Globals.Features('casino.favourites') && <FavouriteButton game={game} />}
    </ThemedView>
  )
})

const styles = createStyle({ square: { width: '100%', aspectRatio: 1 } })
