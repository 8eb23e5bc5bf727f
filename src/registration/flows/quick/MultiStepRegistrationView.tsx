/*
 * Draws the registration modal for both of its uses, signing up in steps and updating an existing
 * account. The model supplies the fields, the position, the errors and the welcome offer, while
 * the store's isUpdate chooses between the step bar and the welcome text, and between the button's
 * labels. A press goes to the model's onSubmit, and its results come back through the position and
 * the errors. An update whose details could not be loaded shows a page with a retry instead of the
 * form.
 */
import { Globals } from '@/base/Globals'
import { Form } from '@/forms/Form'
import { FormButton } from '@/forms/FormButton'
import { FormView } from '@/forms/FormView'
import { RegistrationFields } from '@/registration/fields/RegistrationFieldRenderer'
import { ButtonBar, FormHeading, Note } from '@/registration/flows/flowParts'
import { registrationViewStyles as shared } from '@/registration/flows/registrationViewStyles'
import { registrationStore } from '@/registration/store/registrationStore'
import { presenter } from '@/ui/binding/presenter'
import { useStepFocus } from '@/ui/binding/useStepFocus'
import { PageNotLoaded } from '@/ui/feedback/NotLoaded'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { MultiStepRegistrationModel } from './MultiStepRegistrationModel'
import {
  ExistingUser,
  LinkedText,
  LogoRow,
  OfferTerms,
  RegistrationStepBar,
  WelcomeOffer,
  WelcomeOfferPlaceholder,
} from './quickParts'

const { Features, translate } = Globals

export const MultiStepRegistrationView = presenter(
  MultiStepRegistrationModel,
  function MultiStepRegistrationView({ pm }) {
    const { currentStep, steps } = pm
    const { isUpdate } = registrationStore
    // The offer has no value until it is loaded, and none at all without an advertised code, so
    // both names need a fallback.
    const { promoWidget, bonusTCLink = '' } = pm.welcomeOffer.value ?? {}
    // A promotion that is loading, or whose widget is not initialized yet, keeps its place with a
    // placeholder. Without a widget the comparison gives undefined === false, which is false, so
    // no empty space remains.
    const awaitsOffer = pm.welcomeOffer.isLoading || promoWidget?.initialized === false
    // The terms quote this label as well as the button, so both take it from here.
    const next = translate(pm.isLastStep ? 'register.sign_up' : 'register.next_step')
    // The hook stands above the early return below, since React needs the same hooks in the same
    // order at each render.
    const top = useStepFocus(currentStep)
    // Without them the fields that can't be changed would stay empty.
    if (isUpdate && pm.details.hasFailed)
      return <PageNotLoaded title={translate('details.not_loaded')} of={pm.details} />
    // This may be false, undefined or an empty string, so it is turned into undefined for the
    // label and tested before the heading is drawn.
    const title = !isUpdate && Features('registration.showTitle') && steps[currentStep]?.title
    // The key on FormView mounts it anew at each step, so scrolling starts at the top again. Form
    // stays outside the key and keeps its store. The button skips its own validation because
    // onSubmit validates and then focuses the first wrong field, which may be out of view.
    return (
      <Form formStore={pm.formStore} validation={pm.validation} apiErrors={pm.registrationErrors}>
        <FormView key={currentStep} withScroll>
          {promoWidget?.loaded ? <WelcomeOffer widget={promoWidget} /> : awaitsOffer && <WelcomeOfferPlaceholder />}
          <ThemedView ref={top} role="group" aria-label={title || undefined} style={[shared.form, styles.step]}>
            {Features('registration.registrationLogo') && <LogoRow />}
            {isUpdate ? (
              <LinkedText html={translate('register.welcomeBack')} />
            ) : (
              <RegistrationStepBar active={currentStep + 1} stepsCount={steps.length} />
            )}
            {title ? <FormHeading style={shared.heading}>{title}</FormHeading> : null}
            <RegistrationFields fields={pm.fields} form={pm.formStore} />
            <Note text={pm.errorMessage} style={shared.error} />
            <ThemedView style={styles.protected}>
              <ThemedEntypoIcon name="lock" size={20} style={styles.lock} />
              <ThemedText style={styles.protectedText}>
                {translate('register.personal_information_protected')}
              </ThemedText>
            </ThemedView>
            {pm.isFirstStep && !isUpdate && Features('registration.offerTC') && (
              <OfferTerms next={next} bonusTCLink={bonusTCLink} />
            )}
            {!isUpdate && Features('registration.existingUserText.enabled') && <ExistingUser />}
          </ThemedView>
        </FormView>
        <ButtonBar>
          <FormButton
            title={isUpdate ? translate('register.update_details') : next}
            loading={pm.loading}
            skipValidation
            onSubmit={pm.onSubmit}
          />
        </ButtonBar>
      </Form>
    )
  },
)

/**
 * The text takes the width that the lock leaves, so a long translation wraps beside the icon.
 * Values that begin with @ are names of theme colours.
 */
const styles = createStyle({
  step: { backgroundColor: '@quickRegisterStepperViewRegWrapperBg' },
  protected: { marginBottom: 16, flexDirection: 'row', alignItems: 'center', gap: 10 },
  lock: { color: '@light2' },
  protectedText: { flex: 1, fontSize: 12, lineHeight: 16, color: '@light2' },
})
