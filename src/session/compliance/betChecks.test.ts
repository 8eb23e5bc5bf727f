import { runInAction } from 'mobx'
import { onBooted } from '@/base/lifecycle'
import { core } from '@/core'
import { takeServerDate } from '@/core/serverTime'
import { setCustomer } from '@/core/test/setCustomer'
import { apiService } from '@/net/apiService'
import { geoLocationProof } from '@/platform/location/geoLocationProof'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'
import { fakeServer } from '@/test/fakeServer'
import { installTexts } from '@/test/installTexts'
import { startLowerFeatures } from '@/test/startLowerFeatures'
import { findBetBlocker } from './betChecks'

const timeout = (end: number) => ({ selfLimits: [{ name: 'timeout', value: String(end) }] })
const nobodyLimits = { selfLimits: [] }

beforeAll(startLowerFeatures)

beforeAll(installTexts)
beforeEach(() => void fakeServer())

test('only an eligible customer in a permitted location passes', async () => {
  fakeServer({ license: 'a licence' })
  setCustomer(null)
  expect(await core.betslip.beforePlaceBet?.()).toContain('log in again')
  setCustomer(timeout(Date.now() + 60_000))
  expect(await findBetBlocker()).toMatch(/^You are timed out until .* and cannot place a bet!$/)
  expect(core.betslip.geolocationDetails).toBe('')

  // The device's clock is an hour ahead.
  setCustomer(timeout(Date.now() - 60_000))
  takeServerDate(new Date(Date.now() - 3_600_000).toUTCString())
  expect(await findBetBlocker()).toContain('You are timed out')
  takeServerDate(new Date().toUTCString())
  expect([await findBetBlocker(), core.betslip.geolocationDetails]).toEqual(['', expect.stringMatching(/.{20}/)])
  jest.spyOn(geoLocationProof, 'getLocationData').mockRejectedValue(new Error('no signal'))
  expect([await findBetBlocker(), core.betslip.geolocationDetails]).toEqual([expect.stringContaining('location'), ''])
  jest.mocked(geoLocationProof.getLocationData).mockRejectedValue('Location services are off')
  expect(await findBetBlocker()).toContain('Location services are off')
  runInAction(() => (geoComplyStore.inApprovedState = true))
  expect(await findBetBlocker()).toBe('')
})

test("the slip uses the account's minimum stake and its odds change preference", async () => {
  setCustomer({ ...nobodyLimits, minStake: 1 })
  expect(core.betslip.minStake).toBe(1)
  setCustomer(nobodyLimits)
  expect(core.betslip.minStake).toBe(0.1)
  setCustomer(null)
  expect(core.betslip.minStake).toBe(0)

  const save = jest.spyOn(apiService, 'setAccountPreferences')
  await onBooted.run()
  displayPreferencesStore.setAcceptAllOddsChange(true)
  expect(core.betslip.acceptOddsChanges).toBe(true)
  core.betslip.onToggleAcceptOddsChanges(false)
  expect(displayPreferencesStore.acceptAllOddsChange).toBe(false)
  displayPreferencesStore.clear()
  expect([core.betslip.acceptOddsChanges, save.mock.calls]).toEqual([false, []])
})
