/*
 * Describes the rows of the account details form as data, and turns a registration record into the
 * flat values that those rows show. Each field's `name` is the link between the two: `valuesOf`
 * stores its result under the same names, either taken over from `kycInfo` or mapped from the
 * contact details. The mobile and office numbers lose their dialling code there, and
 * `phoneNumberWithCountryCode` puts one back. How the street and its number are shown depends on
 * feature settings, which are read afresh on each call.
 */
import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import type { RegistrationRecord } from '@/net/replies/registration'
import { diallingCodeOf } from '@/registration/lists/diallingCodes'
import { withoutDiallingCode } from '@/registration/store/phoneNumbers'

/**
 * When a field can be edited. `review`: until the review that the operator asks for is saved. `override`: when the brand
 * lists it. `external`: while an outside registration is incomplete.
 */
export type Unlock = 'always' | 'review' | 'override' | 'external'

/**
 * `name` must match a key of the object from `valuesOf`, or the field reads as undefined. Names
 * without a mapping there, such as `alias` or `industry`, can come only from the spread `kycInfo`.
 */
export interface DetailsField {
  name: string
  label: TranslationKey
  /** Any one of these is enough; without them it is never editable. */
  unlocks?: readonly Unlock[]
  kind?: 'date' | 'phone' | 'selection' | 'biometric'
}

/**
 * The entries of a list are alternatives, so adding one widens the cases in which a field can be
 * edited.
 */
const inReview: readonly Unlock[] = ['review']
const inReviewOrListed: readonly Unlock[] = ['review', 'override']
const always: readonly Unlock[] = ['always']

export const personalFields: readonly DetailsField[] = [
  { name: 'name', label: 'forms.first_name', unlocks: ['override'] },
  { name: 'surname', label: 'forms.last_name', unlocks: ['override'] },
  { name: 'middleName', label: 'forms.middlename', unlocks: inReview },
  { name: 'dob', label: 'forms.date_of_birth', kind: 'date' },
  { name: 'alias', label: 'forms.alias', unlocks: inReview },
  { name: 'nationalId', label: 'register.nationalid.label' },
  { name: 'ssnLast4Digits', label: 'register.ssnLast4Digits.label', unlocks: ['external'] },
  { name: 'biometric', label: 'register.biometric.label', kind: 'biometric' },
  { name: 'rewardCardNumber', label: 'register.rewardCardNumber.label' },
]

/** Shown only for the employed. */
export const employmentFields: readonly DetailsField[] = [
  { name: 'industry', label: 'register.industry.label', kind: 'selection', unlocks: always },
  { name: 'profession', label: 'register.profession.label', kind: 'selection', unlocks: always },
  { name: 'officePhoneNumber', label: 'register.officePhoneNumber.label', kind: 'phone', unlocks: always },
  { name: 'employerName', label: 'register.employerName.label', unlocks: always },
  { name: 'employerAddress', label: 'register.employerAddress.label', unlocks: always },
]

/**
 * The employment fields are spread in at the end without any condition; the rule that only the
 * employed see them is not applied here.
 */
export const contactFields: readonly DetailsField[] = [
  { name: 'email', label: 'details.email.label', unlocks: inReview },
  { name: 'phoneNumber', label: 'details.mobile.label', kind: 'phone', unlocks: inReviewOrListed },
  { name: 'nationality', label: 'details.nationality.label', kind: 'selection', unlocks: inReview },
  { name: 'country', label: 'forms.country', kind: 'selection' },
  { name: 'houseNumber', label: 'forms.house_number', unlocks: inReviewOrListed },
  { name: 'street', label: 'forms.street', unlocks: inReviewOrListed },
  { name: 'city', label: 'forms.city', unlocks: inReviewOrListed },
  { name: 'state', label: 'details.state.label', kind: 'selection', unlocks: ['override'] },
  { name: 'postCode', label: 'register.post_code.label', unlocks: inReviewOrListed },
  { name: 'occupation', label: 'register.occupation.label', kind: 'selection', unlocks: always },
  ...employmentFields,
]

export type DetailsValues = Readonly<Record<string, string | undefined>>

/** Without a field of its own, the street number stands before the street. */
export const hasNumberInStreet = () =>
  !Globals.Features('registration.line1Only') &&
  !Globals.Features('account.detailsView.visibleFields').includes('houseNumber')

/**
 * With line1 "12" and line2 "High Street" the result is "12 High Street" when no house number
 * field is visible, and "High Street" when there is one. With `registration.line1Only` it is line1
 * alone.
 */
function streetOf({ line1, line2 }: DetailsValues): string | undefined {
  if (Globals.Features('registration.line1Only')) return line1
  // `filter(Boolean)` drops a missing part, so no stray space is left; if both are missing the
  // joined result is an empty string.
  return hasNumberInStreet() ? [line1, line2].filter(Boolean).join(' ') : line2
}

/** The whole record under the form's names, phone numbers without their dialling code. */
export function valuesOf(record: RegistrationRecord): DetailsValues {
  // Missing parts of the record become empty objects, so an incomplete record gives undefined
  // values instead of throwing.
  const kycInfo = record.kycInfo ?? {}
  const { email1, phone1, phone2 } = record.contactDetails ?? {}
  const address = record.contactDetails?.address ?? {}
  const country = address.countryCode2 ?? ''
  // The spread has to come first: the entries below it replace the raw `nationality` and
  // `officePhoneNumber` with their converted forms.
  return {
    ...kycInfo,
    name: kycInfo.firstName,
    nationality: kycInfo.nationality?.toUpperCase(),
    officePhoneNumber: withoutDiallingCode(kycInfo.officePhoneNumber, country),
    email: email1,
    phoneNumber: withoutDiallingCode(phone1, country),
    altPhoneNumber: phone2,
    country,
    houseNumber: address.line1,
    street: streetOf(address),
    city: address.city,
    state: address.state,
    postCode: address.postcode,
  }
}

/** A number that is already international keeps its own code. */
export function phoneNumberWithCountryCode(text = '', country = ''): string {
  // With code 44, "7700" becomes "+447700". An empty text stays empty, so a bare dialling code is
  // not produced, and a country without a known code leaves the text as it is.
  const code = diallingCodeOf(country)
  return !text || !code || text.startsWith('+') ? text : `+${code}${text}`
}
