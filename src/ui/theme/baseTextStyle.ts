import type { TextStyle } from 'react-native'

/** Phones write in their own font. Figures of one width, so that a changing price keeps its place. */
export const baseTextStyle: TextStyle = { fontVariant: ['tabular-nums'] }
