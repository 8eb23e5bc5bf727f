/*
 * Runs the settings models against a sandbox server and compares the server's own record, the
 * state shown in the app and the alerts. The record that logIn returns is live, so a test edits it
 * to play another device, and forces or holds replies to play a failing network. Order matters: a
 * forced reply has to be in place before the request it is meant for, and the requests have to end
 * before the checks.
 */
import { when } from 'mobx'
import { accountServer } from '@/account/test/accountServer'
import { onLongAbsence } from '@/base/lifecycle'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'
import { savePrivacy } from '@/session/sessionHooks'
import { answerAlerts, holdAnswer, loseNextReply, nextAlerts, settled } from '@/session/test/server'
import { AccountClosurePM } from './AccountClosurePM'
import { AccountSettingsPM } from './AccountSettingsPM'
import { CommunicationPreferencesPM, MarketingPreferencesPM } from './CommunicationPreferencesPM'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const server = accountServer()

test('a changed setting is sent at once, and keeps what another device set meanwhile', async () => {
  const { preferences } = await server.logIn('sam')
  const pm = new AccountSettingsPM()
  await pm.fetch()
  // Set on the server only, after the fetch, so the app still holds the old format when it saves
  // showBalance. Sending that old format along would undo this.
  preferences.oddsFormat = 'FRACTIONAL'
  displayPreferencesStore.setShowBalance(false)
  await settled()
  expect(preferences).toMatchObject({ showBalance: false, oddsFormat: 'FRACTIONAL' })
})

test('a profile that could not be made private is reported and shown as it is', async () => {
  await server.logIn('sam')
  // Rejects once and then resolves, so the same switch fails at the first try and works at the
  // second.
  const save = jest.fn().mockRejectedValueOnce(new Error('No answer')).mockResolvedValue(undefined)
  savePrivacy.fill(save)
  const pm = new AccountSettingsPM()
  await pm.fetch()
  await pm.setPrivateProfile(true)
  // answerAlerts hands over the alerts since its last call, which is why the check after the
  // second try can expect none.
  expect([answerAlerts(), displayPreferencesStore.privateProfile]).toEqual([
    [expect.stringContaining('private profile')],
    false,
  ])
  await pm.setPrivateProfile(true)
  expect([answerAlerts(), displayPreferencesStore.privateProfile]).toEqual([[], true])

  // Switched back, once or twice, before the answer.
  for (const choices of [[true], [true, false]]) {
    // The new choices are made while the save of false is still running. With [true, false] the
    // last one is false, so the store has to end at false and the last save has to carry it.
    save.mockImplementationOnce(async () => void choices.map(pm.setPrivateProfile))
    await pm.setPrivateProfile(false)
    await settled()
    const last = choices.at(-1)
    expect([answerAlerts(), displayPreferencesStore.privateProfile, save.mock.lastCall]).toEqual([[], last, [last]])
  }
})

// Each row holds its name, what to arrange, how the expected alert begins, and whether the server
// still holds the consent afterwards.
test.each<[string, () => void, string, boolean]>([
  ['confirmed', () => {}, 'Success', false],
  // Such a server takes those that are left out for withdrawn.
  ['confirmed by a plain server', () => void (server.world.isPlain = true), 'Success', false],
  [
    'confirmed, although the others cannot be read again',
    () => server.force('getRegistrationStatus', { status: 500 }),
    'Success',
    false,
  ],
  ['reply lost', () => loseNextReply('updateConditions'), 'Success', false],
  ['failed', () => server.force('updateConditions', { status: 500 }), 'Error: Problems', true],
  [
    'timed out, and the consents cannot be read',
    () => {
      // A 504 leaves open whether the save arrived, so the consents have to be read to find out.
      server.force('updateConditions', { status: 504 })
      // Lets the save's own reading pass.
      server.force('getRegistrationStatus', { delayMs: 1 })
      // Meets the second reading, the one that would have settled whether the change holds.
      server.force('getRegistrationStatus', { status: 500 })
    },
    'Error: We could not confirm',
    true,
  ],
  ['not confirmed', () => server.force('updateConditions', { reply: { status: 'LATER' } }), 'Error', true],
  ['answered with nothing', () => server.force('updateConditions', { reply: {} }), 'Error', true],
])('withdrawing a consent: %s', async (_, arrange, title, stillHolds) => {
  const { conditions } = await server.logIn('sam')
  const before = { ...conditions }
  const pm = new CommunicationPreferencesPM()
  await pm.fetch()
  pm.switchOf('offersSms', '').onValueChange(false)
  // Comes after the fetch, which reads the consents too and would use up a reply forced for the
  // save.
  arrange()
  await pm.saveCommunicationPreferences()
  expect(answerAlerts()).toEqual([expect.stringMatching(`^${title}`)])
  // One flag serves both checks: while the server still holds the consent, the model's change is
  // unsaved and isChanged stays true.
  expect([conditions, pm.isChanged]).toEqual([{ ...before, offersSms: stillHolds }, stillHolds])
})

