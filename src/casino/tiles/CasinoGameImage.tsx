import { observer } from 'mobx-react-lite'
import { useState, type ReactNode } from 'react'
import { pragmaticLiveStore } from '@/casino/pragmaticLiveStore'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedView } from '@/ui/theme/themed'
import { Artwork, type ArtworkProps } from './Artwork'
import { PragmaticLiveOverlay } from './PragmaticLiveOverlay'

interface GamePictureProps {
  url: string
  resizeMode?: ArtworkProps['resizeMode']
  /** Drawn over the picture, and gone with it when it fails. */
  children?: ReactNode
}

/** Fills its parent. The logo replaces a picture that is missing or fails. */
export function GamePicture({ url, resizeMode = 'cover', children }: GamePictureProps) {
  const [failedUrl, setFailedUrl] = useState('')
  const showFallback = !url || failedUrl === url
  if (showFallback)
    return (
      <ThemedView style={styles.fallback}>
        <ThemedImage source="@logo" resizeMode="contain" style={styles.logo} />
      </ThemedView>
    )
  return (
    <>
      {/* Keyed, or a recycled tile would show the previous game until its own picture has loaded. */}
      <Artwork key={url} url={url} resizeMode={resizeMode} onError={() => setFailedUrl(url)} />
      {children}
    </>
  )
}

/** A tile's picture, or the state of its live table once there is one. The overlay needs the corners of `children`. */
export const CasinoGameImage = observer(function CasinoGameImage(props: GamePictureProps & { game: CasinoGameInfo }) {
  const { game, children, ...picture } = props
  const liveOverlayData = pragmaticLiveStore.sdk?.gameData[game.rgsGameId]
  return (
    <GamePicture {...picture}>
      {liveOverlayData ? <PragmaticLiveOverlay data={liveOverlayData} /> : children}
    </GamePicture>
  )
})

const styles = createStyle({
  fallback: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '@black' },
  logo: { width: '90%', height: '90%' },
})
