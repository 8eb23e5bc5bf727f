import { createContext } from 'react'
import type { ColorValue } from 'react-native'
import type { FormStore, ValidationOptions } from './FormStore'

export interface FormColors {
  errorColor?: ColorValue
  labelColor?: ColorValue
  placeholderColor?: ColorValue
  androidLineColor?: ColorValue
}

/** What a form hands to everything inside it. A field's own properties come first. */
export interface FormParts extends FormColors {
  formStore?: FormStore
  /** Checks by the name of the field. */
  validation?: Readonly<Record<string, ValidationOptions | undefined>>
  onSubmit?: () => unknown
}

export const FormContext = createContext<FormParts>({})
