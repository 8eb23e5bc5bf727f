import { Modal } from 'react-native'
import { initialWindowMetrics } from 'react-native-safe-area-context'
import { device } from '@/platform/device'
import { ModalBackdrop, type ModalBackdropProps } from './ModalBackdrop'

export interface ModalLayerProps extends Omit<ModalBackdropProps, 'style'> {
  visible?: boolean
  /** The back key and Escape ask the window to close; whoever opened it decides. */
  onRequestClose: () => void
  onShow?: () => void
  animationType?: 'none' | 'slide' | 'fade'
  accessibilityLabel?: string
}

/** A window over the whole app. */
export function ModalLayer({ backdrop, children, ...props }: ModalLayerProps) {
  return (
    <Modal {...props} transparent>
      <ModalBackdrop
        backdrop={backdrop}
        onRequestClose={props.onRequestClose}
        style={device.isAndroid && barsOfAndroid}
      >
        {children}
      </ModalBackdrop>
    </Modal>
  )
}

/** Android draws modals under its own bars, and no safe area reaches into them. */
const barsOfAndroid = {
  paddingTop: initialWindowMetrics?.insets.top,
  paddingBottom: initialWindowMetrics?.insets.bottom,
}
