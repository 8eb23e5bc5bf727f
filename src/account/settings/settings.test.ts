import { when } from 'mobx'
import { accountServer } from '@/account/test/accountServer'
import { accountStore } from '@/session/account/accountStore'
import { savePrivacy } from '@/session/sessionHooks'
import { answerAlerts, loseNextReply } from '@/session/test/server'
import { AccountClosurePM } from './AccountClosurePM'
import { AccountSettingsPM } from './AccountSettingsPM'
import { CommunicationPreferencesPM, MarketingPreferencesPM } from './CommunicationPreferencesPM'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const server = accountServer()

test('leaving the settings sends what changed, and keeps what another device set meanwhile', async () => {
  const { preferences } = await server.logIn('sam')
  const pm = new AccountSettingsPM()
  await pm.fetch()
  pm.settings.value!.setShowBalance(false)
  preferences.oddsFormat = 'FRACTIONAL'
  await pm.dispose()
  expect(preferences).toMatchObject({ showBalance: false, oddsFormat: 'FRACTIONAL' })
})

test('a profile that could not be made private is reported, and is sent again on the next leaving', async () => {
  await server.logIn('sam')
  const save = jest.fn().mockRejectedValueOnce(new Error('No answer')).mockResolvedValue(undefined)
  savePrivacy.fill(save)
  const pm = new AccountSettingsPM()
  await pm.fetch()
  pm.settings.value!.setPrivateProfile(true)
  await Promise.all([pm.dispose(), pm.dispose()])
  expect(answerAlerts()).toEqual([expect.stringContaining('private profile')])
  await pm.dispose()
  expect([answerAlerts(), save.mock.calls]).toEqual([[], [[true], [true]]])
})

test.each<[string, () => void, string, boolean]>([
  ['confirmed', () => {}, 'Success', false],
  ['reply lost', () => loseNextReply('updateConditions'), 'Success', false],
  ['failed', () => server.force('updateConditions', { status: 500 }), 'Error: Problems', true],
  [
    'timed out, and the consents cannot be read',
    () => {
      server.force('updateConditions', { status: 504 })
      server.force('getRegistrationStatus', { status: 500 })
    },
    'Error: We could not confirm',
    true,
  ],
  ['not confirmed', () => server.force('updateConditions', { reply: { status: 'LATER' } }), 'Error', true],
])('withdrawing a consent: %s', async (_, arrange, title, stillHolds) => {
  const { conditions } = await server.logIn('sam')
  const before = { ...conditions }
  const pm = new CommunicationPreferencesPM()
  await pm.fetch()
  pm.switchOf('offersSms', '').onValueChange(false)
  arrange()
  await pm.saveCommunicationPreferences()
  expect(answerAlerts()).toEqual([expect.stringMatching(`^${title}`)])
  expect([conditions, pm.isChanged]).toEqual([{ ...before, offersSms: stillHolds }, stillHolds])
})

test('the marketing switches are sent once on leaving, and a failure is reported', async () => {
  const { conditions } = await server.logIn('sam')
  const pm = new MarketingPreferencesPM()
  await pm.fetch()
  pm.switchOf('offersEmail', '').onValueChange(false)
  await Promise.all([pm.dispose(), pm.dispose()])
  expect([conditions.offersEmail, answerAlerts()]).toEqual([false, []])

  pm.switchOf('offersSms', '').onValueChange(false)
  server.force('updateConditions', { status: 500 })
  await pm.dispose()
  expect(answerAlerts()).toEqual([expect.stringMatching(/^Error/)])
})

test.each<[string, () => void, string, string]>([
  ['empty', () => {}, 'CLOSED', ''],
  ['alex', () => {}, 'ACTIVE', 'once all your bets are settled'],
  ['empty', () => server.force('closePunterAccount', { status: 500 }), 'ACTIVE', 'was not closed'],
])('closing the account of %s (%#)', async (username, arrange, status, message) => {
  const account = await server.logIn(username)
  const pm = new AccountClosurePM()
  arrange()
  pm.onSubmit()
  expect(account.status).toBe('ACTIVE')
  expect(answerAlerts('YES')).toEqual([expect.stringMatching(/Its balance is \$[\d,.]+\.$/)])
  await when(() => !pm.isSending)
  expect([account.status, accountStore.isValidSession]).toEqual([status, status === 'ACTIVE'])
  expect(pm.errMsg).toContain(message)
})
