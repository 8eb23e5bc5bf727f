import { patchApplier } from '@/app/updates/patchApplier'
import { betslipStore } from '@/betslip/betslipStore'
import { cmsModalStore } from '@/cms/pages/cmsModalStore'
import { accountStore } from '@/session/account/accountStore'
import { fitToPlayStore } from '@/session/compliance/fitToPlayStore'
import { userLocationStore } from '@/session/location/userLocationStore'
import { loginStore } from '@/session/login/loginStore'
import { eventSearchStore } from '@/sports/search/eventSearchStore'
import { LazyModal, lazyModal } from './LazyModal'

export const loginModal = lazyModal(
  () => loginStore.showLoginModal,
  async () => (await import('@/session/login/LoginModal')).LoginModal,
)

/** The modals that any room opens by a flag of its store. Where two are open, the later row lies above. */
const modals = [
  lazyModal(
    () => betslipStore.showBetPlacedModal,
    async () => (await import('@/betslip/receipt/BetPlacedModal')).BetPlacedModal,
  ),
  loginModal,
  lazyModal(
    () => userLocationStore.showLocationPicker,
    async () => (await import('@/session/location/LocationPickerModal')).LocationPickerModal,
  ),
  lazyModal(
    () => eventSearchStore.showModal,
    async () => (await import('@/sports/search/EventSearchModal')).EventSearchModal,
  ),
  lazyModal(
    () => cmsModalStore.showCMSModal,
    async () => (await import('@/cms/pages/CmsModal')).CmsModal,
  ),
  lazyModal(
    () => accountStore.showTandCmodal,
    async () => (await import('@/account/TermsAcceptanceModal')).TermsAcceptanceModal,
  ),
  lazyModal(
    () => patchApplier.inProgress,
    async () => (await import('@/app/updates/UpdateDownloadModal')).UpdateDownloadModal,
  ),
  lazyModal(
    () => fitToPlayStore.isModalVisible,
    async () => (await import('@/session/compliance/FitToPlayModal')).FitToPlayModal,
  ),
]

/** Mounted once, so that no screen needs a copy of its own. */
export function GlobalModalHost() {
  return modals.map((row, place) => <LazyModal key={place} row={row} />)
}
