import dayjs, { type Dayjs } from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { Globals } from '@/base/Globals'
import { today } from '@/base/today'
import type { Day, DayKind } from './Calendar'

/** In the device's time zone. Picked days run from the start of the first to the end of the last. */
export interface DateRange {
  fromDate: Dayjs
  toDate: Dayjs
}

export interface DateRangePickerProps {
  /** Read once: afterwards the field keeps its own range. */
  dateRange: DateRange
  onDateRangeChange: (range: DateRange) => void
  /** Also where the lifetime range starts. */
  minDate?: Day
  maxDate?: Day
  /** Offers "Lifetime", if there is a `minDate`. */
  lifetimeRangeSupport?: boolean
  /** Selects and reports the lifetime range on mount. */
  initialLifetimeRangeSelected?: boolean
  small?: boolean
}

export class DateRangePickerPM {
  showDatePicker = false
  selectedDateRange: DateRange
  /** The first day of a range whose last day is still to be picked. */
  private pendingFromDate: Dayjs | undefined = undefined
  private hasMounted = false

  constructor(private props: DateRangePickerProps) {
    this.selectedDateRange = props.dateRange
    makeAutoObservable<this, 'props' | 'pendingFromDate' | 'hasMounted'>(
      this,
      { props: false, hasMounted: false, selectedDateRange: observableRef, pendingFromDate: observableRef },
      { autoBind: true },
    )
  }

  get selectedFromDate(): Dayjs {
    return this.pendingFromDate ?? this.selectedDateRange.fromDate
  }

  get selectedToDate(): Dayjs | undefined {
    return this.pendingFromDate ? undefined : this.selectedDateRange.toDate
  }

  get selectedDateRangeDispalyValue(): string {
    const { fromDate, toDate } = this.selectedDateRange
    const format = Globals.Features('dateFormat')
    return `${fromDate.format(format)} - ${toDate.format(format)}`
  }

  mount(): void {
    // Runs again when the customer returns to the page, and must not undo their choice then.
    if (!this.hasMounted && this.props.initialLifetimeRangeSelected) this.onLifetimeDateRange()
    this.hasMounted = true
  }

  update(props: DateRangePickerProps): void {
    this.props = props
  }

  onDatePickerClick(): void {
    this.showDatePicker = true
  }

  onCloseDateRangePickerModal(): void {
    this.showDatePicker = false
    this.pendingFromDate = undefined
  }

  onDateChange(date: Dayjs, kind: DayKind): void {
    if (kind === 'END_DATE') this.commit({ fromDate: this.selectedFromDate, toDate: date })
    else this.pendingFromDate = date
  }

  onLifetimeDateRange(): void {
    this.commit({ fromDate: dayjs(this.props.minDate), toDate: today() })
  }

  private commit(range: DateRange): void {
    this.selectedDateRange = range
    this.onCloseDateRangePickerModal()
    this.props.onDateRangeChange(range)
  }
}
