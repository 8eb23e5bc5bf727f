import type { ReactNode } from 'react'
import { Text, type StyleProp, type TextStyle } from 'react-native'

export interface FieldLabelTextProps {
  /** The control that it names. */
  htmlFor: string
  style?: StyleProp<TextStyle>
  children: ReactNode
}

/** Screen readers take the control's own name, so they pass over this one. */
export function FieldLabelText({ style, children }: FieldLabelTextProps) {
  return (
    <Text allowFontScaling={false} accessible={false} importantForAccessibility="no" style={style}>
      {children}
    </Text>
  )
}
