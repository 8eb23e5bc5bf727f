import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { toCents } from '@/core/bets/returns'
import { formatMoney } from '@/core/money'
import type { Thresholds } from '@/mybets/stores/cashoutRequests'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import type { CashoutV2PM } from './CashoutV2PM'
import { confirmCashout, confirmSale } from './confirmCashout'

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
    confirmSale(
      () => this.partialCashoutValue,
      this.block.onCashout,
      this.warning + Globals.translate('betslip.cashout_confirm'),
    )
  }

  /** Some servers leave the automatic cash-out as it is, and then the sale itself can reach it. */
  private get warning(): string {
    const { maxCashoutValue, cashoutBet } = this.block
    const { stopLoss = 0 } = cashoutBet?.bet.autocashout ?? {}
    if (stopLoss < maxCashoutValue - this.partialCashoutValue) return ''
    return `${Globals.translate('betslip.cashout_rest', '', { amount: formatMoney(stopLoss) })}\n\n`
  }
}

export const thresholdStep = 0.1

const inCents = (amount: number) => toCents(amount) / 100

/** The threshold that a slider at this amount sets: none at its start. */
const thresholdAt = (amount: number, { min }: { min: number }) => (inCents(amount) > min ? inCents(amount) : undefined)

/**
 * Keeps what the customer chose and clamps it on reading, so that a moving value never overwrites a choice. A slider at
 * its start sets no threshold: the stop-win's start is so close to the offer that the bet would be sold at once.
 */
export class AutoCashoutSliderPM {
  /** Of the sliders that were moved. The others follow the bet, whose thresholds may be set on another device. */
  private moved: Partial<Record<keyof Thresholds, number | undefined>> = {}
  private readonly block: CashoutV2PM

  constructor({ block }: ControlProps) {
    this.block = block
    makeAutoObservable<this, 'block'>(this, { block: false }, { autoBind: true })
  }

  /** A save sets both thresholds, and nothing announces those of another device. */
  fetch(): void {
    void openBetsStore.fetchOpenBets(false)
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

  /** The stop-loss slider's position. */
  get minPrice(): number {
    const { min, max } = this.lossRange
    return Math.max(min, Math.min(max, this.chosen.stopLoss ?? min))
  }

  /** The stop-win slider's position. */
  get maxPrice(): number {
    const { min, max } = this.winRange
    const amount = this.chosen.stopWin ?? min
    return amount > max ? max : Math.max(min, amount)
  }

  get thresholds(): Thresholds {
    return {
      ...(this.chosen.stopLoss && { stopLoss: this.minPrice }),
      ...(this.chosen.stopWin && { stopWin: this.maxPrice }),
    }
  }

  get canSave(): boolean {
    return this.block.isEnabled && Boolean(this.chosen.stopLoss || this.chosen.stopWin)
  }

  get isRemoveDisabled(): boolean {
    return !this.saved?.stopLoss && !this.saved?.stopWin
  }

  get cashoutButtonText(): string {
    return Globals.translate('betslip.auto_cash_out_confirm', 'Set Auto') + amountsOf(this.thresholds)
  }

  onLossChange(amount: number): void {
    this.moved = { ...this.moved, stopLoss: thresholdAt(amount, this.lossRange) }
  }

  onWinChange(amount: number): void {
    this.moved = { ...this.moved, stopWin: thresholdAt(amount, this.winRange) }
  }

  /**
   * A value that passes a threshold moves it. The customer is then asked again, with the new amount. A withdrawn offer
   * moves none, and the outcome says so.
   */
  onSave(): void {
    // Another device may have set one since the sliders opened.
    this.fetch()
    const { cashoutButtonText: seen, thresholds } = this
    const isSame = () => !this.block.maxCashoutValue || this.cashoutButtonText === seen
    confirmCashout(
      () => (isSame() ? this.block.onUpdateAutoCashout(thresholds) : this.onSave()),
      `${seen}\n\n${Globals.translate('betslip.cashout_confirm')}`,
    )
  }

  private get saved(): Thresholds | undefined {
    return this.block.cashoutBet?.bet.autocashout
  }

  private get chosen() {
    return { ...this.saved, ...this.moved }
  }
}

function amountsOf({ stopLoss, stopWin }: Thresholds): string {
  const amounts = [stopLoss, stopWin].flatMap((amount) => (amount ? formatMoney(amount) : []))
  return amounts.length ? ` at ${amounts.join(' or ')}` : ''
}

export function autoCashoutButtonText(saved: Thresholds = {}): string {
  const amounts = amountsOf(saved)
  return amounts
    ? Globals.translate('betslip.auto_cash_out_short') + amounts
    : Globals.translate('betslip.auto_cash_out')
}
