/*
 * Runs biometric logins against a sandbox server, with the device's biometry and keychain mocked.
 * The `entry` variable plays the keychain's content, so a test can read, swap or delete it behind
 * the store's back. Most tests chain logins through `visit`, which returns the alerts that came
 * up, and so show whether the store offered, updated or kept quiet. The stores are shared by the
 * tests, hence the reset before each one.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import type { Sandbox } from '@sandbox/server'
import { enrolledBiometry } from '@/platform/biometrics/biometrics'
import { keychain } from '@/platform/biometrics/keychain'
import { accountStore } from '@/session/account/accountStore'
import { answerAlerts, openServer, password, settled } from '@/session/test/server'
import { biometricStore } from './biometricStore'
import { loginStore } from './loginStore'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/biometrics/biometrics')
jest.mock('@/platform/biometrics/keychain')
jest.mock('@/platform/input/vibration')
jest.mock('@/platform/devWarn')

/**
 * The two titles tell the cases apart: `offer` comes while biometric login is off, `update` while
 * it is on but the entry no longer works.
 */
const offer = expect.stringContaining('Biometric Login: Would you like to enable biometric login?')
const update = expect.stringContaining('New Sign In Details')
let entry: string | null = null

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openServer()))
afterAll(() => sandbox.close())
beforeEach(async () => {
  entry = null
  jest.mocked(enrolledBiometry).mockResolvedValue('FaceID')
  jest.mocked(keychain.read).mockImplementation(async () => entry)
  jest.mocked(keychain.write).mockImplementation(async (_service, _prompt, text) => void (entry = text))
  // Storage is cleared before `getBiometrics`, which loads the preferences from it. In the other
  // order the store would keep the previous test's preferences.
  await AsyncStorage.clear()
  await biometricStore.getBiometrics()
})

/** Logs in, answers the offer, and logs out. */
async function visit(logIn: Promise<void>, answer?: string): Promise<string[]> {
  // The first wait lets the offer appear, the second lets the pressed button finish storing the
  // credentials before the logout. With `Promise.resolve()` as the login, this just collects the
  // alerts of an earlier login and ends it.
  await logIn
  await settled()
  const alerts = answerAlerts(answer)
  await settled()
  loginStore.logout()
  return alerts
}

const byHand = (name = 'alex') => loginStore.login(name, password)

test('a biometric login is offered after each login until it is enabled, and used from then on', async () => {
  // Declining stores nothing, so the next login asks again.
  expect(await visit(byHand(), 'Decline')).toEqual([offer])
  expect(await visit(byHand(), 'Enable')).toEqual([offer])
  expect(JSON.parse(entry!)).toEqual({ username: 'alex', password })
  expect(await visit(byHand())).toEqual([])

  // Reads the preferences back from storage, as a new start of the app would.
  await biometricStore.getBiometrics()
  await loginStore.startLogin()
  expect(accountStore.account?.username).toBe('alex')
  expect(await visit(Promise.resolve())).toEqual([])
})

test('stored credentials that were refused are replaced only after a login with others', async () => {
  await visit(byHand(), 'Enable')
  // Changes the entry alone. The stored state still says "1", so the store tries the old password
  // once.
  entry = JSON.stringify({ username: 'alex', password: 'OldPassword1' })
  await loginStore.startLogin()
  expect(loginStore.showLoginModal).toBe(true)
  expect(answerAlerts('OK')).toEqual([expect.stringContaining('Invalid credentials entered')])
  // They are not sent again, which would lock the account, not even after a restart.
  loginStore.toggleLoginModal(false)
  // The state comes from storage again, so this holds only because `markOutdated` also writes it
  // there. `canLogIn` is then false and the count of wrong passwords stays at 1.
  await biometricStore.getBiometrics()
  await loginStore.startLogin()
  expect(sandbox.world.accounts.find('alex')!.wrongPasswords).toBe(1)
  expect(await visit(byHand(), 'Update')).toEqual([update])
  expect(JSON.parse(entry)).toEqual({ username: 'alex', password })
  expect(await visit(byHand())).toEqual([])
})

