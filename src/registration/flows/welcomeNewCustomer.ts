// What follows a successful registration on the single page or in the stepper. It outlives the modal.
import { runInAction, when } from 'mobx'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import type { RegistrationOutcome } from '@/net/replies/registration'
import { idCheckStore } from '@/registration/identity/idCheckStore'
import { verifyNowStore } from '@/registration/identity/verifyNowStore'
import { exposedPerson } from '@/registration/store/registrationRequests'
import { registrationStore } from '@/registration/store/registrationStore'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'
import { showAlert } from '@/ui/overlays/showAlert'

const { Features, translate } = Globals

interface NewCustomer {
  username: string
  password: string
  name: string
}

type Outcome = Pick<RegistrationOutcome, 'extraFields' | 'warningFields'>

/** Let the modal close and the home page show first. */
const successDelay = 1000
const identityDelay = 2000

export async function welcomeNewCustomer(customer: NewCustomer, outcome: Outcome): Promise<void> {
  await lead(customer, outcome)
  registrationStore.set({ isWelcoming: false })
}

async function lead(customer: NewCustomer, outcome: Outcome): Promise<void> {
  const nextAction = outcome.extraFields?.find(
    ({ name, value }) => name === 'nextAction' && ['IDPV', 'KBA'].includes(value),
  )?.value
  const hasCheck = registrationStore.idCheck && nextAction
  if (!hasCheck) return showSuccess(customer, outcome)

  if (!accountStore.account) await (Features('login.twoFa') ? twoFactorLogin(customer) : logIn(customer))
  // The customer may have given up, and somebody else logged in.
  if (accountStore.account?.username.toLowerCase() !== customer.username.toLowerCase()) return
  if (nextAction === 'KBA')
    return offerCheck('registration.autodoc.questionnaire_offer', () => void verifyNowStore.parseValidation(outcome))
  const url = await idCheckStore.parseIdCheckFields(outcome.extraFields)
  offerCheck('registration.autodoc.pre_redirect_error', () => idCheckStore.verifyIdCheck(url))
}

export async function logIn({ username, password }: Omit<NewCustomer, 'name'>): Promise<void> {
  if (!accountStore.account) await loginStore.login(username, password, registrationStore.lastSecurityQuestions)
  if (accountStore.account) registrationStore.lastSecurityQuestions = undefined
}

/** Resolves once the customer has logged in with a code, or closed the login modal. */
async function twoFactorLogin({ username, password }: NewCustomer): Promise<void> {
  runInAction(() =>
    Object.assign(loginStore, { questions: registrationStore.lastSecurityQuestions, registerLogin: true }),
  )
  await loginStore.onTwoFactorAuth(username, password)
  loginStore.toggleLoginModal(true, undefined, false)
  await when(() => accountStore.isValidSession || !loginStore.showLoginModal)
  runInAction(() => (loginStore.registerLogin = false))
  registrationStore.lastSecurityQuestions = undefined
}

/** Resolves once the customer has read it and is logged in. */
function showSuccess(customer: NewCustomer, { warningFields }: Outcome): Promise<void> {
  const greeting = Features('registration.additionalSuccessMsg')
    ? `${translate('register.success_para1', '', { name: customer.name })}\n\n`
    : ''
  const text = translate(
    warningFields?.[0]?.errorType === exposedPerson ? exposedPerson : 'register.success_confirm_email',
  )
  return new Promise((resolve) => {
    const ok = { text: translate('forms.ok'), onPress: () => resolve(logIn(customer)) }
    session.after(successDelay, () => showAlert(translate('register.success.header'), greeting + text, [ok]))
  })
}

function offerCheck(messageKey: string, start: () => void): void {
  const buttons = [
    { text: translate('registration.autodoc.verify_later') },
    { text: translate('registration.autodoc.verify_button'), onPress: start },
  ]
  session.after(identityDelay, () =>
    showAlert(translate('header.overview.verify_account'), translate(messageKey), buttons),
  )
}
