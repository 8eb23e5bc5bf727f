import { Globals } from '@/base/Globals'
import { DateBox } from './DateBox'
import { dateFormat, dateText, type DateValue } from './dateText'
import { FieldShell, messageId } from './FieldParts'
import { formField, type FieldBasics } from './formField'

export interface FormDatePickerProps extends FieldBasics {
  /** A day, or a text in the pattern of the feature "dateFormat". */
  value?: DateValue
  /** Gets a text in that pattern; an empty one when the customer takes the date away. */
  onChange?: (date: string) => void
  minDate?: DateValue
  maxDate?: DateValue
  placeholder?: string
  hasDisclaimer?: boolean
}

export const FormDatePicker = formField<FormDatePickerProps>(
  function FormDatePicker({ field, id, minDate, maxDate, ...props }) {
    return (
      <FieldShell
        {...props}
        field={field}
        id={id}
        disclaimer={props.hasDisclaimer ? Globals.translate('register.dob.disclaimer_text') : ''}
      >
        <DateBox
          id={id}
          aria-describedby={messageId(id)}
          accessibilityLabel={props.label || props.placeholder}
          value={typeof field.value === 'string' ? field.value : ''}
          onChange={(date) => field.change(date)}
          minDate={minDate}
          maxDate={maxDate}
          placeholder={props.placeholder || dateFormat()}
          disabled={props.disabled}
          wrong={field.isWrong}
          autoComplete={props.name === 'dob' ? 'bday' : 'off'}
        />
      </FieldShell>
    )
  },
  { read: ({ value }) => dateText(value) },
)
