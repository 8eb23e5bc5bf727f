import { useEffect, useEffectEvent, useState } from 'react'
import { Modal } from 'react-native'
import { takeBackKey } from '../platform/backKey'
import { ModalBackdrop } from './ModalBackdrop'
import type { ModalWindowProps } from './ModalWindow'

/**
 * A window over the whole app. Escape and the browser's back ask it to close. It is mounted only while it shows:
 * the browser stacks modals in the order in which they were mounted, not opened.
 */
export function ModalWindow({ visible = true, backdrop, children, ...props }: ModalWindowProps) {
  const [present, setPresent] = useState(visible)
  if (visible && !present) setPresent(true)
  const askToClose = useEffectEvent(() => {
    props.onRequestClose()
    return true
  })
  useEffect(() => (visible ? takeBackKey(() => askToClose()) : undefined), [visible])
  if (!present) return null
  return (
    <Modal {...props} transparent visible={visible} onDismiss={() => setPresent(false)}>
      <ModalBackdrop backdrop={backdrop} onRequestClose={props.onRequestClose}>
        {children}
      </ModalBackdrop>
    </Modal>
  )
}
