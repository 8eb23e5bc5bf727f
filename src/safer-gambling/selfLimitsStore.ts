import { makeAutoObservable, observableRef } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { sessionState } from '@/base/sessionState'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { NoAnswerError, refusalOf, RefusedError } from '@/core/errors'
import { membersOf } from '@/core/wire/checks'
import { CriticalRequest, type Outcome } from '@/net/CriticalRequest'
import { readSelfLimits, type SelfLimitField, type SelfLimits } from '@/net/replies/saferGambling'
import { saferGamblingApi, saferGamblingClassicApi } from '@/net/requests/saferGambling'
import { devWarn } from '@/platform/devWarn'
import { readTimeoutEnd } from '@/session/account/readTimeoutEnd'
import { loginStore } from '@/session/login/loginStore'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'
import { numberText } from '@/ui/format/amountText'
import { showAlert } from '@/ui/overlays/showAlert'
import { findLimit, limitGroups, savedKeys, SelfLimitKey, sessionKeys } from './limitTable'
import { parseErrorMsg } from './parseErrorMsg'
import { deactivationDuration, getTimeUntil, type PeriodName } from './periods'

export interface SaveOutcome {
  /** `unconfirmed`: no reply came, and the server's state is unknown or may still change. */
  kind: 'saved' | 'failed' | 'unconfirmed'
  text: string
}

interface Save {
  changes: readonly SelfLimitField[]
  selfExclusionDuration?: string
  exclusionConfirmations?: string
  /** A time-out or an exclusion. It goes out even when the other limits can't be read first. */
  isBreak?: boolean
}

/** After an unconfirmed save, the limits are read this often. */
export const lookUpTiming = { pause: 5000, times: 12 }

/** Without a reply from the server itself, the request may be carried out after the app has given up on it. */
const mayStillArrive = (error: unknown) => error instanceof NoAnswerError && (error.httpStatus ?? 504) === 504

const hasKey = (key: string) => (field: SelfLimitField) =>
  field.key === key || (sessionKeys.includes(key) && sessionKeys.includes(field.key))

/** Limits are numbers in texts. Any other text would show as "$0.00", and go back to the server with the next save. */
const areReadable = ({ inForce, pending }: SelfLimits) =>
  [...inForce, ...pending].every(
    (field) => Number.isFinite(Number(field.value)) || !savedKeys().some((key) => hasKey(key)(field)),
  )

async function fetchLimits(): Promise<SelfLimits> {
  const limits = readSelfLimits(await saferGamblingClassicApi.getSelfLimits())
  if (!areReadable(limits)) throw new NoAnswerError('A limit is not a number')
  return limits
}

/** "TEL" is the consent to share a time-out or exclusion with the state's other licensees. */
const confirmationsOf = (isShared: boolean) => (isShared ? ['TEL'] : [])

/**
 * The account's self limits. It holds only what the server has reported: a value being typed stays in its section, so
 * it is never shown as set and never travels with another section's save.
 */
export class SelfLimitsStore {
  readonly limits = new Resource(fetchLimits)
  readonly remaining = new Resource(
    async () => (await saferGamblingApi.getSelfLimitsRemaining()).remainingDepositLimits,
  )
  readonly history = new Resource((from: string, to: string) => saferGamblingClassicApi.getSelfLimitsHistory(from, to))
  /** Of the last save, until a screen has shown it. */
  outcome: SaveOutcome | undefined = undefined

  private viewCount = 0
  private isLastSaveInTransit = false
  /** A self-exclusion was sent, and the server has neither confirmed nor refused it. */
  private isExclusionOpen = false
  private lookUpTimer: ReturnType<typeof setTimeout> | undefined = undefined

  private readonly update = new CriticalRequest({
    send: (save: Save) => this.send(save),
    verdict: (reply) => (areReadable(readSelfLimits(reply)) ? 'confirmed' : 'unknown'),
    reload: async () => (await this.limits.load()) !== undefined,
    // The server ends an excluded account's sessions, possibly before its reply arrives.
    endsSession: true,
  })

  constructor() {
    makeAutoObservable<this, 'viewCount' | 'isLastSaveInTransit' | 'isExclusionOpen' | 'lookUpTimer'>(
      this,
      {
        outcome: observableRef,
        viewCount: false,
        isLastSaveInTransit: false,
        isExclusionOpen: false,
        lookUpTimer: false,
      },
      { autoBind: true },
    )
  }

  // Reading

  /** The limit in force, if one is set. */
  limitInForce(key: string): SelfLimitField | undefined {
    return this.limits.value?.inForce.filter(hasKey(key)).find(({ value }) => value !== '')
  }

  /** Empty when the limit is not set. */
  limitValue(key: string): string {
    return this.limitInForce(key)?.value ?? ''
  }

