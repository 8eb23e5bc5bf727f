import { onLogin, onLogout } from '@/base/lifecycle'
import { core } from '@/core'
import { isFieldDisplayed, minSecurityQuestionsCount } from '@/forms/formSlots'
import { onSegmentSettings } from '@/net/segmentStore'
import { registerModal } from '@/ui/overlays/modalRegistry'
import { registrationStore } from './store/registrationStore'

export function start(): void {
  onSegmentSettings.add(registrationStore.takeSegmentSettings)
  onLogin.add(registrationStore.getRegisterationDetails)
  onLogout.add(registrationStore.removeDetails)
  isFieldDisplayed.fill(registrationStore.isFieldDisplayed)
  minSecurityQuestionsCount.fill(() => registrationStore.minSecurityQuestionsCount)

  onLogout.add(() => core.kyc.toggleUploadModal(false))
  registerModal(
    'documentUpload',
    () => core.kyc.isOpenUploadModal,
    async () => (await import('./identity/DocumentUpload')).DocumentUploadModal,
  )
}
