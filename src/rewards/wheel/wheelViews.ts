import { SpinWheelModal } from './SpinWheelModal'
import { SpinWheelPanel, WinPopup } from './SpinWheelPanel'

/** Loaded together, so that the wheel is there when the receipt steps aside for it. */
export const wheelViews = { SpinWheelPanel, WinPopup, SpinWheelModal }
