/*
 * Takes a registration from a press of the button to a new customer or to a refusal. Both kinds of
 * form go through submit, which has the server check the values and passes them with the result to
 * a callback. That callback ends in register, in refuse or, in the stepper, in moveTo. After each
 * wait for the server, a function from store.mark() tells whether the same registration is still
 * open, and if not the answer is dropped. Entries and the step to resume at live in the shared
 * store, while errors, suggestion and the busy flag belong to the model.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { unixSeconds } from '@/base/tracking/unixSeconds'
import type { FormStore } from '@/forms/FormStore'
import { MIN_STEP, optField, registrationSteps, Step } from '@/forms/registrationSteps'
import type { FieldError, RegistrationValidation } from '@/net/replies/registration'
import { fieldsNamed, fieldTable, labelOf, type RegistrationField } from '@/registration/fields/fieldTable'
import { registrationValidations } from '@/registration/fields/registrationValidations'
import { register, validateRegistrationFields } from '@/registration/store/registrationRequests'
import { registrationStore as store, type FormValues } from '@/registration/store/registrationStore'
import {
  CONTACT_INVALID,
  errorMessageOf,
  showRegistrationError,
  trackError,
  trackUser,
  withFormNames,
} from './registrationErrors'
import { welcomeNewCustomer } from './welcomeNewCustomer'

const { Features, translate } = Globals

type Check = Partial<RegistrationValidation>

/** Behind the single page and the stepper: has the server check the entries, then registers. */
export class RegistrationModel {
  /** Under the form's field names. */
  registrationErrors: FieldError[] | null = null
  /** A reopened stepper resumes where it was left, or at its start if that was abandoned and lacks the password. */
  currentStep = store.fields.password
    ? Math.min(Math.max(store.currentStep, MIN_STEP), registrationSteps.MAX_STEP)
    : MIN_STEP
  /**
   * Set by the stepper when the server proposes a value for a field other than the address; moveTo
   * empties it.
   */
  suggestion = ''
  /** Covers the check and the registration, and the moment between them. */
  isSubmitting = false

  constructor() {
    // The error list is replaced as a whole, so only the reference is observed. With autoBind the
    // views can pass methods such as goBack as handlers without losing this.
    makeAutoObservable(this, { registrationErrors: observableRef }, { autoBind: true })
  }

  fetch(): void {
    otherLevelsTracker.registerEvent('registrationStarted', { Datetime: unixSeconds() })
    // After an abandoned stepper has started over, the store still has the step at which it was abandoned.
    store.currentStep = this.currentStep
    void store.loadCurrencies()
    void store.loadCountries()
    if (store.isFieldDisplayed('registrationOfferCode')) void store.offers.getWelcomeOfferData()
  }

  dispose(): void {
    store.resetStates()
  }

  get formStore(): FormStore {
    return store.formStore
  }

  get validation() {
    return registrationValidations(store.registrationSettings)
  }

  /** Also true for a request that was sent before the modal was last closed. */
  get isBusy(): boolean {
    return this.isSubmitting || store.registrationLoading
  }

  // The single page

  get fields(): RegistrationField[] {
    // The filter returns a new array, which is why the sort below can work in place without
    // reordering the shared field table.
    const fields = fieldTable.Fields.filter(
      ({ name, isHidden }) => !isHidden && !Features('registration.excludedFields').includes(name),
    )
    if (!Features('registration.useSegmentWeighting')) return fields
    const settings = store.registrationDisplaySettings ?? {}
    // An order for the field's name wins over one for its type. A missing, zero or non-numeric
    // order puts the field at the end, where equal values keep the order of the table.
    const orderOf = ({ name, type }: RegistrationField) =>
      Number(settings[`${name}DisplayOrder`] || settings[`${type}DisplayOrder`]) || Number.MAX_SAFE_INTEGER
    return fields.sort((a, b) => orderOf(a) - orderOf(b))
  }

  /** The rows of the confirm page. */
  get registrationFields(): { label: string; value: string }[] {
    // Empty entries get no row, and a field of type password is left out even if the brand lists
    // it.
    return fieldsNamed(Features('registration.confirmPageFields'))
      .filter(({ name, type }) => store.fields[name] && type !== 'password')
      .map((field) => ({ label: labelOf(field), value: String(store.fields[field.name]) }))
  }

  onContinue(): void {
    // Sends nothing: the server checks the entries when the confirm page is submitted.
    if (this.formStore.formIsValid) store.toggleConfirmationView(true)
  }

  onSubmit(): Promise<void> {
    return this.submit(async (values, check) => {
      if (check.valid) return this.register(values)
      const { errorFields = [], suggestions = [] } = check
      // A suggestion counts as one about the state if nothing else is wrong or the contact data
      // were refused. Otherwise the field errors decide the message, because undefined makes
      // refuse use its default.
      const isAboutState = suggestions[0] && (!errorFields.length || isContactInvalid(check))
      this.refuse(withFormNames(errorFields), isAboutState ? suggestedState(check) : undefined)
    })
  }

  // The stepper

  get isLastStep(): boolean {
    return this.currentStep >= registrationSteps.MAX_STEP
  }

  get canGoBack(): boolean {
    return this.currentStep > MIN_STEP && !this.isBusy
  }

  get step() {
    // Steps count from 1 and the array from 0, so step 3 is regSteps[2].
    return registrationSteps.regSteps[this.currentStep - 1]
  }

