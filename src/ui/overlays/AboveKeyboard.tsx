import type { ReactNode } from 'react'
import { KeyboardAvoidingView } from 'react-native'
import { initialWindowMetrics } from 'react-native-safe-area-context'
import { device } from '@/platform/device'

/** The view measures itself within its parent, and on Android a modal's content starts below the status bar. */
const offset = device.isAndroid ? (initialWindowMetrics?.insets.top ?? 0) : 0

/** Fills the rest of a `ModalBase`, and shrinks while the keyboard is up. Forms use `KeyboardAwareScrollView`. */
export const AboveKeyboard = ({ children }: { children: ReactNode }) => (
  <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={offset} style={{ flex: 1 }}>
    {children}
  </KeyboardAvoidingView>
)
