import { makeAutoObservable, runInAction } from 'mobx'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { sessionState } from '@/base/sessionState'
import { within } from '@/base/within'
import { buildSettings } from '@/brand/buildSettings'
import { domainStore } from '@/config/domainStore'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { readStored } from '@/config/readStored'
import { core } from '@/core'
import { NoAnswerError, refusalOf } from '@/core/errors'
import { apiService } from '@/net/apiService'
import type { LoginRecord } from '@/net/replies/session'
import { segmentStore } from '@/net/segmentStore'
import { sportsbookApi } from '@/net/sportsbookApi'
import { devWarn } from '@/platform/devWarn'
import { vibrateError, vibrateSuccess } from '@/platform/input/vibration'
import { storage } from '@/platform/storage'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { fitToPlayStore } from '@/session/compliance/fitToPlayStore'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { loadSlipBonuses, type LogoutReason } from '@/session/sessionHooks'
import { showAlert } from '@/ui/overlays/showAlert'
import { biometricStore } from './biometricStore'
import { deviceIdHolder } from './deviceIdHolder'
import { logoutNotice, timeoutNotice } from './logoutNotice'
import { refusalNotice } from './refusalNotice'
import { storedSession } from './storedSession'
import { ProgressMessages, TwoFactorSteps } from './TwoFactorSteps'

export interface LoginDetails {
  username: string
  password: string
  twoFaToken: string
  /** The username of the last submit. */
  usernameSubmit: string
  /** Why the last submit was refused, for brands that show it under the fields. */
  error: string
}

/** The security questions that the server asks. Answers share their question's index. */
export interface SecurityQuestions {
  securityQuestion: string
  securityAnswer: string
  additionalQuestions: string[]
  additionalAnswers: string[]
}

/** Opens the hidden environment selector from the login form. Empty settings match nothing. */
export const EnvSelectorTrigger = {
  username: buildSettings.selectorUserName,
  password: buildSettings.selectorPassword,
}

const userNameKey = 'USERNAME'

/** Lets the login modal close before the next one opens. */
const afterLogin = 500
const afterTimeoutLogin = 1000
const afterLogout = 500
/** Between attempts to restore the session of a customer whom the server has not answered. */
const restoreInterval = 5000

/** A login waits no longer than this for the customer's own settings and bonuses. */
const longestWait = 2000

const emptyForm: LoginDetails = { username: '', password: '', twoFaToken: '', usernameSubmit: '', error: '' }
const doNothing = () => {}

/** Login, logout and the login modal's state. */
class LoginStore {
  showLoginModal = false
  showEnvSelectorLoginModal = false
  /** The safer-gambling video that some accounts have to see first. */
  videoModalVisible = false
  videoWatched = false
  form = { ...emptyForm }
  questions: SecurityQuestions | undefined = undefined
  /** The registration logs a new customer in, and has already answered the questions. */
  registerLogin = false
  /** A login is pending; blocks a second one. */
  inProgress = false
  /** The server has asked for a review of the account's details, which are locked otherwise. */
  accountDetailsUpdateRequired = false
  readonly twoFactor = new TwoFactorSteps(() => this.form)

  private hasSeenReview = false
  private nextRestore: ReturnType<typeof setTimeout> | undefined = undefined
  /** Runs once, after the next login. */
  private continuation = doNothing

  constructor() {
    makeAutoObservable<this, 'continuation' | 'hasSeenReview' | 'nextRestore'>(
      this,
      { twoFactor: false, continuation: false, hasSeenReview: false, nextRestore: false },
      { autoBind: true },
    )
  }

  // The login modal

  /**
   * A callback passed here replaces the pending one. Hiding the modal keeps it for a login by way of the registration or
   * a new password, and nothing else: the next person at the device may open it again.
   */
  toggleLoginModal(show: boolean, then?: () => void, loadStoredName = true): void {
    this.showLoginModal = show
    if (then) this.continuation = then
    if (!show) this.abandon()
    else if (loadStoredName) void this.fillUserName()
  }

  /** The customer closes the modal. A later login must not lead to what they wanted before. */
  dismiss(): void {
    this.toggleLoginModal(false, doNothing)
  }

  onLoginClick(): void {
    this.toggleLoginModal(true)
  }