  get header(): string {
    const header = this.step?.header ?? ''
    // Off the third step this is false, and a name of blanks trims to an empty string; both give
    // the plain header. For Ana and the header Welcome the result is "Ana, Welcome", or "Welcome,
    // Ana" with the altered text.
    const name = this.currentStep === Step.third && String(store.fields.name ?? '').trim()
    if (!name) return header
    return Features('registration.alteredWelcomeText') ? `${header}, ${name}` : `${name}, ${header}`
  }

  get stepperRegistrationFields(): RegistrationField[] {
    return fieldsNamed(this.step?.fields ?? [])
  }

  get optionalField(): RegistrationField[] {
    return this.currentStep === Step.third ? fieldsNamed([optField]) : []
  }

  goBack(): void {
    this.moveTo(this.currentStep - 1)
  }

  onSubmitStepper(): Promise<void> {
    return this.submit(async (values, check) => {
      const errors = withFormNames(check.errorFields)
      const [suggestion] = check.suggestions ?? []
      // Before the last step the server also reports the fields still to come. A failed request has no field name.
      const blocking = this.isLastStep ? errors : errors.filter(({ name }) => !name || this.step?.fields.includes(name))

      // Tested before the suggestions, so a valid reply registers even if it brings one along.
      if (this.isLastStep && check.valid) return this.register(values)
      if (suggestion && isContactInvalid(check)) {
        // From an earlier step the address can't be corrected, so it waits for its own.
        if (this.currentStep >= Step.third)
          return this.refuse(
            errors.filter(({ name }) => name === 'postCode'),
            suggestedState(check),
          )
      } else if (suggestion) {
        const text = translate('registration.suggestion', '', {
          field: suggestion.fieldName,
          fieldValue: suggestion.suggestedValue,
        })
        // This runs after an await and outside an action, so the change needs one of its own.
        runInAction(() => (this.suggestion = text))
        return this.refuse(blocking, text || undefined)
      }
      // At the last step an invalid reply is refused even if it names no field, since there is no
      // further step to go to. Earlier, only a blocking error holds the customer back.
      if (this.isLastStep || blocking.length) this.refuse(blocking)
      else this.moveTo(this.currentStep + 1)
    })
  }

  private moveTo(step: number): void {
    this.suggestion = ''
    // Written to both places, so that a model built later resumes at the same step.
    this.currentStep = store.currentStep = step
  }

  // Both

  private async submit(afterCheck: (values: FormValues, check: Check) => Promise<void>): Promise<void> {
    // Runs before the first await, which is what stops the second of two quick presses.
    if (this.isBusy) return
    this.isSubmitting = true
    const isOpen = store.mark()
    try {
      const values = this.formStore.getFormValues
      const check = await validateRegistrationFields(values)
      // The finally block still runs after this return, so an abandoned submission does not leave
      // the form busy.
      if (!isOpen()) return
      trackUser()
      await afterCheck(values, check)
    } finally {
      // Reached after a thrown error too, and only once the registration itself has ended, because
      // afterCheck is awaited.
      runInAction(() => (this.isSubmitting = false))
    }
  }

  private async register(values: FormValues): Promise<void> {
    const isOpen = store.mark()
    const reply = await register(values)
    // The form may have been closed during this second wait; then neither a refusal nor a welcome
    // follows.
    if (!isOpen()) return undefined
    if (reply.status !== 'SUCCESS') return this.refuse(withFormNames(reply.errorFields))
    // One action, so observers never see the form still open but already emptied.
    runInAction(() => {
      store.close()
      store.clearForm()
      store.currentStep = 0
      store.isWelcoming = true
    })
    store.clearReferralUrl()
    Globals.navigate('Home')
    // Taken from the submitted values, because the form has just been cleared.
    const { username = '', password = '', name = '' } = values
    // Not awaited, so the submission ends here while the login goes on.
    void welcomeNewCustomer({ username: String(username), password: String(password), name: String(name) }, reply)
  }

  /** Says what is wrong, and goes back to the first refused field. */
  private refuse(errors: FieldError[], message = errorMessageOf(errors)): void {
    this.registrationErrors = errors
    const names = errors.map(({ name }) => name)
    // Finds the earliest step that holds a refused field. With errors in email and ssnLast4Digits
    // at step 6 the result is 2. The step only ever goes back, and an error that belongs to no
    // step leaves it alone.
    const step = registrationSteps.regSteps.find(({ fields }) => fields.some((name) => names.includes(name)))?.step
    if (step && step < this.currentStep) this.currentStep = step
    // An error on a field of the form can be corrected only among the entries, so the confirm page
    // gives way to them; other errors leave it open.
    if (names.some((name) => this.formStore.fields.has(name))) store.toggleConfirmationView(false)
    trackError()
    showRegistrationError(message)
  }
}

/**
 * Looks at the names as the server sent them, before withFormNames is applied.
 */
const isContactInvalid = ({ errorFields = [] }: Check) => errorFields.some(({ name }) => name === CONTACT_INVALID)

/**
 * For the code TX the message ends in "Texas". A code that is not in the list is shown as it
 * stands.
 */
function suggestedState({ suggestions = [] }: Check): string {
  const code = suggestions[0]?.suggestedValue
  const label = Features('registration.listOfStates.US.states').find(({ value }) => value === code)?.label
  return `${translate('registration.server_error.suggested_state')}: ${label ?? code}`
}
