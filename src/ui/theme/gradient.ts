/*
 * Builds a style whose key depends on the platform, as React Native has gradients under an
 * experimental name.
 */
import { Platform } from 'react-native'
import type { ThemedStyle } from './themedStyle'

const property = Platform.OS === 'web' ? 'backgroundImage' : 'experimental_backgroundImage'

/** A background gradient in CSS syntax. */
export const gradient = (image: `${'linear' | 'radial'}-gradient(${string})`) => ({ [property]: image }) as ThemedStyle
