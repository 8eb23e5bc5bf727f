/*
 * Looks up the autofill hint for a text input by its field name.
 */
import type { TextInputProps } from 'react-native'

type AutoComplete = TextInputProps['autoComplete']

/** Autofill hints by field name. */
const known = new Map<string, AutoComplete>([
  ['name', 'given-name'],
  ['middleName', 'additional-name'],
  ['surname', 'family-name'],
  ['email', 'email'],
  ['username', 'username'],
  ['password', 'new-password'],
  ['newPassword', 'new-password'],
  ['confirmPassword', 'new-password'],
  ['oldPassword', 'current-password'],
  ['phoneNumber', 'tel'],
  ['street', 'address-line1'],
  ['postCode', 'postal-code'],
])

/**
 * The name must match exactly, including its case: 'postcode' gets 'off', just like a name that
 * isn't listed.
 */
export const autoCompleteOf = (name: string): AutoComplete => known.get(name) ?? 'off'
