/*
 * Runs the two password entries to the environment selector against the real stores, with secure
 * storage mocked. The tests write the expected credentials into `EnvSelectorTrigger`, drive a
 * presentation model as its view would, and then read the stores.
 */
import { appStatusStore } from '@/base/appStatusStore'
import { domainStore } from '@/config/domainStore'
import { EnvSelectorTrigger, loginStore } from '@/session/login/loginStore'
import { EnvSelectorLoginPM } from './EnvSelectorLoginPM'
import { EnvSelectorUnlockPM } from './EnvSelectorUnlockPM'

jest.mock('@/platform/secureStorage')

// The stores outlive a single test, and a successful one leaves the selector open and unblocked.
// Each test therefore starts from a blocked, closed selector with the login form showing.
beforeEach(() => {
  jest.useFakeTimers()
  domainStore.envSelectorBlocked = true
  domainStore.showEnvSelector = false
  loginStore.toggleEnvSelectorLoginModal(true)
  appStatusStore.setEnvSelectorState(true)
})

const settings = { username: 'tester-name', password: 'lab-pass-1' }
const none = { username: '', password: '' }

test.each<[what: string, build: typeof settings, typed: typeof settings, opens: boolean]>([
  ['the right name and password', settings, settings, true],
  ['a wrong password', settings, { ...settings, password: 'lab-pass' }, false],
  ['nothing typed in a build without them', none, none, false],
])('the login with %s', (_, build, typed, opens) => {
  Object.assign(EnvSelectorTrigger, build)
  const form = new EnvSelectorLoginPM()
  form.updateUserNameText(typed.username)
  form.updatePassword(typed.password)
  form.login()
  // Success gives true, false, false: the selector is open, the form gone and the trigger state
  // cleared. A refusal leaves the form up and gives the reverse.
  expect([domainStore.showEnvSelector, form.isModalVisible, appStatusStore.isEnvSelectorTriggered]).toEqual([
    opens,
    !opens,
    !opens,
  ])
  expect(form.password).toBe(typed.password)
})

test("a tester's override of maintenance ends with the selector's login, unless that opens the selector", () => {
  Object.assign(EnvSelectorTrigger, settings)
  const overridden = () => appStatusStore.overrideMaintenanceMode
  const form = new EnvSelectorLoginPM()
  appStatusStore.setOverrideMaintenanceMode(true)
  form.closeModal()
  expect(overridden()).toBe(false)

  // `closeModal` has just ended the override, so it is set again before the login path is tried.
  appStatusStore.setOverrideMaintenanceMode(true)
  Object.assign(form, settings)
  form.login()
  expect(overridden()).toBe(true)
})

test("five quick taps open the prompt, and the password's last character opens the selector", () => {
  Object.assign(EnvSelectorTrigger, settings)
  const prompt = new EnvSelectorUnlockPM()
  // `onPress` is passed without its object, which works because the model binds its methods.
  const tap = (times: number) => Array.from({ length: times }, prompt.onPress)
  tap(4)
  // One millisecond over the pause of 300, so the four taps are forgotten. The next tap counts as
  // the first, and four more make five.
  jest.advanceTimersByTime(301)
  tap(1)
  expect(prompt.showModal).toBe(false)
  tap(4)
  expect(prompt.showModal).toBe(true)
  // Types the password as growing beginnings, 'l', 'la' and so on, noting after each whether the
  // selector is open. With ten characters, the first true must be at index 9.
  const seen = [...settings.password].map((_, end) => {
    prompt.onChangePassword(settings.password.slice(0, end + 1))
    return domainStore.showEnvSelector
  })
  expect(seen.indexOf(true)).toBe(settings.password.length - 1)
  expect(prompt.showModal).toBe(false)
})
