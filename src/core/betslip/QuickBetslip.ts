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

async function read(): Promise<number[] | undefined> {
  try {
    const stored: unknown = JSON.parse((await storage.storage.getItem(storageKey)) ?? 'null')
    return Array.isArray(stored) ? withDefaults(stored) : undefined
  } catch (error) {
    devWarn('The quick stakes could not be read', error)
    return undefined
  }
}

/** One-press stakes, shown while the slip has one selection. */
export class QuickBetslip {
  edit = false
  private amounts = defaults
  private saving: Promise<unknown> = Promise.resolve()

  constructor(private findBet: () => Bet | undefined) {
    makeAutoObservable<this, 'findBet' | 'saving'>(this, { findBet: false, saving: false }, { autoBind: true })
    reaction(
      () => storage.storage,
      () => void this.load(),
    )
  }

  get bet(): Bet | undefined {
    return this.findBet()
  }

  /** The cash, or else the free bet. Empty until one is chosen. */
  get stake(): string {
    return this.bet?.stake || String(this.bet?.bonusStake?.amount ?? '')
  }

  /** `win` is what the stake would win. */
  get stakes() {
    const price = this.bet?.price ?? 0
    return this.amounts.map((value) => {
      const winnings = price > 1 ? returns({ legs: [{ price }], stake: value }) - value : 0
      const label = formatMoney(value, { trimCents: true })
      if (this.bet?.isAtSP) return { value, label, win: 'SP' }
      return { value, label, win: `${config.translate('betslip.win')} ${formatMoney(winnings)}` }
    })
  }

  onStakePress(value: number): void {
    this.bet?.onStakeChange(String(value))
  }

  onStakeEdit(value: number, index: number): void {
    const amount = toCents(value) / 100
    const change = (amounts: readonly number[]) => amounts.map((known, place) => (place === index ? amount : known))
    this.amounts = change(this.amounts)
    this.saving = this.save(change)
  }

  onEdit(): void {
    this.edit = !this.edit
    this.amounts = withDefaults(this.amounts)
    void this.load()
  }

  cancel(): void {
    this.bet?.onStakeChange('')
    if (this.bet?.bonusStake) this.bet.onBonusSelect(0)
  }

  private async load(): Promise<void> {
    await this.saving
    const stored = await read()
    if (stored) runInAction(() => (this.amounts = stored))
  }

  /** All are stored together, and another browser tab may have changed the others. */
  private async save(change: (amounts: readonly number[]) => number[]): Promise<void> {
    await this.saving
    const amounts = change((await read()) ?? this.amounts)
    await storage.storage
      .setItem(storageKey, JSON.stringify(withDefaults(amounts)))
      .catch((error: unknown) => devWarn('The quick stakes could not be stored', error))
  }
}
