import dayjs, { type Dayjs } from 'dayjs'
import { Globals } from '@/base/Globals'
import { DatePicker } from '@/ui/controls/fields/DatePicker'

interface DayFieldProps {
  date: Dayjs
  minDate: Dayjs
  maxDate: Dayjs
  onChange: (date: Dayjs) => void
}

const format = 'MMMM DD, YYYY'

/** The last day of a time-out, in the device's calendar. */
export function DayField({ date, minDate, maxDate, onChange }: DayFieldProps) {
  return (
    <DatePicker
      accessibilityLabel={`${date.format(format)}, ${Globals.translate('self_exclusion.timeout_last_day')}`}
      date={date.format(format)}
      format={format}
      minDate={minDate}
      maxDate={maxDate}
      confirmBtnText={Globals.translate('popup.confirm')}
      cancelBtnText={Globals.translate('popup.cancel')}
      onDateChange={(text) => onChange(dayjs(text, format))}
    />
  )
}
