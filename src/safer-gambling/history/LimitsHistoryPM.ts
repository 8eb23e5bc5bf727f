import dayjs, { type Dayjs } from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { today } from '@/base/today'
import { registrationStore } from '@/registration/store/registrationStore'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'

/** Stands in for a missing registration date: no account is older. */
const firstPossibleDay = '2016-04-19'

export class LimitsHistoryPM {
  dateRangeFilter: DateRange = { fromDate: today().subtract(3, 'days'), toDate: today() }
  readonly maxDate = today()
  readonly history = selfLimitsStore.history

  constructor() {
    makeAutoObservable(this, { dateRangeFilter: observableRef, history: false, maxDate: false }, { autoBind: true })
  }

  get minDate(): Dayjs {
    return dayjs(registrationStore.registerationDetails?.registrationDate || firstPossibleDay)
  }

  async fetch(): Promise<void> {
    await selfLimitsStore.getHistory(this.dateRangeFilter)
  }

  async onDateRangeFilterChange(range: DateRange): Promise<void> {
    this.dateRangeFilter = range
    await this.fetch()
  }
}
