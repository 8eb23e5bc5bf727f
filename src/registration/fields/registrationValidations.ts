/*
 * Turns a table of rules, the feature switches and the server's settings into the validation
 * options that the form runs. Each call of registrationValidations builds the table afresh, and
 * toOptions converts every rule into named test methods with a message under the same name.
 * Patterns and lengths are fixed at that point, while the required state and the post code rules
 * are looked up whenever a check runs. The state and post code checks read each other's value from
 * the registration store, not from the form, so the store must be up to date before validation.
 */
import dayjs from 'dayjs'
import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { isCity, isStreet } from '@/forms/address'
import { dateText } from '@/forms/date/dateText'
import type { FieldValue, ValidationOptions } from '@/forms/FormStore'
import type { RegistrationSettings } from '@/net/replies/segment'
import { isRequiredBy, limitGroups } from '@/registration/store/fieldRules'
import { NO_STATE, registrationStore } from '@/registration/store/registrationStore'

const { Features, translate } = Globals

/**
 * Without a message of its own, a failed check shows the rule's main message.
 */
type Check = readonly [test: (value: string) => boolean, message?: TranslationKey]

/**
 * Options such as minLength and compareTo pass to the form unchanged. The rule and error options
 * are built by toOptions, where being required is simply the first named check.
 */
interface Rule extends Omit<ValidationOptions, 'rule' | 'error' | 'required'> {
  /** For a missing value, and for every check without a message of its own. */
  message: TranslationKey
  /** By name, in order. They run only on a value that is there, so an optional field may stay empty. */
  checks?: Record<string, Check>
  /** For the checks that the form runs itself. */
  messages?: Partial<Record<'valid' | 'compare', TranslationKey>>
}

/**
 * An optional leading plus, then digits, hyphens and slashes of either direction. Spaces and
 * brackets fail, so +1-201 passes and (201) doesn't.
 */
const phoneCharacters = /^(\+)?[0-9-\\/]*$/

/** A server setting gives its pattern as text. */
const matches = (pattern: RegExp | string) => (value: string) => new RegExp(pattern).test(value)

/**
 * Counts from the end, so that a leading country digit is skipped: 12015550142 and 2015550142 both
 * give 201. At any other length all digits are compared as one number, so 201555014 matches no
 * three-digit code. An empty list allows every number.
 */
function hasAllowedAreaCode(number: string): boolean {
  const allowed = Features('registration.areaCodeValidator')
  const digits = number.replace(/\D/g, '')
  const areaCode = digits.length === 10 || digits.length === 11 ? digits.slice(-10, -7) : digits
  return !allowed.length || allowed.includes(Number(areaCode))
}

/**
 * Passes as long as either value is missing, so the first of the two to be filled in isn't
 * rejected. Only the first character counts: with NJ set to ['0'], 07102 fits and 72202 doesn't. A
 * state without an entry accepts no post code.
 */
function isPostCodeOfState(postCode: FieldValue, state: FieldValue): boolean {
  if (!postCode || !state || !Features('registration.validatePostalWithState')) return true
  return Features('registration.postalCodeStatesRules')?.[String(state)]?.includes(String(postCode).charAt(0)) ?? false
}

/**
 * A date that can't be read counts as too young. The difference is cut to whole years, so the day
 * before a 21st birthday gives 20.
 */
function isOldEnough(dob: string): boolean {
  const day = dateText(dob, 'YYYY-MM-DD')
  return day !== undefined && dayjs().diff(dayjs(day), 'year') >= registrationStore.restrictedRegistrationAge
}

const onlyOntario = () => Boolean(Features('registration.validateOntarioPostCode'))

/**
 * These share one message and have no checks beyond being required. The terms get the same message
 * below, but toOptions gives them a further check.
 */
