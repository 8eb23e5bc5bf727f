import { makeAutoObservable, observableRef } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { refusalOf } from '@/core/errors'
import { session } from '@/core/session'
import { CriticalRequest, readAgain, type Outcome } from '@/net/CriticalRequest'
import { selfLimitsOf, type SelfLimitField, type SelfLimits } from '@/net/replies/saferGambling'
import { saferGamblingApi, saferGamblingClassicApi } from '@/net/requests/saferGambling'
import { accountStore } from '@/session/account/accountStore'
import { readTimeoutEnd } from '@/session/account/readTimeoutEnd'
import { loginStore } from '@/session/login/loginStore'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'
import { numberText } from '@/ui/format/amountText'
import { showAlert } from '@/ui/overlays/showAlert'
import { fieldsToSend, hasKey, isSameEnd, isSavedIn, limitIn, pendingIn, type LimitsSave } from './LimitsSave'
import { findLimit, limitGroups, SelfLimitKey } from './limitTable'
import { parseErrorMsg } from './parseErrorMsg'

export interface SaveOutcome {
  /** `unconfirmed`: no reply came, and the server's state is unknown or may still change. */
  kind: 'saved' | 'failed' | 'unconfirmed'
  text: string
}

/** The longest that a time-out or an exclusion waits for the latest limits. */
const longestWait = 2000

/** "TEL" is the consent to share a time-out or exclusion with the state's other licensees. */
export const confirmationsOf = (isShared: boolean) => (isShared ? ['TEL'] : [])

/**
 * The account's self limits. It holds only what the server has reported: a value being typed stays in its section, so
 * it is never shown as set and never travels with another section's save.
 */
export class SelfLimitsStore {
  readonly limits = new Resource(async () => selfLimitsOf(await saferGamblingClassicApi.getSelfLimits()))
  readonly remaining = new Resource(
    async () => (await saferGamblingApi.getSelfLimitsRemaining()).remainingDepositLimits,
  )
  readonly history = new Resource((from: string, to: string) => saferGamblingClassicApi.getSelfLimitsHistory(from, to))
  /** Of the last save, until a screen has shown it. */
  outcome: SaveOutcome | undefined = undefined

  private viewCount = 0

  readonly update = new CriticalRequest({
    send: (save: LimitsSave) => this.send(save),
    // A reply need not list an exclusion.
    verdict: (reply, save) =>
      save.kind === 'exclusion' || isSavedIn(selfLimitsOf(reply), save, true) ? 'confirmed' : 'unknown',
    holds: async (save) => {
      const limits = await this.limits.load()
      if (!limits) return refusalOf(this.limits.error).code === 'NOT_LOGGED_IN' ? 'unknown' : undefined
      if (save.kind === 'limits' || isSavedIn(limits, save)) return isSavedIn(limits, save)
      // The limits need not list these two. The account's record has the time-out, and can't be read of who is excluded.
      const account = await session.refresh()
      return account && save.changes.some(({ value }) => isSameEnd(accountStore.accountTimeoutPeriod, value))
    },
    // The server ends an excluded account's sessions, possibly before its reply arrives.
    endsSession: true,
  })

  constructor() {
    makeAutoObservable<this, 'viewCount'>(this, { outcome: observableRef, viewCount: false }, { autoBind: true })
  }

  // Reading

  /** The limit in force, if one is set. */
  limitInForce(key: string): SelfLimitField | undefined {
    return limitIn(this.limits.value, key)
  }

  /** Empty when the limit is not set. */
  limitValue(key: string): string {
    return this.limitInForce(key)?.value ?? ''
  }

  /** A change that the server has accepted and that takes effect later. */
  pendingLimit(key: string): SelfLimitField | undefined {
    return pendingIn(this.limits.value, key)
  }

  get stakeLimit(): string {
    return this.limitValue(SelfLimitKey.stakeAmount)
  }

  get dailyDepositLimit(): string {
    return this.limitValue('DAILY_DEPOSIT_LIMIT')
  }

  get weeklyDepositLimit(): string {
    return this.limitValue('WEEKLY_DEPOSIT_LIMIT')
  }

  get monthlyDepositLimit(): string {
    return this.limitValue('MONTHLY_DEPOSIT')
  }

  /** In epoch milliseconds; 0 without a time-out. */
  get timeoutEnd(): number {
    return readTimeoutEnd(this.limitValue(SelfLimitKey.timeout))
  }

  get remainingDepositLimits() {
    return this.remaining.value
  }

  get saving(): boolean {
    return this.update.isRunning
  }

  async fetchSelfLimits(): Promise<void> {
    if (!session.isLoggedIn) return
    await Promise.all([this.limits.load(), Globals.Features('account.layout.v2') && this.fetchRemaining()])
  }

  async fetchRemaining(): Promise<void> {
    await this.remaining.load()
  }

  async getHistory({ fromDate, toDate }: DateRange): Promise<void> {
    await this.history.load(fromDate.startOf('day').toISOString(), toDate.endOf('day').toISOString())
  }

  // Saving. Each resolves with whether the server holds the change, and leaves its text in `outcome`.

  /** Values by key. An empty value changes nothing. */
  async saveLimits(values: Readonly<Record<string, string>>): Promise<boolean> {
    const changes = Object.entries(values)
      .map(([key, text]) => ({ key, value: numberText(text) }))
      .filter(({ value }) => value !== '')
      .map((change) => ({ ...change, isReturn: Number(change.value) === Number(this.limitInForce(change.key)?.value) }))
    return changes.length > 0 && this.saveAndStay({ kind: 'limits', changes })
  }

