import { SvgXml } from 'react-native-svg'
import type { DrawnFlag } from './FlagIconModel'
import { flagPictures } from './flagPictures'

export function FlagPicture({ code, size }: { code: DrawnFlag; size: number }) {
  return <SvgXml xml={flagPictures[code]} width={size} height={size} />
}
