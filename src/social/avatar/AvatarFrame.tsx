import { StyleSheet, type ViewStyle } from 'react-native'
import { createStyle, resolveStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp, TokenReference } from '@/ui/theme/themedStyle'
import { DEFAULT_CHAT_PICTURE, GENERIC_PICTURE } from './socialAvatarStore'

export const roundFrame = (size: number) => ({ width: size, height: size, borderRadius: size / 2 })

interface AvatarFrameProps {
  /** A theme token or a URL. Without one the frame is empty. */
  place: string | undefined
  style: ThemedStyleProp
  onError?: () => void
}

export function AvatarFrame({ place, style, onError }: AvatarFrameProps) {
  const { width } = StyleSheet.flatten(resolveStyle(style) as ViewStyle) ?? {}
  const iconSize = Math.round((typeof width === 'number' ? width : 40) * 0.6)
  const isIcon = place === GENERIC_PICTURE || place === DEFAULT_CHAT_PICTURE
  return (
    <ThemedView aria-hidden style={[styles.frame, style]}>
      {place ? (
        <ThemedImage
          source={place.startsWith('@') ? (place as TokenReference) : { uri: place }}
          onError={onError}
          style={isIcon ? [styles.icon, { width: iconSize, height: iconSize }] : styles.picture}
        />
      ) : null}
    </ThemedView>
  )
}

const styles = createStyle({
  frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: '@dark4' },
  picture: { width: '100%', height: '100%' },
  icon: { tintColor: '@light2' },
})
