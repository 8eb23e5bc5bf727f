/*
 * Ties flags in the stores to modals and draws a LazyModal for each pair. A row holds two
 * functions: one reads the flag at the moment it is called, the other imports the modal's code, so
 * defining the rows loads no modal. The order of the list decides what covers what.
 */
import { betslipStore } from '../betslip/betslipStore'
import { cmsModalStore } from '../cms/cmsModalStore'
import { accountStore } from '../session/accountStore'
import { fitToPlayStore } from '../session/fitToPlayStore'
import { userLocationStore } from '../session/location/userLocationStore'
import { loginStore } from '../session/loginStore'
import { patchApplier } from '../session/updates/patchApplier'
import { eventSearchStore } from '../sports/search/eventSearchStore'
import { LazyModal, lazyModal } from './LazyModal'

/**
 * Exported as well as listed below, so other modules can refer to the very same row object.
 */
export const loginWindow = lazyModal(
  () => loginStore.showLoginModal,
  async () => (await import('../session/LoginModal')).LoginModal,
)

/** The modals that any room opens by a flag of its store. Where two are open, the later row lies above. */
const modals = [
  lazyModal(
    () => betslipStore.showBetPlacedModal,
    async () => (await import('../betslip/receipt/BetPlacedModal')).BetPlacedModal,
  ),
  loginWindow,
  lazyModal(
    () => userLocationStore.showLocationPicker,
    async () => (await import('../session/location/LocationPickerModal')).LocationPickerModal,
  ),
  lazyModal(
    () => eventSearchStore.showModal,
    async () => (await import('../sports/search/EventSearchModal')).EventSearchModal,
  ),
  lazyModal(
    () => cmsModalStore.showCMSModal,
    async () => (await import('../cms/CmsModal')).CmsModal,
  ),
  lazyModal(
    () => accountStore.showTandCmodal,
    async () => (await import('../account/TermsAcceptanceModal')).TermsAcceptanceModal,
  ),
  lazyModal(
    () => patchApplier.inProgress,
    async () => (await import('./updates/UpdateDownloadModal')).UpdateDownloadModal,
  ),
  lazyModal(
    () => fitToPlayStore.isModalVisible,
    async () => (await import('../session/FitToPlayModal')).FitToPlayModal,
  ),
]

/** Mounted once, so that no screen needs a copy of its own. */
export function GlobalModalHost() {
  // The place in the list can serve as key because the list is fixed at module load: rows are
  // neither added nor moved while the app runs.
  return modals.map((row, place) => <LazyModal key={place} row={row} />)
}
