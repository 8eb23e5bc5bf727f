/*
 * Gives both pickers the same frame and the same rule for the color of their text. The picker's
 * props are turned into one state for the field frame, and that state also decides which styles
 * apply.
 */
import type { ReactNode } from 'react'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { FieldFrame } from './FieldFrame'
import type { PickerProps } from './PickerItem'

export function PickerFrame({ of, isOpen, children }: { of: PickerProps; isOpen?: boolean; children: ReactNode }) {
  // The first match wins: a disabled field never looks wrong, and a wrong one keeps that look
  // while open. The caller's `frameStyle` is left out only when disabled.
  const state = of.enabled === false ? 'disabled' : of.wrong ? 'wrong' : isOpen ? 'writing' : 'idle'
  return (
    <FieldFrame
      state={state}
      style={[styles.frame, state === 'idle' && styles.idle, state !== 'disabled' && [styles.enabled, of.frameStyle]]}
    >
      {children}
    </FieldFrame>
  )
}

/**
 * The caller's `textColor` counts only for a selected value in an enabled field.
 */
export function valueColorOf({ enabled = true, textColor }: PickerProps, hasValue: boolean): string {
  if (!enabled) return desiredSkinTheme.formSelectionDisabledText
  return hasValue ? (textColor ?? desiredSkinTheme.formSelectionText) : desiredSkinTheme.formPlaceholderColor
}

const styles = createStyle({
  frame: { height: '@formSelectionTextContainerHeight' },
  idle: { borderColor: '@formSelectionTextContainerBorder' },
  enabled: { backgroundColor: '@formSelectionTextContainerBackground' },
})
