import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { getParamsFromDeepLink } from '@/base/webToAppRoute'
import { readStored } from '@/config/readStored'
import { core } from '@/core'
import { isDefiniteRefusal } from '@/core/errors'
import { session } from '@/core/session'
import type { ExternalValidation } from '@/net/replies/registration'
import { registrationApi } from '@/net/requests/registration'
import { devWarn } from '@/platform/devWarn'
import { openOutside } from '@/platform/links/openOutside'
import { storage } from '@/platform/storage'
import { hostOf } from '@/platform/url'
import { registrationStore } from '@/registration/store/registrationStore'
import { showAlert } from '@/ui/overlays/showAlert'
import { isVerifiedNow, refreshStatus } from './refreshStatus'

const { translate } = Globals

export const IdCheckMessagesTerms = {
  successMessage: 'registration.autodoc.post_redirect_success_msg',
  failureMessage: 'registration.autodoc.failure_message',
  failureInfo: 'registration.autodoc.failure_info',
  failureRequestIdMessage: 'registration.autodoc.failure_requestId_message',
  retrievalFailure: 'registration.autodoc.retrieval_failure',
} as const

// Stored, because the app may be restarted, or open in another tab, by the time the customer comes back.
const requestIdKey = 'autodocRequestId'
/** The account whose check page is open. Some checks name no request id beforehand. */
const pendingKey = 'idCheckPending'
/** As earlier releases have stored it. */
const anyOwner = 'true'
/** The id with which the customer has returned, until they have been told the result. */
const returnedKey = 'idCheckReturned'

const invalidData = 'error.registration.idcomply.idpv.data.invalid'
const warn = (error: unknown) => devWarn('The pending identity check was not stored', error)

export const showCheckError = (message = ''): void =>
  showAlert('Error', message || translate('registration.autodoc.unclear'), [{ text: translate('popup.ok') }])

/** Opens a provider's page in the browser. False for a URL that would send the customer's token unencrypted. */
export function openProviderPage(url: string): boolean {
  if (hostOf(url)) openOutside(url)
  return hostOf(url) !== undefined
}

/** The identity check on a provider's page, from opening it to its return link; and the flag of the KYC overlay. */
class IdCheckStore {
  isShowKycOverlay = false
  /** The overlay offers one retry for each run of the app. */
  idScanRetryCount = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  openKycOverlay(): void {
    this.isShowKycOverlay = true
  }

  onCloseKycOverlay(): void {
    this.isShowKycOverlay = false
  }

  /** The URL of the check page that a reply names. Keeps the check's request id. */
  async parseIdCheckFields(extraFields: ExternalValidation['extraFields'] = []): Promise<string> {
    let url = ''
    for (const { name, value } of extraFields) {
      if (name === 'autodocTokenId')
        url = Globals.Features('registration.idCheck.autodocUrl').replace('{tokenId}', encodeURIComponent(value))
      if (name === 'redirectUrl') url = value
      if (name === 'autodocRequestId' && value) await storage.setItem(requestIdKey, value).catch(warn)
    }
    return url
  }

  verifyIdCheck(url: string): void {
    core.analytics.track(core.analytics.actions.registerVerifyId)
    if (!openProviderPage(url)) return showCheckError()
    // An earlier customer may have returned from theirs, and never have logged in again.
    Promise.all([storage.removeItem(returnedKey), storage.setItem(pendingKey, session.accountId)]).catch(warn)
  }

  /** Anyone can send such a link, so the server is asked only about a check that this app started. */
  async verificationNavigate(link: string): Promise<void> {
    const { status, requestId, token } = getParamsFromDeepLink(link)
    const id = (status && requestId) || token
    if (!id) return
    try {
      // Not this app's check, or one whose result was told.
      if (!(await storage.getItem(pendingKey))) return
      await storage.setItem(returnedKey, id)
    } catch {
      return this.showIdCheckMessage(IdCheckMessagesTerms.retrievalFailure)
    }
    await this.tellResult()
  }

  /** For a customer who has returned from their check. They may have to log in first, and are told then. */
  async tellResult(): Promise<void> {
    const isCurrent = session.mark()
    const [owner = '', expectedId, id] = await Promise.all([pendingKey, requestIdKey, returnedKey].map(readStored))
    if (!session.isLoggedIn || !isCurrent() || !id || ![session.accountId, anyOwner].includes(owner)) return
    const { autodocIdCheck, idcomplyPhotoIdCheck } = registrationStore
    const isExpected = idcomplyPhotoIdCheck || (autodocIdCheck && (!expectedId || expectedId === id))
    // The pending check stays, as its own link may still come.
    if (!isExpected) {
      await storage.removeItem(returnedKey).catch(warn)
      return showOutcome(IdCheckMessagesTerms.failureRequestIdMessage)
    }

    const result = await verifyIdCheckDelayed(idcomplyPhotoIdCheck ? 'idcomplyToken' : 'autodocRequestId', id)
    if (!isCurrent()) return
    // Nothing is decided, so the check stays pending until the next login, and its link can be opened again.
    if (!result) return showCheckError()
    const { valid, errorCode = '' } = result
    if (valid) return this.showIdCheckMessage(IdCheckMessagesTerms.successMessage, true)
    const isKnown = errorCode !== invalidData && translate(errorCode) !== ''
    this.showIdCheckMessage(
      isKnown ? errorCode : IdCheckMessagesTerms.failureMessage,
      false,
      IdCheckMessagesTerms.failureInfo,
    )
  }

  /** Shows the check's result, and ends it. */
  showIdCheckMessage(key: string, isSuccess = false, extraKey = ''): void {
    showOutcome(key, isSuccess, extraKey)
    void this.forgetCheck()
  }

  async forgetCheck(): Promise<void> {
    await Promise.all([requestIdKey, pendingKey, returnedKey].map(storage.removeItem)).catch(warn)
  }
}

function showOutcome(key: string, isSuccess = false, extraKey = ''): void {
  const title = translate(isSuccess ? 'registration.autodoc.success_header' : 'registration.autodoc.failure_header')
  showAlert(title, `${translate(key)} ${translate(extraKey)}`.trim(), [{ text: 'OK' }])
}

/** Undefined when no answer came and the account is still unverified. */
async function verifyIdCheckDelayed(
  name: string,
  value: string,
): Promise<{ valid?: boolean; errorCode?: string } | undefined> {
  try {
    const { valid, errorFields } = await registrationApi.activateAccountByExternalValidations({
      fields: [{ name, value }],
    })
    void refreshStatus()
    return { valid, errorCode: errorFields?.[0]?.errorMessage }
  } catch (error) {
    if (isDefiniteRefusal(error)) return { valid: false }
    return (await isVerifiedNow()) ? { valid: true } : undefined
  }
}

export const idCheckStore = new IdCheckStore()
