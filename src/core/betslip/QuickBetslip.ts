import { makeAutoObservable, reaction, runInAction } from 'mobx'
import { returns, toCents } from '@/core/bets/returns'
import { config } from '@/core/config'
import { formatMoney } from '@/core/money'
import { storage } from '@/core/storage'
import { is } from '@/core/wire/checks'
import { devWarn } from '@/platform/devWarn'
import type { Bet } from './Bet'

const storageKey = 'betslip.quickStakes'
const defaults = [10, 20, 50]

/** A field left empty reverts to its default stake. */
const withDefaults = (amounts: readonly unknown[]): number[] =>
  defaults.map((fallback, position) => {
    const amount = amounts[position]
    return is.money(amount) && amount > 0 ? amount : fallback
  })

/** One-press stakes, shown while the slip has one selection. */
export class QuickBetslip {
  edit = false
  private amounts = defaults

  constructor(private findBet: () => Bet | undefined) {
    makeAutoObservable<this, 'findBet'>(this, { findBet: false }, { autoBind: true })
    reaction(
      () => storage.storage,
      () => void this.read(),
    )
  }

  get bet(): Bet | undefined {
    return this.findBet()
  }

  /** Empty until one is chosen. */
  get stake(): string {
    return this.bet?.stake ?? ''
  }

  /** `win` is what the stake would win. */
  get stakes() {
    const price = this.bet?.price ?? 0
    return this.amounts.map((value) => {
      const winnings = price > 1 ? returns({ legs: [{ price }], stake: value }) - value : 0
      const label = formatMoney(value, { trimCents: true })
      return { value, label, win: `${config.translate('betslip.win')} ${formatMoney(winnings)}` }
    })
  }

  onStakePress(value: number): void {
    this.bet?.onStakeChange(String(value))
  }

  onStakeEdit(value: number, index: number): void {
    this.amounts = this.amounts.map((known, position) => (position === index ? toCents(value) / 100 : known))
    storage.storage
      .setItem(storageKey, JSON.stringify(withDefaults(this.amounts)))
      .catch((error: unknown) => devWarn('The quick stakes could not be stored', error))
  }

  onEdit(): void {
    this.edit = !this.edit
    // All are stored together, and another browser tab may have changed some.
    if (this.edit) void this.read()
    else this.amounts = withDefaults(this.amounts)
  }

  cancel(): void {
    this.bet?.onStakeChange('')
  }

  private async read(): Promise<void> {
    try {
      const stored: unknown = JSON.parse((await storage.storage.getItem(storageKey)) ?? 'null')
      if (Array.isArray(stored)) runInAction(() => (this.amounts = withDefaults(stored)))
    } catch (error) {
      devWarn('The quick stakes could not be read', error)
    }
  }
}
