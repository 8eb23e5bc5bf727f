/*
 * Presents the customer held by the session as ready-made values for the interface, and starts the
 * requests that keep them current. Nearly all getters derive from `session.account`, so a login, a
 * logout or a merged balance reaches them without any copying. Balance replies take the way round
 * through `session.update` and come back through the same getters. Only a few fields, such as the
 * keep-alive times, live in the store itself and have to be reset by `forget`.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { formatAmount } from '@/core/money'
import { session, type Account } from '@/core/session'
import { apiService } from '@/net/apiService'
import { sportsbookApi } from '@/net/sportsbookApi'
import { devWarn } from '@/platform/devWarn'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { readTimeoutEnd } from './readTimeoutEnd'
import { offeredWallets, singleBalance, summedBalance, totalCredit } from './wallets'

/**
 * In milliseconds, so one call every ten seconds.
 */
const keepAliveInterval = 10_000

/** The logged-in customer and their account data. */
class AccountStore {
  /** Shown instead of the username when that is just the email address. */
  secondaryUsername = ''
  /** Whole seconds since login, as of the server's last keep-alive reply; 0 until then. */
  keepAliveSessionTime = 0
  /** When that reply came, by the device's clock. */
  keepAliveRepliedAt = 0
  /** The full terms are shown on top of the acceptance modal. */
  showTandC = false

  private keepAlive: ReturnType<typeof setInterval> | undefined = undefined
  /**
   * The account id is read when the request is made, not when the store is built, as nobody is
   * logged in then.
   */
  private readonly streaming = new Resource(() => apiService.getSportRadar(session.accountId), {
    repeatWhileObserved: true,
  })
  /**
   * The merge is one level deep: an update with only `reserve` keeps the currency and the wallets,
   * but an update with `wallets` replaces the whole list.
   */
  readonly balance = new Resource(() => sportsbookApi.getBalance(), {
    repeatAlways: true,
    // A reply may name only what has changed.
    onValue: ({ AccountBalance: update }) =>
      session.update({ accountBalance: { ...session.account?.accountBalance, ...update } }),
  })

  constructor() {
    // The timer handle is no state to observe. Binding lets methods be passed on bare, as in
    // `['getBalance', accountStore.fetchAccountBalance]`.
    makeAutoObservable<this, 'keepAlive'>(this, { keepAlive: false }, { autoBind: true })
  }

  get account(): Account | null {
    return session.account
  }

  get isValidSession(): boolean {
    return this.account !== null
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

  get termsAndConditionsForPayments(): boolean | null {
    return this.account?.termsAndConditionsForPayments ?? null
  }

  get showTandCmodal(): boolean {
    // Compared strictly with false: an account that does not tell whether the terms were accepted
    // is not blocked.
    return Globals.Features('account.tandcPopup') === true && this.account?.termsAndConditions === false
  }

  /** A time-out is active. The server lists it first. */
  get onTimeout(): boolean {
    return this.account?.selfLimits[0]?.name === 'timeout'
  }

  /** End of the active time-out in epoch milliseconds; 0 without one. */
  get accountTimeoutPeriod(): number {
    // Searches the whole list, while `onTimeout` looks at the first entry alone.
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
    // Adds the two formatted strings, '2.50' and '0.30' to '2.80'. This needs `formatAmount` to
    // give plain digits, as `Number('1,000.00')` is NaN.
    return formatAmount(Number(this.bonusBalance) + Number(this.gameBonusBalance))
  }

  get totalBalance(): string {
    // Without the setting the list is empty rather than left out; leaving it out is how
    // `availableBalance` asks for its wider sum.
    return formatAmount(summedBalance(this.wallets, Globals.Features('header.displayedBalanceParts') ?? []))
  }

  get availableBalance(): string {
    return formatAmount(summedBalance(this.wallets) + totalCredit(this.wallets))
  }

  /** As the header shows it. */
  get headerBalance(): string {
    return Globals.Features('header.v2') ? this.cashBalance : this.availableBalance
  }

  get withdrawalBalance(): string {
    // A negative amount from the server shows as 0.00.
    return formatAmount(Math.max(this.account?.accountBalance.withdrawal ?? 0, 0))
  }

  get reservedBalance(): string {
    return formatAmount(this.account?.accountBalance.reserve ?? 0)
  }

  hasEnoughFunds(amount: number): boolean {
    if (!amount || !this.account) return false
    // One of the two must cover the amount alone: 4.00 active and 2.50 bonus are not enough for 5.
    return Number(this.activeWalletBalance) >= amount || Number(this.bonusBalance) >= amount
  }

  /** The session has ended. */
  forget(): void {
    // Resets only what the store holds itself. The keep-alive timer is left running.
    this.secondaryUsername = ''
    this.keepAliveSessionTime = 0
    this.keepAliveRepliedAt = 0
    this.showTandC = false
  }

  /** Nothing is sent while logged out. */
  startKeepAlive(): void {
    // Stops an earlier timer, so that a second start does not double the calls.
    clearInterval(this.keepAlive)
    this.keepAlive = setInterval(() => void this.callKeepAlive(), keepAliveInterval)
  }

  /** Extends the session. */
  async callKeepAlive(): Promise<void> {
    const reply = await session.renew()
    if (!reply) return
    // Not awaited, so a slow location check does not hold up the times below.
    if (reply.forceGeoCheck && Globals.Features('geocomply.enabled')) void geoComplyStore.callCheck('FORCE_CHECK')
    if (!reply.sessionTimeMillis) return
    const seconds = Math.floor(reply.sessionTimeMillis / 1000)
    // After an `await` the MobX action is over, hence the new one. Both fields change together:
    // 61,900 ms become 61 seconds, with the moment they were true.
    runInAction(() => Object.assign(this, { keepAliveSessionTime: seconds, keepAliveRepliedAt: Date.now() }))
  }

  // Account data from the server

  async fetchAccountBalance(): Promise<void> {
    if (this.account) await this.balance.load()
  }

  async updateActiveWallet(fundType: string): Promise<void> {
    if (!this.account) return
    // Taken before the request. A reply that arrives after the session has changed is dropped, or
    // it would put one customer's balance into another's account.
    const isCurrent = session.mark()
    try {
      const reply = await sportsbookApi.updateActiveWallet('SPORTSBOOK', fundType)
      if (isCurrent()) this.balance.set(reply)
    } catch (error) {
      // The promise still resolves, so callers cannot tell a failure from it.
      devWarn('The active wallet was not changed', error)
    }
  }

  /** The token for live video. */
  get streamingKey(): string {
    return this.streaming.value?.jwt ?? ''
  }

  async getStreamingToken(): Promise<void> {
    if (this.account && Globals.Features('scoreBoard.betradar.streaming')) await this.streaming.load()
  }

  // Terms

  rejectTandC(): void {
    void session.end()
  }

  toggleTandC(): void {
    this.showTandC = !this.showTandC
  }

  private get wallets() {
    // The balances by fund type and their sums read this list, so a wallet that `offeredWallets`
    // leaves out counts nowhere.
    return offeredWallets(this.account?.accountBalance.wallets ?? [])
  }

  private balanceOf(fundType: string): string {
    return formatAmount(singleBalance(this.wallets, fundType))
  }
}

export const accountStore = new AccountStore()
