import { StyleSheet } from 'react-native'
import { buildFeature } from '@/config/features'
import inter from './fonts/inter-latin.woff2'

// One file for all weights. Texts stand at once in the system's font and change when it is here.
const face = document.createElement('style')
face.textContent = `@font-face{font-family:Inter;font-weight:100 900;font-display:swap;src:url(${inter}) format("woff2")}`
document.head.append(face)

const brandFont = buildFeature('globals.font')

export const { baseTextStyle } = StyleSheet.create({
  baseTextStyle: {
    fontFamily: `${brandFont ? `${brandFont}, ` : ''}Inter, system-ui, -apple-system, "Segoe UI", Roboto, sans-serif`,
    // Figures of one width, so that a changing price keeps its place.
    fontVariant: ['tabular-nums'],
  },
})
