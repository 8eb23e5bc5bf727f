import type { ReactNode } from 'react'
import { KeyboardAvoidingView } from 'react-native'
import { useModalTop } from './useModalInsets'

/** Fills the rest of a `ModalBase`, and shrinks while the keyboard is up. Forms use `KeyboardAwareScrollView`. */
export function AboveKeyboard({ children }: { children: ReactNode }) {
  // The view measures itself within its parent.
  const offset = useModalTop()
  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={offset} style={{ flex: 1 }}>
      {children}
    </KeyboardAvoidingView>
  )
}
