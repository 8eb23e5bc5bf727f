import { appStore } from '@/base/appStore'
import { buildFeature, overrideFeatures } from '@/config/features'
import { sessionInputs } from '@/core/session'
import { setCustomer } from '@/core/test/setCustomer'
import { activity } from '@/platform/input/activity'
import { storage } from '@/platform/storage'
import { answerAlerts } from '@/session/test/server'
import { installTexts } from '@/test/installTexts'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { InactivityStore } from './inactivityStore'

const minute = 60_000
const text = 'You will be logged out automatically in 5 mins due to inactivity.'
const warning = `Auto logout: ${text}`
/** The app resets the store at each login and logout. */
const logout = jest.fn((_reason: string) => store.reset())

let store: InactivityStore

beforeAll(installTexts)
beforeEach(() => {
  jest.useFakeTimers()
  sessionInputs.onEnd = (reason) => logout(reason)
  logout.mockClear()
  setCustomer({ accountId: '1001' })
  store = new InactivityStore()
  store.start()
})
afterEach(() => {
  jest.useRealTimers()
  jest.restoreAllMocks()
  answerAlerts()
})

const touch = () => store.handlers.onStartShouldSetResponderCapture?.({} as never)
/** The device sleeps: time passes, but timers don't run. */
const sleep = (minutes: number) => jest.setSystemTime(Date.now() + minutes * minute)

test('warns after 10 minutes without a touch, and logs out after 15, when the warning goes', () => {
  jest.advanceTimersByTime(9 * minute)
  expect(touch()).toBe(false)
  jest.advanceTimersByTime(9.9 * minute)
  expect(answerAlerts()).toEqual([])
  jest.advanceTimersByTime(0.2 * minute)
  // Touches no longer count: only the button does.
  touch()
  jest.advanceTimersByTime(4.8 * minute)
  expect([logout.mock.calls.length, alertQueue.current?.message]).toEqual([0, text])
  jest.advanceTimersByTime(0.2 * minute)
  expect(logout).toHaveBeenCalledWith('inactivity')
  expect(answerAlerts()).toEqual([])
})

test('the time of the last touch is stored for a start after a crash', async () => {
  jest.advanceTimersByTime(5 * minute)
  touch()
  expect(await storage.getItem('LAST_ACTIVE')).toBe(String(Date.now()))
})

test('the touch that wakes a computer after 20 minutes logs out', () => {
  sleep(20)
  touch()
  expect(logout).toHaveBeenCalledWith('inactivity')
})

test('a clock that is set back by a day does not keep an idle customer logged in', () => {
  sleep(-24 * 60)
  jest.advanceTimersByTime(25 * minute)
  expect(logout).toHaveBeenCalledWith('inactivity')
})

test("the warning's button restarts the countdown", () => {
  jest.advanceTimersByTime(12 * minute)
  expect(answerAlerts('OK')).toEqual([warning])
  jest.advanceTimersByTime(9.9 * minute)
  expect([answerAlerts(), logout.mock.calls]).toEqual([[], []])
  jest.advanceTimersByTime(0.2 * minute)
  expect(answerAlerts()).toEqual([warning])
  jest.advanceTimersByTime(4.9 * minute)
  expect(logout).toHaveBeenCalledTimes(1)
})

test.each([
  [9, [], 0],
  [12, [warning.replace('5 mins', '3 mins')], 0],
  [20, [], 1],
])('back after %d minutes away', (minutes, alerts, logouts) => {
  sleep(minutes)
  store.check()
  expect([answerAlerts(), logout.mock.calls.length]).toEqual([alerts, logouts])
})

test('a customer who is active in another tab stays logged in here', () => {
  const latest = jest.spyOn(activity, 'latest').mockImplementation(() => Date.now() - minute)
  jest.advanceTimersByTime(20 * minute)
  expect([answerAlerts(), logout.mock.calls]).toEqual([[], []])
  latest.mockReturnValue(Date.now())
  jest.advanceTimersByTime(15 * minute)
  expect(logout).toHaveBeenCalledTimes(1)
})

const logOutQuietly = () => {
  setCustomer()
  store.reset()
}

test('there is no warning while logged out', () => {
  logOutQuietly()
  jest.advanceTimersByTime(60 * minute)
  expect([answerAlerts(), logout.mock.calls]).toEqual([[], []])
})

test.each<[what: string, ofBuild: object, ofServer: object, logouts: number]>([
  ['a build without the rule', { enabled: false }, {}, 0],
  ['a warning that is later than the logout', { inactivePopupWarning: 30 }, {}, 1],
  ['a server that would switch it off', {}, { enabled: false, duration: 60 }, 1],
])('%s', (_, ofBuild, ofServer, logouts) => {
  const rule = buildFeature('account.compliance.inactiveSessionLogout')
  const before = { ...rule }
  Object.assign(rule, { inactivePopupWarning: 0 }, ofBuild)
  appStore.features = overrideFeatures({ account: { compliance: { inactiveSessionLogout: ofServer } } })
  logOutQuietly()
  setCustomer({ accountId: '1001' })
  store = new InactivityStore()
  store.start()
  jest.advanceTimersByTime(15 * minute)
  expect([answerAlerts(), logout.mock.calls.length]).toEqual([[], logouts])
  Object.assign(rule, before)
  appStore.features = undefined
})
