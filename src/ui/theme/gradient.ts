import { Platform } from 'react-native'
import type { ThemedStyle } from './themedStyle'

const property = Platform.OS === 'web' ? 'backgroundImage' : 'experimental_backgroundImage'

/** Colours behind a view that flow into each other, written as in CSS. */
export const gradient = (image: `${'linear' | 'radial'}-gradient(${string})`) => ({ [property]: image }) as ThemedStyle
