/*
 * Exercises the location checks against a sandbox server that is shared by the tests, with a fresh
 * login before each one. The first two tests use the app's own geoComplyStore, so they also cover
 * its link to the bet slip and to logout. The others build a GeoComplyStore around a fake location
 * module to control when it fails. Shared settings and fake timers outlive a test unless it puts
 * them back.
 */
import type { Sandbox } from '@sandbox/server'
import { runInAction } from 'mobx'
import { buildSettings } from '@/brand/buildSettings'
import { domainStore } from '@/config/domainStore'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { core } from '@/core'
import { restart } from '@/platform/restart'
import { loginStore } from '@/session/login/loginStore'
import { holdAnswer, openServer, password, settled } from '@/session/test/server'
import { GeoComplyStore, geoComplyStore } from './geoComplyStore'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')
jest.mock('@/platform/restart')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openServer()))
beforeEach(async () => {
  await loginStore.login('alex', password)
  await settled(550) // The login triggers its own check.
})
afterEach(() => loginStore.logout())
afterAll(() => sandbox.close())

// callCheck fetches a proof and has the server verify it. A later PLACE_BET then returns that same
// proof without asking the location module again. The last expectation follows logout without an
// await, so the approval has to be cleared synchronously.
test('the server approves a proof, which is then sent with bets until logout', async () => {
  await geoComplyStore.callCheck()
  expect(geoComplyStore.inApprovedState).toBe(true)
  const { lastBlackbox } = geoComplyStore
  expect(await geoComplyStore.getBlackBox('PLACE_BET')).toEqual({ status: 'success', data: lastBlackbox })
  expect(core.betslip.geolocationDetails).toBe(lastBlackbox)
  loginStore.logout()
  expect([geoComplyStore.inApprovedState, core.betslip.geolocationDetails]).toEqual([false, ''])
})

test('of overlapping checks the newest decides, and one from an ended session is ignored', async () => {
  const release = holdAnswer('check')
  const first = geoComplyStore.callCheck()
  // Gives the first check time to send its request, so that the single forced refusal is left for
  // the second one.
  await settled()
  sandbox.world.forced.add({ request: 'getGeocomplyCheck', times: 1, reply: { reason: 'TOO_FAR' } })
  await geoComplyStore.callCheck('FORCE_CHECK')
  // The second check has finished but the first is still held: the counter went from 2 to 1, not
  // to 0.
  expect(core.betslip.isGeoUpdateInProgress).toBe(true)
  await release()
  await first
  // The approval that arrives late belongs to a check that is no longer the newest, so it only
  // lowers the counter. If it counted, inApprovedState would be true here.
  expect([geoComplyStore.inApprovedState, geoComplyStore.loading]).toEqual([false, false])

  const releaseLate = holdAnswer('check')
  const late = geoComplyStore.callCheck()
  await settled()
  // Logging out makes the session mark of the held check stale, so its approval must not reach the
  // next session.
  loginStore.logout()
  await releaseLate()
  await late
  expect(geoComplyStore.inApprovedState).toBe(false)
})

test('a failing module revokes the approval', async () => {
  const locationModule = {
    getLocationData: jest.fn(async () => 'proof'),
    requestPreCheckLocation: async () => undefined,
  }
  const store = new GeoComplyStore(locationModule)
  // Approval is set by hand, so the test can show that the failure takes it away.
  runInAction(() => (store.inApprovedState = true))
  locationModule.getLocationData.mockRejectedValue('NO_SIGNAL')
  // A cash-out asks the module for a new proof even when approved, and the rejected value is
  // passed on unchanged as data.
  expect(await store.getBlackBox('FULL_CASHOUT')).toEqual({ status: 'fail', data: 'NO_SIGNAL' })
  expect(store.inApprovedState).toBe(false)

  runInAction(() => (domainStore.toggles.disableGeocomply = true))
  expect(await store.getBlackBox('PLACE_BET')).toBeUndefined()
  // domainStore is shared, so the toggle has to be put back for the tests that follow.
  runInAction(() => (domainStore.toggles.disableGeocomply = false))
})

test('a failed pre-check keeps the jurisdiction and is retried', async () => {
  jest.useFakeTimers()
  Object.assign(buildSettings, { geolocationPreCheckUrl: 'https://geo.example', geolocationPreCheckKey: 'key' })
  // A forced location would end the pre-check before it asks the module. 'NJ' is the value that
  // must survive the failure.
  runInAction(() => {
    jurisdictionStore.forcedLocation = ''
    jurisdictionStore.detectedLocation = 'NJ'
    jurisdictionStore.allowedCountries = { codes: [], fallback: 'CO' }
  })
  const ask = jest.fn<Promise<{ userStateCode: string; userCountryCode: string }>, []>()
  ask.mockRejectedValueOnce(new Error('No signal')).mockResolvedValue({ userStateCode: 'XX', userCountryCode: 'YY' })
  const store = new GeoComplyStore({ getLocationData: async () => '', requestPreCheckLocation: ask })
  // The second call arrives while the first is running and gets the same promise, so the module is
  // asked once.
  await Promise.all([store.geoComplyPreCheck(), store.geoComplyPreCheck()])
  expect([ask.mock.calls.length, jurisdictionStore.geolocationError, jurisdictionStore.location]).toEqual([
    1,
    true,
    'NJ',
  ])

  // Matches preCheckRetryDelay, so the retry fires exactly now and gets the place from the second
  // answer.
  await jest.advanceTimersByTimeAsync(3000)
  expect([ask.mock.calls.length, jurisdictionStore.geolocationError]).toEqual([2, false])
  expect(restart).toHaveBeenCalledTimes(1)
  // More than three further delays pass without a call, because only a failed attempt schedules a
  // retry.
  await jest.advanceTimersByTimeAsync(10_000)
  expect(ask).toHaveBeenCalledTimes(2)
  jest.useRealTimers()
})

test('returning to the app adds no further retry of a failing pre-check', async () => {
  jest.useFakeTimers()
  Object.assign(buildSettings, { geolocationPreCheckUrl: 'https://geo.example', geolocationPreCheckKey: 'key' })
  runInAction(() => (jurisdictionStore.forcedLocation = ''))
  const ask = jest.fn(async () => undefined)
  const store = new GeoComplyStore({ getLocationData: async () => '', requestPreCheckLocation: ask })
  // Calls come at 0, 1 and 2 seconds, and each clears the retry of the one before. Only the timer
  // set at 2 seconds survives and fires at 5, which makes 3 + 1 = 4 calls; without the clearing,
  // those due at 3 and 4 seconds would fire too.
  for (const seconds of [0, 1, 1]) {
    await jest.advanceTimersByTimeAsync(seconds * 1000)
    await store.geoComplyPreCheck()
  }
  await jest.advanceTimersByTimeAsync(3000)
  // The retry at 5 seconds failed as well and scheduled another, which must not outlive the test.
  jest.clearAllTimers()
  jest.useRealTimers()
  expect(ask).toHaveBeenCalledTimes(4)
})
