/*
 * Draws the flag for the code that `FlagIconModel` finds, or else the brand's image or a globe.
 */
import { View } from 'react-native'
import { presenter } from '@/ui/binding/presenter'
import { lazyView } from '@/ui/lazy/lazyView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedImage } from '@/ui/theme/themed'
import { FlagIconModel } from './FlagIconModel'

// A hundred SVGs that the first page does not need.
const FlagImage = lazyView(async () => (await import('./FlagImage')).FlagImage, { kind: 'decoration', loading: null })

export const FlagIcon = presenter(FlagIconModel, function FlagIcon({ pm, size, style }) {
  const square = { width: size, height: size }
  // Has to come before the globe: both cover a missing or international code, so in the other
  // order this image would never show.
  if (pm.hasDefaultFlag) return <ThemedImage source="@default_event" style={style ?? square} />
  if (!pm.code || pm.code === 'INT') return <ThemedEntypoIcon name="globe" size={size} style={flagStyles.globe} />
  // The box has its size from the start, so nothing shifts when the lazy image arrives.
  return (
    <View style={square}>
      <FlagImage code={pm.code} size={size} />
    </View>
  )
})

const flagStyles = createStyle({ globe: { color: '@light2' } })
