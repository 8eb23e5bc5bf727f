import { createStyle } from '@/ui/theme/resolveStyle'

/** A chevron is the corner of a 5-point square rotated by 45 degrees. */
const sheet = createStyle({
  column: { position: 'absolute', right: 1, top: 0, bottom: 0, justifyContent: 'center' },
  chevron: { width: 5, height: 5, marginVertical: -0.5, transform: [{ rotate: '45deg' }] },
  up: { borderTopWidth: 1, borderLeftWidth: 1, borderColor: '@selectionButtonTriangleUp' },
  down: { borderBottomWidth: 1, borderRightWidth: 1, borderColor: '@selectionButtonTriangleDown' },
})

export const chevronStyles = {
  column: sheet.column,
  chevron: sheet.chevron,
  /** Opacities from top to bottom. */
  up: { side: sheet.up, opacities: [0.25, 0.5, 1] },
  down: { side: sheet.down, opacities: [1, 0.5, 0.25] },
}
