/*
 * Checks that replies and sessions from before a logout or login cannot reach the customer who is
 * there now. The tests hold back the answer to a request, change the session in the meantime,
 * release the answer and then look at the account and the token. The order matters: `holdAnswer`
 * has to come before the request, and both the release and the request are awaited before anything
 * is expected.
 */
import type { Sandbox } from '@sandbox/server'
import { session } from '@/core/session'
import { storedSession } from '@/core/storedSession'
import { setCustomer } from '@/core/test/setCustomer'
import { secureStorage } from '@/platform/secureStorage'
import { loginStore } from '@/session/login/loginStore'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'
import { answerAlerts, holdAnswer, openServer, password, settled } from '@/session/test/server'
import { accountStore } from './accountStore'
import { registrationProgress } from './registrationProgress'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openServer()))
afterEach(() => {
  loginStore.logout()
  answerAlerts()
})
afterAll(() => sandbox.close())

/**
 * Does not wait for the requests that follow a login; tests that need them finished call `settled`
 * themselves.
 */
const logIn = (name: string) => loginStore.login(name, password)

test('a reply to a request from before a logout does not log in again', async () => {
  // The request's name is also part of the expected values, so that a failure shows which case it
  // was.
  const asked: [request: string, ask: () => Promise<unknown>][] = [
    ['keepAlive', accountStore.callKeepAlive],
    ['singleSignOnLogin', session.refresh],
  ]
  for (const [request, ask] of asked) {
    await logIn('alex')
    const release = holdAnswer(request)
    const answered = ask()
    loginStore.logout()
    await release()
    await answered
    expect([request, accountStore.account, session.token]).toEqual([request, null, ''])
    // Nothing is left for the next start either.
    await session.resume()
    expect([request, accountStore.account]).toEqual([request, null])
  }
})

test('a refusal for an ended session does not affect the next one', async () => {
  await logIn('alex')
  const release = holdAnswer('keepAlive')
  sandbox.world.accounts.endAll(sandbox.world.accounts.find('alex')!, 'EXPIRED')
  const answered = accountStore.callKeepAlive()
  // Lets the server refuse the keep-alive for the first session before the logout.
  await settled()
  loginStore.logout()
  await logIn('empty')
  await release()
  await answered
  expect(accountStore.account?.username).toBe('empty')
  // A refusal taken for the new session would have opened this modal.
  expect(loginStore.showLoginModal).toBe(false)
})

test('the next customer sees nothing of the previous one', async () => {
  await logIn('alex')
  await settled()
  // Each entry names the request to hold, the method that sends it and the value its reply would
  // change.
  const asked: [request: string, ask: () => Promise<unknown>, seen: () => unknown][] = [
    ['getBalance', accountStore.fetchAccountBalance, () => accountStore.cashBalance],
    ['getRegistrationStatus', registrationProgress.getRegistrationStatus, () => registrationProgress.madeFirstDeposit],
    ['sport-radar', accountStore.getStreamingToken, () => accountStore.streamingKey],
    ['preferences', displayPreferencesStore.fetch, () => displayPreferencesStore.acceptAllOddsChange],
  ]
  sandbox.world.accounts.find('alex')!.preferences.acceptAllOddsChange = true
  for (const [request, ask, seen] of asked) {
    await logIn('alex')
    const release = holdAnswer(request)
    const answered = ask()
    await settled()
    loginStore.logout()
    await logIn('rookie')
    await settled()
    // Read before the release, as the measure for what is shown after it.
    const own = seen()
    await release()
    await answered
    expect([request, seen()]).toEqual([request, own])
  }
})

test('a login never replaces a customer who is logged in, and its own session ends', async () => {
  await logIn('alex')
  const { token } = session
  await logIn('steps')
  await settled()
  expect([session.username, session.token, (await storedSession.read())?.token]).toEqual(['alex', token, token])
  // The server has a single session left: the one opened for the second login has been ended
  // there, not just ignored by the client.
  expect(sandbox.world.accounts.sessions.map(({ account }) => account.username)).toEqual(['alex'])
})

test('a session restore yields to a concurrent login', async () => {
  await logIn('alex')
  const held = session.token
  // As at the next app start: the token is stored, but nobody is logged in.
  setCustomer()
  // Holds the restore only; the login below uses another request and gets through first.
  const release = holdAnswer('singleSignOnLogin')
  const restored = session.resume()
  await logIn('rookie')
  await release()
  await restored
  expect(accountStore.account).toMatchObject({ username: 'rookie' })
  // The late restore must not put the stored token back in place of the new one.
  expect(session.token).not.toBe(held)
})

test("a tab whose session has ended keeps another tab's stored token", async () => {
  await logIn('alex')
  await secureStorage.setItem('SESSION_TOKEN', JSON.stringify({ token: 'token of another tab', accountId: '2' }))
  loginStore.logout()
  // The logout may remove the stored token only if it is the tab's own.
  expect(await storedSession.read()).toMatchObject({ token: 'token of another tab' })
})
