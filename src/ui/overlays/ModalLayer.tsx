import { Modal } from 'react-native'
import { initialWindowMetrics } from 'react-native-safe-area-context'
import { ModalBackdrop, type ModalBackdropProps } from './ModalBackdrop'

export interface ModalLayerProps extends Omit<ModalBackdropProps, 'style'> {
  visible?: boolean
  /** Called for the back key and Escape; the caller decides whether to close. */
  onRequestClose: () => void
  onShow?: () => void
  animationType?: 'none' | 'slide' | 'fade'
  accessibilityLabel?: string
}

/** A modal over the whole app. Android stacks them in the order of opening; iOS and the web have their own files. */
export function ModalLayer({ backdrop, children, ...props }: ModalLayerProps) {
  return (
    <Modal {...props} transparent>
      <ModalBackdrop backdrop={backdrop} onRequestClose={props.onRequestClose} style={barsOfAndroid}>
        {children}
      </ModalBackdrop>
    </Modal>
  )
}

/** Android draws modals under the system bars, and safe area insets don't reach into them. */
const barsOfAndroid = {
  paddingTop: initialWindowMetrics?.insets.top,
  paddingBottom: initialWindowMetrics?.insets.bottom,
}
