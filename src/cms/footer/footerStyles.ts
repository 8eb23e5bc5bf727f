/*
 * Holds the styles that several footer components share, with colours given as theme names.
 */
import { createStyle } from '@/ui/theme/resolveStyle'

/**
 * `target` sets minimums, not fixed sizes, so a button never shrinks below 44 by 44 but grows with
 * a longer label.
 */
export const footerStyles = createStyle({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center' },
  logos: { paddingVertical: 12, columnGap: 16 },
  text: { paddingHorizontal: 16, fontSize: 12, lineHeight: 17, textAlign: 'center', color: '@footerBaseText' },
  heading: { marginTop: 16, fontSize: 12, lineHeight: 17, fontWeight: '700', textAlign: 'center', color: '@white' },
  underlined: { textDecorationLine: 'underline' },
  target: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
})
