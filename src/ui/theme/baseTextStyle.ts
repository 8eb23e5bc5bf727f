import { StyleSheet } from 'react-native'

/** Phones write in their own font. */
export const { baseTextStyle } = StyleSheet.create({
  // Figures of one width, so that a changing price keeps its place.
  baseTextStyle: { fontVariant: ['tabular-nums'] },
})
