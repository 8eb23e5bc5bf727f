/*
 * Draws a game as a tile whose height comes from the window's width and whose width comes from the
 * picture's ratio. Without a given `aspectRatio` the picture is measured, so the tile starts
 * square and changes its width once the size is known.
 */
import { useEffect, useState } from 'react'
import { Image } from 'react-native'
import { ThemedButton, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { CasinoGameImage } from './CasinoGameImage'
import { horizontalTileHeight, type CasinoGameTilePM } from './CasinoGameTilePM'
import { JackpotBanner, TileCaption, tileStyles } from './tileParts'

/** Has a fixed height, and the width that its image needs. */
export function CasinoGameHorizontalTile({ pm }: { pm: CasinoGameTilePM }) {
  const { game, imageUrl } = pm
  const { aspectRatio } = pm.props
  // The empty string turns measuring off when the caller has fixed the ratio.
  const naturalRatio = useImageRatio(aspectRatio ? '' : imageUrl)
  const height = horizontalTileHeight()
  // In a window 400 wide the height is 132, so a ratio of 1.5 gives a width of 198.
  const width = Math.round(height * (aspectRatio ?? naturalRatio))
  return (
    <ThemedView style={[{ width }, Variables.CasinoGame.gameContainer]}>
      <ThemedButton style={tileStyles.control} onPress={pm.onPlayRealClick}>
        <ThemedView style={[tileStyles.imageBox, { height }]}>
          <CasinoGameImage game={game} url={imageUrl} resizeMode={aspectRatio ? 'cover' : 'contain'} />
          <JackpotBanner game={game} />
        </ThemedView>
        <TileCaption pm={pm} width={width} />
      </ThemedButton>
    </ThemedView>
  )
}

/** Width by height; 1 until it is known. */
function useImageRatio(url: string): number {
  // The ratio is stored with its url because a recycled tile keeps this state when it gets another
  // game. The old ratio then no longer matches.
  const [known, setKnown] = useState({ url: '', ratio: 1 })
  useEffect(() => {
    if (!url) return
    Image.getSize(
      url,
      (width, height) => height > 0 && setKnown({ url, ratio: width / height }),
      () => {},
    )
  }, [url])
  return known.url === url ? known.ratio : 1
}
