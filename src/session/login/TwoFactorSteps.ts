import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { refusalOf } from '@/core/errors'
import { apiService } from '@/net/apiService'
import { showAlert } from '@/ui/overlays/showAlert'
import type { Credentials } from './biometricStore'

/** The login modal's steps. */
export const AuthenticationSteps = {
  LOGIN: 'login',
  ENABLE_TWO_FA: 'enableTwoFa',
  REQUEST_OTP: 'requestOtp',
} as const

type Step = (typeof AuthenticationSteps)[keyof typeof AuthenticationSteps]

export const ProgressMessages = {
  EMPTY: '',
  DEFAULT: 'Click on SMS or Call to receive a OTP',
  SMS_SENT: 'An SMS has been sent with your OTP',
  SMS_SUCCESS: 'OTP sent successfully',
  SMS_FAIL: 'Failed to send OTP, please try again',
  CALL_SUCCESS: 'Call requested successfully',
  CALL_FAIL: 'Failed to initiate call, please try again',
  CALL_SENT: 'A call has been made with your OTP',
  VERIFYING: 'Verifying OTP...',
} as const

/** Refusals from the code service with this status actually mean success. */
const isAccepted = (error: unknown) => refusalOf(error).body.status === 200

/** The two-factor flow, from a login that needs a one-time code until the code is sent. */
export class TwoFactorSteps {
  twoFaStep: Step = AuthenticationSteps.LOGIN
  /** Shown above the code field. */
  progressMessage: string = ProgressMessages.DEFAULT
  requestingSms = false
  requestingCall = false
  enabling = false
  /** Incremented when the customer leaves the flow, so that late replies are ignored. */
  private visit = 0

  constructor(private credentials: () => Credentials) {
    makeAutoObservable<this, 'credentials' | 'visit'>(this, { credentials: false, visit: false }, { autoBind: true })
  }

  /** Goes to the code step if two-factor is enabled, else to the offer to enable it. */
  async begin(): Promise<void> {
    const { visit } = this
    const { username, password } = this.credentials()
    const hasCodes = await apiService.checkTwoFaStatus(username, password).catch(() => false)
    if (visit === this.visit)
      this.moveTo(hasCodes ? AuthenticationSteps.REQUEST_OTP : AuthenticationSteps.ENABLE_TWO_FA)
  }

  async enableTwoFa(): Promise<void> {
    if (this.enabling) return
    this.enabling = true
    const { visit } = this
    const { username, password } = this.credentials()
    const isEnabled = await apiService
      .enableAccountTwoFa(username, password)
      .then(({ status }) => status === 'SUCCESS', isAccepted)
    runInAction(() => (this.enabling = false))
    if (visit !== this.visit) return
    if (isEnabled) this.moveTo(AuthenticationSteps.REQUEST_OTP)
    else showAlert(Globals.translate('account.login.error'), Globals.translate('error.try_again'))
  }

  requestTwoFactorSms(): Promise<void> {
    return this.ask('SMS', 'requestingSms', apiService.requestTwoFactorSms)
  }

  requestTwoFactorCall(): Promise<void> {
    return this.ask('CALL', 'requestingCall', apiService.requestTwoFactorCall)
  }

  setProgress(message: string): void {
    this.progressMessage = message
  }

  resetAuthStep(): void {
    this.visit += 1
    this.moveTo(AuthenticationSteps.LOGIN)
  }

  private moveTo(step: Step): void {
    this.twoFaStep = step
  }

  /** Only a reply from the service confirms that a code was sent. */
  private async ask(
    channel: 'SMS' | 'CALL',
    isBusy: 'requestingSms' | 'requestingCall',
    request: typeof apiService.requestTwoFactorSms,
  ): Promise<void> {
    if (this[isBusy]) return
    this[isBusy] = true
    const { visit } = this
    const { username, password } = this.credentials()
    const failed = ProgressMessages[`${channel}_FAIL`]
    const outcome = await request(username, password).then(
      ({ status }) => (status === 'SUCCESS' ? ProgressMessages[`${channel}_SENT`] : failed),
      (error: unknown) =>
        isAccepted(error) ? ProgressMessages[`${channel}_SUCCESS`] : refusalOf(error).details || failed,
    )
    runInAction(() => (this[isBusy] = false))
    if (visit === this.visit) this.setProgress(outcome)
  }
}