// An empty entry makes `getCredentials` mark the state as outdated. The preference itself stays
// on, which is why the next alert is the update and not the first offer.
test('after the system has deleted the entry, as for another finger, a biometric login is offered again', async () => {
  await visit(byHand(), 'Enable')
  entry = null
  await loginStore.startLogin()
  expect([loginStore.showLoginModal, biometricStore.canLogIn]).toEqual([true, false])
  expect(await visit(byHand(), 'Update')).toEqual([update])
  expect(biometricStore.canLogIn).toBe(true)
})

test('a new password replaces the stored one, of its owner only', async () => {
  await visit(byHand(), 'Enable')
  await byHand('sam')
  // The stored owner is alex, so the call returns before it touches the entry.
  await biometricStore.replacePassword('Of-Sam-1')
  expect(JSON.parse(entry!)).toEqual({ username: 'alex', password })
  await visit(Promise.resolve())
  await byHand()
  await biometricStore.replacePassword('Changed-1')
  // `replacePassword` first marks the entry outdated and then stores the new one. That `canLogIn`
  // is true again shows that the second step was completed.
  expect([JSON.parse(entry!), biometricStore.canLogIn]).toEqual([{ username: 'alex', password: 'Changed-1' }, true])
  await visit(Promise.resolve())
})

test('a biometric login can be switched on again by its owner only; another customer is offered their own at the next login', async () => {
  const { setOnlyKeychainPreference } = biometricStore
  /** The switch in the account details, after a login. */
  async function switchOn(name: string): Promise<string[]> {
    await byHand(name)
    await settled()
    await setOnlyKeychainPreference(true)
    return visit(Promise.resolve())
  }
  await visit(byHand(), 'Enable')
  await setOnlyKeychainPreference(false)
  // The entry is alex's, so the switch stays off and sam is told to log in again. The state
  // becomes "0".
  expect([await switchOn('sam'), biometricStore.canLogIn]).toEqual([[expect.stringContaining('log in with')], false])
  // That "0" brings the offer at alex's next login. The switch then works although the email
  // address was typed, as the entry is compared with the account.
  expect([await switchOn('alex@example.test'), biometricStore.canLogIn]).toEqual([[offer], true])

  await setOnlyKeychainPreference(false)
  expect(await visit(byHand('sam'), 'Enable')).toEqual([offer])
  await loginStore.startLogin()
  expect(accountStore.account?.username).toBe('sam')
  await visit(Promise.resolve())

  await setOnlyKeychainPreference(false)
  // A cancelled prompt says nothing about whose entry it is, so the switch stays off without an
  // alert.
  jest.mocked(keychain.read).mockRejectedValue(new Error('User canceled'))
  expect([await switchOn('sam'), biometricStore.canLogIn]).toEqual([[], false])
})

test('stored credentials that lead to a one-time code are still valid', async () => {
  await visit(byHand(), 'Enable')
  entry = JSON.stringify({ username: 'twofa', password })
  await loginStore.startLogin()
  expect(loginStore.twoFactor.twoFaStep).toBe('requestOtp')
  await loginStore.twoFactor.requestTwoFactorSms()
  const code = sandbox.world.outbox.letters('twofa')[0]!.code!
  // These credentials equal the ones just read from the keychain, so there is nothing to offer.
  expect(await visit(loginStore.login('twofa', password, undefined, code))).toEqual([])
  expect(await visit(byHand())).toEqual([])
})

test('failed recognition opens the login modal; without biometry nothing is offered', async () => {
  await visit(byHand(), 'Enable')
  jest.mocked(keychain.read).mockRejectedValue(new Error('User canceled'))
  await loginStore.startLogin()
  expect(loginStore.showLoginModal).toBe(true)

  jest.mocked(enrolledBiometry).mockResolvedValue(undefined)
  // Otherwise the "1" left by "Enable" would suppress the offer, and the missing biometry would
  // not be what is tested.
  await AsyncStorage.clear()
  await biometricStore.getBiometrics()
  expect(await visit(byHand())).toEqual([])
})
