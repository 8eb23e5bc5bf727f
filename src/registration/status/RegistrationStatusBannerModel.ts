import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { NoAnswerError } from '@/core/errors'
import { session } from '@/core/session'
import { paymentsApi } from '@/net/requests/payments'
import { registrationClassicApi } from '@/net/requests/registration'
import { registrationStore } from '@/registration/store/registrationStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { verifyIdentity } from '@/session/sessionHooks'
import { showAlert } from '@/ui/overlays/showAlert'

const { translate } = Globals

interface Action {
  buttonText: string
  onClick: () => unknown
  /** Nothing is missing but the first deposit. */
  greenStatus?: boolean
}

export class RegistrationStatusBannerModel {
  isResending = false
  private readonly limits = new Resource(() => paymentsApi.depositLimits(), {
    onValue: ({ firstDeposit = false }) => void (registrationProgress.firstDeposit = firstDeposit),
  })

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async fetch(): Promise<void> {
    await this.limits.loadOnce()
  }

  /** In the same order as `registrationProgress.registrationStatusText`. */
  get action(): Action {
    const open = () => registrationStore.open()
    if (registrationProgress.updateRegistration) return { buttonText: translate('word.update'), onClick: open }
    if (registrationProgress.incompleteRegStatus)
      return { buttonText: translate('registration.continue'), onClick: open }
    if (registrationProgress.unVerifiedEmailStatus)
      return { buttonText: translate('registration.resend_email'), onClick: this.resendEmail }
    if (registrationProgress.noKYCVerifiedStatus)
      return { buttonText: registrationProgress.verifyText, onClick: verifyIdentity }
    return {
      buttonText: translate('header.deposit'),
      onClick: () => Globals.navigate('DEPOSIT_VIEW'),
      greenStatus: true,
    }
  }

  get displayButton(): boolean {
    const { updateRegistration, awaitsSteps, unVerifiedEmailStatus, noKYCVerifiedStatus, noFirstDepositStatus } =
      registrationProgress
    return updateRegistration || awaitsSteps || unVerifiedEmailStatus || noKYCVerifiedStatus || noFirstDepositStatus
  }

  private async resendEmail(): Promise<void> {
    this.isResending = true
    const isCurrent = session.mark()
    const message = await registrationClassicApi.resendEmailConfirmationCodeAuthenticated().then(
      () => translate('registration.confirm_email.success'),
      (error: unknown) =>
        translate(
          error instanceof NoAnswerError
            ? 'details.list.link_not_sent'
            : 'error.registration.activation.email.not.sent',
        ),
    )
    runInAction(() => (this.isResending = false))
    if (isCurrent()) showAlert('Registration', message, [{ text: 'OK' }])
  }
}
