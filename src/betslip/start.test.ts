import { appStore } from '@/base/appStore'
import { announceLogout } from '@/base/lifecycle'
import { overrideFeatures } from '@/config/features'
import { loginStore } from '@/session/login/loginStore'
import { betslipStore } from './betslipStore'
import { start } from './start'

jest.mock('@/platform/secureStorage')

test('a login that was opened from the slip stays open when the server refuses an earlier session', () => {
  appStore.features = overrideFeatures({ betslip: { new: false, tabs: ['slip'] } })
  start()
  betslipStore.openSlip()
  loginStore.toggleLoginModal(true)
  announceLogout()
  expect(loginStore.showLoginModal).toBe(true)
})