  /** Uses biometry if the customer has enabled it, else opens the login modal. */
  async startLogin(): Promise<void> {
    if (biometricStore.canLogIn) await this.showAuthenticationDialog()
    else this.onLoginClick()
  }

  toggleEnvSelectorLoginModal(show: boolean): void {
    this.showEnvSelectorLoginModal = show
  }

  updateUser(field: 'username' | 'password' | 'twoFaToken', text: string): void {
    this.form[field] = text
    // Questions belong to the account that they were fetched for.
    const isOther = this.form.username !== this.form.usernameSubmit
    if (isOther && !this.registerLogin && !accountStore.isValidSession) this.questions = undefined
  }

  // Logging in

  /** Every failure is shown to the customer. */
  async login(username: string, password: string, security = this.questions, twoFaToken = ''): Promise<void> {
    const failure = await this.attempt(username, password, security, twoFaToken)
    if (failure) await this.showRefusal(failure.error, username, password)
  }

  /** Shows no refusal. Resolves with whether there is such an account, which may still ask for a one-time code. */
  async tryLogin(username: string, password: string, security?: SecurityQuestions): Promise<boolean> {
    const failure = await this.attempt(username, password, security)
    if (failure) this.abandon()
    return accountStore.isValidSession || refusalOf(failure?.error).code === 'INVALID_AUTH_TOKEN'
  }

  /** Falls back to the login modal when recognition fails or the stored credentials are outdated. */
  async showAuthenticationDialog(): Promise<void> {
    const credentials = await biometricStore.getCredentials()
    if (!credentials) {
      vibrateError()
      this.toggleLoginModal(true)
      return
    }
    vibrateSuccess()
    const { username, password } = credentials
    const failure = await this.attempt(username, password)
    if (!failure) return
    if (refusalOf(failure.error).code) void biometricStore.markRefused()
    this.toggleLoginModal(true)
    await this.showRefusal(failure.error, username, password)
  }

  /** Logs in with the credentials saved before a jurisdiction restart. */
  async restoreLogin(): Promise<void> {
    const user = await jurisdictionStore.getStoredUser()
    if (!user) return
    this.toggleLoginModal(true)
    await this.login(user.username, user.password)
  }

  /** Restores the stored session, if there is one. Until the server answers, a logged-out customer is not given up. */
  async validateSession(): Promise<void> {
    if (this.inProgress) return
    clearTimeout(this.nextRestore)
    const restore = () => accountStore.restore(() => !this.inProgress)
    let login: LoginRecord | undefined
    try {
      login = await restore().catch((error: unknown) => {
        if (error instanceof NoAnswerError) return restore()
        throw error
      })
    } catch (error) {
      devWarn('The session could not be restored', refusalOf(error).code)
      if (accountStore.account) return
      if (error instanceof NoAnswerError) this.nextRestore = setTimeout(this.validateSession, restoreInterval)
      // The start has asked for the settings of this customer, who is a visitor now.
      else void segmentStore.fetchOnce()
    }
    if (!login) return
    // A slow restore: the customer has been asked to log in meanwhile.
    if (this.showLoginModal) {
      this.toggleLoginModal(false)
      this.runContinuation()
    }
    if (login.rgVideo) this.showVideo()
    if (!Globals.Features('login.twoStepLogin')) return
    void fitToPlayStore.askAgain()
    if (!this.hasSeenReview) this.askForReview(login)
  }

  /** Fetches the account's security questions. False when it has none or the request fails. */
  async fetchSecurityQuestions(): Promise<boolean> {
    const username = accountStore.account?.username ?? this.form.username
    const reply = await apiService.checkSecurity(username).catch(() => undefined)
    if (reply?.code !== 'SUCCESS' || !reply.securityQuestion) return false
    const { securityQuestion, additionalSecurityQuestions: additionalQuestions = [] } = reply
    runInAction(() => {
      this.questions = {
        securityQuestion,
        securityAnswer: '',
        additionalQuestions,
        additionalAnswers: additionalQuestions.map(() => ''),
      }
    })
    return true
  }

  /** Starts the two-factor flow, for these credentials or the form's. */
  async onTwoFactorAuth(username?: string, password?: string): Promise<void> {
    if (username && password) Object.assign(this.form, { username, password })
    await this.twoFactor.begin()
  }

