import { StyleSheet } from 'react-native'
import { buildFeature } from '@/config/features'

/** Phones use the system font, unless the brand names one. */
export const { baseTextStyle } = StyleSheet.create({
  baseTextStyle: {
    fontFamily: buildFeature('globals.font') as string | undefined,
    // Tabular figures, so that a changing price does not shift.
    fontVariant: ['tabular-nums'],
  },
})
