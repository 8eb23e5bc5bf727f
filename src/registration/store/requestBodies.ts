import { Constants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { dateText } from '@/forms/date/dateText'
import type { SecurityAnswer } from '@/forms/FormStore'
import { buildSecurityRequest } from '@/forms/security/securityQuestions'
import { accountStore } from '@/session/account/accountStore'
import { limits, ValidateFieldMap, type LimitName } from './fieldRules'
import { parsePhoneNumber } from './phoneNumbers'
import { registrationStore as store, type FormValues } from './registrationStore'
import { PROMO_CODE } from './welcomeOffers'

const serverName = (name: string) => ValidateFieldMap[name] ?? name
const text = (values: FormValues, name: string) => String(values[name] ?? '')

/** Members under their server names; absent values are sent empty or false. */
const texts = (values: FormValues, names: readonly string[]) =>
  Object.fromEntries(names.map((name) => [serverName(name), text(values, name)]))
const flags = (values: FormValues, names: readonly string[]) =>
  Object.fromEntries(names.map((name) => [name, Boolean(values[name])]))

const declarations = [
  'acceptNotPEP',
  'acceptFitForPlay',
  'acceptNotSelfExcluded',
  'acceptInformationCA',
  'acceptPersonalUseOnly',
]
const confirmations = [...declarations, 'communicationConsent', 'ageConfirmation']
const identity = ['title', 'name', 'surname', 'birthName', 'nationality', 'placeOfBirth', 'gender', 'nationalId']
const employment = ['occupation', 'industry', 'profession', 'officePhoneNumber', 'employerName', 'employerAddress']
const otherNames = ['middleName', 'alias']
const addressFields = ['houseNumber', 'street', 'city', 'state', 'postCode']
const codes = ['offlineCode', 'registrationOfferCode']

const isoDate = (values: FormValues) => dateText(text(values, 'dob'), 'YYYY-MM-DD')

/** Throws for an unreadable date, so that nothing is sent. */
function birthDate(values: FormValues): string | null {
  if (!values.dob) return null
  const date = isoDate(values)
  if (!date) throw new RangeError('Unreadable date of birth')
  return date
}

const currency = (values: FormValues) => text(values, 'currency') || accountStore.currency
const phone = (values: FormValues, name = 'phoneNumber') => parsePhoneNumber(text(values, name))
const quickPhone = (values: FormValues) => parsePhoneNumber(text(values, 'phoneNumber'), text(values, 'nationality'))
const limit = (values: FormValues, name: LimitName) =>
  values[name] ?? Globals.Features('registration.initialMaxLimits')[name]
/** Link parameters count even when the form has no field for them. */
const referral = (values: FormValues, name: string) => text(values, name) || text(store.fields, name)

export const securityOf = ({ security }: FormValues) =>
  buildSecurityRequest(Array.isArray(security) ? (security as SecurityAnswer[]) : [])

const address = (values: FormValues) => ({
  ...texts(values, addressFields),
  countryCode2: text(values, 'country') || Globals.Features('defaultCountryISOCode'),
})

const contactDetails = (values: FormValues) => ({
  email1: text(values, 'email'),
  phone1: phone(values),
  phone2: text(values, 'altPhoneNumber'),
  address: address(values),
})

const accountMembers = (values: FormValues) => ({
  referrer: '',
  lpid: '',
  username: text(values, 'username'),
  emailAsUsername: Boolean(values.emailAsUsername),
  currency: currency(values),
  partnerCode: '',
  brandId: 1,
})

/** A new customer's "no" counts too. An update leaves what its owner has not touched. */
function contactConditions(values: FormValues) {
  const { offerEmail, offerSms, offerPhone, offerSnailMail, offerPromotion } = store
  const touched = { offerEmail, offerSms, offerPhone, offerSnailMail, offerPromotion }
  if (store.isUpdate) return touched
  if (!Globals.Features('registration.communicationConsentShort')) return store.consents
  const isGiven = Boolean(values.communicationConsent)
  return Object.fromEntries(Object.entries(touched).map(([name, isChosen = false]) => [name, isGiven || isChosen]))
}

/** Members that are undefined drop out of the JSON. */
export const buildRegistrationRequest = (values: FormValues) => ({
  acceptedTC: Boolean(values.acceptTC),
  ...accountMembers(values),
  bonusCode: values.bonusCode,
  btag: referral(values, 'btag'),
  affiliateParameter: referral(values, 'affiliateParameter'),
  gamingTypePreference: text(values, 'gamingTypePreference'),
  contactDetails: contactDetails(values),
  security: securityOf(values),
  kycInfo: {
    dob: birthDate(values),
    ...texts(values, identity),
    ssnLast4Digits: values.ssnLast4Digits,
    ...texts(values, employment),
    rewardCardNumber: values.rewardCardNumber || undefined,
  },
  ...flags(values, confirmations),
  // The consent switches are no form fields; without this the customer's choice would be lost.
  contactConditions: store.offerEmail || store.offerSms ? contactConditions(values) : undefined,
  ...Object.fromEntries(limits.map(({ name }) => [name, limit(values, name)])),
  ...texts(values, codes),
  acceptNE: values.acceptNE || undefined,
  giveConsent: store.isFieldDisplayed('termsPromotionAccepted') ? values.termsPromotionAccepted : undefined,
  strongAuthentication: store.isFieldDisplayed('strongAuthentication') ? values.strongAuthentication : undefined,
  password: values.password || undefined,
  appRegistration: true,
})

export function buildUpdateRequest(values: FormValues) {
  const oneLine = { ...values, houseNumber: values.street, street: '' }
  return {
    ...accountMembers(values),
    btag: '',
    affiliateParameter: '',
    gamingTypePreference: '',
    contactDetails: contactDetails(Globals.Features('registration.line1Only') ? oneLine : values),
    kycInfo: {
      dob: birthDate(values),
      ...texts(values, [...identity, ...otherNames, 'ssnLast4Digits', ...employment]),
      officePhoneNumber: phone(values, 'officePhoneNumber'),
    },
    ...flags(values, [...confirmations, 'personalDetailsConfirmation']),
    ...Object.fromEntries(limits.map(({ name }) => [name, values[name]])),
    ...texts(values, codes),
  }
}

const kycFields = [
  ...identity,
  ...otherNames,
  ...employment,
  'ssnLast4Digits',
  'rewardCardNumber',
  'passportNumber',
  'nifNumber',
  'identificationNumberBI',
]

/** Fields that go at the top level of a quick step, with their member names. */
const stepMembers: Readonly<Record<string, string>> = {
  ...Object.fromEntries(
    [
      ...codes,
      ...declarations,
      'ageConfirmation',
      'btag',
      'bonusCode',
      'preferredLanguage',
      'acceptNE',
      'strongAuthentication',
      'additionalAcknowledgement',
      'accurateRegistrationInfo',
    ].map((name) => [name, name]),
  ),
  acceptTC: 'acceptedTC',
  termsPromotionAccepted: 'giveConsent',
}

/** The filled fields of one quick step. */
function stepBody(values: FormValues, stepFields: readonly string[]) {
  const shown = stepFields.includes('occupation') ? [...stepFields, 'industry', 'profession'] : stepFields
  const filled = shown.filter((name) => values[name])
  const { streetName: street, ...building } = store.hiddenFields
  const hasAddress = values.postCode || filled.some((name) => addressFields.includes(name))
  return {
    ...Object.fromEntries(
      filled.filter((name) => name in stepMembers).map((name) => [stepMembers[name], values[name]]),
    ),
    gamingTypePreference: values.gamingTypePreference || undefined,
    security: filled.includes('security') ? securityOf(values) : undefined,
    // A step that doesn't ask for the consents must not change them.
    contactConditions: stepFields.includes('communicationConsent') ? contactConditions(values) : undefined,
    kycInfo: {
      ...(filled.includes('dob') && { dob: isoDate(values) ?? '' }),
      ...texts(
        values,
        filled.filter((name) => kycFields.includes(name)),
      ),
    },
    contactDetails: {
      email1: text(values, 'email'),
      ...(Boolean(values.phoneNumber) && { phone1: quickPhone(values) }),
      ...(Boolean(hasAddress) && {
        address: { ...address(values), district: values.district || undefined, street, ...building },
      }),
    },
  }
}

/**
 * The limits that this step asks for; a required one is at least 1. Periods without an amount are left out: the server
 * would take a placeholder as the customer's limit, and raising a limit has a waiting time.
 */
function stepLimits(values: FormValues, stepFields: readonly string[]) {
  const entered = limits.filter(({ name, group }) => stepFields.includes(group) && limit(values, name))
  return Object.fromEntries(
    entered.map(({ name }) => {
      const amount = limit(values, name)
      return [name, store.isFieldRequired(name) && Number(amount) < 1 ? '1' : amount]
    }),
  )
}

/** The first quick step, which creates the account. */
export function buildQuickRegistrationRequest(values: FormValues, stepFields: readonly string[] = []) {
  const step = stepBody(values, stepFields)
  const hasPromoCode = store.offers.selectedOffer === PROMO_CODE && !store.affiliateBonusRegCode
  return {
    ...step,
    ...stepLimits(values, stepFields),
    ...texts(values, ['preferredLanguage', 'username', 'password', 'email']),
    emailAsUsername: Boolean(values.emailAsUsername),
    currency: currency(values),
    deviceContext: `site=MOBILE;os-type=${Constants.device.isIos ? 'IOS' : 'ANDROID'}`,
    btag: referral(values, 'btag'),
    affiliateParameter: referral(values, 'affiliateParameter') || undefined,
    includeExtraValidation: false,
    contactDetails: { ...step.contactDetails, phone1: quickPhone(values) },
    kycInfo: {
      dob: isoDate(values) ?? '',
      ...texts(values, ['name', 'surname', ...otherNames, ...employment, 'nationality']),
      ...step.kycInfo,
    },
    registrationOfferCode: hasPromoCode ? '' : text(values, 'registrationOfferCode'),
    accountMarketingReferralUrl: store.accountMarketingReferralUrl,
    registrationStep: store.currentStep + 1,
    offlineCode: hasPromoCode ? text(values, 'offlineCode') : '',
  }
}

/** A later quick step, or the update of an existing registration. */
export const buildQuickRegisterUpdateRequest = (
  values: FormValues,
  isLastStep: boolean,
  stepFields: readonly string[],
) => ({
  username: '',
  emailAsUsername: false,
  currency: currency(values),
  password: values.password,
  includeExtraValidation: isLastStep,
  ...stepBody(values, stepFields),
  ...stepLimits(values, stepFields),
  registrationStep: isLastStep ? 'FINISHED' : store.currentStep + 1,
})

const validatedFields = [
  'email',
  'username',
  'emailAsUsername',
  'phoneNumber',
  'password',
  'state',
  'nationalId',
  'name',
  'surname',
  'dob',
  'country',
  'postCode',
  'ssnLast4Digits',
  'houseNumber',
  'street',
  'city',
  'currency',
]

export function buildValidationFields(values: FormValues) {
  const sent: FormValues = { ...values, dob: birthDate(values), phoneNumber: phone(values) }
  const entries = validatedFields
    .filter((name) => sent[name])
    .map((name) => ({ name: serverName(name), value: sent[name] }))
  const defaultCountry = Globals.Features('defaultCountryISOCode')
  if (defaultCountry && !values.country) entries.push({ name: 'countryCode2', value: defaultCountry })
  return entries
}
