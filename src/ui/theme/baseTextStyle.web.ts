import { StyleSheet } from 'react-native'
import { buildFeature } from '@/config/features'
import inter from './fonts/inter-latin.woff2'

// One variable font file. Text shows in the system font until it has loaded.
const face = document.createElement('style')
face.textContent = `@font-face{font-family:Inter;font-weight:100 900;font-display:swap;src:url(${inter}) format("woff2")}`
document.head.append(face)
// Fetched during the boot, so that the first page is not laid out twice. Tests have no font loader.
document.fonts?.load('1em Inter').catch(() => {})

const brandFont = buildFeature('globals.font')

export const { baseTextStyle } = StyleSheet.create({
  baseTextStyle: {
    fontFamily: `${brandFont ? `${brandFont}, ` : ''}Inter, system-ui, -apple-system, "Segoe UI", Roboto, sans-serif`,
    // Tabular figures, so that a changing price does not shift.
    fontVariant: ['tabular-nums'],
  },
})
