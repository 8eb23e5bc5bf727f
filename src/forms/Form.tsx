import { useLayoutEffect, useRef, type ReactNode } from 'react'
import { FormContext, type FormParts } from './FormContext'
import { FormElement } from './FormElement'
import type { FieldRefusal, FormStore } from './FormStore'

interface FormProps extends FormParts {
  formStore: FormStore
  /** The server's errors for the last request. A new array counts as a new refusal, even with equal content. */
  apiErrors?: readonly FieldRefusal[] | null
  children: ReactNode
}

/** Provides the form store, validation and submit handling to the fields and button inside it. */
export function Form({ apiErrors, children, ...parts }: FormProps) {
  const { formStore } = parts
  const lastErrors = useRef(apiErrors)
  useLayoutEffect(() => {
    if (lastErrors.current !== apiErrors) formStore.addApiErrors(apiErrors)
    lastErrors.current = apiErrors
  }, [apiErrors, formStore])
  return (
    <FormContext value={parts}>
      <FormElement>{children}</FormElement>
    </FormContext>
  )
}
