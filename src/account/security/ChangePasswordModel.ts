import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showError, showSuccess } from '@/account/shared/alerts'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import { FormStore, type SecurityAnswer, type ValidationOptions } from '@/forms/FormStore'
import { changePassword, checkSecurity, type Failure } from '@/registration/store/registrationRequests'
import { accountStore } from '@/session/account/accountStore'
import { biometricStore } from '@/session/login/biometricStore'
import { loginStore } from '@/session/login/loginStore'
import { HALF_SECOND } from '@/ui/format/durations'

const username = () => accountStore.account?.username ?? ''

const kindOf = ({ code, errType, value }: Failure) => (value.includes('blocked') ? 'BLOCKED' : code || errType)

function failureText(failure: Failure): string {
  const kind = kindOf(failure)
  if (kind === 'ACCOUNT_SUSPENDED') return Globals.translate('account.status.suspended')
  if (kind === 'BLOCKED') return Globals.translate('login.password.account_locked_mobile')
  if (kind === 'INVALID_CREDENTIALS') return Globals.translate('change_password.wrong_old_password')
  const unconfirmed = failure.isUnanswered && Globals.translate('change_password.unconfirmed')
  // Some servers give each refusal a 5xx, and the reason is what the customer has to mend.
  return [failure.value, unconfirmed].filter(Boolean).join('\n')
}

export class ChangePasswordModel {
  readonly formStore = new FormStore()
  /** The account's security questions, unanswered. Empty when it has none, or when they could not be loaded. */
  securityQuestionsAnswers: readonly SecurityAnswer[] = []
  isButtonDisabled = false

  readonly validations: Record<string, ValidationOptions> = {
    // It may date from before today's pattern.
    oldPassword: { required: true, error: { required: Globals.translate('change_password.old_password.required') } },
    newPassword: {
      required: true,
      password: true,
      beingCompared: 'confirmPassword',
      rule: [
        { methodName: 'usernameValidation', method: (value: string) => value !== username() },
        {
          methodName: 'oldPasswordValidation',
          method: (value: string) => value !== this.formStore.textOf('oldPassword'),
        },
      ],
      error: {
        required: Globals.translate('change_password.new_password.required'),
        valid: Globals.translate('change_password.new_password.error'),
        usernameValidation: Globals.translate('register.password.error.match_username'),
        oldPasswordValidation: Globals.translate('register.password.error.matches_old'),
      },
    },
    confirmPassword: {
      required: true,
      compareTo: 'newPassword',
      error: {
        required: Globals.translate('change_password.confirm.required'),
        compare: Globals.translate('change_password.not_matching'),
      },
    },
    security: { required: true, error: { required: Globals.translate('register.securityA.error') } },
  }

  constructor() {
    makeAutoObservable(this, { securityQuestionsAnswers: observableRef, validations: false }, { autoBind: true })
  }

  async fetch(): Promise<void> {
    const { code, securityQuestions } = await checkSecurity(username())
    if (code !== 'SUCCESS' || !securityQuestions) return
    runInAction(() => (this.securityQuestionsAnswers = securityQuestions.map((question) => ({ question, answer: '' }))))
  }

  async changePassword(): Promise<void> {
    if (this.isButtonDisabled) return
    this.isButtonDisabled = true
    const isCurrent = session.mark()
    const { security } = this.formStore.getFormValues
    const { status, Error: failure } = await changePassword({
      username: username(),
      oldPassword: this.formStore.textOf('oldPassword'),
      newPassword: this.formStore.textOf('newPassword'),
      security: Array.isArray(security) ? security : [],
    })
    runInAction(() => (this.isButtonDisabled = false))
    if (!isCurrent()) return
    if (status === 'SUCCESS') {
      void biometricStore.replacePassword(this.formStore.textOf('newPassword'))
      appStore.popTo('ACCOUNT_OVERVIEW')
      session.after(HALF_SECOND, () => showSuccess(Globals.translate('change_password.submit.successful')))
      return
    }
    const kind = failure && kindOf(failure)
    if (kind === 'ACCOUNT_SUSPENDED') loginStore.logout()
    if (kind === 'INVALID_CREDENTIALS')
      this.formStore.addApiErrors([{ name: 'oldPassword', errorType: 'change_password.wrong_old_password' }])
    showError(failure && failureText(failure))
  }
}
