import { Modal } from 'react-native'
import { initialWindowMetrics } from 'react-native-safe-area-context'
import { ModalBackdrop, type ModalBackdropProps } from './ModalBackdrop'
import { useCloseOnLink } from './useCloseOnLink'

export interface ModalLayerProps extends Omit<ModalBackdropProps, 'style'> {
  visible?: boolean
  /** Called for the back key, Escape and a followed link; the caller decides whether to close. */
  onRequestClose: () => void
  /** A followed link opens beneath it: for a modal whose closing would end the session or a payment. */
  outlastsLinks?: boolean
  onShow?: () => void
  animationType?: 'none' | 'slide' | 'fade'
  accessibilityLabel?: string
}

/** A modal over the whole app. Android stacks them in the order of opening; iOS and the web have their own files. */
export function ModalLayer({ visible = true, outlastsLinks, backdrop, children, ...props }: ModalLayerProps) {
  useCloseOnLink(visible && !outlastsLinks, props.onRequestClose)
  return (
    <Modal {...props} transparent visible={visible}>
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
