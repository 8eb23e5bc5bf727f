import { createContext } from 'react'
import type { ColorValue } from 'react-native'
import type { FormStore, ValidationOptions } from './FormStore'

export interface FormColors {
  errorColor?: ColorValue
  labelColor?: ColorValue
  placeholderColor?: ColorValue
  androidLineColor?: ColorValue
}

/** What a form provides to its children. A field's own props take precedence. */
export interface FormParts extends FormColors {
  formStore?: FormStore
  /** Validation by field name. */
  validation?: Readonly<Record<string, ValidationOptions | undefined>>
  onSubmit?: () => unknown
}

export const FormContext = createContext<FormParts>({})
