/*
 * Offers one bet for sale in full through a single button. Offer and progress are read from
 * cashoutStore by bet id on each access, so the button shares them with the store's other readers
 * and keeps nothing but the id.
 */
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import type { CashOutImpl } from '@/mybets/stores/CashOutImpl'
import { cashoutStore } from '@/mybets/stores/cashoutStore'
import { confirmSale } from './confirmCashout'

export class CashoutButtonPM {
  private readonly betId: number

  constructor({ betId }: { betId: number }) {
    this.betId = betId
  }

  get cashOut(): CashOutImpl | undefined {
    return cashoutStore.cashoutBets.get(this.betId)
  }

  get cashOutInProcess(): boolean {
    return cashoutStore.isPendingCashout(this.betId)
  }

  get isDisabled(): boolean {
    return !this.cashOut?.isOffered || this.cashOut.cashedOut || this.cashOutInProcess
  }

  get textValue(): string {
    const { cashOut } = this
    if (!cashOut?.isOffered) return Globals.translate('betslip.cashout_unavailable')
    return `${Globals.translate('betslip.tabs.cashout')} ${formatMoney(cashOut.value)}`
  }

  mount() {
    return cashoutStore.showOutcomeOf(this.betId)
  }

  onClick = (): void => {
    const { cashOut } = this
    if (!cashOut || this.isDisabled) return
    // The value goes in as a function, so it can be read again at "OK": pressed at $23.50 and
    // confirmed at $23.75, the bet is sold for $23.75.
    confirmSale(
      () => cashOut.value,
      (amount) => cashoutStore.cashoutBet(cashOut, amount),
      Globals.translate('betslip.cashout_confirm_v1'),
    )
  }
}
