import { Image } from 'react-native'
import type { DrawnFlag } from './FlagIconModel'
import { flagImages } from './flagImages'

export function FlagImage({ code, size }: { code: DrawnFlag; size: number }) {
  const uri = `data:image/svg+xml,${encodeURIComponent(flagImages[code])}`
  return <Image source={{ uri }} style={{ width: size, height: size }} />
}
