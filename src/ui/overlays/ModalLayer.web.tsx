import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState, type ComponentRef } from 'react'
import { Modal } from 'react-native'
import { addBackKeyHandler } from '@/platform/input/backKey'
import { keepFocus } from '@/platform/input/keyboardFocus'
import { coverPage } from '@/platform/input/topLayer'
import { ModalBackdrop } from './ModalBackdrop'
import type { ModalLayerProps } from './ModalLayer'
import { useCloseOnLink } from './useCloseOnLink'

/**
 * A modal over the whole app; the back key requests closing. Mounted only while visible, because the browser stacks
 * modals in mount order, not in opening order.
 */
export function ModalLayer({ visible = true, outlastsLinks, ...props }: ModalLayerProps) {
  useCloseOnLink(visible && !outlastsLinks, props.onRequestClose)
  const [present, setPresent] = useState(visible)
  if (visible && !present) setPresent(true)
  return present ? <PresentedModal {...props} visible={visible} onDismiss={() => setPresent(false)} /> : null
}

function PresentedModal({
  visible,
  backdrop,
  onRequestClose,
  children,
  ...props
}: ModalLayerProps & { onDismiss: () => void }) {
  // Captured before mounting, as a field in the modal may take the focus at once.
  const [returnFocus] = useState(keepFocus)
  useEffect(() => returnFocus, [returnFocus])
  const askToClose = useEffectEvent(() => {
    onRequestClose()
    return true
  })
  useEffect(() => (visible ? addBackKeyHandler(() => askToClose()) : undefined), [visible])
  const view = useRef<ComponentRef<typeof Modal>>(null)
  useLayoutEffect(() => keepRoleValid(view.current), [])
  useLayoutEffect(() => (visible ? coverPage(view.current) : undefined), [visible])
  return (
    <Modal {...props} ref={view} transparent visible={visible}>
      <ModalBackdrop backdrop={backdrop} onRequestClose={onRequestClose}>
        {children}
      </ModalBackdrop>
    </Modal>
  )
}

/**
 * react-native-web takes the role from a modal that is covered or still sliding in, but leaves `aria-modal` and the
 * label, which are invalid without one. Meanwhile it is a plain group.
 */
function keepRoleValid(instance: unknown): void {
  if (!(instance instanceof HTMLElement)) return
  const update = () => {
    if (!instance.role) instance.role = 'group'
    instance.ariaModal = instance.role === 'dialog' ? 'true' : null
  }
  update()
  new MutationObserver(update).observe(instance, { attributeFilter: ['role'] })
}
