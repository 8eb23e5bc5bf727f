import type { ReactNode } from 'react'
import { Pressable, type PressableStateCallbackType, type ViewStyle } from 'react-native'

export interface PriceButtonProps {
  /** Already resolved, one object for each look. */
  look: ButtonLook
  label: string
  selected: boolean
  disabled: boolean
  onPress: () => void
  children: ReactNode
}

export interface ButtonLook {
  idle: ViewStyle
  style: (state: PressableStateCallbackType) => ViewStyle | ViewStyle[]
}

const dimmed: ViewStyle = { opacity: 0.9 }

export function buttonLook(idle: ViewStyle): ButtonLook {
  const pressed = [idle, dimmed]
  return { idle, style: (state) => (state.pressed ? pressed : idle) }
}

/** The rows of a list leave this much between two prices. */
const reach = { top: 4.5, bottom: 4.5 }

const states = [false, true].map((selected) => [false, true].map((disabled) => ({ selected, disabled })))

export function PriceButton({ look, label, selected, disabled, onPress, children }: PriceButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={states[Number(selected)]?.[Number(disabled)]}
      disabled={disabled}
      hitSlop={reach}
      onPress={onPress}
      style={look.style}
    >
      {children}
    </Pressable>
  )
}
