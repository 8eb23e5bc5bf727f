import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { unixSeconds } from '@/base/tracking/unixSeconds'
import { PromotionWidget } from '@/core/cms/PromotionWidget'
import { session } from '@/core/session'
import { FormStore } from '@/forms/FormStore'
import type { FieldError } from '@/net/replies/registration'
import { registrationApi } from '@/net/requests/registration'
import type { RegistrationField } from '@/registration/fields/fieldTable'
import { registrationValidations } from '@/registration/fields/registrationValidations'
import {
  DUPLICATE_ACCOUNT,
  errorMessageOf,
  showRegistrationError,
  trackError,
  trackUser,
  withFormNames,
} from '@/registration/flows/registrationErrors'
import { logIn } from '@/registration/flows/welcomeNewCustomer'
import { refreshStatus } from '@/registration/identity/refreshStatus'
import {
  errorEntryOf,
  quickRegister,
  updateQuickRegistrationDetails,
  updateStepperRegistrationDetails,
} from '@/registration/store/registrationRequests'
import { registrationStore as store, type FormValues } from '@/registration/store/registrationStore'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { loginStore } from '@/session/login/loginStore'
import { showAlert } from '@/ui/overlays/showAlert'
import { checkQuickRegisterStatus } from './checkQuickRegisterStatus'
import { multiPageSteps, singlePage, type QuickStep } from './quickSteps'
import { trackRegistration } from './trackRegistration'

const { Features, translate } = Globals

/** This person may not have the account that the first step created. */
const barred = [DUPLICATE_ACCOUNT, 'error.registration.user.excluded', 'BAD_CUSTOMER_MATCH']
const tryAgain = 'Please check your information and try again.'

async function fetchWelcomeOffer(code: string) {
  const { promotionId: id, bonusDescriptions } = await registrationApi.getBonusDetails(code)
  const props = { id: String(id), tilespan: 3, type: 'STAND_ALONE', ratio: '16-9', size: '3' }
  return {
    bonusTCLink: bonusDescriptions?.[0]?.conditionsUrl ?? '',
    promoWidget: id ? new PromotionWidget(props, 'promotion', '') : undefined,
  }
}

/** The first step creates the account and logs in; each later one saves its own fields. Also updates an account. */
export class MultiStepRegistrationModel {
  readonly formStore = new FormStore()
  /** Fills the form of a customer who goes on with their registration or updates it. */
  readonly details = new Resource(() => checkQuickRegisterStatus(this.formStore))
  readonly welcomeOffer = new Resource(fetchWelcomeOffer, { isPublic: true })
  registrationErrors: FieldError[] | null = null
  isLoading = false
  /** The account exists, but its login failed: the next press only logs in. */
  private created: { username: string; outcome?: FieldError[] } | undefined = undefined

  constructor() {
    makeAutoObservable(this, { registrationErrors: observableRef }, { autoBind: true })
  }

  async fetch(): Promise<void> {
    otherLevelsTracker.registerEvent('registrationStarted', { Datetime: unixSeconds() })
    const isReturning = accountStore.isValidSession && (!registrationProgress.isCompleted || store.isUpdate)
    store.registrationOfferCode = isReturning
      ? registrationProgress.registrationOfferCode
      : store.getRegistrationBonusCode()
    // The server's default is a list of codes, and one of them is advertised.
    const [advertised] = store.registrationOfferCode.split(', ')
    await Promise.all([
      isReturning && this.details.load(),
      store.isUpdate && refreshStatus(),
      advertised && this.welcomeOffer.loadOnce(advertised),
      store.loadCurrencies(),
      store.loadCountries(),
      store.offers.getWelcomeOfferData(),
    ])
  }

  dispose(): void {
    store.resetStates()
    void session.refresh()
  }

  get steps(): QuickStep[] {
    const settings = store.registrationDisplaySettings ?? {}
    const steps = multiPageSteps(settings)
    // Where sign-up itself is not in these steps, the settings may name none or fewer. One page then asks for what is left.
    const isBeyond = accountStore.isValidSession && store.currentStep >= steps.length
    return isBeyond ? [{ title: '', fields: singlePage(settings) }] : steps
  }

  /** From 0. Without a session there is no account to continue. */
  get currentStep(): number {
    return accountStore.isValidSession && store.currentStep < this.steps.length ? store.currentStep : 0
  }

  get isFirstStep(): boolean {
    return this.currentStep === 0
  }

  get isLastStep(): boolean {
    return this.currentStep + 1 === this.steps.length
  }

  get fields(): RegistrationField[] {
    return store.isUpdate
      ? singlePage(store.registrationDisplaySettings ?? {})
      : (this.steps[this.currentStep]?.fields ?? [])
  }

  get validation() {
    return registrationValidations(store.registrationSettings)
  }

  get loading(): boolean {
    // A press would ask for what the account's record is about to fill in.
    const isFilling = this.details.isLoading && !this.formStore.formIsValid
    return this.isLoading || store.registrationLoading || isFilling
  }

  get errorMessage(): string {
    return errorMessageOf(this.registrationErrors)
  }

  private get fieldNamesForBuildRegister(): string[] {
    return this.fields.map(({ name }) => name)
  }

  async onSubmit(): Promise<void> {
    if (this.loading) return
    trackUser()
    this.formStore.validate()
    // This flow shows no alert, and the error may be out of view.
    if (!this.formStore.formIsValid) return this.formStore.focusFirstInvalid()
    this.isLoading = true
    this.registrationErrors = null
    const values = this.formStore.getFormValues
    try {
      if (store.isUpdate) await this.saveUpdate(values)
      else if (accountStore.isValidSession) await this.saveStep(values)
      else await this.createAccount(values)
    } finally {
      runInAction(() => (this.isLoading = false))
    }
  }

