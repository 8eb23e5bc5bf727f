import { makeAutoObservable, reaction } from 'mobx'
import type { CashOutImpl } from '@/mybets/stores/CashOutImpl'
import type { Thresholds } from '@/mybets/stores/cashoutRequests'
import { CashoutType, type CashedOutRejection, type CashedOutResult } from '@/mybets/stores/cashoutResults'
import { cashoutStore, outcomeTime } from '@/mybets/stores/cashoutStore'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import { QUARTER_SECOND } from '@/ui/format/durations'

export const CashoutState = { INITIAL: 0, TYPE_SELECTED: 1, IN_PROGRESS: 2, SUCCESS: 3, ERROR: 4 } as const
export type CashoutState = (typeof CashoutState)[keyof typeof CashoutState]

export interface CashoutV2Props {
  /** Read once: key the block by it. */
  betId: number
  /** Loads the open bets after every outcome; the default. When false, only if the bet's amounts may have changed. */
  autoReloadBets?: boolean
}

/**
 * The cash-out block of one bet. Progress and outcome live in the store, so that neither a re-render of the list nor
 * scrolling the row away can bring the buttons back while a request runs.
 */
export class CashoutV2PM {
  /** The panel that the customer has opened. */
  type: CashoutType | undefined = undefined
  private reloadTimer: ReturnType<typeof setTimeout> | undefined = undefined

  constructor(private readonly props: CashoutV2Props) {
    makeAutoObservable<this, 'props' | 'reloadTimer'>(this, { props: false, reloadTimer: false }, { autoBind: true })
  }

  get cashoutBet(): CashOutImpl | undefined {
    return cashoutStore.cashoutBets.get(this.props.betId)
  }

  get result(): CashedOutResult | undefined {
    return cashoutStore.cashedOutResult.get(this.props.betId)
  }

  get rejection(): CashedOutRejection | undefined {
    return cashoutStore.cashedOutRejection.get(this.props.betId)
  }

  get state(): CashoutState {
    if (cashoutStore.isPendingCashout(this.props.betId)) return CashoutState.IN_PROGRESS
    if (this.result) return CashoutState.SUCCESS
    if (this.rejection) return CashoutState.ERROR
    return this.type === undefined ? CashoutState.INITIAL : CashoutState.TYPE_SELECTED
  }

  get maxCashoutValue(): number {
    return this.cashoutBet?.value ?? 0
  }

  get isEnabled(): boolean {
    return this.cashoutBet?.enabled === true && !this.cashoutBet.cashedOut && this.maxCashoutValue > 0
  }

  get isShowStatus(): boolean {
    return this.state !== CashoutState.INITIAL && this.state !== CashoutState.TYPE_SELECTED
  }

  get isShowTypeSelect(): boolean {
    return this.state === CashoutState.INITIAL && this.cashoutBet?.wasOffered === true
  }

  get isShowPartialCashout(): boolean {
    return this.state === CashoutState.TYPE_SELECTED && this.type === CashoutType.PARTIAL
  }

  get isShowAutoCashout(): boolean {
    return this.state === CashoutState.TYPE_SELECTED && this.type === CashoutType.AUTO
  }

  mount() {
    const stopShowing = cashoutStore.showOutcomeOf(this.props.betId)
    const stopReloading = reaction(() => this.result ?? this.rejection, this.scheduleReload, { fireImmediately: true })
    return () => {
      stopShowing()
      stopReloading()
      clearTimeout(this.reloadTimer)
    }
  }

  onTypeChange(type: CashoutType): void {
    this.type = type
  }

  onCashout(amount: number): Promise<void> {
    return this.start((cashOut) => cashoutStore.cashoutBet(cashOut, amount))
  }

  onUpdateAutoCashout(thresholds: Thresholds): Promise<void> {
    return this.start((cashOut) => cashoutStore.autoCashoutBet(cashOut, thresholds))
  }

  onDeleteAutoCashout(): Promise<void> {
    return this.start(cashoutStore.resetAutoCashoutBet)
  }

  onCashoutCanceled(): void {
    this.type = undefined
  }

  private async start(request: (cashOut: CashOutImpl) => Promise<void>): Promise<void> {
    this.type = undefined
    if (this.cashoutBet) await request(this.cashoutBet)
    else cashoutStore.tellClosed(this.props.betId)
  }

  private scheduleReload(outcome: CashedOutResult | CashedOutRejection | undefined): void {
    clearTimeout(this.reloadTimer)
    if (outcome) this.reloadTimer = setTimeout(this.leaveOutcome, outcomeTime)
  }

  private leaveOutcome(): void {
    const { result, rejection, props } = this
    const hasChanged = result ? result.type !== CashoutType.FULL : rejection?.wasLost
    if (!hasChanged && props.autoReloadBets === false) cashoutStore.dismissRejection(props.betId)
    // A reload clears the outcomes of all bets, so it waits until the newest has been read.
    else if (cashoutStore.isBusy()) this.reloadTimer = setTimeout(this.leaveOutcome, QUARTER_SECOND)
    else void openBetsStore.fetchOpenBets()
  }
}
