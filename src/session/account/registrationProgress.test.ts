/*
 * Checks what a customer is told about an unfinished registration, and when the identity check
 * opens. The sandbox accounts differ in what they still lack, and the tests read the texts and
 * flags that `registrationProgress` derives after a login or a new reading. Changes to an
 * account's registration stay on the shared server for the rest of the tests.
 */
import type { Sandbox } from '@sandbox/server'
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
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
  // The readings that follow the login must not change what it has already told.
  expect([registrationProgress.registrationStatusText, registrationProgress.isBannerOpen]).toEqual([text, banner])
})

test('who left the registration half way is asked to go on, also before there is an email status', async () => {
  const { registration } = sandbox.world.accounts.find('steps')!
  Object.assign(registration, { emailConfirmationStatus: undefined })
  await logIn('steps')
  // A missing status reads as an empty string, and the open steps alone are enough for the banner.
  expect([registrationProgress.emailConfirmationStatus, registrationProgress.isBannerOpen]).toEqual(['', true])
  registrationProgress.clear()
  expect(registrationProgress.isBannerOpen).toBe(false)
})

test('a review is told only once the customer has nothing left to do', async () => {
  const { registration } = sandbox.world.accounts.find('review')!
  await logIn('review')
  expect(registrationProgress.reviewText).toBe('Your documents are under manual review')
  // Gives the customer something to do again, which takes precedence over the review at the next
  // reading.
  Object.assign(registration, { emailConfirmationStatus: 'EMAIL_NOT_CONFIRMED' })
  await registrationProgress.getRegistrationStatus()
  expect(registrationProgress.reviewText).toBe('')
})

describe('the identity check that the server requires', () => {
  const check = jest.fn()
  const open = async (settings: Record<string, unknown>) => {
    openIdentityCheck.fill(check)
    await logIn('unverified')
    // Set only after the login, so the check has to respond to settings that arrive late.
    appStore.features = overrideFeatures(settings)
  }
  beforeEach(() => check.mockClear())
  // The settings are global and would otherwise reach the next test.
  afterEach(() => (appStore.features = undefined))

  test('opens once for each login: a customer who has closed it comes back to the app as it was', async () => {
    await open({})
    expect(check).not.toHaveBeenCalled()
    for (const times of [1, 2]) {
      await open({ account: { kyc: { automaticKycCheck: true } } })
      // A second reading within the same login must not open the check again: the count is 1 in
      // the first round and 2 in the second.
      await registrationProgress.getRegistrationStatus()
      expect(check).toHaveBeenCalledTimes(times)
      loginStore.logout()
    }
  })

  test('waits for the declaration where there is one', async () => {
    await open({ account: { kyc: { automaticKycCheck: true } }, login: { twoStepLogin: true } })
    expect(check).not.toHaveBeenCalled()
    // With a two-step login, the check opens only through this explicit call.
    await registrationProgress.automaticKycCheck()
    expect(check).toHaveBeenCalledTimes(1)
  })
})
