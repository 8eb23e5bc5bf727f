import { webToAppRoute } from '@/base/webToAppRoute'
import { codes } from '@/registration/lists/diallingCodes'
import { INDUSTRIES } from '@/registration/lists/employment'
import { professionsOf } from '@/registration/lists/professions'
import { changeSettings, newCustomer, setFeatures, withRegistration } from '@/registration/test/setUp'
import { loginStore } from '@/session/login/loginStore'
import { password, settled } from '@/session/test/server'
import { asTypedHere, parsePhoneNumber, withoutDiallingCode } from './phoneNumbers'
import { updateRegistrationDetails } from './registrationRequests'
import { RegistrationStore, registrationStore as store } from './registrationStore'
import {
  buildQuickRegisterUpdateRequest,
  buildQuickRegistrationRequest,
  buildRegistrationRequest,
  buildValidationFields,
} from './requestBodies'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const sandbox = withRegistration()
const asSent = (body: object) => JSON.parse(JSON.stringify(body))

test('no field is shown or required before the settings have come', () => {
  const fresh = new RegistrationStore()
  expect(
    ['username', 'security'].flatMap((name) => [fresh.isFieldDisplayed(name), fresh.isFieldRequired(name)]),
  ).toEqual([false, false, false, false])
})

test('the number of security questions may come as a text', () => {
  changeSettings({ minSecurityQuestionsCount: '4' })
  expect(store.minSecurityQuestionsCount).toBe(4)
})

test('employment details follow the occupation', () => {
  const shown = () => ['employerName', 'industry'].map(store.isFieldDisplayed)
  expect(shown()).toEqual([false, false])
  store.setFields({ occupation: 'Employed or self-employed' })
  expect(shown()).toEqual([true, false])
  changeSettings({ occupation: true })
  setFeatures({ registration: { mandatoryOccupationData: true } })
  expect(shown()).toEqual([true, true])
})

test('the record loads at login, an update’s locked fields stay so while it is open, and the record leaves with the customer', async () => {
  store.setFields({ email: 'abandoned@example.test' })
  await loginStore.login('update', password)
  await settled()
  expect(store.fields.email).toBeUndefined()
  store.setFields({ password: 'secret' })
  store.open()
  // Saved on another device.
  sandbox().world.accounts.find('update')!.mustUpdateRegistration = false
  await store.getRegisterationDetails()
  expect(store.updateRegistration).toBe(false)
  expect(store.registerationDetails?.contactDetails?.email1).toBe('update@example.test')
  expect([
    store.personalDetailsFilledForVerification,
    store.isFieldDisabled('dob'),
    store.isFieldDisabled('city'),
  ]).toEqual([true, true, false])
  loginStore.logout()
  expect([store.registerationDetails, store.fields.password, store.updateRegistration]).toEqual([
    undefined,
    undefined,
    false,
  ])
})

test('closing the form leaves the security questions of a page below it', async () => {
  const { accounts } = sandbox().world
  accounts.find('sam')!.questions = accounts.find('strong')!.questions
  await loginStore.login('sam', password)
  await loginStore.fetchSecurityQuestions()
  store.open()
  store.abandon()
  expect(loginStore.questions?.securityQuestion).toMatch(/\w/)
})

test('an affiliate link reaches the full and the quick body, decoded', async () => {
  webToAppRoute('/register?bTag=a%20b=c&aff=7&group=SPIN25')
  await settled()
  const values = newCustomer({ registrationOfferCode: 'SPIN25' })
  expect([store.showRegisteration, store.isFieldDisplayed('offlineCode'), store.fields.bonusCode]).toEqual([
    true,
    false,
    'SPIN25',
  ])
  expect(buildRegistrationRequest(values)).toMatchObject({ btag: 'a b=c', affiliateParameter: '7' })
  expect(buildQuickRegistrationRequest(values)).toMatchObject({
    btag: 'a b=c',
    registrationOfferCode: 'SPIN25',
    accountMarketingReferralUrl: 'bTag=a%20b=c&aff=7&group=SPIN25',
  })
  store.clearReferralUrl()
})

test('new settings keep a bonus code that the customer typed', () => {
  store.setFields({ bonusCode: 'MINE' })
  changeSettings({})
  expect(store.fields.bonusCode).toBe('MINE')
})

