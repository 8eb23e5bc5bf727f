import { Globals } from '@/base/Globals'
import { casinoStore } from '@/casino/casinoStore'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { device } from '@/platform/device'
import { tileImageUrl } from './gameImageUrl'
import { startGame } from './startGame'

export const CasinoGameViewTypes = {
  LIST_VIEW: 'LIST_VIEW',
  COLUMN_VIEW: 'COLUMN_VIEW',
  HORIZONTAL_VIEW: 'HORIZONTAL_VIEW',
} as const

export type CasinoGameViewType = keyof typeof CasinoGameViewTypes

export interface CasinoGameProps {
  game: CasinoGameInfo
  gameViewType?: CasinoGameViewType
  /** Which of the game's images to show. */
  imageOrientation?: string | undefined
  /** Width by height; overrides the image's own. */
  aspectRatio?: number | undefined
  /** That of the list around it. */
  heading?: string | undefined
  /** The compact list tile. */
  doubleRowLayout?: boolean
  /** Starts real play when the tile mounts. */
  autoStart?: boolean
}

export const horizontalTileHeight = (): number => 0.33 * device.window.width

/** What the three tile forms share. It holds no state, because lists recycle a tile's views for other games. */
export class CasinoGameTilePM {
  constructor(readonly props: CasinoGameProps) {}

  get game(): CasinoGameInfo {
    return this.props.game
  }

  get imageUrl(): string {
    return tileImageUrl(this.game, this.props.imageOrientation)
  }

  get themeTag() {
    return this.game.tags?.find(({ type }) => type === 'TILE_TYPE')
  }

  get playTranslation(): string {
    return Globals.translate(this.props.doubleRowLayout ? 'generic.play' : 'casino.play_for_real')
  }

  get hasDemo(): boolean {
    return Boolean(this.game.gameDemoUrl) && !this.game.demoPlayDisabled && !this.props.doubleRowLayout
  }

  onPlayRealClick = (): void => startGame(this.game)

  onPlayDemoClick = (): void => casinoStore.launchGame(true, this.game)
}
