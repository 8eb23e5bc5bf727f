import { StyleSheet } from 'react-native'
import { buildFeature } from '@/config/features'

/** Phones write in their own font, unless the brand names one. */
export const { baseTextStyle } = StyleSheet.create({
  baseTextStyle: {
    fontFamily: buildFeature('globals.font') as string | undefined,
    // Figures of one width, so that a changing price keeps its place.
    fontVariant: ['tabular-nums'],
  },
})