test('the full body has the server’s names and formats, and leaves out what is absent', () => {
  const body = asSent(buildRegistrationRequest(newCustomer({ acceptNE: false, rewardCardNumber: '' })))
  expect(body).toMatchObject({
    acceptedTC: true,
    brandId: 1,
    currency: 'USD',
    contactDetails: {
      phone1: '+15015550142',
      address: { line1: '1840', line2: 'Riverside Drive', postcode: '72202', countryCode2: 'US' },
    },
    kycInfo: { dob: '1990-04-23', firstName: 'José' },
    security: { securityQuestion: 'My First Car', additionalAnswers: ['Hill'] },
  })
  expect([body.acceptNE, body.bonusCode, body.confirmPassword, body.kycInfo.rewardCardNumber]).toEqual(
    Array(4).fill(undefined),
  )
})

test('a quick step sends the fields that it shows, and no others', () => {
  const values = newCustomer({ houseNumber: '', country: 'CA' })
  const body = (...names: string[]) => asSent(buildQuickRegisterUpdateRequest(values, false, names))
  expect(body('name', 'dob').kycInfo).toEqual({ firstName: 'José', dob: '1990-04-23' })
  expect(body('security')).toMatchObject({ security: { securityAnswer: 'Blue' }, registrationStep: 1 })
  expect(body('city').contactDetails.address.countryCode2).toBe('CA')
  expect([body('city').security, body('city').acceptedTC, body('acceptTC').acceptedTC]).toEqual([
    undefined,
    undefined,
    true,
  ])
})

test.each([
  ['maxLossAmount', '500', { monthlyLossLimit: '500' }],
  ['maxLossAmount', '0.5', { monthlyLossLimit: '1' }],
  ['city', '', {}],
  ['city', '500', {}],
])('the step of %s sends a required monthly limit of "%s" as %j', (field, monthlyLossLimit, sent) => {
  changeSettings({ maxLossAmountRequired: true })
  const body = asSent(buildQuickRegisterUpdateRequest({ monthlyLossLimit }, false, [field]))
  expect(Object.fromEntries(Object.entries(body).filter(([name]) => name.endsWith('Limit')))).toEqual(sent)
})

test.each([
  ['CA', 'CA'],
  ['', 'US'],
])('with the country "%s" only %s is validated', (country, value) => {
  expect(buildValidationFields({ country })).toEqual([{ name: 'countryCode2', value }])
})

test('an update saves the details, and an unreadable birthday sends nothing', async () => {
  await loginStore.login('empty', password)
  const { details } = sandbox().world.accounts.find('empty')!
  expect((await updateRegistrationDetails({ city: 'Trenton', dob: 'soon' })).Error).toBeDefined()
  expect(details.address.city).toBe('Newark')
  expect((await updateRegistrationDetails({ city: 'Trenton' })).status).toBe('SUCCESS')
  expect(details).toMatchObject({ email: 'empty@example.test', address: { city: 'Trenton', state: 'NJ' } })
})

test.each([
  ['+15015550142', 'US', '5015550142'],
  ['+12462301234', 'BB', '2301234'],
  ['+18095550142', 'DO', '5550142'],
  ['+15015550142', 'XX', '+15015550142'],
])('%s in %s is edited as %s', (stored, country, shown) => {
  expect(withoutDiallingCode(stored, country)).toBe(shown)
})

test.each([
  ['+15015550142', 'US', '5015550142'],
  ['+13405550142', 'VI', '+13405550142'],
  ['+447911123456', 'GB', '+447911123456'],
  [undefined, 'US', ''],
])('an update asks for %s in %s as %s, and sends the same for a citizen of the US', (stored, country, shown) => {
  expect(asTypedHere(stored, country)).toBe(shown)
  expect(parsePhoneNumber(shown, 'US')).toBe(stored ?? '')
})

test.each([
  ['020 7946 0018', 'GB', '+442079460018'],
  ['call me', 'US', 'call me'],
  ['5015550142', 'MX', '+15015550142'],
  ['020 7946 0018', 'nowhere', '020 7946 0018'],
])('%s in %s is sent as %s', (typed, region, sent) => {
  expect(parsePhoneNumber(typed, region)).toBe(sent)
})

test('the lists are complete', () => {
  const professions = INDUSTRIES.map(({ value }) => professionsOf(value))
  expect(professions.map(({ length }) => length)).toEqual([29, 18, 11, 43, 19, 37, 43, 39, 44, 35, 15, 35])
  expect(professions.flat().map(({ value }) => value)).toEqual(
    expect.arrayContaining(['Legal representative/agent', 'Member of Parliament']),
  )
  expect(Object.keys(codes)).toHaveLength(243)
})