  /** The limit stays as it is shown, also when the pending change has taken effect since. */
  withdrawPendingChange(key: string): Promise<boolean> {
    const changes = [{ key, value: this.limitValue(key), isReturn: true }]
    return this.saveAndStay({ kind: 'limits', changes })
  }

  saveTimeoutChanges(end: number, isShared: boolean): Promise<boolean> {
    const timeout = { key: SelfLimitKey.timeout, value: String(end), confirmations: confirmationsOf(isShared) }
    return this.saveAndStay({ kind: 'timeout', changes: [timeout] })
  }

  /** A saved interval ends the session. */
  async saveRealityCheckChanges(minutes: string): Promise<boolean> {
    const isSaved = await this.save({ kind: 'limits', changes: [{ key: SelfLimitKey.realityCheck, value: minutes }] })
    if (isSaved) {
      loginStore.logout()
      notify('self_exclusion.save.saved', 'self_exclusion.reality_check_saved')
    }
    return isSaved
  }

  /** A view shows the outcomes from now on, until the result is called. Without one they come as alerts. */
  showOutcomes(): () => void {
    if (!this.viewCount) this.clearOutcome()
    this.viewCount += 1
    return () => void (this.viewCount -= 1)
  }

  clearOutcome(): void {
    this.outcome = undefined
  }

  private async saveAndStay(save: LimitsSave): Promise<boolean> {
    if (!(await this.save(save))) return false
    // The account record carries the time-out. The save counts whether or not these two succeed.
    void session.refresh()
    if (Globals.Features('account.layout.v2')) void this.fetchRemaining()
    return true
  }

  private async save(save: LimitsSave): Promise<boolean> {
    const isCurrent = session.mark()
    this.clearOutcome()
    const outcome = await this.update.run(save)
    if (outcome.kind !== 'confirmed' || !isCurrent()) {
      this.reportFailure(outcome, isCurrent(), save.changes)
      return false
    }
    if (outcome.reply) this.take(selfLimitsOf(outcome.reply))
    const waits =
      Globals.Features('account.selfLimits.showFutureDepositMessage') &&
      save.changes.some(
        ({ key, value }) =>
          findLimit(key)?.group === limitGroups.deposit &&
          this.pendingLimit(key) &&
          Number(this.limitValue(key)) !== Number(value),
      )
    this.report('saved', Globals.translate(waits ? 'self_exclusion.save.pending' : 'self_exclusion.save.saved'))
    return true
  }

  /** Of a save whose session has ended, a success is told too. */
  reportFailure(outcome: Outcome<unknown>, isCurrent: boolean, changes: readonly SelfLimitField[] = []): void {
    if (!isCurrent) return reportAfterLogout(outcome)
    if (outcome.kind === 'unknown')
      return this.report('unconfirmed', Globals.translate('self_exclusion.save.unconfirmed'))
    if (outcome.kind !== 'refused') return
    const sentValue = (key: string) => changes.find(hasKey(key))?.value ?? this.limitValue(key)
    this.report('failed', parseErrorMsg(outcome.refusal.code, sentValue))
    void this.fetchSelfLimits()
  }

  private report(kind: SaveOutcome['kind'], text: string): void {
    this.outcome = { kind, text }
    // A reply that is lost takes long enough for the customer to leave the page.
    if (!this.viewCount) showAlert(Globals.translate('header.overview.account_exclusions'), text, [{ text: 'OK' }])
  }

  /** The reply to a save may name only what has changed. */
  private take({ inForce, pending }: SelfLimits): void {
    const others = this.limits.value?.inForce.filter(({ key }) => !inForce.some(hasKey(key))) ?? []
    this.limits.set({ inForce: [...inForce, ...others], pending })
  }

  private async send(save: LimitsSave) {
    const isBreak = save.kind !== 'limits'
    const limits = (await readAgain(this.limits, isBreak ? longestWait : undefined)) ?? { inForce: [], pending: [] }
    const { selfExclusionDuration = '', exclusionConfirmations = '' } = save
    const body = { SelfLimits: { fields: fieldsToSend(limits, save), security: loginStore.questions ?? {} } }
    return saferGamblingClassicApi.updateSelfLimits(JSON.stringify(body), selfExclusionDuration, exclusionConfirmations)
  }
}

/** For outcomes that come with a logout, after which no screen of the account is left to show them. */
export function notify(title: TranslationKey, text: TranslationKey): void {
  showAlert(Globals.translate<string>(title), Globals.translate<string>(text), [{ text: 'OK' }])
}

/** Being logged out is also how a self-exclusion succeeds, so a save that ended with its session must say how. */
function reportAfterLogout(result: Outcome<unknown>): void {
  if (session.isLoggedIn) return
  if (result.kind === 'refused') notify('self_exclusion.save.failed', 'self_exclusion.save.session_ended')
  if (result.kind === 'confirmed') notify('self_exclusion.save.saved', 'self_exclusion.save.saved_before_logout')
  if (result.kind === 'unknown')
    notify('header.overview.account_exclusions', 'self_exclusion.save.unconfirmed_at_logout')
}

export const selfLimitsStore = new SelfLimitsStore()
