import { onIdentityCheckReturn } from '@/base/deepLinkHandler'
import { Globals } from '@/base/Globals'
import { onLogin, onLogout } from '@/base/lifecycle'
import { closeRegistration, openSupportChat } from '@/base/modalSlots'
import { openRegistration } from '@/base/webToAppRoute'
import { usesIdCheck } from '@/betslip/classic/classicSlots'
import { core } from '@/core'
import { session } from '@/core/session'
import { isFieldDisplayed, minSecurityQuestionsCount } from '@/forms/formSlots'
import { accountStreamingEvents } from '@/net/eventNames'
import { onSegmentSettings } from '@/net/segmentStore'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { headerStrips } from '@/session/account/headerStrips'
import { registrationProgress } from '@/session/account/registrationProgress'
import { openIdentityCheck, verifyIdentity } from '@/session/sessionHooks'
import { registerModal } from '@/ui/overlays/modalRegistry'
import { idCheckStore } from './identity/idCheckStore'
import { verifyNowStore } from './identity/verifyNowStore'
import { registrationStatusStore } from './status/registrationStatusStore'
import { registrationStore } from './store/registrationStore'

export function start(): void {
  startRegistration()
  startIdentityChecks()
}

function startRegistration(): void {
  session.addEntrance(() => registrationStore.showRegisteration || registrationStore.isWelcoming)
  onSegmentSettings.add(registrationStore.takeSegmentSettings)
  onLogin.add(() => registrationStore.getRegisterationDetails().then(headerStrips.release))
  onLogin.add(({ restored }) => restored || registrationStore.followLogin(session.username))
  onLogout.add(registrationStore.removeDetails)
  onLogout.add(registrationStatusStore.endWait)
  WebSocketEventEmitter.getInstance().on(
    accountStreamingEvents.REGISTRATION_STATUS_UPDATE,
    registrationStatusStore.onStatusUpdate,
  )
  openRegistration.fill(registrationStore.open)
  closeRegistration.fill(registrationStore.leave)
  usesIdCheck.fill(() => registrationStore.idCheck)
  isFieldDisplayed.fill(registrationStore.isFieldDisplayed)
  minSecurityQuestionsCount.fill(() => registrationStore.minSecurityQuestionsCount)
  registerModal(
    'registration',
    () => registrationStore.showRegisteration,
    async () => {
      // A form that is half filled in must not lose its select fields to a new release.
      const fields = import('@/ui/controls/fields/Picker')
      const [{ RegistrationModal }] = await Promise.all([import('./flows/RegistrationModal'), fields])
      return RegistrationModal
    },
    registrationStore.leave,
  )
  registerModal(
    'registrationStatus',
    () => registrationStore.showStatusView,
    async () => (await import('./status/RegistrationStatusModal')).RegistrationStatusModal,
    () => registrationStore.set({ showStatusView: false }),
  )
}

function startIdentityChecks(): void {
  onIdentityCheckReturn.add(idCheckStore.verificationNavigate)
  onLogin.add(() => idCheckStore.tellResult())
  openIdentityCheck.fill(idCheckStore.openKycOverlay)
  verifyIdentity.fill(() => {
    if (Globals.Features('account.kyc.gbgEnabled')) idCheckStore.openKycOverlay()
    else if (registrationProgress.isInReview) openSupportChat()
    else void verifyNowStore.onClick()
  })
  onLogout.add(idCheckStore.onCloseKycOverlay)
  onLogout.add(verifyNowStore.onClose)
  onLogout.add(() => core.kyc.toggleUploadModal(false))
  registerModal(
    'documentUpload',
    () => core.kyc.isOpenUploadModal,
    async () => (await import('./identity/DocumentUpload')).DocumentUploadModal,
    () => core.kyc.toggleUploadModal(false),
  )
  registerModal(
    'kbaQuestionnaire',
    () => verifyNowStore.showKba,
    async () => (await import('./identity/KbaQuestionnaire')).KbaQuestionnaire,
    verifyNowStore.onClose,
  )
  registerModal(
    'kycOverlay',
    () => idCheckStore.isShowKycOverlay && Globals.Features('account.kyc.gbgEnabled'),
    async () => (await import('./identity/KycOverlay')).KycOverlay,
    idCheckStore.onCloseKycOverlay,
  )
}
