import dayjs from 'dayjs'
import { action, makeObservable, observable } from 'mobx'
import { requestDay } from '@/account/shared/dates'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'
import { archiveStore } from './archiveStore'

type Source = { load(kind: string, from: string, to: string): Promise<unknown> }

/** A kind and a period, and the list that is loaded whenever one of them changes. */
export class OldRecordsPM<Kind extends string, Records extends Source = Source> {
  dateRangeFilter: DateRange = { fromDate: dayjs().subtract(1, 'month'), toDate: dayjs() }

  constructor(
    readonly records: Records,
    public selected: Kind,
  ) {
    makeObservable<OldRecordsPM<string>>(this as never, { selected: observable, onChangeType: action })
  }

  async fetch(): Promise<void> {
    const { fromDate, toDate } = this.dateRangeFilter
    await this.records.load(this.selected, requestDay(fromDate), requestDay(toDate))
  }

  onChangeType(kind: Kind): Promise<void> {
    this.selected = kind
    return this.fetch()
  }

  onDateRangeFilterChange(range: DateRange): Promise<void> {
    this.dateRangeFilter = range
    return this.fetch()
  }
}

export const archiveKinds = [
  'transactions',
  'diamondTransactions',
  'userTransactions',
  'bets',
  'casinoTransactions',
] as const

export type ArchiveKind = (typeof archiveKinds)[number]

export class ArchiveTransactionsPM extends OldRecordsPM<ArchiveKind, typeof archiveStore.migrated> {
  constructor() {
    super(archiveStore.migrated, 'transactions')
  }
}

export const historicalKinds = [
  'bonus',
  'payment',
  'activity',
  'sessions',
  'game-rounds',
  'session-statistics',
] as const

export type HistoricalKind = (typeof historicalKinds)[number]

export class HistoricalTransactionsPM extends OldRecordsPM<HistoricalKind, typeof archiveStore.historical> {
  constructor() {
    super(archiveStore.historical, 'bonus')
  }
}
