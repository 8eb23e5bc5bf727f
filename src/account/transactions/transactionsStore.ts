import { makeAutoObservable, observableRef } from 'mobx'
import { dateTimeText, requestDay } from '@/account/shared/dates'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { today } from '@/base/today'
import { formatMoney } from '@/core/money'
import { CriticalRequest, NOT_CARRIED_OUT } from '@/net/CriticalRequest'
import type { TransactionRow } from '@/net/replies/account'
import { accountApi, accountClassicApi } from '@/net/requests/account'
import { paymentsApi } from '@/net/requests/payments'
import { devWarn } from '@/platform/devWarn'
import { accountStore } from '@/session/account/accountStore'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'
import { linkOf, processTransactions, type TransactionRecord } from './processTransactions'
import { changesSince, withRecent } from './recentRows'
import {
  excludedTransactionTypes,
  sessionHistory,
  TRANSACTION_FILTERS,
  transactionGroupTypes,
} from './transactionGroups'
import { transactionTypeText } from './transactionTypeText'

/** "processing": too late to cancel. Undefined when there is nothing to report. */
type CancelResult = 'cancelled' | 'processing' | 'refused' | 'unknown' | undefined

const productTypes: Readonly<Record<string, string | undefined>> = { casino: 'GAMES', bets: 'SPBOK' }

/** The server's rows behind each loaded history. */
const serverRows = new WeakMap<readonly TransactionRecord[], readonly TransactionRow[]>()

const lastDays = (): DateRange => ({ fromDate: today().subtract(3, 'day'), toDate: today() })

/** The account's money movements and gaming sessions. The group and the period are kept after the screen closes. */
class TransactionsStore {
  typeFilter = 'all'
  searchToken = ''
  readonly history = new Resource((startDate: number, endDate: number, group: string): Promise<TransactionRecord[]> => {
    const shown = this.isRefreshing ? this.history.value : undefined
    return fetchHistory(startDate, endDate, group, shown && serverRows.get(shown))
  })
  readonly sessions = new Resource(
    async (from: string, to: string) => (await accountApi.getSessionHistory(from, to)).sessions ?? [],
  )
  defaultRange = lastDays()
  private chosenRange: DateRange | undefined = undefined
  /** Tells the history's loader, which starts within the call, to keep the older rows. */
  private isRefreshing = false
  private readonly cancellation = new CriticalRequest({
    send: (link: string) => paymentsApi.cancelWithdrawal(link),
    verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : status ? 'refused' : 'unknown'),
    // The period and group on screen may leave the cancellation out.
    async holds(link) {
      const now = today()
      const rows = await fetchRows(+now.subtract(1, 'day'), +now.add(1, 'day'), transactionGroupTypes.WITHDRAWAL)
      return rows.some((row) => row.type === 'WITHDRAWAL_CANCELLED' && linkOf(row) === link)
    },
  })

  constructor() {
    makeAutoObservable<this, 'chosenRange' | 'isRefreshing'>(
      this,
      { defaultRange: observableRef, chosenRange: observableRef, isRefreshing: false },
      { autoBind: true },
    )
  }

  get dateRangeFilter(): DateRange {
    return this.chosenRange ?? this.defaultRange
  }

  /** What each row shows, in lower case. Derived only while something is searched for. */
  private get rowTexts(): ReadonlyMap<TransactionRecord, string> {
    return new Map(
      (this.history.value ?? []).map((row) => {
        const { transactionTime, date, description, amount, betId, transactionId, reference } = row
        const when = dateTimeText(transactionTime ?? date)
        const texts = [
          when,
          transactionTypeText(row),
          description,
          formatMoney(amount),
          betId,
          transactionId,
          reference,
        ]
        return [row, texts.join('\n').toLowerCase()]
      }),
    )
  }

  /** The rows of the chosen group that show the search text. */
  get transactions(): readonly TransactionRecord[] {
    const { typeFilter } = this
    const wanted = this.searchToken.trim().toLowerCase()
    const hidesEmptyStakes = Globals.Features('betslip.showBonusCashStake')
    const isInGroup = ({ typeGroup, amount, fundType }: TransactionRecord) =>
      typeFilter === 'all'
        ? typeGroup !== '' && !(hidesEmptyStakes && amount === 0 && fundType?.toLowerCase() === 'cash')
        : typeGroup === typeFilter
    const rows = (this.history.value ?? []).filter(
      (row) => isInGroup(row) && (!wanted || this.rowTexts.get(row)?.includes(wanted)),
    )
    if (Globals.Features('account.transactions.filterLosingBets'))
      return rows.filter(({ resultType }) => resultType !== 'LOSE')
    return Globals.Features('account.transactions.reverse') ? rows.toReversed() : rows
  }

  get isCancelling(): boolean {
    return this.cancellation.isRunning
  }

  async fetchData(): Promise<void> {
    // A phone keeps the app open for days.
    if (!this.defaultRange.toDate.isSame(today(), 'day')) this.defaultRange = lastDays()
    const { fromDate, toDate } = this.dateRangeFilter
    if (this.typeFilter === sessionHistory) await this.sessions.load(requestDay(fromDate), requestDay(toDate))
    else await this.history.load(fromDate.startOf('day').valueOf(), toDate.endOf('day').valueOf(), this.typeFilter)
  }

  /** After a balance update. Of a long history only the end is loaded: parsing all of it would stall the screen. */
  refresh(): Promise<void> {
    this.isRefreshing = true
    const loaded = this.fetchData()
    this.isRefreshing = false
    return loaded
  }

  setTypeFilter(group: string): Promise<void> {
    this.typeFilter = group
    return this.fetchData()
  }

  setDateRange(range: DateRange): Promise<void> {
    this.chosenRange = range
    return this.fetchData()
  }

  setSearchToken(text: string): void {
    this.searchToken = text
  }

  resetFilters(): void {
    this.typeFilter = 'all'
    this.searchToken = ''
    this.chosenRange = undefined
  }

  async cancelWithdrawal(withdrawal: TransactionRecord): Promise<CancelResult> {
    const link = linkOf(withdrawal)
    const outcome = await this.cancellation.run(link)
    if (outcome.kind === 'ignored') return undefined
    // Cancelled or too late: either way the row's button has to go.
    void this.history.reload()
    if (outcome.kind === 'confirmed') return 'cancelled'
    if (outcome.kind === 'unknown' || outcome.refusal.code === NOT_CARRIED_OUT) return 'unknown'
    return outcome.refusal.body.status === 'ERROR' ? 'processing' : 'refused'
  }
}

