import { observer } from 'mobx-react-lite'
import { useContext, useId, useLayoutEffect, useMemo, type ComponentType, type ReactNode } from 'react'
import { BoundField, type BoundFieldProps } from './BoundField'
import { FormContext, type FormColors } from './FormContext'
import type { FieldValue, FormStore, ValidationOptions } from './FormStore'

/** What all fields have in common. */
export interface FieldBasics extends FormColors {
  name: string
  /** Defaults to the enclosing Form's. */
  formStore?: FormStore
  /** Defaults to the enclosing Form's `validation` entry for this field. */
  validationOptions?: ValidationOptions
  label?: string
  required?: boolean
  showColon?: boolean
  disabled?: boolean
}

export interface FieldProps<Value extends FieldValue> extends FieldBasics {
  /** The controlled value; without it the value lives only in the form. */
  value?: Value
  onChange?: (value: Value) => void
}

type ViewProps<Props> = Props & { field: BoundField; id: string }

interface Binding<Props> {
  /** Converts the owner's value to the form's. */
  read?: (props: Props) => FieldValue
  /** The owner may correct the input, and leaving the value unchanged counts as a correction too. */
  isCorrected?: boolean
}

/**
 * Binds a field's view to its record in the form. The form is updated before paint and before the next keystroke; any
 * later, and a fast typist would get the previous text back.
 */
export function formField<
  Props extends Omit<FieldBasics, 'label'> & Pick<BoundFieldProps, 'onChange'> & { value?: unknown },
>(
  view: (props: ViewProps<Props>) => ReactNode,
  { read = (props) => props.value as FieldValue, isCorrected = false }: Binding<Props> = {},
): ComponentType<Props> {
  const ObservingView = observer(view) as unknown as ComponentType<ViewProps<Props>>

  function FormField(props: Props) {
    const { validation, onSubmit: _, ...form } = useContext(FormContext)
    const { name, formStore = form.formStore, validationOptions = validation?.[name] } = props
    if (!formStore) throw new Error(`The field "${name}" belongs to no form`)
    const bound = { name, formStore, validationOptions, onChange: props.onChange, value: read(props) }
    const field = useMemo(() => new BoundField(bound), [formStore, name])
    useLayoutEffect(() => formStore.registerField(name, bound.value, validationOptions), [formStore, name])
    useLayoutEffect(() => field.follow(bound, isCorrected))
    return <ObservingView {...form} {...props} field={field} id={useId()} />
  }
  FormField.displayName = view.name
  return FormField
}
