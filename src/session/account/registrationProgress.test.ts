import type { Sandbox } from '@sandbox/server'
import { loginStore } from '@/session/login/loginStore'
import { openIdentityCheck } from '@/session/sessionHooks'
import { openServer, password, settled } from '@/session/test/server'
import { registrationProgress } from './registrationProgress'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openServer()))
afterEach(() => loginStore.logout())
afterAll(() => sandbox.close())

const logIn = async (name: string) => {
  await loginStore.login(name, password)
  await settled()
}

test.each([
  ['update', 'Please update your Account details', true],
  ['steps', 'Please complete your registration', true],
  ['nomail', 'Please confirm your email address', true],
  ['rookie', "Congrats! You're activated!", true],
  ['unverified', '', false],
  ['alex', '', false],
])('%s sees what is left to do: "%s" (banner: %s)', async (name, text, banner) => {
  // The login itself tells it, or the strip would push the page down later.
  await loginStore.login(name, password)
  expect([registrationProgress.registrationStatusText, registrationProgress.isBannerOpen]).toEqual([text, banner])
  await settled()
  expect([registrationProgress.registrationStatusText, registrationProgress.isBannerOpen]).toEqual([text, banner])
})

test('who left the registration half way is asked to go on, also before there is an email status', async () => {
  const { registration } = sandbox.world.accounts.find('steps')!
  Object.assign(registration, { emailConfirmationStatus: undefined })
  await logIn('steps')
  expect([registrationProgress.emailConfirmationStatus, registrationProgress.isBannerOpen]).toEqual(['', true])
  registrationProgress.clear()
  expect(registrationProgress.isBannerOpen).toBe(false)
})

test('an unverified customer gets the identity check if the server requires it', async () => {
  const check = jest.fn()
  openIdentityCheck.fill(check)
  await logIn('unverified')
  expect(check).not.toHaveBeenCalled()
  sandbox.world.accounts.find('unverified')!.profile = 'strict'
  loginStore.logout()
  await logIn('unverified')
  registrationProgress.automaticKycCheck()
  expect(check).toHaveBeenCalled()
})
