import type { Sandbox } from '@sandbox/server'
import { appStore } from '@/base/appStore'
import { overrideFeatures, type FeatureTree } from '@/config/features'
import type { FormStore } from '@/forms/FormStore'
import { localeStore } from '@/i18n/localeStore'
import { segmentStore } from '@/net/segmentStore'
import { start } from '@/registration/start'
import { registrationStore, type FormValues } from '@/registration/store/registrationStore'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, openServer, settled } from '@/session/test/server'

/** A sandbox with the registration started. Each test begins as a visitor with the brand's features. */
export function withRegistration(): () => Sandbox {
  let sandbox: Sandbox
  beforeAll(async () => {
    sandbox = await openServer()
    localeStore.localeToCountry('en-us')
    start()
    await segmentStore.fetch()
  })
  afterEach(async () => {
    sandbox.world.isPlain = false
    loginStore.logout()
    registrationStore.removeDetails()
    registrationStore.currentStep = 0
    await settled()
    await segmentStore.fetch()
    setFeatures({})
    answerAlerts()
  })
  afterAll(() => sandbox.close())
  return () => sandbox
}

export function setFeatures(features: FeatureTree): void {
  appStore.features = overrideFeatures(features)
}

export const changeSettings = (settings: Record<string, unknown>) =>
  registrationStore.setRegistrationSettings({ ...registrationStore.registrationSettings, ...settings })

/** What the mounted fields would do. */
export function fillForm(form: FormStore, values: FormValues): void {
  for (const [name, value] of Object.entries(values)) form.registerField(name, value)
  registrationStore.setFields(values)
}

let customers = 0

/** Valid entries of somebody who has no account yet. */
export function newCustomer(changes: FormValues = {}): FormValues {
  const username = `jose${++customers}`
  return {
    username,
    email: `${username}@example.test`,
    password: 'Tr1cky-Pass',
    confirmPassword: 'Tr1cky-Pass',
    name: 'José',
    surname: `O'Brien-Núñez ${'I'.repeat(customers)}`,
    dob: '04/23/1990',
    phoneNumber: '501-555-0142',
    houseNumber: '1840',
    street: 'Riverside Drive',
    city: 'Little Rock',
    state: 'AR',
    postCode: '72202',
    ssnLast4Digits: '1234',
    security: [
      { question: 'My First Car', answer: 'Blue' },
      { question: 'My First School', answer: 'Hill' },
    ],
    acceptTC: true,
    ...changes,
  }
}
