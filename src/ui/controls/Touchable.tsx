import type { ReactNode, Ref } from 'react'
import {
  Platform,
  Pressable,
  View,
  type HostInstance,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native'
import { activity } from '@/platform/input/activity'
import { isStrayPress } from './isStrayPress'
import { linkTo, type LinkTarget } from './linkTo'
import { pressKey } from './pressKey'

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children' | 'onPress'>, LinkTarget {
  ref?: Ref<HostInstance>
  style?: StyleProp<ViewStyle>
  /** Opacity while pressed. */
  activeOpacity?: number
  children?: ReactNode
}

/** A wrapper that only catches presses around inner controls (`accessible={false}`) gets no role. */
const asControl = { accessibilityRole: 'button' } as const
const asBackdrop = { tabIndex: -1 } as const

/** The base pressable: it dims at once, without an animation. */
export function Touchable({ style, activeOpacity = 0.9, children, to, ...props }: TouchableProps) {
  const { onPress, href } = linkTo({ to, onPress: props.onPress })
  return (
    <Pressable
      {...(props.accessible === false ? asBackdrop : asControl)}
      {...props}
      {...(href && { href })}
      {...pressKey({ ...props, href })}
      onPress={
        onPress &&
        ((event) => {
          // A screen reader presses without a touch, by which the app would know that somebody is there.
          activity.report()
          if (!isStrayPress(event)) onPress(event)
        })
      }
      style={({ pressed }) => (pressed ? [style, { opacity: activeOpacity }] : style)}
    >
      {Platform.OS === 'web' && props.hitSlop ? <View style={outwards(props.hitSlop)} /> : null}
      {children}
    </Pressable>
  )
}

/** Browsers have no hitSlop, so a child element extends the touch area. */
function outwards(slop: NonNullable<PressableProps['hitSlop']>): ViewStyle {
  const { top, right, bottom, left } =
    typeof slop === 'number' ? { top: slop, right: slop, bottom: slop, left: slop } : slop
  return { position: 'absolute', top: -(top ?? 0), right: -(right ?? 0), bottom: -(bottom ?? 0), left: -(left ?? 0) }
}
