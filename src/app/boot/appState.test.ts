/*
 * Checks what the app does when it leaves the screen, returns, or starts again after being killed.
 * The first tests feed state changes or a mocked AppState and look at the flags and listeners. The
 * later ones write a session, the previous state and the last active time to storage, run
 * logoutAfterKill and see whether the session is still there.
 */
import { AppState } from 'react-native'
import { appStore } from '@/base/appStore'
import { onForeground, onLongAbsence } from '@/base/lifecycle'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { core } from '@/core'
import { sessionInputs } from '@/core/session'
import { storedSession } from '@/core/storedSession'
import { device } from '@/platform/device'
import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'
import { appStateChanged, followAppState } from './appState'
import { logoutAfterKill } from './killCheck'

const minute = 60_000
jest.mock('@/platform/secureStorage')

test.each([
  [10_000, 0],
  [11_000, 1],
])('after %d ms in the background the page refreshes %d times', async (absence, refreshes) => {
  const [back, refresh] = [jest.fn(), jest.fn()]
  // The listeners are added to shared hooks, so the functions that remove them are kept and called
  // at the end. Otherwise the next row would still call these mocks.
  const leave = [onForeground.add(back), onLongAbsence.add(refresh)]

  await appStateChanged('background', 50_000)
  expect([core.global.backgrounded, back.mock.calls.length]).toEqual([true, 0])
  // Left at 50,000 and back at 60,000 is an absence of 10 seconds and does not refresh; back at
  // 61,000 does. The foreground listener is called in both cases.
  await appStateChanged('active', 50_000 + absence)
  expect([core.global.backgrounded, back.mock.calls.length, appStore.appState]).toEqual([false, 1, 'active'])
  expect(refresh).toHaveBeenCalledTimes(refreshes)
  leave.forEach((stop) => stop())
})

// No change event is sent here: followAppState has to read the current state itself.
test('an app that starts in the background is quiet until it is looked at', () => {
  jest.spyOn(AppState, 'currentState', 'get').mockReturnValue('background')
  followAppState()
  expect(core.global.backgrounded).toBe(true)
})

test('an app that became active while it booted is not taken for one that is being left', () => {
  appStore.setAppState('inactive')
  jest.spyOn(AppState, 'currentState', 'get').mockReturnValue('active')
  followAppState()
  expect(appStore.appState).toBe('active')
})

// The idle time decides, not the state: 20 minutes end the session even from active, and 10 keep
// it even from background. Without a stored time the session stays.
test.each<[state: string, idleMinutes: number | undefined, ends: boolean]>([
  ['background', 20, true],
  ['inactive', 15, true],
  ['background', 10, false],
  ['background', undefined, false],
  ['active', 20, true],
  ['active', 10, false],
])('killed in state %s after %s idle minutes, the session ends: %s', async (state, idleMinutes, ends) => {
  const logOut = jest.spyOn(sessionInputs, 'logOutStored').mockRejectedValue(new Error('no network'))
  await storedSession.write({ token: 'token', accountId: '1' })
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  const now = 100 * minute
  await storage.setItem(LOCAL_STORAGE_KEYS.PREVIOUS_APP_STATE, state)
  // With now at 100 minutes, 20 idle minutes are stored as 80 minutes, or 4,800,000 ms.
  if (idleMinutes === undefined) await storage.removeItem(LOCAL_STORAGE_KEYS.LAST_ACTIVE)
  else await storage.setItem(LOCAL_STORAGE_KEYS.LAST_ACTIVE, String(now - idleMinutes * minute))

  await logoutAfterKill(now)
  // Offline the server is not notified, but the device still clears the session.
  expect([await storedSession.read(), logOut.mock.calls.length]).toEqual(ends ? [undefined, 1] : [expect.anything(), 0])
  logOut.mockRestore()
})

test.each([
  ['killed', 'background'],
  ['deleted', null],
])('the session of a %s app ends even if the storage wakes up late', async (_, state) => {
  jest.replaceProperty(device, 'isIos', true)
  jest.spyOn(sessionInputs, 'logOutStored').mockResolvedValue(undefined)
  await storedSession.write({ token: 'token', accountId: '1' })
  // A deleted app is modelled by a session that is still in secure storage while the previous
  // state is gone from the plain one.
  if (state) await storage.setItem(LOCAL_STORAGE_KEYS.PREVIOUS_APP_STATE, state)
  else await storage.removeItem(LOCAL_STORAGE_KEYS.PREVIOUS_APP_STATE)
  await storage.setItem(LOCAL_STORAGE_KEYS.LAST_ACTIVE, '1')

  jest.useFakeTimers()
  // Read before the mock is in place, so that the late promise yields the real stored text. Fake
  // timers must already be on, or its 6000 ms would pass in real time.
  const text = await secureStorage.getItem('SESSION_TOKEN')
  const late = new Promise<string | null>((resolve) => setTimeout(() => resolve(text), 6000))
  // Just the first read is slow; later ones reach the storage again, including the one behind the
  // final check.
  jest.spyOn(secureStorage, 'getItem').mockReturnValueOnce(late)
  const isChecked = logoutAfterKill()
  await jest.advanceTimersByTimeAsync(6000)
  await isChecked
  expect(await storedSession.find()).toBeUndefined()
  jest.useRealTimers()
  jest.restoreAllMocks()
})
