import dayjs from 'dayjs'
import type { TextInputProps } from 'react-native'
import { Globals } from '@/base/Globals'
import { dateFormat } from '@/forms/date/dateText'
import { registrationStore } from '@/registration/store/registrationStore'
import { lazyRecord } from '@/ui/lazy/lazyRecord'

/** Kinds that are drawn as a text input. */
type TextType = 'text' | 'password' | 'numeric' | 'phone'

/** Kinds with a component of their own. */
export type CustomType =
  | 'currency'
  | 'security'
  | 'notemployee'
  | 't&c'
  | 'promoTerms'
  | 'gender'
  | 'country'
  | 'state'
  | 'date'
  | 'checkbox'
  | 'ageConfirmation'
  | 'additionalAcknowledgement'
  | 'accurateRegistrationInfo'
  | 'strongAuthentication'
  | 'communicationConsent'
  | 'bonusCode'
  | 'gamingTypePreference'
  | 'acceptNotPEP'
  | 'maxDepositLimitPeriod'
  | 'maxDepositLimitAmount'
  | 'maxLossPeriod'
  | 'maxLossAmount'
  | 'registrationOfferCode'
  | 'occupation'
  | 'nationality'
  | 'preferredLanguage'

export interface RegistrationField extends Pick<TextInputProps, 'textContentType'> {
  /** Also the key of its value, and of its entry in the server's display settings. */
  name: string
  type: TextType | CustomType
  /** Replaces the name in the field's translation keys. */
  translationName?: string
  allowSpaces?: boolean
  /** Countries in which the value is all digits. */
  numericKeyboardCountries?: readonly string[]
  minDate?: string
  maxDate?: string
  initialValue?: string
  /** Left out of the single page. */
  isHidden?: boolean
}

const text = (name: string, more?: Partial<RegistrationField>): RegistrationField => ({ name, type: 'text', ...more })
const custom = (name: CustomType, more?: Partial<RegistrationField>): RegistrationField => ({
  name,
  type: name,
  ...more,
})
const checkbox = (name: string): RegistrationField => ({ name, type: 'checkbox' })
const yearsAgo = (years: number) => dayjs().subtract(years, 'year').format(dateFormat())

const words = { allowSpaces: true }
const digitsInUs = { numericKeyboardCountries: ['US'] }

/** Every field that a registration can show, in the order of the single page. Built on first use, after the boot. */
export const fieldTable = lazyRecord(() => {
  const { Features } = Globals
  const Fields: readonly RegistrationField[] = [
    text('name', { ...words, textContentType: 'givenName' }),
    text('surname', { ...words, textContentType: 'familyName' }),
    {
      name: 'dob',
      type: 'date',
      translationName: 'birthday',
      maxDate: yearsAgo(0),
      minDate: yearsAgo(Features('registration.dob.maxAllowedAge')),
      initialValue: yearsAgo(Features('registration.dob.initialAge') || registrationStore.restrictedRegistrationAge),
    },
    text('email', { textContentType: 'emailAddress' }),
    text('username', { textContentType: 'username' }),
    { name: 'password', type: 'password', textContentType: 'newPassword' },
    { name: 'confirmPassword', type: 'password', translationName: 'confirm', textContentType: 'newPassword' },
    custom('country'),
    { name: 'acceptTC', type: 't&c' },
    { name: 'termsPromotionAccepted', type: 'promoTerms' },
    text('title'),
    { name: 'acceptNE', type: 'notemployee' },
    text('alias'),
    text('middleName'),
    custom('currency', { isHidden: Features('registration.isHiddenField') }),
    custom('gender'),
    text('nationalId', { translationName: 'nationalid' }),
    checkbox('passportNumber'),
    custom('bonusCode'),
    custom('strongAuthentication'),
    text('birthName', { ...words, translationName: 'birth_name' }),
    custom('state'),
    text('houseNumber', { translationName: 'house_number' }),
    text('street', { allowSpaces: true, textContentType: 'streetAddressLine1' }),
    text('city', { allowSpaces: true, textContentType: 'addressCity' }),
    text('district'),
    text('postCode', {
      ...digitsInUs,
      type: Features('american') ? 'numeric' : 'text',
      translationName: 'post_code',
      allowSpaces: true,
      textContentType: 'postalCode',
    }),
    custom('occupation'),
    custom('nationality'),
    text('phoneNumber', { ...digitsInUs, translationName: 'telephone', textContentType: 'telephoneNumber' }),
    text('rewardCardNumber'),
    { name: 'ssnLast4Digits', type: 'numeric', ...digitsInUs },
    text('nifNumber'),
    text('identificationNumberBI'),
    custom('communicationConsent'),
    custom('accurateRegistrationInfo'),
    custom('ageConfirmation'),
    custom('additionalAcknowledgement'),
    custom('security'),
    text('offlineCode'),
    custom('registrationOfferCode'),
    custom('gamingTypePreference'),
    text('employerName'),
    { name: 'officePhoneNumber', type: 'phone' },
    text('employerAddress'),
    custom('preferredLanguage'),
    text('btag'),
    custom('acceptNotPEP'),
    checkbox('acceptFitForPlay'),
    checkbox('acceptNotSelfExcluded'),
    checkbox('acceptInformationCA'),
    checkbox('acceptPersonalUseOnly'),
    custom('maxDepositLimitPeriod'),
    custom('maxLossPeriod'),
    custom('maxDepositLimitAmount'),
    custom('maxLossAmount'),
  ]
  return { Fields }
})

/** The records of these names, in the same order. */
export const fieldsNamed = (names: readonly string[]): RegistrationField[] =>
  names.flatMap((name) => fieldTable.Fields.find((field) => field.name === name) ?? [])

/** The stem of a field's translation keys. Without a house number field, the street takes the whole line. */
export const keyPartOf = ({ name, translationName }: RegistrationField): string =>
  name === 'street' && !registrationStore.isFieldDisplayed('houseNumber') ? 'street_address' : (translationName ?? name)

/** Dates and nationalities keep their label under the bare stem. */
export const labelOf = (field: RegistrationField): string => {
  const stem: string = `register.${keyPartOf(field)}`
  return (
    Globals.translate<string>(`${stem}.label`) ||
    Globals.translate(stem) ||
    Globals.translate<string>(`forms.${field.name}`)
  )
}
