import type { Dayjs } from 'dayjs'
import { askYesOrNo, showNotice } from '@/account/shared/alerts'
import { Globals } from '@/base/Globals'
import { onLongAbsence } from '@/base/lifecycle'
import { accountStreamingEvents } from '@/net/eventNames'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { firstHistoryDay } from '@/registration/store/firstHistoryDay'
import type { TransactionRecord } from './processTransactions'
import { transactionsStore } from './transactionsStore'

export const refreshPause = 5_000
/** The list counts as idle this long after its last scroll event. */
const scrollPause = 500

const cancelTexts = {
  cancelled: 'transactions.description.withdrawal_cancelled',
  processing: 'transactions.withdrawal.submitted',
  refused: 'transactions.error.general',
  unknown: 'transactions.withdrawal.unconfirmed',
} as const

/** The model of both layouts. It keeps the history fresh while the screen is open. */
export class TransactionsPM {
  readonly store = transactionsStore
  private pause: ReturnType<typeof setTimeout> | undefined
  private hasMissedUpdate = false
  private scrolledAt = 0

  get minDate(): Dayjs {
    return firstHistoryDay()
  }

  async fetch(): Promise<void> {
    this.store.setSearchToken('')
    await this.store.fetchData()
  }

  mount() {
    const { ACCOUNT_BALANCE_UPDATE, WITHDRAWAL_COMPLETION_UPDATE } = accountStreamingEvents
    const bus = WebSocketEventEmitter.getInstance()
    const stops = [
      bus.on(ACCOUNT_BALANCE_UPDATE, this.refresh),
      // An approval moves no money, and ends the time in which the customer can cancel.
      bus.on(WITHDRAWAL_COMPLETION_UPDATE, this.refresh),
      onLongAbsence.add(this.store.fetchData),
    ]
    return () => {
      for (const stop of stops) stop()
      clearTimeout(this.pause)
      this.pause = undefined
      this.hasMissedUpdate = false
    }
  }

  onGroupChange = (value: string): void => {
    this.store.setSearchToken('')
    void this.store.setTypeFilter(value.toLowerCase())
  }

  onScroll = (): void => {
    this.scrolledAt = Date.now()
  }

  onCancelWithdrawal = (withdrawal: TransactionRecord): void =>
    askYesOrNo(
      Globals.translate('transactions.cance_withdrawal'),
      Globals.translate('transactions.confirm'),
      () => void this.cancelWithdrawalConfirm(withdrawal),
    )

  async cancelWithdrawalConfirm(withdrawal: TransactionRecord): Promise<void> {
    const result = await this.store.cancelWithdrawal(withdrawal)
    if (result) showNotice('', Globals.translate(cancelTexts[result]))
  }

  /**
   * Loads at once, then at most once per pause: a burst of settlements sends many balance updates. A moving list is
   * waited for, because taking in thousands of rows costs several frames.
   */
  private refresh = (): void => {
    const isScrolling = Date.now() - this.scrolledAt < scrollPause
    this.hasMissedUpdate = isScrolling || this.pause !== undefined
    if (!this.hasMissedUpdate) void this.store.refresh()
    this.pause ??= setTimeout(this.endPause, isScrolling ? scrollPause : refreshPause)
  }

  private endPause = (): void => {
    this.pause = undefined
    if (this.hasMissedUpdate) this.refresh()
  }
}
