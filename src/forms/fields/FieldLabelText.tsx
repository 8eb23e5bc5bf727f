import type { ReactNode } from 'react'
import { Text, type StyleProp, type TextStyle } from 'react-native'

export interface FieldLabelTextProps {
  /** The id of the labelled control. */
  htmlFor: string
  style?: StyleProp<TextStyle>
  children: ReactNode
}

/** Hidden from screen readers, which use the control's own name. */
export function FieldLabelText({ style, children }: FieldLabelTextProps) {
  return (
    <Text allowFontScaling={false} accessible={false} importantForAccessibility="no" style={style}>
      {children}
    </Text>
  )
}
