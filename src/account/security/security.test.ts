import { matches } from '@sandbox/world/accounts/digest'
import { accountServer } from '@/account/test/accountServer'
import { accountStore } from '@/session/account/accountStore'
import { answerAlerts, holdAnswer, loseNextReply, password, settled } from '@/session/test/server'
import { AccountSecurityModel } from './AccountSecurityModel'
import { ChangePasswordModel } from './ChangePasswordModel'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const server = accountServer()

async function openSecurity() {
  const account = await server.logIn('jo')
  // Strong authentication asks for them.
  account.questions = server.world.accounts.find('strong')!.questions
  return {
    account,
    pm: new AccountSecurityModel({ protections: ['strongAuthenticationEnabled', 'twoFactorAuthEnabled'] }),
  }
}

const refusal = { reply: { Error: { code: 'NO', value: '' }, status: 200 } }

test.each<[string, () => void, string, boolean]>([
  ['both succeed', () => {}, 'Success', true],
  ['the last reply is lost', () => loseNextReply('2fa/enable2FA'), 'Success', true],
  [
    'the second times out and the account cannot be read',
    () => {
      server.force('enableTwoFa', { status: 504 })
      server.force('singleSignOnLogin', { status: 500 })
    },
    'Error: We could not confirm',
    false,
  ],
  ['the first is refused', () => server.force('toggleStrongAuthentication', refusal), 'Error', false],
  ['the second is refused', () => server.force('enableTwoFa', refusal), 'Error', false],
  ['the second fails', () => server.force('enableTwoFa', { status: 500 }), 'Error: Problems', false],
])('switching two-factor on: %s', async (_, arrange, title, isOn) => {
  const { account, pm } = await openSecurity()
  pm.choose('strongAuthenticationEnabled', true)
  pm.choose('twoFactorAuthEnabled', true)
  arrange()
  await Promise.all([pm.save(), pm.save()])
  expect(answerAlerts().filter((alert) => /^(Success|Error)/.test(alert))).toEqual([expect.stringMatching(`^${title}`)])
  expect([account.twoFactor.enabled, accountStore.twoFactorAuthEnabled]).toEqual([isOn, isOn])
})

test('a save keeps the protection that another device has switched on, and the page shows it when it opens', async () => {
  const { account, pm } = await openSecurity()
  await pm.fetch()
  for (const isOn of [true, false]) pm.choose('twoFactorAuthEnabled', isOn)
  account.twoFactor.enabled = true
  pm.choose('strongAuthenticationEnabled', true)
  await pm.save()
  expect([account.twoFactor.enabled, account.strongAuthentication]).toEqual([true, true])
  expect(pm.isOn('twoFactorAuthEnabled')).toBe(false)
  account.strongAuthentication = false
  await pm.fetch()
  expect([pm.isOn('twoFactorAuthEnabled'), pm.isOn('strongAuthenticationEnabled'), pm.changes]).toEqual([
    true,
    false,
    [],
  ])
})

test('an answer from before a save does not show the old protection again', async () => {
  const { account, pm } = await openSecurity()
  account.twoFactor.enabled = true
  await pm.fetch()
  const release = holdAnswer('singleSignOnLogin')
  void pm.fetch()
  await settled(50)
  pm.choose('twoFactorAuthEnabled', false)
  await pm.save()
  await release()
  expect([account.twoFactor.enabled, pm.isOn('twoFactorAuthEnabled')]).toEqual([false, false])
})

function filledForm(oldPassword: string, newPassword: string, confirmPassword = newPassword) {
  const pm = new ChangePasswordModel()
  for (const [name, text] of Object.entries({ oldPassword, newPassword, confirmPassword }))
    pm.formStore.registerField(name, text, pm.validations[name])
  pm.formStore.validate()
  return pm
}

test.each([
  ['short', 'Another123', 'Another123', undefined],
  [password, password, password, "can't match old"],
  [password, 'weak', 'weak', 'between 8 and 20'],
  [password, 'Another123', 'Another124', 'do not match'],
])('passwords %s, %s, %s: %s', (old, next, confirmation, message) => {
  const { fields } = filledForm(old, next, confirmation).formStore
  const messages = [...fields.values()].flatMap(({ validMessage }) => validMessage ?? [])
  expect(messages).toEqual(message ? [expect.stringContaining(message)] : [])
})

test('a password change in a session that has ended elsewhere opens the login, and no alert over it', async () => {
  const account = await server.logIn('jo')
  server.world.accounts.endAll(account, 'EXPIRED')
  await filledForm(password, 'Another123').changePassword()
  expect([accountStore.isValidSession, answerAlerts()]).toEqual([false, []])
})

test('a password change that the browser sends twice is told as made', async () => {
  const account = await server.logIn('jo')
  server.force('changePasswordByUsername', { resent: true })
  await filledForm(password, 'Another123').changePassword()
  await settled(600)
  expect([answerAlerts(), matches('Another123', account.password)]).toEqual([
    [expect.stringContaining('Password change successful')],
    true,
  ])
})

const bareRefusal = (code: string) => ({ reply: { code, value: 'No way' } })

test.each<[string, () => void, string, boolean]>([
  ['Wrong1234', () => {}, 'Incorrect password', true],
  [password, () => server.force('changePasswordByUsername', { status: 500 }), 'could not confirm', true],
  [
    password,
    () =>
      server.force('changePasswordByUsername', { status: 500, reply: { errType: 'REUSED', details: 'Used before' } }),
    'Used before\nWe could not confirm',
    true,
  ],
  ['Wrong1234', () => server.force('changePasswordByUsername', bareRefusal('INVALID_CREDENTIALS')), 'Incorrect', true],
  [password, () => server.force('changePasswordByUsername', bareRefusal('ACCOUNT_SUSPENDED')), 'SUSPENDED', false],
  [password, () => server.force('changePasswordByUsername', { ...bareRefusal('REUSED'), status: 400 }), 'No way', true],
  [password, () => (server.world.accounts.find('jo')!.wrongPasswords = 5), 'account is locked', true],
  [password, () => (server.world.accounts.find('jo')!.status = 'SUSPENDED'), 'SUSPENDED', false],
])('a password change that fails says why (%#)', async (old, arrange, message, staysIn) => {
  const account = await server.logIn('jo')
  const pm = filledForm(old, 'Another123')
  arrange()
  await pm.changePassword()
  await settled()
  expect(answerAlerts()).toContainEqual(expect.stringContaining(message))
  expect([matches(password, account.password), accountStore.isValidSession]).toEqual([true, staysIn])
  expect(pm.formStore.fields.get('oldPassword')!.valid).toBe(old === password)
})
