/*
 * Lays out a form's fields in a themed view and, on request, puts that view into a keyboard-aware
 * scroll view. `style` applies to the inner view in both cases, so switching `withScroll` adds
 * only the scrolling and the padding below.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { ThemedKeyboardAwareScrollView, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { responsibleGamingMessage } from './formSlots'

interface FormViewProps {
  style?: ThemedStyleProp
  withScroll?: boolean
  /** Appends the responsible-gaming line, if the brand has it on. */
  responsible?: boolean
  children: ReactNode
}

export const FormView = observer(function FormView({ style, withScroll, responsible, children }: FormViewProps) {
  const fields = (
    <ThemedView style={style}>
      {children}
      {responsible && Globals.Features('responsibleGaming.myDetails') ? responsibleGamingMessage() : null}
    </ThemedView>
  )
  if (!withScroll) return fields
  return <ThemedKeyboardAwareScrollView contentContainerStyle={bottomPadding}>{fields}</ThemedKeyboardAwareScrollView>
})

/**
 * The constant stands below the component, but it is set once the module has loaded, before a
 * render can read it.
 */
const bottomPadding = { paddingBottom: 40 }
