import { StyleSheet, type ColorValue, type StyleProp, type TextStyle } from 'react-native'
import { findIcon, type IconAlias } from './iconNames'
import { iconPaths, type IconName } from './iconPaths'

export interface IconProps {
  name: IconName | IconAlias
  /** Edge of the square; the grid has 24 steps. */
  size?: number
  /** Wins over the style's `color`. */
  color?: ColorValue
  /** Fills the outline with its colour (a chosen star or heart). */
  filled?: boolean
  style?: StyleProp<TextStyle>
  /** An icon that stands alone needs a name; beside a text it is decoration and stays silent. */
  accessibilityLabel?: string
  testID?: string
}

/** What both platforms draw from an icon's properties. */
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
