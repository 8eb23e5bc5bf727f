import { makeAutoObservable } from 'mobx'
import type { QuickBetslip } from '@/core'
import { isValidNumber } from '@/ui/format/amountText'
import type { AmountField } from './customKeypadStore'

/** Holds the text while a quick stake is edited: the stored number can't represent "12.". */
export class QuickStakeField implements AmountField {
  text: string

  constructor(
    private store: QuickBetslip,
    private place: number,
  ) {
    this.text = String(store.stakes[place]?.value ?? '')
    makeAutoObservable<this, 'store' | 'place'>(this, { store: false, place: false }, { autoBind: true })
  }

  change(text: string): void {
    if (!isValidNumber(text)) return
    this.text = text
    this.store.onStakeEdit(Number(text), this.place)
  }
}
