/*
 * Shows the registration in a modal and picks its layout from the features and the purpose of the
 * visit. The store's flag opens and closes it, and both sets of server settings must be there
 * before a form appears. Until then the customer sees a page with a retry.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { segmentStore } from '@/net/segmentStore'
import { devWarn } from '@/platform/devWarn'
import { registrationStore } from '@/registration/store/registrationStore'
import { PageNotLoaded } from '@/ui/feedback/NotLoaded'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { MultiStepRegistrationView } from './quick/MultiStepRegistrationView'
import { registrationViewStyles } from './registrationViewStyles'
import { SinglePageRegistrationView } from './SinglePageRegistrationView'
import { StepperRegistrationView } from './StepperRegistrationView'

const { Features, translate } = Globals

/**
 * A customer who closes the form is counted as an exit, and the registration is abandoned.
 */
function close(): void {
  // A link in the form has closed it already, and keeps what was typed.
  if (!registrationStore.showRegisteration) return
  core.analytics.track(core.analytics.actions.joinnowExit)
  registrationStore.abandon()
}

export const RegistrationModal = observer(function RegistrationModal() {
  // The features decide the title of a new registration only; an update has a fixed one.
  const title = translate(Features('registration.customTitle') ? 'header.custom_register' : 'header.register')
  return (
    <ModalBase
      register
      isOpen={registrationStore.showRegisteration}
      title={registrationStore.isUpdate ? translate('register.update_details') : title}
      titleAlign={Variables.ModalBase.registerHeading.textAlign}
      onClose={close}
    >
      <ThemedView style={registrationViewStyles.screen}>
        <RegistrationLayout />
      </ThemedView>
    </ModalBase>
  )
})

/**
 * A failure is only logged, so the retry page stays and can be used again.
 */
const reloadSettings = () => segmentStore.fetch().catch((error: unknown) => devWarn('The settings did not load', error))

const RegistrationLayout = observer(function RegistrationLayout() {
  if (!registrationStore.registrationSettings || !registrationStore.registrationDisplaySettings)
    return <PageNotLoaded onRetry={reloadSettings} />
  const hasSteps = Features('registration.stepperRegistration')
  // The quick feature counts only together with the stepper: on its own it still leads a new
  // customer to the single page.
  const isQuick = hasSteps && Features('registration.quickReg')
  // Only the quick registration can go on with an account: the others would make a second one.
  if (isQuick || registrationStore.purpose !== 'create') return <MultiStepRegistrationView />
  return hasSteps ? <StepperRegistrationView /> : <SinglePageRegistrationView />
})
