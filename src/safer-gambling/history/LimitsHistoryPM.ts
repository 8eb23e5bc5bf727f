import dayjs, { type Dayjs } from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { registrationStore } from '@/registration/store/registrationStore'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'

/** Stands in for a missing registration date: no account is older. */
const firstPossibleDay = '2016-04-19'

export class LimitsHistoryPM {
  dateRangeFilter: DateRange = { fromDate: dayjs().subtract(3, 'days'), toDate: dayjs() }
  readonly maxDate = dayjs()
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
