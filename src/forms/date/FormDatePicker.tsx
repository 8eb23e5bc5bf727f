/*
 * Makes a form field out of the date box, with the shared shell around it for the label, messages
 * and disclaimer. A reader passed along with the component turns the owner's `value` into text in
 * the brand's format, and a picked date goes back through `field.change` as the same kind of text.
 */
import { Globals } from '@/base/Globals'
import { FieldShell, messageId } from '@/forms/fields/FieldParts'
import { formField, type FieldBasics } from '@/forms/formField'
import { DateBox } from './DateBox'
import { dateFormat, dateText, type DateValue } from './dateText'

interface FormDatePickerProps extends FieldBasics {
  /** A date, or a string formatted per the "dateFormat" feature. */
  value?: DateValue
  /** Gets a string in that format; empty when the date is cleared. */
  onChange?: (date: string) => void
  /**
   * The limits may take the same forms as `value`; the box converts them itself.
   */
  minDate?: DateValue
  maxDate?: DateValue
  placeholder?: string
  hasDisclaimer?: boolean
}

/**
 * Under MM/DD/YYYY, a `value` of 1990-05-01 is read as 05/01/1990. A missing or unparsable one is
 * read as undefined, and the box gets '' for anything but a string.
 */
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
