/*
 * Renders the registration one step at a time. RegistrationModel supplies the fields, header and
 * texts of the current step, and this view adds the parts that belong to certain steps or depend
 * on the brand's settings. A press on the button reaches onSubmitStepper, which has the server
 * check the entries and then changes currentStep or the errors, and the view follows. Entries
 * outlast a change of step because they are kept in the form store, not in the fields on the
 * screen.
 */
import { Globals } from '@/base/Globals'
import { Form } from '@/forms/Form'
import { FormButton } from '@/forms/FormButton'
import { FormView } from '@/forms/FormView'
import { MIN_STEP, registrationSteps, Step } from '@/forms/registrationSteps'
import { RegistrationFields } from '@/registration/fields/RegistrationFieldRenderer'
import { RegistrationVerbiage } from '@/registration/fields/RegistrationVerbiage'
import { presenter } from '@/ui/binding/presenter'
import { useStepFocus } from '@/ui/binding/useStepFocus'
import { IconButton } from '@/ui/controls/IconButton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { ButtonBar, FormHeading, Note, RegistrationFooter, ResponsibleGamingLine } from './flowParts'
import { RegistrationModel } from './RegistrationModel'
import { registrationViewStyles as shared } from './registrationViewStyles'

const { Features, translate } = Globals

/**
 * The submit handler is given to Form and not to the button, which gets only its title, its
 * loading state and the step.
 */
export const StepperRegistrationView = presenter(RegistrationModel, function StepperRegistrationView({ pm }) {
  const { currentStep, formStore } = pm
  const { ActionButtons, MAX_STEP } = registrationSteps
  // The step number goes in and a ref for the heading comes out. Since the keyed FormView is built
  // anew for each step, the heading is a new element each time.
  const heading = useStepFocus(currentStep)
  // Note renders nothing for false or an empty text, so a condition can be passed straight in as
  // its text, as for the step counter. The optional field needs no condition here, because the
  // model returns an empty list on every step but the third. The back button is missing on the
  // first step and merely disabled while a request runs, so the header does not jump during a
  // submission.
  return (
    <Form
      formStore={formStore}
      validation={pm.validation}
      apiErrors={pm.registrationErrors}
      onSubmit={pm.onSubmitStepper}
    >
      {/* Keyed, so that each step starts scrolled to its top. */}
      <FormView key={currentStep} withScroll style={shared.form}>
        <ThemedView style={styles.headerRow}>
          {currentStep > MIN_STEP && (
            <IconButton
              icon="chevron-left"
              label={ActionButtons.back}
              disabled={!pm.canGoBack}
              onPress={pm.goBack}
              style={styles.back}
            />
          )}
          <FormHeading ref={heading}>{pm.header}</FormHeading>
        </ThemedView>
        <Note
          text={Features('registration.stepCounter') && `${currentStep} ${translate('pagination.of')} ${MAX_STEP}`}
        />
        <Note text={pm.step?.text} />
        <RegistrationFields fields={pm.stepperRegistrationFields} form={formStore} />
        <Note
          text={
            currentStep === Step.sixth &&
            Features('registration.informativeText') &&
            translate('register.informativeText')
          }
          style={shared.informative}
        />
        <Note
          text={
            currentStep === Step.third && Features('registration.optionalCWD') && translate('registration.optional_CWD')
          }
        />
        <RegistrationFields fields={pm.optionalField} form={formStore} />
        <Note text={pm.suggestion} style={shared.error} />
        {currentStep === Step.fourth && (
          <>
            <RegistrationVerbiage />
            <Note text={translate('register.phone_details')} />
          </>
        )}
        {Features('registration.showRG') && <ResponsibleGamingLine />}
        {Features('showFooter') && Features('registration.footerEnabled') && <RegistrationFooter />}
      </FormView>
      <ButtonBar>
        <FormButton
          title={pm.isLastStep ? translate('forms.submit') : ActionButtons.next}
          loading={pm.isBusy}
          currentStep={currentStep}
        />
      </ButtonBar>
    </Form>
  )
})

/**
 * The minimum height keeps the header row equally tall on the first step, which has no back
 * button. The negative margin moves the button out to the left of the row.
 */
const styles = createStyle({
  headerRow: { minHeight: 44, marginBottom: 12, flexDirection: 'row', alignItems: 'center' },
  back: { marginLeft: -14 },
})
