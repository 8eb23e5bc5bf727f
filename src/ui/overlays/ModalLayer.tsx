import { useState, type ReactNode } from 'react'
import { Modal } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { ModalBackdrop, type ModalBackdropProps } from './ModalBackdrop'
import { ModalShown } from './useAutoFocus'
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
export function ModalLayer({
  visible = true,
  outlastsLinks,
  backdrop,
  onShow,
  children,
  ...props
}: ModalLayerProps): ReactNode {
  useCloseOnLink(visible && !outlastsLinks, props.onRequestClose)
  // Android draws modals under the system bars.
  const { top, bottom } = useSafeAreaInsets()
  const bars = { paddingTop: top, paddingBottom: bottom }
  const [isShown, setShown] = useState(false)
  if (isShown && !visible) setShown(false)
  const shown = () => {
    setShown(true)
    onShow?.()
  }
  return (
    <Modal {...props} transparent visible={visible} onShow={shown}>
      <ModalBackdrop backdrop={backdrop} onRequestClose={props.onRequestClose} style={bars}>
        <ModalShown value={isShown}>{children}</ModalShown>
      </ModalBackdrop>
    </Modal>
  )
}
