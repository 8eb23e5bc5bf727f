import { View, type ColorValue, type ViewProps } from 'react-native'

interface TriangleProps extends ViewProps {
  direction?: 'up' | 'down'
  /** Its width; the height is a little less. */
  size?: number
  color?: ColorValue
}

/** The CSS triangle trick: two borders meet on a diagonal. */
export function Triangle({ direction = 'up', size = 8, color = 'white', style, ...props }: TriangleProps) {
  const side = { borderWidth: 0, borderLeftWidth: size / 2, borderRightWidth: size / 2, borderColor: 'transparent' }
  const height = size * 0.8
  const base =
    direction === 'up'
      ? { borderBottomWidth: height, borderBottomColor: color }
      : { borderTopWidth: height, borderTopColor: color }
  return <View {...props} style={[{ width: 0, height: 0 }, side, base, style]} />
}
