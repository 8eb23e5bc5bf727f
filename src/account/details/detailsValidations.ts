import { isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/min'
import { Globals } from '@/base/Globals'
import type { ValidationOptions } from '@/forms/FormStore'
import { localeStore } from '@/i18n/localeStore'

const words = /^[a-z\u00c0-\u017e\d,\-'.]+(\s+[a-z\u00c0-\u017e\d,\-'.]+)*$/i

const matching = (pattern: RegExp) => [{ methodName: 'valid', method: (value: string) => pattern.test(value) }]

function isPhoneNumber(text: string): boolean {
  if (!text) return true
  const onlyLength: unknown = Globals.Features('account.detailsView.phoneLengthValidationOnly')
  if (onlyLength) return typeof onlyLength !== 'number' || text.length === onlyLength
  if (!/^[\d\-\\+/]+$/.test(text)) return false
  // The start of a number gets the milder message of the minimum length.
  if (text.length <= 4) return true
  const region = localeStore.countryCode
  const number = parsePhoneNumberFromString(text, isSupportedCountry(region) ? region : undefined)
  return number?.isValid() === true && number.country === region
}

/** One message for a missing value, and one for every other fault. */
const messages = (invalid: string, required = invalid) => ({
  error: { required, valid: invalid, minLength: invalid, maxLength: invalid },
})

const ownMessages = (name: string) =>
  messages(Globals.translate(`details.invalid.${name}`), Globals.translate(`details.required.${name}`))

/** By field name. Fields that can never be edited need none. */
export function detailsValidations(): Record<string, ValidationOptions> {
  const missingPhone = Globals.translate('register.phone.error.required')
  const phone = {
    rule: [{ methodName: 'valid', method: isPhoneNumber }],
    minLength: 8,
    error: {
      valid: Globals.translate('register.telephone.error.invalid'),
      minLength: missingPhone,
      required: missingPhone,
    },
  }
  return {
    name: { required: true, minLength: 2, ...ownMessages('name') },
    surname: { required: true, minLength: 2, ...ownMessages('surname') },
    ssnLast4Digits: { rule: matching(/^\d{4}$/), ...messages(Globals.translate('register.ssnLast4Digits.error')) },
    email: { required: true, email: true, ...ownMessages('email') },
    phoneNumber: { ...phone, required: true },
    officePhoneNumber: phone,
    houseNumber: { rule: matching(words), ...ownMessages('houseNumber') },
    street: { rule: matching(words), minLength: 2, ...ownMessages('street') },
    city: { required: true, rule: matching(words), minLength: 2, ...ownMessages('city') },
    state: { required: true, minLength: 2, ...messages(Globals.translate('register.state_valid.error')) },
    postCode: {
      rule: matching(/^[a-z\d]+(\s+[a-z\d]+)*$/i),
      minLength: 5,
      maxLength: Globals.Features('american') ? 5 : undefined,
      ...ownMessages('postCode'),
    },
  }
}