  private async createAccount(values: FormValues): Promise<void> {
    const { isLastStep } = this
    const credentials = { username: String(values.username), password: String(values.password) }
    store.currentStep = 0
    const isOpen = store.mark()
    const isNew = this.created?.username !== credentials.username
    if (isNew) {
      const reply = await quickRegister(values, this.fieldNamesForBuildRegister)
      if (!isOpen()) return undefined
      if (reply.status !== 'SUCCESS') return this.refuse(reply.errorFields)
      runInAction(() => (this.created = { username: credentials.username, outcome: reply.errorFields }))
    }
    // The steps that follow would be covered by whatever the visitor had wanted to log in for.
    loginStore.toggleLoginModal(false)
    await logIn(credentials)
    // Also where the login still asks for a code.
    if (isNew) {
      store.clearReferralUrl()
      if (Features('tracking.segment.enabled')) trackRegistration(store.registrationOfferCode)
    }
    if (!accountStore.isValidSession) return
    store.setFields({ password: undefined, confirmPassword: undefined })
    await this.completeStep(0, isLastStep, this.created?.outcome)
  }

  private async saveStep(values: FormValues): Promise<void> {
    const { currentStep, isLastStep } = this
    const isCurrent = session.mark()
    const reply = await updateQuickRegistrationDetails(values, isLastStep, this.fieldNamesForBuildRegister)
    const errType = reply.Error?.errType ?? ''
    // The server may have finished the registration without our hearing of it, or in another tab, and refuses a repeat.
    const mayBeFinished = reply.Error && !barred.includes(errType)
    const outcome = mayBeFinished && isCurrent() && (await readOutcome())
    if (!isCurrent()) return
    if (outcome) await this.completeStep(currentStep, true, outcome)
    else if (errType) {
      trackError()
      if (barred.includes(errType)) loginStore.logout()
      showRegistrationError(translate(errType), tryAgain)
      Globals.navigate('Home')
    } else if (reply.status === 'SUCCESS') await this.completeStep(currentStep, isLastStep, reply.errorFields)
    else this.refuse(reply.Error ? [errorEntryOf(reply.Error)] : reply.errorFields)
  }

  /** Sets the position outright: a status read may have moved it already. */
  private async completeStep(step: number, isLast: boolean, outcome: readonly FieldError[] = []): Promise<void> {
    store.clearReferralUrl()
    if (!isLast) {
      store.currentStep = step + 1
      return
    }
    const email = store.fields.email
    // Closed first: the finished status resets the position, which would show the first step again.
    store.close()
    store.clearForm()
    store.currentStep = 0
    Globals.navigate('Home')
    await refreshStatus()
    showOutcome(outcome, email)
  }

  private async saveUpdate(values: FormValues): Promise<void> {
    const isCurrent = session.mark()
    const {
      status,
      missingRequiredFields: missing,
      Error: failure,
    } = await updateStepperRegistrationDetails(values, this.fieldNamesForBuildRegister)
    if (!isCurrent()) return
    if (failure) return this.refuse([errorEntryOf(failure)])
    if (status !== 'SUCCESS' || missing?.length !== 0)
      return this.refuse(missing?.map((name) => ({ name, errorType: 'error.registration.required' })))
    runInAction(() => {
      loginStore.accountDetailsUpdateRequired = false
      store.updateRegistration = false
    })
    await store.getRegisterationDetails()
    showAlert('Success', 'Changes saved', [{ text: 'OK', onPress: closeSaved }])
  }

  private refuse(errorFields: readonly FieldError[] = []): void {
    const errors = withFormNames(errorFields)
    this.registrationErrors = errors
    // The last step checks the earlier ones too. The first can't be repeated: it made the account.
    const step = this.steps.findIndex(({ fields }) => fields.some(({ name }) => name === errors[0]?.name))
    if (!store.isUpdate && step > 0 && step < this.currentStep) store.currentStep = step
    trackError()
    showRegistrationError(this.errorMessage, tryAgain)
  }
}

/** The next update begins with the record as it is then. */
function closeSaved(): void {
  store.close()
  store.clearForm()
}

/** What the last step's reply would have said, from the account's status. Undefined while steps are left. */
async function readOutcome(): Promise<FieldError[] | undefined> {
  if (!(await refreshStatus())) return undefined
  const { registrationStep, documentVerifyUrl, isCompleted } = registrationProgress
  if (registrationStep === 'DOCV') return [{ name: 'documentVerifyUrl', value: documentVerifyUrl }]
  if (registrationStep !== 'FINISHED') return undefined
  return isCompleted ? [] : [{ name: 'kycSoftReject' }]
}

/** The last step's reply names the outcome of the identity check among its error entries. */
function showOutcome(entries: readonly FieldError[], email: unknown): void {
  const outcome = entries.find(({ name }) => name === 'kycSoftReject' || name === 'documentVerifyUrl')?.name
  runInAction(
    () =>
      (registrationProgress.documentVerifyUrl =
        entries.findLast(({ name }) => name === 'documentVerifyUrl')?.value ?? ''),
  )
  if (outcome === 'documentVerifyUrl') store.set({ showStatusView: true })
  if (outcome) return
  showAlert(translate('register.success.header'), translate('register.success_confirm_email', '', { email }), [
    { text: translate('forms.ok') },
  ])
}