const declarations = [
  'acceptNE',
  'ageConfirmation',
  'acceptFitForPlay',
  'acceptNotPEP',
  'acceptNotSelfExcluded',
  'acceptInformationCA',
  'acceptPersonalUseOnly',
  'additionalAcknowledgement',
  'accurateRegistrationInfo',
]

/**
 * Text that isn't a number becomes NaN, which isn't above zero and fails like '0' does. One rule
 * serves both limits, whatever the chosen period.
 */
const limitAmount: Rule = {
  message: 'register.limitAmount.error.required',
  checks: { aboveZeroValidation: [(amount) => Number(amount) > 0, 'register.limitAmount.error.aboveZeroValidation'] },
}

/**
 * A function rather than a constant, so that every call reads the current features. A field
 * without an entry, such as alias, gets no options from here, not even the required check.
 */
const rules = (): Record<string, Rule> => ({
  username: { message: 'register.username.error.required' },
  email: { message: 'register.email.required', email: true, messages: { valid: 'register.email_confirm.error' } },
  password: {
    message: 'register.password.error.required',
    password: true,
    beingCompared: 'confirmPassword',
    messages: { valid: 'change_password.new_password.error' },
  },
  confirmPassword: {
    message: 'register.confirm.error.required',
    compareTo: 'password',
    messages: { compare: 'register.confirm.dont_match' },
  },
  name: {
    message: 'register.name.error',
    minLength: 2,
    maxLength: 25,
    checks: { firstNameValidation: [matches(Features('regx.name'))] },
  },
  surname: {
    message: 'register.surname.error',
    minLength: 2,
    checks: { surNameValidation: [matches(Features('regx.name'))] },
  },
  gamingTypePreference: { message: 'register.game_preference.error' },
  phoneNumber: {
    message: 'register.phone.error.required',
    minLength: 8,
    checks: {
      phoneStartWithUniqueNumber: [
        (number) => !Features('registration.startWithUniqueNumber') || number.startsWith('07'),
        'register.telephone.error.unique.invalid',
      ],
      phoneValidation: [
        (number) => phoneCharacters.test(number) && (number.length <= 1 || hasAllowedAreaCode(number)),
        'register.telephone.error.invalid',
      ],
      lengthValidation: [
        ({ length }) =>
          !Features('registration.phoneNumberOfDigits') || length === Features('registration.phoneNumberOfDigits'),
        'register.telephone.error.invalid',
      ],
    },
  },
  city: {
    message: 'register.city_valid.error',
    minLength: 2,
    checks: { cityValidation: [isCity] },
  },
  state: {
    message: 'register.state_valid.error',
    checks: {
      ontarioPostCode: [(state) => !onlyOntario() || state === 'ON', 'register.state.ontario_state_only'],
      matchStateWithPostalCode: [
        (state) => isPostCodeOfState(registrationStore.fields.postCode, state),
        'register.state.match_with_postcode_error',
      ],
    },
  },
  ...Object.fromEntries(
    [...declarations, 'acceptTC'].map((name) => [name, { message: 'register.terms.error.must_be_selected' }]),
  ),
  maxDepositLimitAmount: limitAmount,
  maxLossAmount: limitAmount,
  houseNumber: { message: 'register.house_number_valid.error', minLength: 1 },
  street: {
    message: 'register.street.error',
    minLength: 2,
    checks: { streetValidation: [isStreet, 'register.street_valid.error'] },
  },
  postCode: {
    message: 'register.post_code.error',
    minLength: 5,
    maxLength: Features('american') ? 5 : undefined,
    checks: {
      onlyOntarioPostalCodes: [
        (code) => !onlyOntario() || /^[KLMNP]/.test(code),
        'register.post_code.ontario_post_code_only',
      ],
      matchPostalCodeWithState: [
        (code) => isPostCodeOfState(code, registrationStore.fields.state),
        'register.postcode.match_with_state_error',
      ],
    },
  },
  nationality: { message: 'register.nationality.error', minLength: 2 },
  nationalId: {
    message: 'register.nationalid.error',
    checks: { nationalIdValidation: [matches(Features('regx.nationalId'))] },
  },
  ssnLast4Digits: { message: 'register.ssnLast4Digits.error', checks: { ssnLast4Digits: [matches(/^[0-9]{4}$/)] } },
  rewardCardNumber: {
    message: 'register.rewardCardNumber.error',
    checks: { rewardCardNumberValidation: [matches(Features('regx.rewardCardNumber'))] },
  },
  dob: { message: 'register.dob.required', checks: { dobValidation: [isOldEnough, 'register.dob.error'] } },
  placeOfBirth: { message: 'register.place_of_birth.error', minLength: 2 },
  birthName: { message: 'register.birth_name.error' },
  occupation: { message: 'register.occupation.error' },
  industry: { message: 'register.industry.error' },
  profession: { message: 'register.profession.error' },
  security: { message: 'register.securityA.error' },
})

