import { observer } from 'mobx-react-lite'
import { useContext, useId, useLayoutEffect, useMemo, type ComponentType, type ReactNode } from 'react'
import type { ColorValue } from 'react-native'
import { BoundField, type BoundFieldProps } from './BoundField'
import { FormContext, type FormColors } from './FormContext'
import type { FieldValue, FormStore, ValidationOptions } from './FormStore'

/** What all fields have in common. */
export interface FieldBasics extends FormColors {
  name: string
  /** Inside a Form, its own. */
  formStore?: FormStore
  /** Inside a Form, the entry of its `validation` under the field's name. */
  validationOptions?: ValidationOptions
  label?: string
  labelColor?: ColorValue
  required?: boolean
  showColon?: boolean
  disabled?: boolean
}

export interface FieldProps<Value extends FieldValue> extends FieldBasics {
  /** What the owner holds; without it the value lives in the form alone. */
  value?: Value
  onChange?: (value: Value) => void
}

type Drawn<Props> = Props & { field: BoundField; id: string }

interface Binding<Props> {
  /** The owner's value as the form keeps it. */
  read?: (props: Props) => FieldValue
  /** The owner may correct what was typed, and a value that stays the same is a correction too. */
  isCorrected?: boolean
}

/**
 * Binds the view of a field to its record in the form. The form is told before the screen is painted and before the
 * next key arrives: later, a fast writer would get back the text of the key before.
 */
export function formField<
  Props extends Omit<FieldBasics, 'label'> & Pick<BoundFieldProps, 'onChange'> & { value?: unknown },
>(
  view: (props: Drawn<Props>) => ReactNode,
  { read = (props) => props.value as FieldValue, isCorrected = false }: Binding<Props> = {},
): ComponentType<Props> {
  const ObservingView = observer(view) as unknown as ComponentType<Drawn<Props>>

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
