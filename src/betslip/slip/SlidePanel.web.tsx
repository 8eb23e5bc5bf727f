import { Globals } from '@/base/Globals'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import type { SlidePanelProps } from './SlidePanel'

/** Covers the whole app. As a modal it traps the keyboard focus. */
export function SlidePanel({ onClose, children }: SlidePanelProps) {
  return (
    <ModalLayer animationType="none" accessibilityLabel={Globals.translate('betslip.betslip')} onRequestClose={onClose}>
      {children}
    </ModalLayer>
  )
}
