import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { ThemedKeyboardAwareScrollView, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { responsibleGamingMessage } from './formSlots'

export interface FormViewProps {
  style?: ThemedStyleProp
  withScroll?: boolean
  /** The responsible-gaming line follows the fields, where the brand wants it. */
  responsible?: boolean
  children: ReactNode
}

/** The layout of the fields. */
export function FormView({ style, withScroll, responsible, children }: FormViewProps) {
  const fields = (
    <ThemedView style={style}>
      {children}
      {responsible && Globals.Features('responsibleGaming.myDetails') ? responsibleGamingMessage() : null}
    </ThemedView>
  )
  if (!withScroll) return fields
  return <ThemedKeyboardAwareScrollView contentContainerStyle={bottomPadding}>{fields}</ThemedKeyboardAwareScrollView>
}

const bottomPadding = { paddingBottom: 40 }
