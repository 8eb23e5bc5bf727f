import { makeAutoObservable, observableRef } from 'mobx'
import type { CashoutOffer } from '@/net/replies/pushes'
import type { OpenBet } from './betRecords'

/** The cash-out state of one open bet. Its value moves with the account stream, and only its own block redraws. */
export class CashOutImpl {
  status = ''
  /** What a full cash-out pays now. */
  value = 0
  /** A cash-out, full or partial, has succeeded since the last calculation. */
  cashedOut = false
  /** It had an offer at some time since the last calculation, so a short suspension doesn't take it off the list. */
  wasOffered = false

  constructor(public bet: OpenBet) {
    makeAutoObservable(this, { bet: observableRef })
  }

  get id(): number {
    return this.bet.id
  }

  get enabled(): boolean {
    return this.status === 'OK'
  }

  /** Without a value, a press would sell the bet for nothing. */
  get isOffered(): boolean {
    return this.enabled && this.value > 0
  }

  onUpdate({ status, cashoutValue }: Pick<CashoutOffer, 'status' | 'cashoutValue'>): void {
    this.status = status
    this.value = cashoutValue
    this.wasOffered ||= this.isOffered
  }
}
