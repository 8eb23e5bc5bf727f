import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native'

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>
  /** How much of it stays visible while pressed. */
  activeOpacity?: number
}

/** Anything to press: it dims at once, without an animation. */
export function Touchable({ style, activeOpacity = 0.9, ...props }: TouchableProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...props}
      style={({ pressed }) => (pressed ? [style, { opacity: activeOpacity }] : style)}
    />
  )
}
