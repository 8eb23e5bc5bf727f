import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { announceLogout, onLogin } from '@/base/lifecycle'
import { Resource } from '@/base/Resource'
import { sessionState } from '@/base/sessionState'
import { NoAnswerError, refusalOf } from '@/core/errors'
import { formatAmount } from '@/core/money'
import { apiService } from '@/net/apiService'
import { CriticalRequest } from '@/net/CriticalRequest'
import type { AccountBalance, KeepAlive, LoginRecord } from '@/net/replies/session'
import { segmentStore } from '@/net/segmentStore'
import { sportsbookApi } from '@/net/sportsbookApi'
import { devWarn } from '@/platform/devWarn'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { storedSession } from '@/session/login/storedSession'
import { endSession } from '@/session/sessionHooks'
import { showAlert } from '@/ui/overlays/showAlert'
import { readTimeoutEnd } from './readTimeoutEnd'
import { registrationProgress } from './registrationProgress'
import { offeredWallets, singleBalance, summedBalance, totalCredit } from './wallets'

const keepAliveInterval = 10_000

/** The account without its secrets: tokens live only in the session state. */
export type AccountDetails = Omit<LoginRecord, 'sessionToken' | 'hlxGeoToken'>

/** All customer state, with its logged-out values. */
const loggedOutState = {
  account: null,
  secondaryUsername: '',
  keepAliveSessionTime: 0,
  keepAliveRepliedAt: 0,
  showTandC: false,
} satisfies Partial<AccountStore>

/** The logged-in customer and their account data. */
class AccountStore {
  account: AccountDetails | null = null
  /** Shown instead of the username when that is just the email address. */
  secondaryUsername = ''
  /** Whole seconds since login, as of the server's last keep-alive reply; 0 until then. */
  keepAliveSessionTime = 0
  /** When that reply came, by the device's clock. */
  keepAliveRepliedAt = 0
  /** The full terms are shown on top of the acceptance modal. */
  showTandC = false
  readonly terms = new Resource(fetchTermsText)

  private keepAlive: ReturnType<typeof setInterval> | undefined = undefined
  private readonly streaming = new Resource((accountId: number) => apiService.getSportRadar(accountId))
  private readonly balance = new Resource(() => sportsbookApi.getBalance(), {
    onValue: ({ AccountBalance: update }) => this.takeBalance(update),
  })

