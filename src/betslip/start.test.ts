/*
 * Checks how the wiring done by start() ties the slip to the login. One test announces a logout
 * while a login is open and expects it to stay open. The other replaces the login opener with a
 * mock and looks at what the core's login callback hands over. Both work on the same module-level
 * stores, so state set by the first is still there in the second.
 */
import { appStore, openLogin } from '@/base/appStore'
import { announceLogout } from '@/base/lifecycle'
import { overrideFeatures } from '@/config/features'
import { core } from '@/core'
import { loginStore } from '@/session/login/loginStore'
import { betslipStore } from './betslipStore'
import { start } from './start'

jest.mock('@/platform/secureStorage')

// Once for both tests: start() fills shared slots and registers lifecycle handlers on singletons,
// and without it announceLogout() would not reach the slip's handler.
beforeAll(start)

test('a login that was opened from the slip stays open when the server refuses an earlier session', () => {
  appStore.features = overrideFeatures({ betslip: { new: false, tabs: ['slip'] } })
  betslipStore.openSlip()
  loginStore.toggleLoginModal(true)
  announceLogout()
  expect(loginStore.showLoginModal).toBe(true)
})

test('a login from a quick bet opens no slip', () => {
  const ask = jest.fn()
  openLogin.fill(ask)
  // The optional call does nothing if start() has not set the callback, and the expectation below
  // would then find no recorded calls.
  core.betslip.onLogInCallback?.()
  core.betslip.onToggleBetslip()
  core.betslip.onLogInCallback?.()
  // The callback reads core.betslip.isOpen at each call: while closed it passes undefined, and
  // after the toggle it passes openSlip, so the login leads back to the slip.
  expect(ask.mock.calls).toEqual([[undefined], [betslipStore.openSlip]])
})
