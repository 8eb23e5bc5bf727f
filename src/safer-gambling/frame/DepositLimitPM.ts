import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { formatDateTime } from '@/safer-gambling/formatDateTime'
import { limitAmount } from '@/safer-gambling/limitAmount'
import { periodDepositTabs } from '@/safer-gambling/limitTable'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'

export class SaferGamblingDepositLimitPM {
  /** Only the fields that the customer has touched, so that Submit can't withdraw another period's pending change. */
  private readonly localLimits = new Map<string, string>()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get limits() {
    const left = selfLimitsStore.remainingDepositLimits
    const remainingById: Partial<Record<string, number | string>> = {
      daily: left?.remainingDailyLimit,
      weekly: left?.remainingWeeklyLimit,
      monthly: left?.remainingMonthlyLimit,
    }
    return periodDepositTabs.map(({ id, key, label: term }) => {
      const remaining = remainingById[id]
      const label = Globals.translate<string>(term)
      const value = selfLimitsStore.limitValue(key)
      const { effectiveFrom, value: newValue } = selfLimitsStore.pendingLimit(key) ?? {}
      const change = newValue ? `limit of ${limitAmount(newValue)} will be available from` : 'limit will be removed on'
      return {
        key,
        label,
        /** The field's text. */
        tempValue: this.localLimits.get(key) ?? value,
        current: value ? limitAmount(value) : Globals.translate('self_exclusion.not_set'),
        remaining: remaining ? formatMoney(remaining) : '-',
        /** Empty unless a change is pending. */
        pending: effectiveFrom ? `Your ${label} ${change} ${formatDateTime(effectiveFrom)}` : '',
      }
    })
  }

  get isSaving(): boolean {
    return selfLimitsStore.saving
  }

  get canSubmit(): boolean {
    return [...this.localLimits.values()].some((text) => text.trim())
  }

  async fetch(): Promise<void> {
    await selfLimitsStore.fetchSelfLimits()
  }

  onChange(key: string, text: string): void {
    this.localLimits.set(key, text)
  }

  /** A field left empty shows the limit in force again, or stays empty without one. */
  onBlur(key: string): void {
    if (!this.localLimits.get(key)?.trim()) this.localLimits.delete(key)
  }

  async onSubmit(): Promise<void> {
    const sent = Object.fromEntries(this.localLimits)
    if (!(await selfLimitsStore.saveLimits(sent))) return
    for (const [key, text] of Object.entries(sent)) if (this.localLimits.get(key) === text) this.localLimits.delete(key)
  }

  async onCancelLimit(key: string): Promise<void> {
    this.localLimits.delete(key)
    await selfLimitsStore.withdrawPendingChange(key)
  }
}
