import type { ReactNode } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import { Column } from '@/ui/layout/Column'

export interface ModalBackdropProps {
  /** Behind the modal: black, the dimmed app, or the app as is. A press on the dimmed area requests closing. */
  backdrop?: 'black' | 'shade' | 'none'
  onRequestClose: () => void
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

export function ModalBackdrop({ backdrop = 'black', onRequestClose, style, children }: ModalBackdropProps) {
  return (
    <View style={[styles.window, styles[backdrop], style]}>
      {backdrop === 'shade' && (
        // Not a control, so it must not be focusable.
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