test('a marketing switch is sent at once, keeps what another device withdrew, and shows what the server holds', async () => {
  const { conditions } = await server.logIn('sam')
  const pm = new MarketingPreferencesPM()
  await pm.fetch()
  // Withdrawn behind the model's back, so saving offersEmail with the set fetched earlier would
  // grant it again.
  conditions.offerPromotion = false
  pm.switchOf('offersEmail', '').onValueChange(false)
  await settled()
  expect([conditions, answerAlerts()]).toMatchObject([
    { offersEmail: false, offerPromotion: false, offersSms: true },
    [],
  ])
  const showsPromotion = () => pm.switchOf('offerPromotion', '').value
  expect(showsPromotion()).toBe(false)
  conditions.offerPromotion = true
  const leave = pm.mount()
  // Coming back after a long absence makes the mounted model read the consents again. Without
  // mount() above, the test would not show that a visible page is refreshed.
  await onLongAbsence.run()
  leave()
  expect(showsPromotion()).toBe(true)

  server.force('updateConditions', { status: 500 })
  pm.switchOf('offersSms', '').onValueChange(false)
  // The switch follows the customer at once, before the save has failed, and falls back to the
  // server's true afterwards.
  expect(pm.switchOf('offersSms', '').value).toBe(false)
  await settled()
  expect([pm.switchOf('offersSms', '').value, answerAlerts()]).toEqual([true, [expect.stringMatching(/^Error/)]])
})

test('a closure whose second copy is refused, as the first has ended the session, is not told as refused', async () => {
  const account = await server.logIn('empty')
  const pm = new AccountClosurePM()
  server.force('closePunterAccount', { resent: true })
  pm.onSubmit()
  answerAlerts('YES')
  await when(() => !pm.isSending)
  // The server did close the account, but the app got only the answer to the second copy and can
  // claim neither success nor failure.
  expect([account.status, await nextAlerts()]).toEqual(['CLOSED', [expect.stringContaining('could not confirm')]])
})

test('a closure that is confirmed after a logout does not log the next customer out', async () => {
  const account = await server.logIn('empty')
  // Keeps the answer back while the server already acts on the request, which leaves room for a
  // logout and another login.
  const release = holdAnswer('closePunterAccount')
  new AccountClosurePM().onSubmit()
  answerAlerts('YES')
  // Polls the server's record, as the app itself learns nothing while the answer is held.
  while (account.status !== 'CLOSED') await new Promise((resolve) => setTimeout(resolve, 5))
  loginStore.logout()
  await server.logIn('alex')
  // Delivers the late answer into the session of alex, which has to survive it.
  await release()
  expect([account.status, accountStore.account?.username]).toEqual(['CLOSED', 'alex'])
})

// Each row holds the username, what to arrange, the account's status afterwards and a part of the
// message. Several rows share a username, so the index in the name tells them apart.
test.each<[string, () => void, string, string]>([
  ['empty', () => {}, 'CLOSED', ''],
  ['alex', () => {}, 'ACTIVE', 'once all your bets are settled'],
  ['empty', () => server.force('closePunterAccount', { status: 500 }), 'ACTIVE', 'was not closed'],
  // It may still arrive.
  ['empty', () => server.force('closePunterAccount', { status: 504 }), 'ACTIVE', 'could not confirm'],
])('closing the account of %s (%#)', async (username, arrange, status, message) => {
  const account = await server.logIn(username)
  const pm = new AccountClosurePM()
  arrange()
  pm.onSubmit()
  // Submitting only asks the question; the account stays open until it is answered with YES.
  expect(account.status).toBe('ACTIVE')
  // As in the header, which counts the bonus.
  const { CASH = 0, BONUS = 0 } = account.wallets
  // Wallets count in hundredths: 1250 in cash and 250 as bonus read $15.00.
  const balance = ((CASH + BONUS) / 100).toLocaleString('en-US', { style: 'currency', currency: 'USD' })
  expect(answerAlerts('YES')).toEqual([expect.stringContaining(`Its balance is ${balance}.`)])
  await when(() => !pm.isSending)
  // The session has to end with the account, and to go on whenever the account stays active.
  expect([account.status, accountStore.isValidSession]).toEqual([status, status === 'ACTIVE'])
  expect(pm.errMsg).toContain(message)
})