const iso = (time: number) => new Date(time).toISOString()

async function fetchRows(startDate: number, endDate: number, group: string): Promise<readonly TransactionRow[]> {
  if (Globals.Features('account.transactions.historyApiV2'))
    return (await accountApi.getTransactionHistory(historyFilter(startDate, endDate, group))).properties
  const reply = await accountClassicApi.getTransactionHistory(
    null,
    iso(startDate),
    iso(endDate),
    excludedTransactionTypes,
  )
  return reply.Result.transactions
}

/** `known`: the rows of the last load, where its older part may be kept. */
async function fetchHistory(startDate: number, endDate: number, group: string, known: readonly TransactionRow[] = []) {
  const { accountId } = accountStore
  const since = changesSince(known)
  const loaded = await fetchRows(Math.max(startDate, since ?? 0), endDate, group)
  const rows = since ? withRecent(known, loaded, since) : loaded
  if (!rows.length) return []
  // The search only adds payment methods, so its failure must not cost the whole history.
  const pendingDeposits = await paymentsApi
    .checkForDeposits({ accountId, from: iso(startDate), to: iso(endDate), status: 'PENDING' })
    .catch((error: unknown) => void devWarn('The pending deposits were not loaded', error))
  const records = processTransactions(rows, pendingDeposits)
  serverRows.set(records, rows)
  return records
}

const historyFilter = (startDate: number, endDate: number, group: string) => ({
  startDate,
  endDate,
  fundType: Globals.Features('transactionsHistory.fundTypes') || undefined,
  excludedTransactionTypes,
  transType: TRANSACTION_FILTERS[group.toUpperCase()] ?? '',
  productType: productTypes[group],
})

export const transactionsStore = new TransactionsStore()
