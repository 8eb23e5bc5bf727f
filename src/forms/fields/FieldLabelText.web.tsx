import { unstable_createElement as createElement } from 'react-native-web'
import { baseTextStyle } from '@/ui/theme/baseTextStyle'
import type { FieldLabelTextProps } from './FieldLabelText'

/** Pressing it focuses the control. */
export const FieldLabelText = ({ style, ...props }: FieldLabelTextProps) =>
  createElement('label', { ...props, style: [baseTextStyle, style] })
