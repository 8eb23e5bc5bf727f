import { Globals } from '@/base/Globals'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { device } from '@/platform/device'

/** Makes each new build of the app load the image again. */
const perBuild = (url: string | undefined) => (url ? `${url}?${device.buildNumber}` : '')

const orientedImage = ({ gameImages }: CasinoGameInfo, orientation: string | undefined) =>
  gameImages?.find(({ type }) => type === orientation)?.url

const plainImage = ({ imageUrl, imageUrlCDN }: CasinoGameInfo) =>
  imageUrl || imageUrlCDN?.replace('/rgs/', Globals.Features('casino.mainFolder'))

/** Empty for a game without an image. */
export const tileImageUrl = (game: CasinoGameInfo, orientation?: string): string =>
  orientedImage(game, orientation) || perBuild(plainImage(game))

export const heroImageUrl = (game: CasinoGameInfo): string =>
  perBuild(orientedImage(game, 'landscape') || plainImage(game))
