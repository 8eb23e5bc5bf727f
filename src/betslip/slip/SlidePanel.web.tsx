import { Globals } from '@/base/Globals'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import type { SlidePanelProps } from './SlidePanel'

/** Covers the whole app. As a window it keeps the keyboard's focus away from what lies beneath. */
export function SlidePanel({ onClose, children }: SlidePanelProps) {
  return (
    <ModalLayer animationType="none" accessibilityLabel={Globals.translate('betslip.betslip')} onRequestClose={onClose}>
      {children}
    </ModalLayer>
  )
}
