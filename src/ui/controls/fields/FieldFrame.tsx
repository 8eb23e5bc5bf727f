/*
 * Draws the border and background shared by input fields, with a look that depends on the field's
 * state.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyle } from '@/ui/theme/resolveStyle'
import { themed } from '@/ui/theme/themedComponent'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

const Box = themed(View)

export interface FieldFrameProps {
  /**
   * Each value is also the key of a style below, so a new state needs an entry there.
   */
  state?: 'idle' | 'writing' | 'wrong' | 'disabled'
  style?: ThemedStyleProp
  children: ReactNode
}

/** The frame of every input: text, amount, date and select. */
export function FieldFrame({ state = 'idle', style, children }: FieldFrameProps) {
  // Later styles win: a state can replace the frame's background, as `disabled` does, and the
  // caller's style can override both.
  return <Box style={[styles.frame, styles[state], style]}>{children}</Box>
}

const styles = createStyle({
  frame: {
    height: '@formInputHeight',
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: '@inputBorderRadius',
    backgroundColor: '@formInputBackground',
  },
  // The thicker border is offset by less padding, so that nothing shifts.
  idle: { borderWidth: 1, borderColor: '@formInputBorderColor', paddingHorizontal: 1 },
  writing: { borderWidth: 2, borderColor: '@bc1' },
  wrong: { borderWidth: 2, borderColor: '@formErrorColor' },
  disabled: {
    borderWidth: 1,
    borderColor: '@dark4',
    paddingHorizontal: 1,
    backgroundColor: '@formInputDisabledBackground',
  },
})
