import { makeAutoObservable, observableRef } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { NoAnswerError, refusalOf, RefusedError } from '@/core/errors'
import { serverNow } from '@/core/serverTime'
import { session } from '@/core/session'
import { CriticalRequest, NOT_SENT, type Outcome } from '@/net/CriticalRequest'
import { selfLimitsOf, type SelfLimitField, type SelfLimits } from '@/net/replies/saferGambling'
import { saferGamblingApi, saferGamblingClassicApi } from '@/net/requests/saferGambling'
import { readTimeoutEnd } from '@/session/account/readTimeoutEnd'
import { loginStore } from '@/session/login/loginStore'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'
import { numberText } from '@/ui/format/amountText'
import { showAlert } from '@/ui/overlays/showAlert'
import { findLimit, isShownLimit, limitGroups, SelfLimitKey, sessionKeys } from './limitTable'
import { parseErrorMsg } from './parseErrorMsg'

export interface SaveOutcome {
  /** `unconfirmed`: no reply came, and the server's state is unknown or may still change. */
  kind: 'saved' | 'failed' | 'unconfirmed'
  text: string
}

interface Save {
  /** The server keeps every limit that is left out. */
  changes: readonly SelfLimitField[]
  /** Goes back to limits that were in force, so it must raise none that has been lowered since. */
  isReturn?: boolean
  selfExclusionDuration?: string
  exclusionConfirmations?: string
}

const hasKey = (key: string) => (field: SelfLimitField) =>
  field.key === key || (sessionKeys.includes(key) && sessionKeys.includes(field.key))

/** Limits are numbers in texts. Any other text would show as "$0.00". */
const areReadable = ({ inForce, pending }: SelfLimits) =>
  [...inForce, ...pending].every(({ key, value }) => Number.isFinite(Number(value)) || !isShownLimit(key))

async function fetchLimits(): Promise<SelfLimits> {
  const limits = selfLimitsOf(await saferGamblingClassicApi.getSelfLimits())
  if (!areReadable(limits)) throw new NoAnswerError('A limit is not a number')
  return limits
}

const limitIn = (limits: SelfLimits | undefined, key: string) =>
  limits?.inForce.filter(hasKey(key)).find(({ value }) => value !== '')

const pendingIn = (limits: SelfLimits | undefined, key: string) => limits?.pending.find(hasKey(key))

/** The value that the limit will have once its pending change, if any, is in force. Empty when the limit is not set. */
const targetIn = (limits: SelfLimits | undefined, key: string) =>
  (pendingIn(limits, key) ?? limitIn(limits, key))?.value ?? ''

/** Do the server's limits have the change? It may round the end of a time-out. */
const isSavedIn = (limits: SelfLimits, { changes, isReturn, selfExclusionDuration }: Save) =>
  changes.every(({ key, value }) => {
    const held = targetIn(limits, key)
    const difference = Number(held) - Number(value)
    return held !== '' && (isReturn ? difference : Math.abs(difference)) <= (key.endsWith('_UNTIL') ? 60_000 : 0)
  }) &&
  (!selfExclusionDuration || Number(targetIn(limits, SelfLimitKey.exclusion)) > serverNow())

/** "TEL" is the consent to share a time-out or exclusion with the state's other licensees. */
export const confirmationsOf = (isShared: boolean) => (isShared ? ['TEL'] : [])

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

  readonly update = new CriticalRequest({
    send: (save: Save) => this.send(save),
    verdict(reply, save) {
      const limits = selfLimitsOf(reply)
      return areReadable(limits) && isSavedIn(limits, save) ? 'confirmed' : 'unknown'
    },
    holds: async (save) => {
      const limits = await this.limits.load()
      if (limits) return isSavedIn(limits, save)
      return refusalOf(this.limits.error).code === 'NOT_LOGGED_IN' ? 'unknown' : undefined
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
      .map(([key, value]) => ({ key, value: numberText(value) }))
      .filter(({ value }) => value !== '')
    return changes.length > 0 && this.saveAndStay({ changes })
  }

  /** The limit stays as it is shown, also when the pending change has taken effect since. */
  withdrawPendingChange(key: string): Promise<boolean> {
    return this.saveAndStay({ changes: [{ key, value: this.limitValue(key) }], isReturn: true })
  }

  saveTimeoutChanges(end: number, isShared: boolean): Promise<boolean> {
    const timeout = { key: SelfLimitKey.timeout, value: String(end), confirmations: confirmationsOf(isShared) }
    return this.saveAndStay({ changes: [timeout] })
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

  /** A view shows the outcomes until the result is called. Without one they come as alerts. */
  showOutcomes(): () => void {
    this.viewCount += 1
    return () => void (this.viewCount -= 1)
  }

  clearOutcome(): void {
    this.outcome = undefined
  }

  private async saveAndStay(save: Save): Promise<boolean> {
    if (!(await this.save(save))) return false
    // The account record carries the time-out. The save counts whether or not these two succeed.
    void session.refresh()
    if (Globals.Features('account.layout.v2')) void this.fetchRemaining()
    return true
  }

  private async save(save: Save): Promise<boolean> {
    const isCurrent = session.mark()
    this.clearOutcome()
    const outcome = await this.update.run(save)
    if (outcome.kind !== 'confirmed' || !isCurrent()) {
      this.reportFailure(outcome, isCurrent(), save.changes)
      return false
    }
    if (outcome.reply) this.limits.set(selfLimitsOf(outcome.reply))
    const waits =
      Globals.Features('account.selfLimits.showFutureDepositMessage') &&
      save.changes.some(({ key }) => findLimit(key)?.group === limitGroups.deposit && this.pendingLimit(key))
    this.report('saved', Globals.translate(waits ? 'self_exclusion.save.pending' : 'self_exclusion.save.saved'))
    return true
  }

  /** Of a save whose session has ended, a success is told too. */
  reportFailure(outcome: Outcome<unknown>, isCurrent: boolean, changes: readonly SelfLimitField[] = []): void {
    if (!isCurrent) return reportAfterLogout(outcome)
    if (outcome.kind === 'unknown')
      return this.report('unconfirmed', Globals.translate('self_exclusion.save.unconfirmed'))
    if (outcome.kind !== 'refused') return
    const sentValue = (key: string) => changes.find(hasKey(key))?.value ?? targetIn(this.limits.value, key)
    this.report('failed', parseErrorMsg(outcome.refusal.code, sentValue))
    void this.fetchSelfLimits()
  }

  private report(kind: SaveOutcome['kind'], text: string): void {
    this.outcome = { kind, text }
    // A reply that is lost takes long enough for the customer to leave the page.
    if (!this.viewCount) showAlert(Globals.translate('header.overview.account_exclusions'), text, [{ text: 'OK' }])
  }

  private async send({ changes, isReturn, selfExclusionDuration = '', exclusionConfirmations = '' }: Save) {
    const fields = isReturn ? await withoutRaises(changes) : changes
    const body = JSON.stringify({ SelfLimits: { fields, security: loginStore.questions ?? {} } })
    return saferGamblingClassicApi.updateSelfLimits(body, selfExclusionDuration, exclusionConfirmations)
  }
}

/** Another device may have lowered a limit since it was shown here. */
async function withoutRaises(changes: readonly SelfLimitField[]): Promise<SelfLimitField[]> {
  const isCurrent = session.mark()
  const limits = await fetchLimits().catch(() => undefined)
  if (!isCurrent() || !limits) throw new RefusedError({ Error: { code: NOT_SENT } })
  return changes.map((change) => {
    const held = limitIn(limits, change.key)
    return held && Number(held.value) < Number(change.value) ? held : change
  })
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
