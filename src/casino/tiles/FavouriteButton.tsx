import { observer } from 'mobx-react-lite'
import Svg, { Path } from 'react-native-svg'
import { Globals } from '@/base/Globals'
import { favourites } from '@/core/casino/favourites'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { desiredSkinTheme as theme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'

const star = 'M11 2l2.5 5.3 5.7.7-4.2 4 1.1 5.7-5.1-2.8-5.1 2.8L7 12 2.8 8l5.7-.7z'
const heart = 'M11 17.3l-6.3-6.2a4.2 4.2 0 1 1 6.3-5.5 4.2 4.2 0 1 1 6.3 5.5z'

/** Reads the shared list, so that all tiles of one game agree. */
export const FavouriteButton = observer(function FavouriteButton({ game }: { game: CasinoGameInfo }) {
  const starred = favourites.rgsGameId.includes(game.rgsGameId)
  return (
    <ThemedButton
      accessibilityRole="checkbox"
      accessibilityLabel={Globals.translate('casino.favourite', '', { game: game.name })}
      aria-checked={starred}
      style={[styles.button, Variables.CasinoGame.favouriteContainer, Variables.FavouriteButton.container]}
      onPress={() => favourites.toggleFavouriteGame(game)}
    >
      <Glyph starred={starred} />
    </ThemedButton>
  )
})

const Glyph = observer(function Glyph({ starred }: { starred: boolean }) {
  return (
    <Svg width={25} height={25} viewBox="0 0 22 20">
      <Path
        d={Globals.Features('casino.favouriteIcon') === 'heart' ? heart : star}
        fill={starred ? theme.favouriteButtonActiveStarIconColor : theme.favouriteButtonStarIconColor}
        stroke={starred ? theme.favouriteButtonActiveStarStrokeColor : theme.favouriteButtonStarStrokeColor}
        strokeWidth={1.5}
        strokeLinejoin="round"
      />
    </Svg>
  )
})

const styles = createStyle({ button: { position: 'absolute', alignItems: 'center', justifyContent: 'center' } })
