import { act, cleanup, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { Form } from '@/forms/Form'
import { FormStore } from '@/forms/FormStore'
import { sportsbookApi } from '@/net/sportsbookApi'
import { registrationStore } from '@/registration/store/registrationStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { installTexts } from '@/test/installTexts'
import { fieldsNamed, fieldTable } from './fieldTable'
import { RegistrationFields } from './RegistrationFieldRenderer'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

beforeAll(async () => {
  await installTexts()
  // Loads the lazy picker once, for all tests.
  draw(['occupation'])
  await screen.findByRole('combobox', {}, { timeout: 20_000 })
  cleanup()
}, 30_000)

function draw(names: string[]): FormStore {
  registrationStore.clearForm()
  registrationStore.takeSegmentSettings({
    registrationSettings: { additionalSecurityOnForgotPassword: true },
    displaySettings: Object.fromEntries(names.map((name) => [name, true])),
  })
  const form = new FormStore()
  render(
    <Form formStore={form}>
      <RegistrationFields fields={fieldsNamed(names)} form={form} />
    </Form>,
  )
  return form
}

const choose = (name: string, option: string) =>
  userEvent.selectOptions(screen.getByLabelText(name), screen.getByText(option))

test('every field of the table renders a control with a name', () => {
  draw(fieldTable.Fields.map(({ name }) => name))
  act(() => registrationStore.setFields({ occupation: 'Employed or self-employed' }))
  const controls = [...document.querySelectorAll('input, select, [role=switch], [role=radiogroup]')]
  expect(fieldTable.Fields).toHaveLength(56)
  expect(controls.length).toBeGreaterThan(56)
  expect(controls.filter((control) => !control.getAttribute('aria-label')).map(({ outerHTML }) => outerHTML)).toEqual(
    [],
  )
})

test('a numeric field keeps only digits', async () => {
  const form = draw(['postCode'])
  await userEvent.type(screen.getByLabelText('ZIP Code'), '72a2x')
  expect([form.textOf('postCode'), screen.getByLabelText<HTMLInputElement>('ZIP Code').value]).toEqual(['722', '722'])
})

test('the last four digits of a ZIP+4 are dropped', async () => {
  const form = draw(['postCode'])
  const input = screen.getByLabelText<HTMLInputElement>('ZIP Code')
  await userEvent.type(input, '72202-1234')
  expect([form.textOf('postCode'), input.value]).toEqual(['72202', '72202'])
  await userEvent.clear(input)
  await userEvent.click(input)
  await userEvent.paste('07102-0042')
  expect([form.textOf('postCode'), input.value]).toEqual(['07102', '07102'])
})

test('another industry, occupation or period drops what no longer applies', async () => {
  const form = draw(['occupation', 'maxLossPeriod', 'maxLossAmount'])
  await choose('Occupation', 'Employed or self-employed')
  await choose('Industry', 'Manufacturing')
  await choose('Profession', 'Welder')
  await choose('Industry', 'Information Technology')
  expect(form.getFormValues).toMatchObject({ industry: 'Information Technology', profession: '' })
  await choose('Occupation', 'Retired')
  expect(form.textOf('industry')).toBe('')

  await userEvent.type(screen.getByLabelText('Max Loss Amount'), '500')
  await choose('Max Loss Period', 'Daily')
  await userEvent.type(screen.getByLabelText('Max Loss Amount'), '20')
  expect([form.getFormValues.monthlyLossLimit, form.getFormValues.dailyLossLimit]).toEqual([undefined, '20'])
})

test('"Accept all" follows the two channels, and the promotional switch stays off once it is off', async () => {
  const form = draw(['communicationConsent', 'termsPromotionAccepted'])
  const flip = (name: string | RegExp) => userEvent.click(screen.getByRole('switch', { name }))
  await flip('SMS Marketing')
  await flip('Email Marketing')
  screen.getByRole('switch', { name: 'Accept all', checked: true })
  await flip('Accept all')
  expect([registrationStore.offerSms, registrationStore.offerEmail]).toEqual([false, false])

  expect(form.getFormValues.termsPromotionAccepted).toBe(true)
  await flip(/^Please send me news/)
  expect(form.getFormValues.termsPromotionAccepted).toBe(false)
})

test('a brand can disable each field, also one that is drawn under another name', () => {
  const { features } = appStore
  const customDisabledFieldNames = ['occupation', 'security', 'maxLossAmount']
  appStore.features = overrideFeatures({ registration: { customDisabledFieldNames } })
  draw(customDisabledFieldNames)
  act(() => registrationStore.setFields({ occupation: 'Employed or self-employed' }))
  const controls = [...document.querySelectorAll<HTMLInputElement>('input, select')]
  expect(controls.length).toBeGreaterThan(5)
  expect(controls.filter(({ disabled, readOnly }) => !disabled && !readOnly).map(({ outerHTML }) => outerHTML)).toEqual(
    [],
  )
  appStore.features = features
})

test('one box asks a new customer for all consents, and an update in the same run shows each', () => {
  const { features } = appStore
  appStore.features = overrideFeatures({ registration: { communicationConsentShort: true } })
  draw(['communicationConsent'])
  expect(screen.getAllByRole('switch')).toHaveLength(1)
  cleanup()
  registrationStore.set({ purpose: 'update' })
  draw(['communicationConsent'])
  expect(screen.getAllByRole('switch')).toHaveLength(3)
  registrationStore.set({ purpose: 'create' })
  appStore.features = features
})

test('the consents that an account has given show as given', async () => {
  const status = { registrationStatus: 'COMPLETED', customerConditions: { offersSms: true } }
  jest.spyOn(sportsbookApi, 'getRegistrationStatus').mockResolvedValueOnce(status)
  await registrationProgress.getRegistrationStatus()
  draw(['communicationConsent'])
  screen.getByRole('switch', { name: 'SMS Marketing', checked: true })
  screen.getByRole('switch', { name: 'Email Marketing', checked: false })
})
