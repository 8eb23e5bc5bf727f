/*
 * Builds the validation options for the editable fields of the details form, keyed by the field
 * names used there. Each entry joins limits such as `minLength` with a rule for the field's format
 * and the translated messages for each kind of fault. The phone rule depends on feature settings
 * and on the country of the current locale.
 */
import { isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/min'
import { Globals } from '@/base/Globals'
import { isCity, isStreet } from '@/forms/address'
import type { ValidationOptions } from '@/forms/FormStore'
import { localeStore } from '@/i18n/localeStore'

/**
 * The name `valid` ties a rule to the `valid` entry among the error messages.
 */
const valid = (method: (value: string) => boolean) => [{ methodName: 'valid', method }]

/**
 * An empty text passes, which lets the office number stay blank; for the mobile number `required`
 * covers that case.
 */
function isPhoneNumber(text: string): boolean {
  if (!text) return true
  const onlyLength: unknown = Globals.Features('account.detailsView.phoneLengthValidationOnly')
  // A numeric setting demands that exact length: with 10, a text of 9 characters fails. Any other
  // truthy setting accepts every text here and leaves the length to `minLength`.
  if (onlyLength) return typeof onlyLength !== 'number' || text.length === onlyLength
  if (!/^[\d\-\\+/]+$/.test(text)) return false
  // The start of a number gets the milder message of the minimum length.
  if (text.length <= 4) return true
  const region = localeStore.countryCode
  const number = parsePhoneNumberFromString(text, isSupportedCountry(region) ? region : undefined)
  // A valid number from another country is refused too, because its country must equal the
  // locale's.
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
  // A number that is too short gets the same message as a missing one.
  const missingPhone = Globals.translate('register.phone.error.required')
  const phone = {
    rule: valid(isPhoneNumber),
    minLength: 8,
    error: {
      valid: Globals.translate('register.telephone.error.invalid'),
      minLength: missingPhone,
      required: missingPhone,
    },
  }
  // Built on each call, so the messages and the postcode's maximum length follow the current
  // translations and features.
  return {
    name: { required: true, minLength: 2, ...ownMessages('name') },
    surname: { required: true, minLength: 2, ...ownMessages('surname') },
    ssnLast4Digits: {
      rule: valid((digits) => /^\d{4}$/.test(digits)),
      ...messages(Globals.translate('register.ssnLast4Digits.error')),
    },
    email: { required: true, email: true, ...ownMessages('email') },
    phoneNumber: { ...phone, required: true },
    officePhoneNumber: phone,
    houseNumber: { rule: valid(isStreet), ...ownMessages('houseNumber') },
    street: { rule: valid(isStreet), minLength: 2, ...ownMessages('street') },
    city: { required: true, rule: valid(isCity), minLength: 2, ...ownMessages('city') },
    state: { required: true, minLength: 2, ...messages(Globals.translate('register.state_valid.error')) },
    postCode: {
      rule: valid((code) => /^[a-z\d]+(\s+[a-z\d]+)*$/i.test(code)),
      minLength: 5,
      maxLength: Globals.Features('american') ? 5 : undefined,
      ...ownMessages('postCode'),
    },
  }
}
