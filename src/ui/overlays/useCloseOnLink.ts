import { useEffect, useEffectEvent } from 'react'
import { onLink } from '@/base/lifecycle'

/** Closes an overlay when a link is followed, so that the customer sees its target. `ModalLayer` does so by itself. */
export function useCloseOnLink(isOpen: boolean, onClose: () => void): void {
  const close = useEffectEvent(onClose)
  useEffect(() => (isOpen ? onLink.add(() => close()) : undefined), [isOpen])
}