function isRequired(settings: RegistrationSettings, name: string): boolean {
  // The store decides for these two, as it does for their inputs. The amount of a limit has a flag
  // of its own in the settings, such as maxLossAmountRequired.
  if (name === 'industry' || name === 'profession') return registrationStore.areOccupationFieldsMandatory()
  return name in limitGroups ? Boolean(settings[`${name}Required`]) : isRequiredBy(settings, name)
}

function toOptions(settings: RegistrationSettings, name: string, rule: Rule): ValidationOptions {
  const { message, checks = {}, messages = {}, ...options } = rule
  // Falls back to the rule's main message, and offers the age to every text, for those that
  // mention it.
  const text = (key: string = message) => translate(key, '', { age: registrationStore.restrictedRegistrationAge })
  // An empty text and a switch that is off both count as missing, and so does the placeholder of
  // the state list. The text '0' is there, and so reaches the check for amounts above zero.
  const isThere = (value: FieldValue) => Boolean(value) && !(name === 'state' && value === NO_STATE)
  const own = Object.entries(checks)
  // The form's own checks and the named ones find their message by method name, so the keys of the
  // two parts must agree. A check's own entry comes last and would replace a standard one of the
  // same name.
  return {
    ...options,
    rule: [
      { methodName: 'required', method: (value: FieldValue) => isThere(value) || !isRequired(settings, name) },
      ...own.map(([methodName, [test]]) => ({
        methodName,
        // The tests expect text, so other values are converted first. A missing value passes here
        // and is left to the required check, which keeps one gap from failing several checks.
        method: (value: FieldValue) => !isThere(value) || test(String(value)),
      })),
      ...(name === 'acceptTC' ? [mustBeAccepted] : []),
    ],
    error: {
      required: text(),
      minLength: text(),
      maxLength: text(),
      valid: text(messages.valid),
      compare: text(messages.compare),
      mustBeAccepted: text('register.terms.error.must_be_accepted'),
      ...Object.fromEntries(own.map(([methodName, [, key]]) => [methodName, text(key)])),
    },
  }
}

/**
 * Independent of the settings: with the feature on, the terms must be true even where the server
 * doesn't require them.
 */
const mustBeAccepted = {
  methodName: 'mustBeAccepted',
  method: (value: FieldValue) => value === true || !Features('registration.termsMustBeAccepted'),
}

/** The checks of every registration field, by name. Without settings nothing is checked, and nothing is shown. */
export function registrationValidations(
  settings: RegistrationSettings | undefined,
): Record<string, ValidationOptions> | undefined {
  if (!settings) return undefined
  return Object.fromEntries(
    Object.entries(rules()).map(([name, rule]) => {
      // The customer can't correct a saved surname of one letter, which would keep them from updating the rest.
      const isLocked = registrationStore.isFieldLocked(name)
      // Only the message survives for a locked field, which drops its lengths, patterns and own
      // checks but keeps the required check.
      return [name, toOptions(settings, name, isLocked ? { message: rule.message } : rule)]
    }),
  )
}
