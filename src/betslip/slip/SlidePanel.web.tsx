import { Globals } from '../../base/Globals'
import { ModalWindow } from '../../ui/ModalWindow'
import type { SlidePanelProps } from './SlidePanel'

/** Covers the whole app. As a window it keeps the keyboard's focus away from what lies beneath. */
export function SlidePanel({ onClose, children }: SlidePanelProps) {
  return (
    <ModalWindow
      animationType="none"
      accessibilityLabel={Globals.translate('betslip.betslip')}
      onRequestClose={onClose}
    >
      {children}
    </ModalWindow>
  )
}