  // Logging out

  onLogout(): void {
    const title = Globals.translate('header.user_menu.logout')
    showAlert(title, Globals.translate('ostrel.admin_panel.logout_confirm'), [
      { text: Globals.translate('popup.cancel') },
      { text: title, onPress: () => this.logout() },
    ])
  }

  /**
   * Clears the customer from this device at once, whether or not the server can be reached. If they did not end the
   * session themselves, the next login says so, and leads them back to their page.
   */
  logout(reason: LogoutReason = 'customer'): void {
    if (!accountStore.account) return
    const { accountId } = sessionState
    const { visit } = appStore
    // Before the account is cleared: the request reads the token when it is created.
    sportsbookApi.logout().catch((error: unknown) => devWarn('The logout request failed', refusalOf(error).code))
    void accountStore.removeAccountDetails()
    void this.storeUserName('')
    if (reason !== 'customer' && reason !== 'suspended') {
      this.form.error = Globals.translate('login.session_ended')
      // Listeners of the logout may have set one.
      const { continuation } = this
      this.continuation = () => {
        if (sessionState.accountId !== accountId) return
        appStore.reopen(visit)
        continuation()
      }
    }
    if (reason === 'sessionLimit') this.toggleLoginModal(true)
    if (reason === 'suspended') logoutNotice(reason, this.startLogin)
    else sessionState.after(afterLogout, () => logoutNotice(reason, this.startLogin))
  }

  onTimeoutAccount(): void {
    timeoutNotice(accountStore.accountTimeoutPeriod)
  }

  /** Runs when the session has ended, for any reason. */
  forget(): void {
    this.abandon()
    this.videoModalVisible = false
    this.accountDetailsUpdateRequired = false
  }

  async storeUserName(name: string): Promise<void> {
    try {
      await storage.setItem(userNameKey, name)
    } catch (error) {
      devWarn('The user name is not remembered', error)
    }
  }

  private async fillUserName(): Promise<void> {
    const name = await readStored(userNameKey)
    if (this.showLoginModal && !this.form.username) runInAction(() => (this.form.username = name))
  }

  /** Drops what was typed. A login on its way belongs to that form, and is dropped too. */
  private abandon(): void {
    this.form = { ...emptyForm }
    this.questions = undefined
    this.inProgress = false
    this.twoFactor.resetAuthStep()
  }

  /** One complete login attempt. Resolves to its error, if any. */
  private async attempt(
    username: string,
    password: string,
    security?: SecurityQuestions,
    twoFaToken = '',
  ): Promise<{ error: unknown } | undefined> {
    if (this.inProgress) return undefined
    this.inProgress = true
    const { form } = this
    const isWanted = () => form === this.form
    // Credentials from elsewhere are copied to the form: any questions and codes that follow belong to them.
    Object.assign(this.form, { username, password, usernameSubmit: username, error: '' })
    try {
      if (await this.movesElsewhere(username, password)) return undefined
      void jurisdictionStore.forceCurrentLocation()
      void this.storeUserName(username)
      if (this.unlocksSelector(username, password)) return undefined

      const answers = security ? JSON.stringify({ Security: security }) : ''
      const { deviceId } = deviceIdHolder
      const { Login: login } = await sportsbookApi.login(username, password, answers, twoFaToken, deviceId, undefined)
      // Stored first, so that a reload restores whoever is shown as logged in.
      if (isWanted()) await storedSession.write(login.sessionToken)
      // The settings decide on the header, and on what a login asks. What is late comes with `onLogin`.
      let showBonuses = doNothing
      if (isWanted())
        await within(
          longestWait,
          Promise.allSettled([
            segmentStore.fetch(login.sessionToken),
            loadSlipBonuses(login.sessionToken).then((show) => (showBonuses = show)),
          ]),
        )
      if (isWanted()) {
        this.accept(login, { username, password })
        showBonuses()
      } else this.discard(login.sessionToken)
      return undefined
    } catch (error) {
      return isWanted() ? { error } : undefined
    } finally {
      if (isWanted()) runInAction(() => (this.inProgress = false))
    }
  }

  private discard(token: string): void {
    void storedSession.clear(token)
    void segmentStore.fetchOnce()
    apiService.logout(token).catch((error: unknown) => devWarn('The logout request failed', refusalOf(error).code))
  }

