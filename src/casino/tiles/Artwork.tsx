/*
 * Hands the address to React Native's `Image` with Android's fade-in turned off, and reports load
 * failures through `onError`.
 */
import { Image, StyleSheet } from 'react-native'

export interface ArtworkProps {
  url: string
  resizeMode: 'cover' | 'contain'
  onError: () => void
}

/** A game's picture, filling its parent. */
export function Artwork({ url, ...props }: ArtworkProps) {
  return <Image {...props} source={{ uri: url }} fadeDuration={0} style={StyleSheet.absoluteFill} />
}
