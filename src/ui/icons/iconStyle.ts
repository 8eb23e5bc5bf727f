import { StyleSheet, type ColorValue, type StyleProp, type TextStyle } from 'react-native'
import { findIcon, type IconAlias } from './iconNames'
import { iconPaths, type IconName } from './iconPaths'

export interface IconProps {
  name: IconName | IconAlias
  /** Side of the square; paths use a 24-unit grid. */
  size?: number
  /** Overrides the style's `color`. */
  color?: ColorValue
  /** Fills the outline (a selected star or heart). */
  filled?: boolean
  style?: StyleProp<TextStyle>
  /** A standalone icon needs a label; without one it is decorative and hidden from screen readers. */
  accessibilityLabel?: string
  testID?: string
}

/** The SVG attributes that both platforms derive from an icon's props. */
export function iconDrawing({ name, size = 24, color, filled, style }: IconProps) {
  const ink = color ?? StyleSheet.flatten(style)?.color ?? 'white'
  return {
    path: iconPaths[findIcon(name) ?? 'help'],
    box: { width: size, height: size, viewBox: '0 0 24 24' },
    pen: {
      stroke: ink as string,
      fill: filled ? (ink as string) : 'none',
      strokeWidth: 1.75,
      strokeLinecap: 'round',
      strokeLinejoin: 'round',
    } as const,
  }
}
