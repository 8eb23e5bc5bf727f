/*
 * Keeps the date range of the limits history and requests the entries for it. The request's result
 * is not returned to the caller: the screen reads the entries from the store's history, which the
 * model passes on.
 */
import type { Dayjs } from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { today } from '@/base/today'
import { firstHistoryDay } from '@/registration/store/firstHistoryDay'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'

export class LimitsHistoryPM {
  /**
   * On 20 December the first range runs from 17 to 20 December.
   */
  dateRangeFilter: DateRange = { fromDate: today().subtract(3, 'days'), toDate: today() }
  readonly maxDate = today()
  /**
   * This is the store's own object, left out of makeAutoObservable below so that the model does
   * not annotate it a second time.
   */
  readonly history = selfLimitsStore.history

  constructor() {
    // The range is observed by reference, so it must be replaced as a whole. Changing a date
    // inside it would go unnoticed.
    makeAutoObservable(this, { dateRangeFilter: observableRef, history: false, maxDate: false }, { autoBind: true })
  }

  get minDate(): Dayjs {
    return firstHistoryDay()
  }

  async fetch(): Promise<void> {
    await selfLimitsStore.getHistory(this.dateRangeFilter)
  }

  async onDateRangeFilterChange(range: DateRange): Promise<void> {
    // The range has to be set before the request, because fetch reads it from the field. The other
    // way round, the old range would be requested.
    this.dateRangeFilter = range
    await this.fetch()
  }
}
