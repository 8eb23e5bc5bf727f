import { onLogout } from '@/base/lifecycle'
import { receiptWheel, type ReceiptWheel } from '@/betslip/classic/classicSlots'
import { clearSpinWheelData, isSpinWheelOpen } from '@/betslip/modal/modalSlots'
import { lazyView } from '@/ui/lazy/lazyView'
import { registerModal } from '@/ui/overlays/modalRegistry'
import { spinWheelStore } from './spinWheelStore'

const views = async () => (await import('./wheelViews')).wheelViews

const onReceipt: ReceiptWheel = {
  // The receipt is complete without them, so a failed load shows no message there.
  Panel: lazyView(async () => (await views()).SpinWheelPanel, { kind: 'decoration', loading: null }),
  WinPopup: lazyView(async () => (await views()).WinPopup, { kind: 'decoration', loading: null }),
  hasWheel: (betId) => spinWheelStore.betWheelMap.has(betId),
  wonOddsBoost(betId) {
    const reward = spinWheelStore.wheelSpinResultMap.get(betId)
    return reward?.rewardType === 'ODDS_BOOST' ? reward.rewardValue : 0
  },
}

export function start(): void {
  receiptWheel.fill(() => onReceipt)
  isSpinWheelOpen.fill(() => spinWheelStore.isModalOpen)
  clearSpinWheelData.fill(spinWheelStore.clearAllData)
  registerModal(
    'spinWheel',
    () => spinWheelStore.isModalOpen,
    async () => (await views()).SpinWheelModal,
    spinWheelStore.closeModal,
  )
  onLogout.add(spinWheelStore.clearAllData)
}
