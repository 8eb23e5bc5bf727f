/*
 * Shows a date field through the themed picker. The value goes in and comes out as text in the
 * brand's date format, while both limits are first converted to year-first text, whatever form the
 * owner gave them in.
 */
import { Globals } from '@/base/Globals'
import { ThemedDatePicker } from '@/ui/theme/themedLate'
import { dateFrameStyle } from './dateFrameStyle'
import { dateFormat, dateText, type DateValue } from './dateText'

export interface DateBoxProps {
  /** Ids of the control and of the texts that describe it. */
  id: string
  'aria-describedby': string
  accessibilityLabel?: string
  /** Formatted per the "dateFormat" feature. */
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
 * A missing or unparsable limit gives undefined. Under MM/DD/YYYY, 12/26/2005 becomes 2005-12-26.
 */
const day = (value?: DateValue) => dateText(value, 'YYYY-MM-DD')

/**
 * The order matters: with both features on, `sportMenu.styleV2` wins and the result is 'none'.
 */
function brandIcon() {
  if (Globals.Features('sportMenu.styleV2')) return 'none'
  return Globals.Features('datepicker.customIcon') ? 'branded' : 'plain'
}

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
      icon={brandIcon()}
      frameStyle={dateFrameStyle()}
      confirmBtnText="Confirm"
      cancelBtnText="Cancel"
    />
  )
}
