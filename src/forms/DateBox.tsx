/*
 * Draws the themed date picker around a date that is kept as text. The value goes in and comes out
 * as it is, in the pattern that `dateFormat()` gives at each render, whereas both limits are first
 * rewritten by `day`.
 */
import { ThemedDatePicker } from '@/ui/theme/themedLate'
import { dateFormat, dateText, type DateValue } from './dateText'

export interface DateBoxProps {
  /** Of the control and of the texts that tell more about it. */
  id: string
  'aria-describedby': string
  accessibilityLabel?: string
  /** In the pattern of the feature "dateFormat". */
  value: string
  onChange: (value: string) => void
  minDate?: DateValue
  maxDate?: DateValue
  placeholder?: string
  disabled?: boolean
  wrong: boolean
  autoComplete?: string
}

/**
 * Limits may come in several forms, but the picker gets them year first, whatever pattern the
 * value has.
 */
const day = (value?: DateValue) => dateText(value, 'YYYY-MM-DD')

export function DateBox({ value, onChange, minDate, maxDate, ...props }: DateBoxProps) {
  return (
    <ThemedDatePicker
      date={value}
      format={dateFormat()}
      onDateChange={onChange}
      minDate={day(minDate)}
      maxDate={day(maxDate)}
      placeholder={props.placeholder}
      accessibilityLabel={props.accessibilityLabel}
      disabled={props.disabled}
      wrong={props.wrong}
      confirmBtnText="Confirm"
      cancelBtnText="Cancel"
    />
  )
}
