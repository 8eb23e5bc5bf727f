import { SvgXml } from 'react-native-svg'
import type { DrawnFlag } from './FlagIconModel'
import { flagImages } from './flagImages'

export function FlagImage({ code, size }: { code: DrawnFlag; size: number }) {
  return <SvgXml xml={flagImages[code]} width={size} height={size} />
}
