import type { ReactNode } from 'react'
import { Platform, Pressable, View, type PressableProps, type StyleProp, type ViewStyle } from 'react-native'

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children'> {
  style?: StyleProp<ViewStyle>
  /** How much of it stays visible while pressed. */
  activeOpacity?: number
  children?: ReactNode
}

/** Anything to press: it dims at once, without an animation. */
export function Touchable({ style, activeOpacity = 0.9, children, ...props }: TouchableProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...props}
      {...spaceKey(props)}
      style={({ pressed }) => (pressed ? [style, { opacity: activeOpacity }] : style)}
    >
      {Platform.OS === 'web' && props.hitSlop ? <View style={outwards(props.hitSlop)} /> : null}
      {children}
    </Pressable>
  )
}

const turnedBySpace = new Set<unknown>(['switch', 'checkbox', 'radio'])

/** On the web only buttons listen to the space key, which is how keyboards turn something on and off. */
function spaceKey({ accessibilityRole, disabled, onPress }: TouchableProps): object | undefined {
  if (Platform.OS !== 'web' || !turnedBySpace.has(accessibilityRole)) return undefined
  return {
    onKeyDownCapture(event: KeyboardEvent) {
      if (event.key !== ' ') return
      event.preventDefault()
      if (!disabled) onPress?.(event as never)
    },
  }
}

/** Browsers know no touch area beyond a control, so one of its children reaches out. */
function outwards(slop: NonNullable<PressableProps['hitSlop']>): ViewStyle {
  const { top, right, bottom, left } =
    typeof slop === 'number' ? { top: slop, right: slop, bottom: slop, left: slop } : slop
  return { position: 'absolute', top: -(top ?? 0), right: -(right ?? 0), bottom: -(bottom ?? 0), left: -(left ?? 0) }
}
