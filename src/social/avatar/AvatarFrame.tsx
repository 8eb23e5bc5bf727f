import { StyleSheet, type ViewStyle } from 'react-native'
import { createStyle, resolveStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp, TokenReference } from '@/ui/theme/themedStyle'
import { DEFAULT_CHAT_PICTURE, GENERIC_PICTURE } from './socialAvatarStore'

export const roundFrame = (size: number) => ({ width: size, height: size, borderRadius: size / 2 })

interface AvatarFrameProps {
  /** A theme token or a URL. Without one the frame is empty. */
  picture: string | undefined
  style: ThemedStyleProp
  onError?: () => void
}

export function AvatarFrame({ picture, style, onError }: AvatarFrameProps) {
  const { width } = StyleSheet.flatten(resolveStyle(style) as ViewStyle) ?? {}
  const iconSize = Math.round((typeof width === 'number' ? width : 40) * 0.6)
  const isIcon = picture === GENERIC_PICTURE || picture === DEFAULT_CHAT_PICTURE
  return (
    <ThemedView aria-hidden style={[styles.frame, style]}>
      {picture ? (
        <ThemedImage
          source={picture.startsWith('@') ? (picture as TokenReference) : { uri: picture }}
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