  /** Usernames with certain prefixes belong to another jurisdiction, which needs a restart. */
  private async movesElsewhere(username: string, password: string): Promise<boolean> {
    const prefix = Globals.Features('forceAppleState.prefix')
    const state = Globals.Features('forceAppleState.state')
    if (!prefix || !state || !username.startsWith(prefix) || jurisdictionStore.location === state) return false
    await jurisdictionStore.forceLocation(state, true, username, password)
    return true
  }

  private unlocksSelector(username: string, password: string): boolean {
    const { username: name, password: word } = EnvSelectorTrigger
    if (!name || !word || username !== name || password !== word) return false
    runInAction(() => (domainStore.envSelectorBlocked = false))
    showAlert('Env Selector Enabled!', '', [{ text: 'Cancel' }])
    if (appStatusStore.isEnvSelectorTriggered) appStatusStore.setEnvSelectorState(false)
    this.runContinuation()
    return true
  }

  /** The login has succeeded. Nothing after this can undo it: each step fails independently. */
  private accept(login: LoginRecord, credentials: { username: string; password: string }): void {
    const everythingLoaded = accountStore.setAccountDetails(login)
    const isCurrent = sessionState.mark()
    this.showLoginModal = false
    this.abandon()
    this.form.username = credentials.username
    this.twoFactor.setProgress(ProgressMessages.EMPTY)
    if (login.rgVideo) this.showVideo()

    biometricStore.offer(credentials).catch((error: unknown) => devWarn('No offer of a biometric login', error))
    sessionState.after(afterLogin, () => {
      core.analytics.track(core.analytics.actions.loginSuccess)
      if (Globals.Features('geocomply.enabled')) void geoComplyStore.callCheck('LOGGED_IN')
      this.runContinuation()
      // Whether the registration is already asking for details is known only after it has loaded.
      void everythingLoaded.then(() => isCurrent() && this.askForReview(login))
    })
    sessionState.after(afterTimeoutLogin, () => {
      if (accountStore.onTimeout && Globals.Features('account.showTimeoutPopUp')) this.onTimeoutAccount()
    })
  }

  private runContinuation(): void {
    const { continuation } = this
    this.continuation = doNothing
    continuation()
  }

  private showVideo(): void {
    this.videoModalVisible = true
  }

  /** The server wants the customer to review their details. */
  private askForReview(login: LoginRecord): void {
    if (!login.triggerPopUpForAccountDetailsUpdate || registrationProgress.updateRegistration) return
    this.accountDetailsUpdateRequired = true
    this.hasSeenReview = false
    const customerName = Globals.Features('customerName')
    showAlert('Update\n', Globals.translate('login.update_account_details', '', { customerName }), [
      { text: 'Ok', onPress: this.openReview },
    ])
  }

  private openReview(): void {
    this.hasSeenReview = true
    Globals.navigate('ACCOUNT_DETAILS', { updateModal: true })
  }

  /** Some refusals ask for more input; all others are shown. */
  private async showRefusal(error: unknown, username: string, password: string): Promise<void> {
    const { value } = refusalOf(error)
    const isWrongCode = value.includes('2FA Authentication Failure') && this.form.twoFaToken !== ''
    this.twoFactor.setProgress(ProgressMessages.DEFAULT)

    if (value === 'Strong authentication enabled' && (await this.fetchSecurityQuestions())) return
    if (isWrongCode) {
      const message = Globals.translate('twoFactorPopup.invalid_code', value)
      showAlert('Login Error', message, [{ text: 'Ok', onPress: () => void this.onTwoFactorAuth(username, password) }])
    } else if (value.includes('Account token is required') || value.includes('2FA Authentication Failure')) {
      await this.onTwoFactorAuth(username, password)
    } else if (/suspended/i.test(value) && Globals.Features('login.showErrorMessageUnderInput')) {
      runInAction(() => (this.form.error = value))
    } else {
      const { title, message, keepsForm } = refusalNotice(error)
      showAlert(title, message, [{ text: 'OK', onPress: keepsForm ? undefined : this.clearForm }])
    }
  }

  private clearForm(): void {
    this.form = { ...emptyForm, username: this.form.username }
    this.questions = undefined
  }
}

export const loginStore = new LoginStore()
