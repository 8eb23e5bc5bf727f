import { Globals } from '@/base/Globals'
import type { FieldValue, FormStore } from '@/forms/FormStore'
import { registrationStore } from '@/registration/store/registrationStore'
import { keyPartOf, labelOf, type RegistrationField } from './fieldTable'

/** What the renderer hands to the component of a field's kind. */
export interface KindProps {
  field: RegistrationField
  form: FormStore
  isFirstAddressIndex?: boolean
}

/** The props that every form field takes, bound to the store. */
export function commonProps(field: RegistrationField) {
  const { name } = field
  return {
    name,
    label: labelOf(field),
    placeholder: Globals.translate<string>(`register.${keyPartOf(field)}.place_holder`),
    required: registrationStore.isFieldRequired(name),
    disabled: registrationStore.isFieldDisabled(name),
    onChange: (value: FieldValue) => registrationStore.setFields({ [name]: value }),
  }
}

export function storedText(name: string): string | undefined {
  const value = registrationStore.fields[name]
  return typeof value === 'string' ? value : undefined
}

/** Empties fields that no longer apply. The form keeps the values of unmounted fields, and would send them. */
export function clearFields(form: FormStore, names: readonly string[]): void {
  for (const name of names) {
    registrationStore.setFields({ [name]: undefined })
    form.setField(name, '')
  }
}

export const formCountry = (): string => storedText('country') || Globals.Features('defaultCountryISOCode')
