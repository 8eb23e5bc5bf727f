import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { toCents } from '@/core/bets/returns'
import { formatMoney } from '@/core/money'
import type { OpenBet } from '@/mybets/stores/betRecords'
import type { CashoutV2PM } from './CashoutV2PM'
import { confirmCashout } from './confirmCashout'

/** The block's model. The controls read the value from it, so that they follow the stream and a confirmation can't go stale. */
export interface ControlProps {
  block: CashoutV2PM
}

export const percentRange = { min: 1, max: 99 }

export class PartialCashoutSliderPM {
  percent = 50
  private readonly block: CashoutV2PM

  constructor({ block }: ControlProps) {
    this.block = block
    makeAutoObservable<this, 'block'>(this, { block: false }, { autoBind: true })
  }

  get partialCashoutValue(): number {
    return Math.round((toCents(this.block.maxCashoutValue) * this.percent) / 100) / 100
  }

  /** A tiny value can round to nothing, or to all of it. */
  get canCashOut(): boolean {
    const { isEnabled, maxCashoutValue } = this.block
    return isEnabled && this.partialCashoutValue > 0 && this.partialCashoutValue < maxCashoutValue
  }

  get cashoutButtonText(): string {
    return `${Globals.translate('betslip.partial_cash_out')}: ${formatMoney(this.partialCashoutValue)}`
  }

  onSliderValueChanged(percent: number): void {
    this.percent = Math.round(percent)
  }

  onCashout(): void {
    confirmCashout(() => this.block.onCashout(this.partialCashoutValue))
  }
}

export const thresholdStep = 0.1

const inCents = (amount: number) => toCents(amount) / 100

/** Keeps what the customer chose and clamps it on reading, so that a moving value never overwrites a choice. */
export class AutoCashoutSliderPM {
  private chosenLoss: number
  private chosenWin: number
  private readonly block: CashoutV2PM

  constructor({ block }: ControlProps) {
    this.block = block
    this.chosenLoss = this.saved?.stopLoss ?? 0
    this.chosenWin = this.saved?.stopWin ?? 0
    makeAutoObservable<this, 'block'>(this, { block: false }, { autoBind: true })
  }

  get potentialPayout(): number {
    return this.block.cashoutBet?.bet.potentialPayout ?? 0
  }

  get lossRange() {
    return { min: thresholdStep, max: inCents(this.block.maxCashoutValue - thresholdStep) }
  }

  get winRange() {
    return {
      min: inCents(this.block.maxCashoutValue + thresholdStep),
      max: inCents(this.potentialPayout - thresholdStep),
    }
  }

  /** The stop-loss. */
  get minPrice(): number {
    const { min, max } = this.lossRange
    return Math.max(min, Math.min(max, this.chosenLoss))
  }

  /** The stop-win. */
  get maxPrice(): number {
    const { min, max } = this.winRange
    return this.chosenWin > max ? max : Math.max(min, this.chosenWin)
  }

  get isRemoveDisabled(): boolean {
    return !this.saved?.stopLoss && !this.saved?.stopWin
  }

  get cashoutButtonText(): string {
    const label = Globals.translate('betslip.auto_cash_out_confirm', 'Set Auto')
    return `${label} at ${formatMoney(this.minPrice)} or ${formatMoney(this.maxPrice)}`
  }

  onLossChange(amount: number): void {
    this.chosenLoss = inCents(amount)
  }

  onWinChange(amount: number): void {
    this.chosenWin = inCents(amount)
  }

  onSave(): void {
    confirmCashout(() => this.block.onUpdateAutoCashout(this.minPrice, this.maxPrice))
  }

  private get saved(): OpenBet['autocashout'] {
    return this.block.cashoutBet?.bet.autocashout
  }
}

export function autoCashoutButtonText(saved: OpenBet['autocashout']): string {
  const amounts = [saved?.stopLoss, saved?.stopWin].flatMap((amount) => (amount ? formatMoney(amount) : []))
  return amounts.length
    ? `${Globals.translate('betslip.auto_cash_out_short')} at ${amounts.join(' or ')}`
    : Globals.translate('betslip.auto_cash_out')
}
