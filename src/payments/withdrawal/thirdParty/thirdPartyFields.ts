import { isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/min'
import { Globals } from '@/base/Globals'
import type { ValidationOptions } from '@/forms/FormStore'
import { accountStore } from '@/session/account/accountStore'

const { translate } = Globals

/** A very short text passes, and then fails on its length with a text of its own. */
export function isValidPhone(text: string): boolean {
  if (!/^[\d\-+/\\]*$/.test(text)) return false
  if (text.length <= 4) return true
  const country = accountStore.account?.countryCode ?? ''
  const number = isSupportedCountry(country) ? parsePhoneNumberFromString(text, country) : undefined
  return number !== undefined && number.isValid() && number.country === country
}

type Subject = 'name' | 'address' | 'alias' | 'occupation' | 'country' | 'citizenship' | 'webAddress' | 'relationship'

const text = (subject: Subject): ValidationOptions => ({
  required: true,
  minLength: 2,
  error: {
    required: translate(`register.${subject}.error.required`),
    minLength: translate(`register.${subject}.error.invalid`),
  },
})

const date = (): ValidationOptions => ({
  required: true,
  error: { required: translate('register.dob.error.required') },
})

const email = (): ValidationOptions => ({
  required: true,
  email: true,
  error: { required: translate('register.email.error.required'), valid: translate('register.email.error.invalid') },
})

const phone = (): ValidationOptions => ({
  required: true,
  rule: [{ method: isValidPhone, methodName: 'isValidPhone' }],
  minLength: 8,
  error: {
    required: translate('register.phone.error.required'),
    minLength: translate('register.phone.error.required'),
    isValidPhone: translate('register.telephone.error.invalid'),
  },
})

interface ThirdPartyField {
  name: string
  label: string
  rules: ValidationOptions
  kind?: 'date' | 'email-address' | 'phone-pad' | 'url'
}

export const thirdPartyFields = (): ThirdPartyField[] => [
  { name: 'fullname', label: translate('withdraw.newfield.full_name.place_holder'), rules: text('name') },
  { name: 'fullAddress', label: translate('thirdPartyValidation.fulladdress'), rules: text('address') },
  { name: 'alias', label: translate('register.alias.label'), rules: text('alias') },
  { name: 'dob', label: translate('forms.date_of_birth'), rules: date(), kind: 'date' },
  { name: 'emailAddress', label: translate('details.email.label'), rules: email(), kind: 'email-address' },
  { name: 'phoneNumber', label: translate('thirdPartyValidation.personalPhone'), rules: phone(), kind: 'phone-pad' },
  { name: 'occupation', label: translate('register.occupation.label'), rules: text('occupation') },
  { name: 'country', label: translate('thirdPartyValidation.country'), rules: text('country') },
  { name: 'citizenship', label: translate('register.citizenship'), rules: text('citizenship') },
  { name: 'employersName', label: translate('thirdPartyValidation.employersName'), rules: text('name') },
  {
    name: 'employersPhone',
    label: translate('thirdPartyValidation.employersPhone'),
    rules: phone(),
    kind: 'phone-pad',
  },
  { name: 'employersAddress', label: translate('thirdPartyValidation.employersAddress'), rules: text('address') },
  { name: 'webAddress', label: translate('thirdPartyValidation.webAddress'), rules: text('webAddress'), kind: 'url' },
  { name: 'relationship', label: translate('thirdPartyValidation.relationship'), rules: text('relationship') },
]

export const thirdPartyDeterminationValidation = () =>
  Object.fromEntries(thirdPartyFields().map(({ name, rules }) => [name, rules]))
