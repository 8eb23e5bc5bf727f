import { makeAutoObservable, runInAction, when } from 'mobx'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { announceLogout, onLink, onLogin, opensPage } from '@/base/lifecycle'
import { buildSettings } from '@/brand/buildSettings'
import { domainStore } from '@/config/domainStore'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { readStored } from '@/config/readStored'
import { writeStored } from '@/config/writeStored'
import { core } from '@/core'
import { isDefiniteRefusal, NoAnswerError, refusalOf } from '@/core/errors'
import { session, type Account, type EndReason } from '@/core/session'
import { within } from '@/core/within'
import { apiService } from '@/net/apiService'
import { segmentStore } from '@/net/segmentStore'
import { sportsbookApi } from '@/net/sportsbookApi'
import { vibrateError, vibrateSuccess } from '@/platform/input/vibration'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { fitToPlayStore } from '@/session/compliance/fitToPlayStore'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { loadSlipBonuses } from '@/session/sessionHooks'
import { showAlert } from '@/ui/overlays/showAlert'
import { biometricStore } from './biometricStore'
import { deviceIdHolder } from './deviceIdHolder'
import { logoutNotice, timeoutNotice } from './logoutNotice'
import { refusalNotice } from './refusalNotice'
import { ProgressMessages, TwoFactorSteps } from './TwoFactorSteps'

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

/** A login waits no longer than this for the customer's own settings and bonuses. */
const longestWait = 2000

/** These refusals are for the credentials, not for the account or the moment. */
const outdated = ['INVALID_CREDENTIALS', 'UNKNOWN_USERNAME', 'MIGRATED_USER_NEEDS_PASSWORD_CHANGE']

const emptyForm = {
  username: '',
  /** The username that the form has offered by itself. */
  offeredName: '',
  password: '',
  twoFaToken: '',
  /** The username of the last submit. */
  usernameSubmit: '',
  /** Why the last submit was refused, for brands that show it under the fields. */
  error: '',
}
const doNothing = () => {}

const sendLogin = (username: string, password: string, security?: SecurityQuestions, twoFaToken = '') =>
  sportsbookApi.login(
    username,
    password,
    security ? JSON.stringify({ Security: security }) : '',
    twoFaToken,
    deviceIdHolder.deviceId,
    undefined,
  )

