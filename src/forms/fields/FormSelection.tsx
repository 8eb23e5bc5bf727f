/*
 * Renders a field as a themed picker of text or number values, unless the brand hides it. A choice
 * is filtered before it reaches the bound field, and the field's value comes back as the
 * selection. Security questions, recognised by their name, get their own error text and
 * placeholder when the brand starts them without a default.
 */
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { formField, type FieldProps } from '@/forms/formField'
import { isHidden } from '@/forms/isHidden'
import { ThemedPicker, ThemedPickerItem } from '@/ui/controls/fields/ThemedPicker'
import { FieldShell, messageId } from './FieldParts'

export interface SelectionItem<Value extends string | number = string> {
  label: string
  /**
   * Also the option's React key, so it must be unique in the list. An option with an empty string
   * can't be chosen.
   */
  value: Value
  /** Not offered, unless already selected. */
  disabled?: boolean
}

interface FormSelectionProps<Value extends string | number = string> extends FieldProps<Value> {
  items: readonly SelectionItem<Value>[]
  /**
   * Names the picker for screen readers when there is no label, and stands in for a missing
   * initValue.
   */
  placeholder?: string
  /** Shown while nothing is chosen. */
  initValue?: string
}

/** A select field. Opening the list selects nothing, and dismissing it keeps the selection. */
export const FormSelection = formField<FormSelectionProps<string | number>>(function FormSelection({
  field,
  id,
  items,
  ...props
}) {
  // Only the view disappears: the wrapper from formField still registers the field.
  if (isHidden(props.name)) return null
  const { value } = field
  const asksForQuestion = isQuestionWithoutDefault(props.name)
  // Drops the empty choice and a repeat of the current one, so neither reaches the form. The
  // number 0 passes, as only '' counts as empty.
  const choose = (choice: string | number) => {
    if (choice !== '' && choice !== value) field.change(choice)
  }
  return (
    <FieldShell
      {...props}
      field={field}
      id={id}
      message={
        (asksForQuestion && field.message && Globals.translate('registration.securityQuestion.validMessage')) ||
        field.message
      }
    >
      <ThemedPicker
        id={id}
        accessibilityLabel={props.label || props.placeholder}
        aria-describedby={messageId(id)}
        selectedValue={typeof value === 'string' || typeof value === 'number' ? value : undefined}
        onValueChange={choose}
        enabled={!props.disabled}
        wrong={field.isWrong}
        placeholder={(asksForQuestion ? props.placeholder : props.initValue) ?? props.placeholder}
      >
        {items
          .filter((item) => !item.disabled || item.value === value)
          .map((item) => (
            <ThemedPickerItem key={item.value} label={item.label} value={item.value} />
          ))}
      </ThemedPicker>
    </FieldShell>
  )
}) as <Value extends string | number = string>(props: FormSelectionProps<Value>) => ReactNode

/**
 * Matches a part of the name, so "sq_field_0_question" from FormSecurityQuestions qualifies.
 */
const isQuestionWithoutDefault = (name: string) =>
  name.includes('sq_field') && Boolean(Globals.Features('registration.disableSecurityQuestionsInitialSelect'))
