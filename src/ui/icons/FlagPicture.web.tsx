import { Image } from 'react-native'
import type { DrawnFlag } from './FlagIconModel'
import { flagPictures } from './flagPictures'

export function FlagPicture({ code, size }: { code: DrawnFlag; size: number }) {
  const uri = `data:image/svg+xml,${encodeURIComponent(flagPictures[code])}`
  return <Image source={{ uri }} style={{ width: size, height: size }} />
}
