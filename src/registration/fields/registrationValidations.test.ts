/*
 * Runs the registration rules through a real FormStore and compares both the validity and the
 * message that the customer would read. Each row of the table sets its features, registers a
 * single field and validates it. The last test covers the reduced rules of a locked field. The
 * registration store is shared by all rows, so its state and purpose matter to the results.
 */
import dayjs from 'dayjs'
import type { FeatureTree } from '@/config/features'
import { FormStore, type FieldValue } from '@/forms/FormStore'
import { registrationStore } from '@/registration/store/registrationStore'
import { setFeatures, withRegistration } from '@/registration/test/setUp'
import { registrationValidations } from './registrationValidations'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

withRegistration()

/**
 * With 0 the customer turns 21 today and passes; with 1 the birthday is tomorrow, which is still
 * one day too young.
 */
const birthday = (daysLate: number) => dayjs().subtract(21, 'year').add(daysLate, 'day').format('MM/DD/YYYY')
/**
 * 1-201-555-0142 has eleven digits and yields 201, which is listed, while 5015550142 yields 501,
 * which isn't.
 */
const areaCodes = { areaCodeValidator: [201, 551] }
/**
 * In NJ a post code must start with 0 here, so 07102 fits and 72202 doesn't.
 */
const byState = { validatePostalWithState: true, postalCodeStatesRules: { NJ: ['0'] } }

test.each<[name: string, value: FieldValue, message: string | undefined, features?: FeatureTree]>([
  ['name', 'José', undefined],
  ['name', '美咲', undefined],
  ['surname', "O'Brien-Núñez Jr.", undefined],
  ['name', 'R2D2', 'Please enter a valid first name'],
  ['name', 'a'.repeat(26), 'Please enter a valid first name'],
  ['email', 'jose@', 'Please enter a valid email'],
  ['dob', birthday(0), undefined],
  ['dob', birthday(1), 'Can not register if you are less than 21 years old.'],
  ['dob', '', 'Please enter Date of birth'],
  ['state', 'default', 'Please enter a valid state'],
  ['street', '12 1/2 Main St #4B, Apt 4/B', undefined],
  ['street', '<b>Main</b>', 'Please enter a valid street'],
  ['postCode', '722021', 'Please enter a valid ZIP code.'],
  ['postCode', '07102', undefined, byState],
  ['postCode', '72202', "Post code doesn't match with given state", byState],
  ['phoneNumber', '1-201-555-0142', undefined, areaCodes],
  ['phoneNumber', '5015550142', 'Not a valid phone number', areaCodes],
  ['phoneNumber', '201555014', 'Not a valid phone number', areaCodes],
  ['ssnLast4Digits', '123', 'Please enter the last 4 digits of your SSN'],
  ['acceptTC', false, 'Terms must be selected'],
  ['nationalId', '', undefined],
  ['nationalId', '12345678', 'Please enter a valid Social Security Number'],
  ['maxLossAmount', '', undefined],
  ['maxLossAmount', '0', 'Please select an amount bigger than zero.'],
])('%s %j gives %j', (...[name, value, message, registration = {}]) => {
  // The features have to be set before the rules are built, because patterns such as regx.name are
  // read at that moment.
  setFeatures({ registration })
  registrationStore.setFields({ state: 'NJ' })
  const form = new FormStore()
  form.registerField(name, value, registrationValidations(registrationStore.registrationSettings)![name])
  form.validate()
  expect([form.formIsValid, form.fields.get(name)!.validMessage]).toEqual([message === undefined, message])
})

// A locked field loses its minimum length of 2, so a single letter passes, but an empty value
// still fails as missing.
test.each([
  ['O', true],
  ['', false],
])('the locked surname %j of an update is valid: %j', (surname, isValid) => {
  // The purpose counts while the rules are built, and is put back before the expectation so that a
  // failure doesn't leave the store in update mode.
  registrationStore.set({ purpose: 'update' })
  const form = new FormStore()
  form.registerField('surname', surname, registrationValidations(registrationStore.registrationSettings)!.surname)
  registrationStore.set({ purpose: 'create' })
  expect(form.formIsValid).toBe(isValid)
})
