import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { is } from '@/core/wire/checks'
import { requestCameraPermission } from '@/platform/cameraPermission'
import { refreshStatus } from '@/registration/identity/refreshStatus'
import { registrationStore } from '@/registration/store/registrationStore'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'

export const RegistrationStatus = {
  unknown: 'UNKNOWN',
  new: 'NEW',
  unverified: 'UNVERIFIED',
  emailSent: 'EMAIL_SENT',
  emailConfirmed: 'EMAIL_CONFIRMED',
  documentsUploaded: 'DOCUMENTS_UPLOADED',
  documentsRejected: 'DOCUMENTS_REJECTED',
  documentsApproved: 'DOCUMENTS_APPROVED',
  completed: 'COMPLETED',
  pendingVerification: 'PENDING_DOCV_RESULT',
} as const

const longestWait = 90_000

/** The document scan that ends a quick registration. The wait for its verdict goes on while the modal is closed. */
class RegistrationStatusStore {
  private timer: ReturnType<typeof setTimeout> | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'timer'>(this, { timer: false }, { autoBind: true })
  }

  get view(): 'success' | 'wait' | 'page' | 'failed' | 'pending' {
    const { registrationStep: step, registrationStatus: status, documentVerifyUrl } = registrationProgress
    if (step === 'FINISHED' && status === RegistrationStatus.completed) return 'success'
    if (registrationStore.showPrePendingView) return 'wait'
    if (status !== RegistrationStatus.unverified) return 'pending'
    if (step === 'FINISHED') return 'failed'
    return step === 'DOCV' && documentVerifyUrl ? 'page' : 'pending'
  }

  /** The provider ends its journey by sending the customer to our website. */
  onNavigation(url: string): 'load' | 'stop' {
    if (!domainStore.isWebsiteUrl(url)) {
      void requestCameraPermission()
      return 'load'
    }
    registrationProgress.firstDeposit = true
    registrationStore.showPrePendingView = true
    clearTimeout(this.timer)
    // The status comes first, or the page would flash up again until it is there.
    this.timer = setTimeout(() => void refreshStatus().then(this.endWait), longestWait)
    return 'stop'
  }

  /** The account stream's push. It is also sent for a confirmed e-mail address, which finishes no registration. */
  onStatusUpdate(update: unknown): void {
    if (!accountStore.isValidSession) return
    const { status } = (update ?? {}) as { status?: unknown }
    const isQuick = Globals.Features('registration.quickReg') || registrationProgress.registrationStep === 'DOCV'
    if (is.text(status) && isQuick) {
      const isVerdict = registrationStore.showPrePendingView || registrationProgress.registrationStatus !== status
      if (
        isVerdict &&
        registrationProgress.registrationStep === 'DOCV' &&
        status !== RegistrationStatus.pendingVerification
      )
        registrationProgress.registrationStep = 'FINISHED'
      registrationProgress.registrationStatus = status
      this.endWait()
    }
    void refreshStatus()
  }

  endWait(): void {
    clearTimeout(this.timer)
    registrationStore.showPrePendingView = false
  }
}

export const registrationStatusStore = new RegistrationStatusStore()
