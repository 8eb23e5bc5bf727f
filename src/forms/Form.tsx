import { useLayoutEffect, useRef, type ReactNode } from 'react'
import { FormContext, type FormParts } from './FormContext'
import { FormElement } from './FormElement'
import type { FieldRefusal, FormStore } from './FormStore'

export interface FormProps extends FormParts {
  formStore: FormStore
  /** How the operator refused the last request. A new list is a new refusal, even with the same content. */
  apiErrors?: readonly FieldRefusal[] | null
  children: ReactNode
}

/** Gives the fields and the button inside it their form, their checks and what to do with the answers. */
export function Form({ apiErrors, children, ...parts }: FormProps) {
  const { formStore } = parts
  const told = useRef(apiErrors)
  useLayoutEffect(() => {
    if (told.current !== apiErrors) formStore.addApiErrors(apiErrors)
    told.current = apiErrors
  }, [apiErrors, formStore])
  return (
    <FormContext value={parts}>
      <FormElement>{children}</FormElement>
    </FormContext>
  )
}
