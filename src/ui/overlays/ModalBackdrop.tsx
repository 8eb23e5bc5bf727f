import type { ReactNode } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import { Column } from '@/ui/layout/Column'

export interface ModalBackdropProps {
  /** What lies behind the modal: black, the app in the dark, or the app itself. A press on the dark asks to close. */
  backdrop?: 'black' | 'shade' | 'none'
  onRequestClose: () => void
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

export function ModalBackdrop({ backdrop = 'black', onRequestClose, style, children }: ModalBackdropProps) {
  return (
    <View style={[styles.window, styles[backdrop], style]}>
      {backdrop === 'shade' && (
        // Not a control of its own: nobody should come to it with the keyboard.
        <View
          onStartShouldSetResponder={() => true}
          onResponderRelease={onRequestClose}
          style={StyleSheet.absoluteFill}
        />
      )}
      <Column style={backdrop === 'shade' && styles.letPressesThrough}>{children}</Column>
    </View>
  )
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  black: { backgroundColor: 'black' },
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  none: {},
  letPressesThrough: { pointerEvents: 'box-none' },
})
