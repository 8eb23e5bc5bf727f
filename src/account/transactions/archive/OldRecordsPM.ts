import { action, makeObservable, observable } from 'mobx'
import { requestDay } from '@/account/shared/dates'
import { today } from '@/base/today'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'
import type { archiveStore } from './archiveStore'

interface Props {
  records: (typeof archiveStore)[keyof typeof archiveStore]
  /** The first is selected at the start. */
  kinds: readonly { value: string }[]
}

/** A kind and a period, and the list that is loaded whenever one of them changes. */
export class OldRecordsPM {
  selected: string
  dateRangeFilter: DateRange = { fromDate: today().subtract(1, 'month'), toDate: today() }

  constructor(private readonly props: Props) {
    this.selected = props.kinds[0]?.value ?? ''
    makeObservable(this, { selected: observable, onChangeType: action })
  }

  async fetch(): Promise<void> {
    const { fromDate, toDate } = this.dateRangeFilter
    await this.props.records.load(this.selected, requestDay(fromDate), requestDay(toDate))
  }

  onChangeType(kind: string): Promise<void> {
    this.selected = kind
    return this.fetch()
  }

  onDateRangeFilterChange(range: DateRange): Promise<void> {
    this.dateRangeFilter = range
    return this.fetch()
  }
}
