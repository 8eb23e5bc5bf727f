// All that the test of whole sessions does with the app, in one place. Each simulated tab loads its own copy of it, and
// with it of every module that it imports.
import '@/test/installBrand'
import { reaction } from 'mobx'
import { appStateChanged } from '@/app/boot/appState'
import { appStore, openLogin } from '@/base/appStore'
import { connectivityStore } from '@/base/connectivityStore'
import { Globals } from '@/base/Globals'
import { onBooted, onFrameMounted } from '@/base/lifecycle'
import { openRegistration } from '@/base/webToAppRoute'
import { buildSettings } from '@/brand/buildSettings'
import { enUs } from '@/brand/translations/enUs'
import { skinRegistry } from '@/config/skinRegistry'
import { core } from '@/core'
import { options } from '@/core/options'
import { session } from '@/core/session'
import type { FormStore } from '@/forms/FormStore'
import { localeStore } from '@/i18n/localeStore'
import { paymentsApi } from '@/net/requests/payments'
import { segmentStore } from '@/net/segmentStore'
import { MultiStepRegistrationModel } from '@/registration/flows/quick/MultiStepRegistrationModel'
import { RegistrationModel } from '@/registration/flows/RegistrationModel'
import { start as startRegistration } from '@/registration/start'
import { registrationStore, type FormValues } from '@/registration/store/registrationStore'
import { accountStore } from '@/session/account/accountStore'
import { biometricStore } from '@/session/login/biometricStore'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { LoginModalModel } from '@/session/login/LoginModalModel'
import { loginStore } from '@/session/login/loginStore'
import { PasswordResetPM } from '@/session/login/PasswordResetPM'
import { startLowerFeatures } from '@/test/startLowerFeatures'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { showAlert } from '@/ui/overlays/showAlert'

/** Those that the app loads at a login. Its `import()` would then find the test's copies of them. */
export const lateModules: Record<string, object> = {
  BetPlacer: jest.requireActual('@/core/betslip/BetPlacer'),
  bonuses: jest.requireActual('@/net/requests/bonuses'),
}

/** The name in the header; empty for a visitor. */
export const shownCustomer = () => accountStore.account?.username ?? ''

export const whenCustomerChanges = (report: (name: string) => void) => reaction(shownCustomer, report)

/** What the boot does for the session. */
export async function open(domain: string): Promise<void> {
  buildSettings.sandbox = options.domain = domain
  Object.assign(skinRegistry.translations, { enUs })
  startLowerFeatures()
  startRegistration()
  connectivityStore.watch()
  await localeStore.init(true)
  const token = await expectedCustomer.look()
  await segmentStore.fetch(token).catch(() => segmentStore.fetch().catch(() => {}))
  Globals.install({
    codes: segmentStore,
    texts: (key, params) => localeStore.translate(key, params),
    language: 'en-us',
    oddsType: 'MONEYLINE',
  })
  localeStore.localeToCountry('en-us')
  core.accountWS.followSession()
  appStore.navRef.current = { show: () => {} }
  void onBooted.run()
  void onFrameMounted.run()
}

export const leave = () => void appStateChanged('background')
export const comeBack = () => void appStateChanged('active')

// The login

const modal = new LoginModalModel()

export const login = {
  get isOpen() {
    return loginStore.showLoginModal
  },
  get isWaiting() {
    return loginStore.inProgress
  },
  get asksForCode() {
    return loginStore.showLoginModal && loginStore.twoFactor.twoFaStep === 'requestOtp'
  },
  /** A press on something that needs a login. */
  openFor: (action: () => void) => openLogin(action),
  start: () => void loginStore.startLogin(),
  submit(username: string, password: string) {
    loginStore.updateUser('username', username)
    loginStore.updateUser('password', password)
    modal.submit()
  },
  requestCode: () => void loginStore.twoFactor.requestTwoFactorSms(),
  submitCode(code: string) {
    loginStore.updateUser('twoFaToken', code)
    modal.submitCode()
  },
  close: modal.closeModal,
  openHelpline: modal.openResponsibleGaming,
  openRegistration: modal.register,
  openPasswordReset: modal.resetPassword,
}

/** Somebody is logging in, registering or asking for a new password. A login form that only stands open doesn't count. */
export const isEntering = () =>
  loginStore.isEntering ||
  biometricStore.isPrompting ||
  registration.isOpen ||
  registration.isWaiting ||
  newPassword.isOpen

export const logOut = () => loginStore.logout()

// The registration

let stepper: RegistrationModel | undefined
let quickSteps: MultiStepRegistrationModel | undefined

function fillForm(form: FormStore, values: FormValues): void {
  for (const [name, value] of Object.entries(values)) form.registerField(name, value)
  registrationStore.setFields(values)
}

export const registration = {
  get isOpen() {
    return registrationStore.showRegisteration
  },
  get isWaiting() {
    return registrationStore.isWelcoming || (stepper?.isBusy ?? quickSteps?.loading ?? false)
  },
  open(isQuick: boolean, values: FormValues) {
    if (!registrationStore.showRegisteration) openRegistration()
    stepper = quickSteps = undefined
    if (isQuick) {
      quickSteps = new MultiStepRegistrationModel()
      const shown = quickSteps.steps.flatMap(({ fields }) => fields.map(({ name }) => [name, '']))
      fillForm(quickSteps.formStore, { ...Object.fromEntries(shown), ...values })
    } else {
      fillForm(registrationStore.formStore, values)
      registrationStore.currentStep = 6
      stepper = new RegistrationModel()
    }
  },
  submit: () => void (stepper ? stepper.onSubmitStepper() : quickSteps?.onSubmit()),
  close: () => registrationStore.abandon(),
}

// A new password

export const newPassword = {
  get isOpen() {
    return appStore.route === 'PASSWORD_RESET'
  },
  request(username: string) {
    appStore.navigate('PASSWORD_RESET')
    const page = new PasswordResetPM({ params: {} })
    page.formStore.registerField('username', username)
    void page.onSubmit()
  },
  close: () => appStore.goBack(),
}

// What any feature does for the customer

export const ask = (question: string, onYes: () => void) =>
  showAlert(question, '', [{ text: 'No' }, { text: 'Yes', onPress: onYes }])

export const later = (delay: number, action: () => void) => session.after(delay, action)

export const deposit = (requestId: string) => paymentsApi.deposit(requestId, 'SKRILL', '20.00').catch(() => undefined)

/** The alert on top, as the customer sees it. */
export const alert = {
  get text() {
    return alertQueue.current && `${alertQueue.current.title}: ${alertQueue.current.message}`
  },
  get buttons() {
    return alertQueue.current?.buttons.map(({ text }) => text) ?? []
  },
  press: (name: string) => alertQueue.answer(alertQueue.current?.buttons.find(({ text }) => text === name)),
}