  /** A change that the server has accepted and that takes effect later. */
  pendingLimit(key: string): SelfLimitField | undefined {
    return this.limits.value?.pending.find(hasKey(key))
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
    if (!sessionState.isLoggedIn) return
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
  saveLimits(values: Readonly<Record<string, string>>): Promise<boolean> {
    const changes = Object.entries(values).map(([key, value]) => ({ key, value: numberText(value) }))
    return this.saveAndStay({ changes: changes.filter(({ value }) => value !== '') })
  }

  saveTimeoutChanges(end: number, isShared: boolean): Promise<boolean> {
    const timeout = { key: SelfLimitKey.timeout, value: String(end), confirmations: confirmationsOf(isShared) }
    return this.saveAndStay({ changes: [timeout], isBreak: true })
  }

  /** A saved interval ends the session. */
  async saveRealityCheckChanges(minutes: string): Promise<boolean> {
    const isSaved = await this.save({ changes: [{ key: SelfLimitKey.realityCheck, value: minutes }] })
    if (isSaved) {
      loginStore.logout()
      notify('self_exclusion.save.saved', 'self_exclusion.reality_check_saved')
    }
    return isSaved
  }

  async saveDeactivateAccountChanges(period: PeriodName, isShared: boolean): Promise<boolean> {
    if (this.saving) return false
    const confirmations = confirmationsOf(isShared)
    const duration = Globals.Features('account.accountExclusions.deactivationNewLogic') && deactivationDuration(period)
    const end = { key: SelfLimitKey.exclusion, value: String(getTimeUntil(period)), confirmations }
    const isCurrent = sessionState.mark()
    this.clearOutcome()
    this.isExclusionOpen = true
    const result = await this.update.run({
      changes: duration ? [] : [end],
      selfExclusionDuration: duration || '',
      exclusionConfirmations: confirmations.join(),
      isBreak: true,
    })
    // The server's push has confirmed it meanwhile.
    if (!this.isExclusionOpen) return true

    const isLost = result.kind === 'unknown'
    const isExcluded =
      result.kind === 'confirmed' || (isLost && Number(this.limitValue(SelfLimitKey.exclusion)) > Date.now())
    this.isExclusionOpen = isLost && !isExcluded
    const hasSessionEnded = !isCurrent() || refusalOf(this.limits.error).code === 'NOT_LOGGED_IN'
    if (!isExcluded && !(isLost && hasSessionEnded)) {
      if (isCurrent()) this.reportFailure(result, [])
      else reportAfterLogout(result)
      return false
    }
    if (isCurrent()) {
      if (isExcluded && Globals.Features('account.logging.selfExclusionPage'))
        saferGamblingApi.logSelfLimitUpdate().catch((error: unknown) => devWarn('The update was not logged', error))
      loginStore.logout()
    }
    notify(
      'header.overview.selfExclusion',
      isExcluded ? 'self_exclusion.exclusion_saved' : 'self_exclusion.exclusion_unconfirmed',
    )
    return isExcluded
  }

  /** The push that ends an excluded account's session confirms the exclusion, even if its reply is lost or late. */
  onLogoff(event: unknown): void {
    if (!this.isExclusionOpen || membersOf(event).reason !== 'EXCLUDED') return
    this.isExclusionOpen = false
    notify('header.overview.selfExclusion', 'self_exclusion.exclusion_saved')
  }

  /** At a login, which an exclusion would have prevented. One that is still being sent keeps its outcome. */
  forgetExclusion(): void {
    if (!this.saving) this.isExclusionOpen = false
  }

  /** A view shows the outcomes until the result is called. Without one they come as alerts. */
  showOutcomes(): () => void {
    this.viewCount += 1
    return () => void (this.viewCount -= 1)
  }

  stopLookingUp(): void {
    clearTimeout(this.lookUpTimer)
    this.lookUpTimer = undefined
  }

  clearOutcome(): void {
    this.outcome = undefined
  }

  private async saveAndStay(save: Save): Promise<boolean> {
    const isSaved = save.changes.length > 0 && (await this.save(save))
    if (isSaved) this.refreshAccount()
    else if (save.changes.length && !this.saving && this.outcome?.kind === 'unconfirmed')
      this.lookUp(save, lookUpTiming.times)
    return isSaved
  }

  /** The account record carries the time-out. A save counts whether or not these two succeed. */
  private refreshAccount(): void {
    void loginStore.validateSession()
    if (Globals.Features('account.layout.v2')) void this.fetchRemaining()
  }

  /** Reports an unconfirmed save once the server turns out to hold it. */
  private lookUp(save: Save, timesLeft: number): void {
    const timer = setTimeout(async () => {
      const isRead = (await this.limits.load()) !== undefined
      if (this.lookUpTimer !== timer) return
      if (isRead && save.changes.every(this.isHeld)) {
        this.reportSaved(save.changes)
        this.refreshAccount()
      } else if (timesLeft > 1) this.lookUp(save, timesLeft - 1)
    }, lookUpTiming.pause)
    this.lookUpTimer = timer
  }

  private async save(save: Save): Promise<boolean> {
    const { changes } = save
    const isCurrent = sessionState.mark()
    this.clearOutcome()
    const result = await this.update.run(save)
    if (!isCurrent()) reportAfterLogout(result)
    if (result.kind === 'ignored' || !isCurrent()) return false
    if (result.kind === 'confirmed') this.limits.set(readSelfLimits(result.reply))
    const isFound = result.kind === 'unknown' && result.isReloaded && changes.every(this.isHeld)
    if (result.kind !== 'confirmed' && !isFound) {
      this.reportFailure(result, changes)
      return false
    }
    this.reportSaved(changes)
    return true
  }

  private reportSaved(changes: readonly SelfLimitField[]): void {
    const waits =
      Globals.Features('account.selfLimits.showFutureDepositMessage') &&
      changes.some(({ key }) => findLimit(key)?.group === limitGroups.deposit && this.pendingLimit(key))
    this.report('saved', Globals.translate(waits ? 'self_exclusion.save.pending' : 'self_exclusion.save.saved'))
  }

  private reportFailure(result: Outcome<unknown>, changes: readonly SelfLimitField[]): void {
    if (result.kind === 'unknown' && !result.isReloaded)
      return this.report('unconfirmed', Globals.translate('self_exclusion.save.unconfirmed'))
    if (result.kind === 'unknown' && this.isLastSaveInTransit)
      return this.report('unconfirmed', Globals.translate('self_exclusion.save.unanswered'))
    const code = result.kind === 'refused' ? result.refusal.code : ''
    const sentValue = (key: string) => changes.find(hasKey(key))?.value ?? this.targetOf(key)
    this.report('failed', parseErrorMsg(code, sentValue))
    if (result.kind === 'refused') void this.fetchSelfLimits()
  }

  private report(kind: SaveOutcome['kind'], text: string): void {
    this.outcome = { kind, text }
    // A reply that is lost takes long enough for the customer to leave the page.
    if (!this.viewCount) showAlert(Globals.translate('header.overview.account_exclusions'), text, [{ text: 'OK' }])
  }

  /** The value that the limit will have once its pending change, if any, is in force. */
  private targetOf(key: string): string {
    return this.pendingLimit(key)?.value ?? this.limitValue(key)
  }

  private isHeld({ key, value }: SelfLimitField): boolean {
    return this.targetOf(key) !== '' && Number(this.targetOf(key)) === Number(value)
  }

  /**
   * The server expects every limit in every save. Sending the value in force withdraws a pending change, so untouched
   * limits go out with their pending value.
   */
  private limitsToJson(changes: readonly SelfLimitField[]): SelfLimitField[] {
    const fields = [...savedKeys(), SelfLimitKey.exclusion].map((key): SelfLimitField => {
      const value = key === SelfLimitKey.exclusion ? '' : this.targetOf(key)
      return changes.find(hasKey(key)) ?? { key, value, confirmations: this.limitInForce(key)?.confirmations }
    })
    return fields.filter(({ value }) => value !== '')
  }

  private async send({ changes, selfExclusionDuration = '', exclusionConfirmations = '', isBreak }: Save) {
    this.stopLookingUp()
    // An old copy would undo a limit that was lowered on another device since.
    const isCurrent = sessionState.mark()
    await this.limits.load()
    if (!isCurrent() || (this.limits.hasFailed && !isBreak)) throw new RefusedError({ Error: { code: 'NOT_SENT' } })
    const body = { SelfLimits: { fields: this.limitsToJson(changes), security: loginStore.questions ?? {} } }
    return saferGamblingClassicApi
      .updateSelfLimits(JSON.stringify(body), selfExclusionDuration, exclusionConfirmations)
      .catch((error: unknown) => {
        this.isLastSaveInTransit = mayStillArrive(error)
        throw error
      })
  }
}

/** For outcomes that come with a logout, after which no screen of the account is left to show them. */
function notify(title: TranslationKey, text: TranslationKey): void {
  showAlert(Globals.translate<string>(title), Globals.translate<string>(text), [{ text: 'OK' }])
}

/** Being logged out is also how a self-exclusion succeeds, so a save that ended with its session must say how. */
function reportAfterLogout(result: Outcome<unknown>): void {
  if (sessionState.isLoggedIn) return
  if (result.kind === 'refused') notify('self_exclusion.save.failed', 'self_exclusion.save.session_ended')
  if (result.kind === 'confirmed') notify('self_exclusion.save.saved', 'self_exclusion.save.saved_before_logout')
  if (result.kind === 'unknown')
    notify('header.overview.account_exclusions', 'self_exclusion.save.unconfirmed_at_logout')
}

export const selfLimitsStore = new SelfLimitsStore()
