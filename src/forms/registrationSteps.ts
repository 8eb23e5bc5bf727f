/*
 * Describes the registration's steps with their field names and texts, along with the last step's
 * number and the button labels. It is all built in one callback, because it needs the brand's
 * translations and features. submit takes the steps up to the current one and looks up their
 * fields in the form.
 */
import { Globals } from '@/base/Globals'
import { lazyRecord } from '@/ui/lazy/lazyRecord'

/**
 * Starts at 1, so a step's number is also the count of steps up to and including it.
 */
export enum Step {
  first = 1,
  second,
  third,
  fourth,
  fifth,
  sixth,
}

interface RegistrationStep {
  step: Step
  /**
   * Must equal the names in the FormStore. A displayed field without a record blocks each step
   * before MAX_STEP.
   */
  fields: readonly string[]
  header: string
  text: string
}

export const MIN_STEP: number = Step.first

/** An extra field of the third step. */
export const optField = 'rewardCardNumber'

/** The brand's registration steps. Texts and features are read on first use, after boot. */
export const registrationSteps = lazyRecord(() => {
  // Both are called below without their object, so they can't rely on "this".
  const { translate, Features } = Globals
  const opening = translate('register.opening_account')
  // Keep this in the order of Step and without gaps, because submit slices by position:
  // currentStep 2 takes the entries 0 and 1.
  const regSteps: readonly RegistrationStep[] = [
    { step: Step.first, fields: ['username', 'password', 'confirmPassword'], header: opening, text: '' },
    {
      step: Step.second,
      fields: ['name', 'surname', 'dob', 'email'],
      header: translate('register.tell_us_about_you') || opening,
      text: '',
    },
    {
      step: Step.third,
      fields: ['phoneNumber', 'houseNumber', 'street', 'city', 'state', 'postCode'],
      header: translate('onland_modal.welcome'),
      text: translate('registration.welcome.desc'),
    },
    {
      step: Step.fourth,
      fields: Features('registration.registrationSteps.stepFour') ?? ['ssnLast4Digits', 'acceptTC'],
      header: translate('register.identity'),
      text: Features('registration.identityDesc') ? translate('registration.identity.desc') : '',
    },
    { step: Step.fifth, fields: ['security'], header: translate('register.security'), text: '' },
    {
      step: Step.sixth,
      fields: Features('registration.registrationSteps.stepSix') ?? ['acceptNE', 'termsPromotionAccepted'],
      header: translate('register.almost_ready'),
      text: '',
    },
  ]
  // A brand's maxStep of 4 makes submit treat step 4 as the final one and check the whole form
  // there. The later entries stay in regSteps.
  return {
    regSteps,
    MAX_STEP: Features('registration.maxStep') ?? Number(Step.sixth),
    ActionButtons: { next: translate('registration.button_next'), back: translate('registration.button_back') },
  }
})
