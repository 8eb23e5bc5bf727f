/*
 * Loads the settled bets of a date range and narrows them by outcome on the device. A new range
 * causes a request, while a new filter only changes the predicate that `matcher` returns.
 */
import { actionBound, makeObservable, observable, override } from 'mobx'
import { Resource } from '@/base/Resource'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'
import { BetListStore } from './BetListStore'
import type { SettledBet } from './betRecords'
import { getSettledBets } from './betRequests'

export const settledFilters = ['all', 'won', 'lost'] as const
export type SettledFilter = (typeof settledFilters)[number]

/**
 * `undefined` means no restriction. A status in neither list shows under `all` alone.
 */
const statusesOf: Record<SettledFilter, readonly string[] | undefined> = {
  all: undefined,
  won: ['WIN', 'CASHED'],
  lost: ['LOSE'],
}

export class SettledBetsStore extends BetListStore<SettledBet> {
  readonly bets = new Resource(getSettledBets)
  filter: SettledFilter = 'all'

  constructor() {
    super()
    makeObservable(this, { filter: observable, setFilter: actionBound, setDateRange: override })
  }

  /** Never rejects. */
  fetchSettledBets = async (): Promise<void> => {
    const { fromDate, toDate } = this.dateRange
    await this.bets.load(fromDate.startOf('day').toISOString(), toDate.endOf('day').toISOString())
  }

  override setDateRange(range: DateRange): void {
    super.setDateRange(range)
    // The fetch reads `dateRange`, so it has to follow the call to `super`. Its promise can be
    // dropped because it never rejects.
    void this.fetchSettledBets()
  }

  setFilter(filter: SettledFilter): void {
    this.filter = filter
  }

  protected matcher() {
    const statuses = statusesOf[this.filter]
    // Without a status list the optional call yields undefined, and `?? true` lets the bet
    // through.
    return ({ displayStatus }: SettledBet) => statuses?.includes(displayStatus) ?? true
  }
}

export const settledBetsStore = new SettledBetsStore()
