import type { ReactNode } from 'react'
import { Modal, StyleSheet, View } from 'react-native'
import { initialWindowMetrics } from 'react-native-safe-area-context'
import { device } from '../platform/device'
import { Column } from './Column'

export interface ModalWindowProps {
  visible?: boolean
  /** The back key and Escape ask the window to close; whoever opened it decides. */
  onRequestClose: () => void
  onShow?: () => void
  animationType?: 'none' | 'slide' | 'fade'
  transparent?: boolean
  accessibilityLabel?: string
  children?: ReactNode
}

/** A window over the whole app. */
export function ModalWindow({ children, ...props }: ModalWindowProps) {
  return (
    <Modal {...props}>
      <View style={[styles.window, !props.transparent && styles.black, device.isAndroid && barsOfAndroid]}>
        <Column>{children}</Column>
      </View>
    </Modal>
  )
}

/** Android draws modals under its own bars, and no safe area reaches into them. */
const barsOfAndroid = {
  paddingTop: initialWindowMetrics?.insets.top,
  paddingBottom: initialWindowMetrics?.insets.bottom,
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  black: { backgroundColor: 'black' },
})
