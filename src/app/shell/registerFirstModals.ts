/*
 * Registers the first modals under their keys, each with a function that tells whether it is open,
 * a loader for its component and, with one exception, a way to close it. The stores own the open
 * state; the entries only read it and ask for it to change.
 */
import { betslipStore } from '@/betslip/betslipStore'
import { placeBetStore } from '@/betslip/placeBetStore'
import { cmsModalStore } from '@/cms/pages/cmsModalStore'
import { accountStore } from '@/session/account/accountStore'
import { fitToPlayStore } from '@/session/compliance/fitToPlayStore'
import { deviceLocationStore } from '@/session/location/deviceLocationStore'
import { userLocationStore } from '@/session/location/userLocationStore'
import { loginStore } from '@/session/login/loginStore'
import { eventSearchStore } from '@/sports/search/eventSearchStore'
import { registerModal } from '@/ui/overlays/modalRegistry'

/**
 * The modals of the early features. Their `start.ts` runs before the frame's code, and an `import()` there makes the
 * bundler split the frame into many small files (10 KB more in the first load). A late feature registers its own.
 */
export function registerFirstModals(): void {
  // The open state must be passed as a function: a plain value would be read once, at
  // registration, and never change. The import also sits in a function, so registering doesn't
  // fetch the modal's code.
  registerModal(
    'betslip',
    () => betslipStore.showModal,
    async () => (await import('@/betslip/modal/BetslipModal')).BetslipModal,
    () => betslipStore.toggleBetslipModal(false),
  )
  // The close function is handed over without its store, so it has to work without `this`. The
  // same goes for the others passed by name.
  registerModal(
    'betPlaced',
    () => betslipStore.showBetPlacedModal,
    async () => (await import('@/betslip/receipt/BetPlacedModal')).BetPlacedModal,
    placeBetStore.closeReceipt,
  )
  registerModal(
    'locationPicker',
    () => userLocationStore.showLocationPicker,
    async () => (await import('@/session/location/LocationPickerModal')).LocationPickerModal,
    userLocationStore.closeLocationModal,
  )
  // The only entry without a close function: the registry is given no way to dismiss it, so it
  // stays until deviceLocationStore changes its flag.
  registerModal(
    'restrictedLocation',
    () => deviceLocationStore.isLocationModalVisible,
    async () => (await import('@/session/location/RestrictedLocationModal')).RestrictedLocationModal,
  )
  registerModal(
    'login',
    () => loginStore.showLoginModal,
    async () => (await import('@/session/login/LoginModal')).LoginModal,
    () => loginStore.toggleLoginModal(false),
  )
  registerModal(
    'fitToPlay',
    () => fitToPlayStore.isModalVisible,
    async () => (await import('@/session/compliance/FitToPlayModal')).FitToPlayModal,
    fitToPlayStore.close,
    'header.logout',
  )
  registerModal(
    'eventSearch',
    () => eventSearchStore.showModal,
    async () => (await import('@/sports/search/EventSearchModal')).EventSearchModal,
    () => eventSearchStore.toggleSearchModal(false),
  )
  // Closing passes no target state here, where the betslip, login and search pass false. Don't
  // count on a second call being harmless.
  registerModal(
    'cms',
    () => cmsModalStore.showCMSModal,
    async () => (await import('@/cms/pages/CmsModal')).CmsModal,
    () => cmsModalStore.toggleCMSModal(),
  )
  // Closing this modal isn't neutral: it rejects the terms.
  registerModal(
    'terms',
    () => accountStore.showTandCmodal,
    async () => (await import('@/account/TermsAcceptanceModal')).TermsAcceptanceModal,
    accountStore.rejectTandC,
    'header.logout',
  )
}