const asksForCode = (refusal: string) =>
  refusal.includes('Account token is required') || refusal.includes('2FA Authentication Failure')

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

  /** Runs once, after the next login. */
  private continuation = doNothing

  constructor() {
    makeAutoObservable<this, 'continuation'>(this, { twoFactor: false, continuation: false }, { autoBind: true })
  }

  /** Somebody has begun to log in. A form that only stands open gives way to a stored session that returns late. */
  get isEntering(): boolean {
    const { username, offeredName, password } = this.form
    return this.inProgress || (this.showLoginModal && (password !== '' || username !== offeredName))
  }

  /** The login has to be followed by an answer, which nothing may cover or go before. */
  private get asksFirst(): boolean {
    return accountStore.showTandCmodal || this.videoModalVisible || fitToPlayStore.isModalVisible
  }

  // The login modal

  /**
   * `then` runs after the login, and is forgotten when the modal closes without one: the next person at the device may
   * open it again.
   */
  toggleLoginModal(show: boolean, then?: () => void, loadStoredName = true): void {
    this.showLoginModal = show
    if (then || !show) this.continuation = then ?? doNothing
    if (!show) this.abandon()
    else if (loadStoredName) void this.fillUserName()
  }

  /** Closes the modal for a step that leads to a login as well: a registration, or a new password. */
  interrupt(): void {
    this.toggleLoginModal(false, this.continuation)
  }

  /**
   * The customer has left that step without a login, or goes on as a visitor: what they had wanted is not for the next
   * person at the device.
   */
  giveUp(): void {
    if (!session.isLoggedIn && !this.showLoginModal && !this.inProgress) this.toggleLoginModal(false)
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

  /** Every failure is shown to the customer, who can try again in the modal wherever the login came from. */
  async login(username: string, password: string, security = this.questions, twoFaToken = ''): Promise<void> {
    const failure = await this.attempt(username, password, security, twoFaToken)
    if (!failure) return
    this.toggleLoginModal(true, undefined, false)
    await this.showRefusal(failure.error, username, password)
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
    if (outdated.includes(refusalOf(failure.error).code)) void biometricStore.markOutdated()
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

  /**
   * The account that these credentials open, be it with a code. Nobody is logged in. A wrong password counts as one at the
   * server, so ask only where the account is most likely the customer's own.
   */
  async findAccount(
    username: string,
    password: string,
    security?: SecurityQuestions,
  ): Promise<{ registrationStatus?: string } | undefined> {
    try {
      const { Login: login } = await sendLogin(username, password, security)
      const isWanted = () => false
      // Ends the server's session.
      await session.begin(login, isWanted, async () => {})
      return login
    } catch (error) {
      if (error instanceof NoAnswerError) throw error
      return asksForCode(refusalOf(error).value) ? {} : undefined
    }
  }

  /** Fetches the account's security questions. False when it has none or the request fails. */
  fetchSecurityQuestions(): Promise<boolean> {
    return this.loadSecurityQuestions().catch(() => false)
  }

  /** The same, but rejects without an answer. */
  async loadSecurityQuestions(): Promise<boolean> {
    const { form } = this
    const reply = await apiService.checkSecurity(session.username || form.username).catch((error: unknown) => {
      if (!isDefiniteRefusal(error)) throw error
      return undefined
    })
    // A login and a logout replace the form too.
    if (form !== this.form) return false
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

  logout(): void {
    void session.end()
  }

  /** The session has ended. If the customer did not end it, the next login says so, and leads them back to their page. */
  followEnd(reason: EndReason, accountId: string): void {
    const { visit } = appStore
    const notice = logoutNotice(reason, this.startLogin)
    announceLogout()
    // Listeners of the logout may have set one.
    const { continuation } = this
    this.continuation = doNothing
    // Open modals hold what the customer has typed and chosen.
    void onLink.run()
    void this.storeUserName('')
    if (reason !== 'customer' && reason !== 'suspended') {
      this.form.error = Globals.translate(reason === 'sessionLimit' ? 'login.session_limit' : 'login.session_ended')
      this.continuation = () => {
        if (session.accountId !== accountId) return
        appStore.reopen(visit)
        continuation()
      }
    }
    if (reason === 'sessionLimit' || reason === 'expired') this.toggleLoginModal(true)
    if (!notice) return
    if (reason === 'suspended') notice()
    else session.after(afterLogout, notice)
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
    await writeStored(userNameKey, name)
  }

  private async fillUserName(): Promise<void> {
    const name = await readStored(userNameKey)
    if (this.showLoginModal && !this.form.username)
      runInAction(() => Object.assign(this.form, { username: name, offeredName: name }))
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

      const { Login: login } = await sendLogin(username, password, security, twoFaToken)
      // The settings decide on the header, and on what a login asks. What is late comes with `onLogin`.
      let showBonuses = doNothing
      const prepare = () =>
        within(
          longestWait,
          Promise.allSettled([
            segmentStore.fetch(login.sessionToken),
            loadSlipBonuses(login.sessionToken).then((show) => (showBonuses = show)),
          ]),
        )
      if (await session.begin(login, isWanted, prepare)) {
        void biometricStore.offer({ username, password })
        showBonuses()
      } else void segmentStore.fetchOnce()
      return undefined
    } catch (error) {
      return isWanted() ? { error } : undefined
    } finally {
      if (isWanted()) runInAction(() => (this.inProgress = false))
    }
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

  /** The session has begun. Nothing after this can undo it: each step fails independently. */
  followBegin({ restored }: { restored: boolean }): void {
    const account = session.account!
    registrationProgress.takeLogin(account)
    const everythingLoaded = onLogin.run({ restored })
    if (account.rgVideo) this.videoModalVisible = true
    // A session that returns late leads on as well, where the customer has been asked to log in meanwhile.
    if (restored && !this.showLoginModal) this.continuation = doNothing
    const isCurrent = session.mark()
    this.showLoginModal = false
    this.abandon()
    this.form.username = account.username
    this.twoFactor.setProgress(ProgressMessages.EMPTY)
    appStore.leaveVisitorPage()
    session.after(afterLogin, () =>
      when(
        () => !isCurrent() || !this.asksFirst,
        () => isCurrent() && this.runContinuation(),
      ),
    )
    if (restored) {
      void geoComplyStore.callCheck('RECOVERY')
      if (Globals.Features('login.twoStepLogin')) this.askForReview(account)
      return
    }
    session.after(afterLogin, () => {
      core.analytics.track(core.analytics.actions.loginSuccess)
      if (Globals.Features('geocomply.enabled')) void geoComplyStore.callCheck('LOGGED_IN')
      // Whether the registration is already asking for details is known only after it has loaded.
      void everythingLoaded.then(() => isCurrent() && this.askForReview(account))
    })
    session.after(afterTimeoutLogin, () => {
      if (accountStore.onTimeout && Globals.Features('account.showTimeoutPopUp')) this.onTimeoutAccount()
    })
  }

  private runContinuation(): void {
    const { continuation } = this
    this.continuation = doNothing
    continuation()
  }

  /** The server wants the customer to review their details. */
  private askForReview(account: Account): void {
    if (!account.triggerPopUpForAccountDetailsUpdate || registrationProgress.updateRegistration) return
    this.accountDetailsUpdateRequired = true
    const customerName = Globals.Features('customerName') || Globals.Features('footerNameDisplay')
    showAlert('Update\n', Globals.translate('login.update_account_details', '', { customerName }), [
      { text: 'Ok', onPress: opensPage(() => Globals.navigate('ACCOUNT_DETAILS', { updateModal: true })) },
    ])
  }

  /** Some refusals ask for more input; all others are shown. */
  private async showRefusal(error: unknown, username: string, password: string): Promise<void> {
    const { value } = refusalOf(error)
    const isWrongCode = value.includes('2FA Authentication Failure') && this.form.twoFaToken !== ''
    this.twoFactor.setProgress(ProgressMessages.DEFAULT)

    if (value === 'Strong authentication enabled') {
      const { form } = this
      const hasQuestions = await this.fetchSecurityQuestions()
      // The customer may have given up meanwhile.
      if (!hasQuestions && form === this.form)
        showAlert(Globals.translate('account.login.error'), Globals.translate('error.try_again'), [{ text: 'OK' }])
    } else if (isWrongCode) {
      const message = Globals.translate('twoFactorPopup.invalid_code', value)
      showAlert('Login Error', message, [{ text: 'Ok', onPress: () => void this.onTwoFactorAuth(username, password) }])
    } else if (asksForCode(value)) {
      await this.onTwoFactorAuth(username, password)
    } else if (/suspended/i.test(value) && Globals.Features('login.showErrorMessageUnderInput')) {
      runInAction(() => (this.form.error = value))
    } else {
      const { title, message, keepsForm } = refusalNotice(error)
      showAlert(title, message, [{ text: 'OK', onPress: keepsForm ? undefined : this.clearForm }])
    }
  }

  private clearForm(): void {
    const { username } = this.form
    this.abandon()
    this.form.username = username
  }
}

export const loginStore = new LoginStore()
