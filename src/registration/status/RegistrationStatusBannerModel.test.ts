import { appStore } from '@/base/appStore'
import { idCheckStore } from '@/registration/identity/idCheckStore'
import { verifyNowStore } from '@/registration/identity/verifyNowStore'
import { registrationStore } from '@/registration/store/registrationStore'
import { setFeatures, withRegistration } from '@/registration/test/setUp'
import { registrationProgress } from '@/session/account/registrationProgress'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, holdAnswer, loseNextReply, password, settled } from '@/session/test/server'
import { RegistrationStatusBannerModel } from './RegistrationStatusBannerModel'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const sandbox = withRegistration()
beforeAll(() => void (appStore.navRef.current = { show: () => {} }))

test.each<[username: string, button: string, hasHappened: () => unknown, gbgEnabled?: boolean]>([
  ['update', 'Update', () => registrationStore.showRegisteration],
  ['steps', 'Continue Registration', () => registrationStore.showRegisteration],
  ['docv', 'Continue Registration', () => registrationStore.showStatusView && !registrationStore.showRegisteration],
  ['nomail', 'Resend Email', () => answerAlerts()[0]?.includes('has been sent')],
  ['review', 'Contact Customer Service', () => idCheckStore.isShowKycOverlay, true],
  ['unverified', 'Verify Now!', () => verifyNowStore.showKba],
  ['rookie', 'Deposit', () => appStore.route === 'DEPOSIT_VIEW'],
])('%s is offered "%s"', async (...[username, button, hasHappened, gbgEnabled = false]) => {
  sandbox().world.accounts.find(username)!.registration.madeFirstDeposit = false
  await loginStore.login(username, password)
  await settled()
  setFeatures({ registration: { showKYCstatus: true }, account: { kyc: { gbgEnabled } } })
  const { action } = new RegistrationStatusBannerModel()
  expect([registrationProgress.isBannerOpen, action.buttonText]).toEqual([true, button])
  await action.onClick()
  await settled()
  expect(hasHappened()).toBe(true)
})

test('an email whose reply is lost is not called unsent', async () => {
  await loginStore.login('nomail', password)
  await settled()
  const { action } = new RegistrationStatusBannerModel()
  loseNextReply('/resendEmailConfirmationCode')
  await action.onClick()
  expect([sandbox().world.outbox.letters('nomail').length > 0, answerAlerts()]).toEqual([
    true,
    [expect.stringContaining('check your inbox')],
  ])
})

test('the next customer is not told of an email to the last one', async () => {
  await loginStore.login('nomail', password)
  await settled()
  const { action } = new RegistrationStatusBannerModel()
  const release = holdAnswer('resendEmailConfirmationCode')
  const sent = action.onClick()
  await settled()
  await loginStore.logout()
  await release()
  await sent
  expect(answerAlerts()).toEqual([])
})
