import type { Sandbox } from '@sandbox/server'
import { appStore } from '@/base/appStore'
import type { SecurityAnswer } from '@/forms/FormStore'
import { openSandbox } from '@/session/test/sandbox'
import { showAlert } from '@/ui/overlays/showAlert'
import { PasswordResetPM } from './PasswordResetPM'

jest.mock('@/ui/overlays/showAlert')
jest.mock('@/platform/secureStorage')

let sandbox: Sandbox
let pm: PasswordResetPM
const sent: string[] = []

beforeAll(async () => {
  sandbox = await openSandbox()
  const { fetch } = globalThis
  jest.spyOn(globalThis, 'fetch').mockImplementation((url, init) => {
    sent.push(String(url).replace(/.*accounts\//, ''))
    return fetch(url, init)
  })
})
afterAll(() => sandbox.close())
beforeEach(() => {
  sent.length = 0
  jest.mocked(showAlert).mockClear()
  pm = new PasswordResetPM({ params: {} })
  pm.formStore.registerField('username')
})

const enter = (username: string) => {
  pm.formStore.setAndValidateField('username', username)
  return pm.onSubmit()
}
const answer = (...answers: string[]) => {
  const pairs = pm.questions.map((question, index): SecurityAnswer => ({ question, answer: answers[index]! }))
  pm.formStore.registerField('security', pairs)
  return pm.onSubmit()
}
const alerts = () => jest.mocked(showAlert).mock.calls.map(([title, text]) => `${title}: ${text}`)
const letters = (username: string) => sandbox.world.outbox.letters(username)

test('an account without questions gets its link at once, and only one for two presses', async () => {
  expect(pm.isUsernameEmpty).toBe(true)
  await Promise.all([enter('alex'), pm.onSubmit()])
  expect(sent).toEqual(['checkSecurity?username=alex', 'forgotPassword?username=alex'])
  expect(pm.forgotPasswordSuccess).toBe(true)
  expect(pm.username).toBe('alex')
  expect(alerts()).toEqual([])
  expect(letters('alex')[0]!.link).toContain('/reset-password?token=')
})

test('an account with questions gets it for the right answers', async () => {
  await enter('strong')
  expect(pm.questions).toHaveLength(2)
  await answer('blue', 'red')
  expect(pm.forgotPasswordSuccess).toBe(false)
  expect(alerts()).toEqual(['Security: ', 'Reset Password Error: Security answers are not correct'])
  await answer('blue', 'blue')
  expect(pm.forgotPasswordSuccess).toBe(true)
})

test("changing the username discards the first one's questions", async () => {
  await enter('strong')
  pm.onUsernameChange()
  await enter('alex')
  expect(pm.username).toBe('alex')
})

test('an unknown name is reported once, and the form stays', async () => {
  await enter('nobody')
  expect(alerts()).toEqual(['Reset Password Error: username does not exist'])
  expect(pm.isUsernameEmpty).toBe(false)
  expect(pm.isSending).toBe(false)
})

test('a refusal that the check has told is not told again in other words', async () => {
  const message = 'username does not exist'
  sandbox.world.forced.add({ request: 'checkSecurity', times: 1, reply: { code: 'UNKNOWN_USERNAME', message } })
  const refusal = { errType: 'UNKNOWN_USERNAME', details: 'No such user', message }
  sandbox.world.forced.add({ request: 'forgotPassword', times: 1, reply: refusal })
  await enter('nobody')
  expect(alerts()).toEqual([`Reset Password Error: ${message}`])
})

test('an account that has no questions is asked none', async () => {
  sandbox.world.forced.add({ request: 'checkSecurity', times: 1, reply: { code: 'SUCCESS', additionalSecurity: true } })
  await enter('alex')
  expect([pm.username, pm.questions, alerts()]).toEqual(['alex', [], []])
})

test('a failed check alone is not an error', async () => {
  jest.mocked(fetch).mockRejectedValueOnce(new TypeError('Failed to fetch'))
  await enter('alex')
  expect(pm.forgotPasswordSuccess).toBe(true)
  expect(alerts()).toEqual([])
})

test.each([
  ['1234', 'forgotPassword/ssn4?username=alex&ssn4=1234'],
  ['', 'forgotPassword?username=alex'],
])('brands that ask for the digits "%s" skip the pre-check', async (digits, request) => {
  appStore.features = { registration: { useSSNSecurity: true } }
  await enter('alex')
  expect(sent).toEqual([])
  pm.formStore.registerField('ssn4', digits)
  await pm.onSubmit()
  expect(sent).toEqual([request])
  appStore.features = undefined
})