  readonly termsAcceptance = new CriticalRequest({
    send: () => sportsbookApi.acceptTermsAndConditions(),
    verdict: ({ Response }) => (Response.status === 'OK' ? 'confirmed' : 'refused'),
    holds: async () => (await this.restore())?.termsAndConditions,
  })
  private readonly lifetimeLimitAcceptance = new CriticalRequest({
    send: () => apiService.acceptLifetimeDepositLimit(segmentStore.segmentCode),
    verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : 'refused'),
    holds: async () => (await this.restore()) && !this.account?.depositLifetimeLimitExceeded,
  })

  constructor() {
    makeAutoObservable<this, 'keepAlive'>(this, { keepAlive: false }, { autoBind: true })
  }

  // The session

  get isValidSession(): boolean {
    return this.account !== null
  }

  get sessionToken(): string {
    return sessionState.sessionToken
  }

  get hlxGeoToken(): string {
    return sessionState.hlxGeoToken
  }

  get accountId(): number | undefined {
    return this.account?.accountId
  }

  get currency(): string {
    return this.account?.accountBalance.currency || (Globals.Features('currency') ?? '')
  }

  get preferredUsername(): string {
    return this.secondaryUsername || (this.account?.username ?? '')
  }

  get twoFactorAuthEnabled(): boolean | null {
    return this.account?.twoFactorAuthEnabled ?? null
  }

  set twoFactorAuthEnabled(flag: boolean) {
    if (this.account) this.account.twoFactorAuthEnabled = flag
  }

  get termsAndConditionsForPayments(): boolean | null {
    return this.account?.termsAndConditionsForPayments ?? null
  }

  get showTandCmodal(): boolean {
    return Globals.Features('account.tandcPopup') === true && this.account?.termsAndConditions === false
  }

  /** A time-out is active. The server lists it first. */
  get onTimeout(): boolean {
    return this.account?.selfLimits[0]?.name === 'timeout'
  }

  /** End of the active time-out in epoch milliseconds; 0 without one. */
  get accountTimeoutPeriod(): number {
    return readTimeoutEnd(this.account?.selfLimits.find(({ name }) => name === 'timeout')?.value)
  }

  // Balances, formatted with two decimals

  get activeWallet(): string {
    return this.account?.accountBalance.activeFundsType || 'CASH'
  }

  get activeWalletBalance(): string {
    return this.balanceOf(this.activeWallet)
  }

  get cashBalance(): string {
    return this.balanceOf('CASH')
  }

  get cardBalance(): string {
    return this.balanceOf('CARD')
  }

  get bankitBalance(): string {
    return this.balanceOf('BANKIT')
  }

  get rewardsBalance(): string {
    return this.balanceOf('REWARD')
  }

  get bonusBalance(): string {
    return formatAmount(summedBalance(this.wallets, ['BONUS', 'BONUS_WINNINGS', 'BONUS_DEPOSIT']))
  }

  get gameBonusBalance(): string {
    return formatAmount(summedBalance(this.wallets, ['GAMES_BONUS', 'GAMES_BONUS_DEPOSIT', 'GAMES_BONUS_WINNINGS']))
  }

  get allBonusBalances(): string {
    return formatAmount(Number(this.bonusBalance) + Number(this.gameBonusBalance))
  }

  get totalBalance(): string {
    return formatAmount(summedBalance(this.wallets, Globals.Features('header.displayedBalanceParts') ?? []))
  }

  get availableBalance(): string {
    return formatAmount(summedBalance(this.wallets) + totalCredit(this.wallets))
  }

  get withdrawalBalance(): string {
    return formatAmount(Math.max(this.account?.accountBalance.withdrawal ?? 0, 0))
  }

  get reservedBalance(): string {
    return formatAmount(this.account?.accountBalance.reserve ?? 0)
  }

  hasEnoughFunds(amount: number): boolean {
    if (!amount || !this.account) return false
    return Number(this.activeWalletBalance) >= amount || Number(this.bonusBalance) >= amount
  }

  // Login and logout

  /** Sets the account at once. Resolves when all features have loaded their customer data. */
  setAccountDetails(login: LoginRecord, restored = false): Promise<void> {
    if (this.account && this.account.accountId !== login.accountId) this.forget()
    const isNew = !this.account
    const { sessionToken, hlxGeoToken, ...details } = login
    const accountBalance = { ...details.accountBalance, wallets: offeredWallets(details.accountBalance.wallets) }
    this.account = { ...details, accountBalance }
    registrationProgress.takeLogin(login)
    sessionState.set({
      accountId: String(login.accountId),
      currency: accountBalance.currency,
      sessionToken,
      hlxGeoToken: hlxGeoToken ?? '',
    })

    if (restored && isNew) void geoComplyStore.callCheck('RECOVERY')
    return onLogin.run({ restored })
  }

  /** Clears the customer here and in all features. Resolves when device storage is cleared too. */
  removeAccountDetails(): Promise<void> {
    const { sessionToken } = sessionState
    this.forget()
    return storedSession.clear(sessionToken)
  }

  private forget(): void {
    Object.assign(this, loggedOutState)
    registrationProgress.clear()
    this.streaming.clear()
    sessionState.clear()
    announceLogout()
  }

  /**
   * Restores the session from the stored token. Resolves to the fresh account record, or undefined when there is no
   * such session, a login or logout came first, or the restore is no longer wanted.
   */
  async restore(isWanted = () => true): Promise<LoginRecord | undefined> {
    const isCurrent = sessionState.mark()
    const token = sessionState.sessionToken || (await storedSession.read())
    if (!token || !isCurrent()) return undefined
    const balanceBefore = this.balance.value
    const { Login: login } = await sportsbookApi.singleSignOnLogin(false, token)
    if (!isCurrent() || !isWanted()) return undefined
    if (this.account && String(login.accountId) !== sessionState.accountId)
      throw new NoAnswerError('The running session was answered with another account')
    // A balance that arrived meanwhile may be newer than the record's: keep it, and ask again.
    if (this.balance.value && this.balance.value !== balanceBefore) {
      login.accountBalance = this.balance.value.AccountBalance
      void this.fetchAccountBalance()
    }
    // A keep-alive may have renewed the tokens meanwhile; those are newer than the record's.
    const { sessionToken, hlxGeoToken } = sessionState
    const isRenewed = sessionToken !== '' && sessionToken !== token
    void this.setAccountDetails(isRenewed ? { ...login, sessionToken, hlxGeoToken } : login, true)
    void storedSession.write(sessionState.sessionToken)
    return login
  }

  // Keep-alive

  /** Nothing is sent while logged out. */
  startKeepAlive(): void {
    clearInterval(this.keepAlive)
    this.keepAlive = setInterval(() => void this.callKeepAlive(), keepAliveInterval)
  }

  /** Extends the session. Only a reply for the current token counts. */
  async callKeepAlive(): Promise<void> {
    const token = sessionState.sessionToken
    if (!token) return
    try {
      const reply = await sportsbookApi.keepAlive(geoComplyStore.inApprovedState ? 'true' : undefined)
      if (token === sessionState.sessionToken) this.stayLoggedIn(reply.KeepAliveResponse ?? reply)
    } catch (error) {
      if (token === sessionState.sessionToken) this.handleRefusal(error)
    }
  }

  private stayLoggedIn({ sessionToken, hlxGeoToken, forceGeoCheck, sessionTimeMillis }: KeepAlive): void {
    if (sessionToken && sessionToken !== sessionState.sessionToken) {
      sessionState.set({ sessionToken })
      void storedSession.write(sessionToken)
    }
    if (Globals.Features('geocomply.enabled')) {
      if (hlxGeoToken) sessionState.set({ hlxGeoToken })
      if (forceGeoCheck) void geoComplyStore.callCheck('FORCE_CHECK')
    }
    if (!sessionTimeMillis) return
    this.keepAliveSessionTime = Math.floor(sessionTimeMillis / 1000)
    this.keepAliveRepliedAt = Date.now()
  }

  private handleRefusal(error: unknown): void {
    const { code, value } = refusalOf(error)
    if (code === 'NOT_LOGGED_IN' || code === 'LOGIN_LIMIT_ERROR') endSession('sessionLimit')
    else if (value.includes('AccountLockedException')) endSession('suspended')
  }

  // Account data from the server

  async fetchAccountBalance(): Promise<void> {
    if (this.account) await this.balance.load()
  }

  async updateActiveWallet(fundType: string): Promise<void> {
    if (!this.account) return
    const isCurrent = sessionState.mark()
    try {
      const reply = await sportsbookApi.updateActiveWallet('SPORTSBOOK', fundType)
      if (isCurrent()) this.balance.set(reply)
    } catch (error) {
      devWarn('The active wallet was not changed', error)
    }
  }

  /** The token for live video. */
  get streamingKey(): string {
    return this.streaming.value?.jwt ?? ''
  }

  async getStreamingToken(): Promise<void> {
    if (this.account && Globals.Features('scoreBoard.betradar.streaming'))
      await this.streaming.load(this.account.accountId)
  }

  // Terms and limits

  async fetchTerms(): Promise<void> {
    await this.terms.load()
  }

  async acceptTandC(): Promise<void> {
    const { kind } = await this.termsAcceptance.run()
    if (kind === 'ignored') return
    if (kind === 'confirmed') {
      this.updateAccount({ termsAndConditions: true })
      await this.restore().catch((error: unknown) => devWarn('The account was not reloaded', error))
    } else showAlert('Error', 'Error updating terms and conditions')
  }

  rejectTandC(): void {
    endSession('customer')
  }

  toggleTandC(): void {
    this.showTandC = !this.showTandC
  }

  /** Resolves with whether the server holds the acceptance, and tells the customer when it doesn't. */
  async acceptLifetimeDepositLimit(): Promise<boolean> {
    const { kind } = await this.lifetimeLimitAcceptance.run()
    if (kind === 'ignored') return false
    const isAccepted = kind === 'confirmed'
    if (isAccepted) this.updateAccount({ depositLifetimeLimitExceeded: false })
    else showAlert(Globals.translate('deposit.limit_exceedance.title'), Globals.translate('error.try_again'))
    return isAccepted
  }

  private updateAccount(change: Partial<AccountDetails>): void {
    if (this.account) Object.assign(this.account, change)
  }

  private get wallets() {
    return this.account?.accountBalance.wallets ?? []
  }

  private balanceOf(fundType: string): string {
    return formatAmount(singleBalance(this.wallets, fundType))
  }

  private takeBalance(balance: AccountBalance): void {
    if (this.account) this.account.accountBalance = { ...balance, wallets: offeredWallets(balance.wallets) }
  }
}

async function fetchTermsText(): Promise<string> {
  const terms = Globals.Features('api.v3')
    ? await apiService.getTermsAndConditions(Globals.Features('account.tandcTypes.registration'))
    : (await sportsbookApi.getTermsAndConditions()).TermsAndConditions
  return terms.text
}

export const accountStore = new AccountStore()
