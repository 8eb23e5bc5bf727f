/*
 * Exercises login, logout and session restore through the real stores against a sandbox server.
 * Tests start a login, often hold or force one of the server's answers, and then check the
 * customer, the modal, the alerts and what the server has recorded. Many of them concern timing:
 * what happens when the modal closes, another login starts or a session returns while an answer is
 * on its way. The stores are shared, so the hook after each test logs out and drops pending alerts
 * and spies.
 */
import type { Sandbox } from '@sandbox/server'
import { runInAction } from 'mobx'
import { appStore, openLogin } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { onLink, onLogin } from '@/base/lifecycle'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { session } from '@/core/session'
import { storedSession } from '@/core/storedSession'
import { segmentStore } from '@/net/segmentStore'
import { sportsbookApi } from '@/net/sportsbookApi'
import { restart } from '@/platform/restart'
import { secureStorage } from '@/platform/secureStorage'
import { accountStore } from '@/session/account/accountStore'
import { answerAlerts, holdAnswer, openServer, password, settled } from '@/session/test/server'
import { LoginModalModel } from './LoginModalModel'
import { loginStore } from './loginStore'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')
jest.mock('@/platform/restart')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openServer()))
afterEach(() => {
  loginStore.logout()
  answerAlerts()
  jest.restoreAllMocks()
})
afterAll(() => sandbox.close())

const logIn = (name: string) => loginStore.login(name, password)
/**
 * Undefined when nobody is logged in, which is how the tests below check for a login that must not
 * happen.
 */
const customer = () => accountStore.account?.username

/** Feature overrides by path, on top of the brand's, the server's and earlier ones. */
function setFeatures(values: Record<string, unknown>): void {
  const { Features } = Globals
  // An earlier override is taken out of the spy as a plain function. Calling the spy itself from
  // `changed` would make it call itself without end. So after overriding `a` and later `b`, a read
  // of `a` falls through to the first override, and other paths reach the real `Features`.
  const read = (jest.isMockFunction(Features) && (Features.getMockImplementation() as typeof Features)) || Features
  // Tests for the key and not the value, so that an override with false counts as well.
  const changed = (path: Parameters<typeof read>[0]) => (Object.hasOwn(values, path) ? values[path] : read(path))
  jest.spyOn(Globals, 'Features').mockImplementation(changed as typeof read)
}

test('a failure after an accepted login does not undo it', async () => {
  const fail = () => {
    throw new Error('A tracker is out of order')
  }
  // One listener throws at once, the other returns a rejected promise; the login has to survive
  // both.
  const forget = [onLogin.add(fail), onLogin.add(async () => fail())]
  const later = jest.fn()
  openLogin(later)
  await logIn('alex')
  expect([customer(), loginStore.showLoginModal, loginStore.form.password]).toEqual(['alex', false, ''])
  expect(answerAlerts()).toEqual([])
  // The action passed to `openLogin` may run some time after the login, so the test waits before
  // it counts the calls.
  await settled(600)
  expect(later).toHaveBeenCalledTimes(1)
  // The listeners would otherwise fail in the logins of later tests too.
  forget.forEach((step) => step())
})

test('a customer who closes the modal is not led to what they had pressed by a later login', async () => {
  const wanted = jest.fn()
  openLogin(wanted)
  // Closing the modal gives up `wanted`. The modal is then opened afresh, without an action.
  loginStore.toggleLoginModal(false)
  loginStore.onLoginClick()
  await logIn('alex')
  // Waits as long as the tests that do expect a call, so that a late one would be noticed here.
  await settled(600)
  expect(wanted).not.toHaveBeenCalled()
})

test.each(['register', 'resetPassword'] as const)(
  'who turns to "%s" in the login is led on by the next',
  async (step) => {
    const wanted = jest.fn()
    const modal = new LoginModalModel()
    openLogin(wanted)
    // As its view does.
    const forget = onLink.add(modal.closeModal)
    // Unlike closing the modal by hand, this way out of the login must keep `wanted`, even though
    // the modal ends up closed as well.
    modal[step]()
    forget()
    expect(loginStore.showLoginModal).toBe(false)
    loginStore.onLoginClick()
    await logIn('alex')
    await settled(600)
    expect(wanted).toHaveBeenCalledTimes(1)
  },
)

// Each row gives the end of the title, what the customer does on the password page, and how often
// `wanted` is then called.
test.each([
  [
    'asks for one twice is led on',
    () => {
      loginStore.onLoginClick()
      new LoginModalModel().resetPassword()
    },
    1,
  ],
  // The next login may be another person.
  ['leaves it has given up what they had wanted', () => appStore.navigate('ALL_SPORTS'), 0],
])('a login ends the page for a new password, and who %s', async (_, then, times) => {
  // Gives `appStore` a navigator to show pages with; it is taken away again at the end of the
  // test.
  appStore.navRef.current = { show: () => {} }
  appStore.navigate('HELP')
  const wanted = jest.fn()
  openLogin(wanted)
  new LoginModalModel().resetPassword()
  // Being on the password page still counts as entering, although the login modal has led away
  // from itself.
  expect([appStore.route, session.isEntering]).toEqual(['PASSWORD_RESET', true])
  then()
  loginStore.onLoginClick()
  await logIn('alex')
  await settled(600)
  // In the second row the customer went on to another page, so both rows go back to HELP before
  // the trail is compared. The password page must not be left in it.
  appStore.popTo('HELP')
  expect(appStore.trail.map(({ routeName }) => routeName)).toEqual(['POPULAR', 'HELP'])
  expect(wanted).toHaveBeenCalledTimes(times)
  appStore.navRef.current = null
})

test("a customer's own settings count from the login on, and a login does without them if they fail", async () => {
  const seen: unknown[] = []
  // Reads the flag while the login listeners run, which shows that the customer's settings are in
  // place by then and not some time later.
  const forget = onLogin.add(() => seen.push(Globals.Features('header.v2') === true))
  const sent = jest.spyOn(globalThis, 'fetch')
  await logIn('layouts')
  await settled()
  // The settings are requested once for a login, not again by whatever follows it.
  expect(sent.mock.calls.filter(([address]) => /whats/.test(String(address)))).toHaveLength(1)
  loginStore.logout()
  await settled()
  // Makes the next request for settings fail once. The login of alex must still succeed, with
  // `header.v2` off.
  sandbox.world.forced.add({ request: 'whatsMySegment', times: 1, status: 502 })
  await logIn('alex')
  expect([seen, customer()]).toEqual([[true, false], 'alex'])
  forget()
})

test('a login that is given up while its settings load leaves none of them', async () => {
  // Holds back the answer until `release` is called, so the modal can be closed while the settings
  // are loading.
  const release = holdAnswer('whats')
  const login = logIn('layouts')
  await settled()
  loginStore.toggleLoginModal(false)
  await release()
  await login
  await settled()
  expect([customer(), Globals.Features('header.v2') === true]).toEqual([undefined, false])
})

test('a second login is not sent while one is pending', async () => {
  const sent = jest.spyOn(globalThis, 'fetch')
  // Both calls are started before either is answered. Neither may hang, and together they send one
  // request.
  await Promise.all([logIn('alex'), logIn('alex')])
  expect(sent.mock.calls.filter(([address]) => String(address).endsWith('/login'))).toHaveLength(1)
})

test('closing the modal drops what was typed and a login on its way, whose session ends', async () => {
  loginStore.onLoginClick()
  const release = holdAnswer('login')
  const answered = logIn('alex')
  await settled()
  loginStore.toggleLoginModal(false)
  // Checked before the answer is released: the form and the busy state are reset at once and don't
  // wait for the server.
  expect([loginStore.form.password, loginStore.inProgress]).toEqual(['', false])
  await release()
  await answered
  // The server accepted this login, but its late answer must neither log the customer in nor raise
  // an alert.
  expect([customer(), answerAlerts()]).toEqual([undefined, []])
  // A restore finds nobody either, so the dropped session was not left in storage.
  await session.resume()
  expect(customer()).toBeUndefined()
  await settled()
  // The session is ended on the server too, instead of staying open unused.
  expect(sandbox.world.accounts.sessions).toEqual([])
})

test('a dropped login whose answer comes late leaves the next one stored', async () => {
  const release = holdAnswer('login')
  const dropped = logIn('alex')
  await settled()
  loginStore.toggleLoginModal(false)
  // Jo logs in while alex's answer is still held, so the two answers arrive in reverse order.
  await logIn('jo')
  await release()
  await dropped
  await settled()
  // Alex's late answer must neither replace nor clear the stored token, which has to be the one of
  // the session the server lists first.
  expect([customer(), (await storedSession.read())?.token]).toEqual(['jo', sandbox.world.accounts.sessions[0]?.token])
})

test('a stored session is restored at the second request, but not while somebody logs in', async () => {
  // Calls the API directly, so the server has a session that `loginStore` knows nothing of.
  // Written to storage, it looks like one from an earlier run.
  const { Login: login } = await sportsbookApi.login('alex', password, '', '', '', undefined)
  await storedSession.write({ token: login.sessionToken, accountId: String(login.accountId) })
  openLogin()
  // Typing is what marks a login in progress: the restore then leaves customer and modal alone.
  loginStore.updateUser('username', 'jo')
  await session.resume()
  expect([customer(), loginStore.showLoginModal]).toEqual([undefined, true])
  // The first request of the restore fails once, so alex can be logged in only by a repeated one.
  sandbox.world.forced.add({ request: 'singleSignOnLogin', times: 1, status: 502 })
  loginStore.toggleLoginModal(false)
  await session.resume()
  expect(customer()).toBe('alex')
})

test('a session that is restored late closes a login in which nothing was typed, and leads on', async () => {
  const { Login: login } = await sportsbookApi.login('alex', password, '', '', '', undefined)
  await storedSession.write({ token: login.sessionToken, accountId: String(login.accountId) })
  const goOn = jest.fn()
  // Opened but not typed in, in contrast to the previous test, so the restore may close the modal
  // and run its action.
  openLogin(goOn)
  await session.resume()
  expect([customer(), loginStore.showLoginModal]).toEqual(['alex', false])
  await new Promise((resolve) => setTimeout(resolve, 600))
  expect(goOn).toHaveBeenCalled()
})

test('a start whose token another tab has just renewed goes on with the new one', async () => {
  const { Login: login } = await sportsbookApi.login('alex', password, '', '', '', undefined)
  const [opened] = sandbox.world.accounts.sessions
  const stored = (token: string) => JSON.stringify({ token, accountId: String(login.accountId) })
  const renewed = sandbox.world.accounts.renew(opened!)
  await sportsbookApi.singleSignOnLogin(false, renewed)
  await secureStorage.setItem('SESSION_TOKEN', stored(renewed))
  // Only the first read yields the old token, as if the other tab had renewed it just after. Later
  // reads find the renewed one, with which the restore has to go on.
  jest.spyOn(secureStorage, 'getItem').mockResolvedValueOnce(stored(login.sessionToken))
  await session.resume()
  expect(customer()).toBe('alex')
})

test('a visitor whose session is not restored keeps none of its settings', async () => {
  const { Login: login } = await sportsbookApi.login('layouts', password, '', '', '', undefined)
  await storedSession.write({ token: login.sessionToken, accountId: String(login.accountId) })
  await segmentStore.fetch(login.sessionToken)
  // Taken now, as the restore below changes it. It proves that the settings were there before they
  // were dropped.
  const hasOwn = [Globals.Features('header.v2')]
  // The server answers the restore, but refuses the session. That is different from a failed
  // request, which is tried again.
  sandbox.world.forced.add({ request: 'singleSignOnLogin', times: 1, reply: { Error: { code: 'NOT_LOGGED_IN' } } })
  await session.resume()
  await settled()
  expect([...hasOwn, Globals.Features('header.v2')]).toEqual([true, undefined])
})

test('the last username prefills the field when the modal opens, but never overwrites typed text', async () => {
  await loginStore.login('alex', 'wrong')
  answerAlerts()
  loginStore.forget()
  loginStore.onLoginClick()
  await settled()
  expect(loginStore.form.username).toBe('alex')
  // An emptied field counts as the customer's own input, so the name doesn't come back by itself.
  loginStore.updateUser('username', '')
  await settled()
  expect(loginStore.form.username).toBe('')
  loginStore.updateUser('username', 'rookie')
  loginStore.onLoginClick()
  await settled()
  expect(loginStore.form.username).toBe('rookie')
})

test('blanks around a typed username are not sent, those of a password are', async () => {
  // The spy lets the call through and records its arguments, of which the first two are username
  // and password.
  const send = jest.spyOn(sportsbookApi, 'login')
  loginStore.updateUser('username', ' alex ')
  loginStore.updateUser('password', ' secret ')
  new LoginModalModel().submit()
  await settled()
  expect(send.mock.lastCall!.slice(0, 2)).toEqual(['alex', ' secret '])
})

test('a suspension shown under the fields is cleared by the next submit', async () => {
  setFeatures({ 'login.showErrorMessageUnderInput': true })
  await logIn('suspended')
  expect([loginStore.form.error, answerAlerts()]).toEqual(['Account status is SUSPENDED', []])
  // Not awaited yet: the old error has to vanish with the submit, not with its answer.
  const next = logIn('alex')
  expect(loginStore.form.error).toBe('')
  await next
})

test('a one-time code: a wrong one shows an error, the right one logs in', async () => {
  const { twoFactor } = loginStore
  // Puts the code into the form, as typing does, and passes it as the last argument. The third
  // one, for security questions, stays undefined.
  const codeLogin = (code: string) => {
    loginStore.updateUser('twoFaToken', code)
    return loginStore.login('twofa', password, undefined, code)
  }
  await logIn('twofa')
  expect(twoFactor.twoFaStep).toBe('requestOtp')
  await twoFactor.requestTwoFactorSms()
  expect(twoFactor.progressMessage).toBe('An SMS has been sent with your OTP')
  await codeLogin('0000000')
  expect(answerAlerts('Ok')).toEqual(['Login Error: Invalid Code'])
  // Takes the code from the sandbox's outbox, where the SMS requested above has arrived.
  await codeLogin(sandbox.world.outbox.letters('twofa')[0]!.code!)
  expect(customer()).toBe('twofa')
  loginStore.logout()
  // The flow has to start over, or the next customer would be asked for a code at once.
  expect(twoFactor.twoFaStep).toBe('login')
})

test('an account without two-factor enables it first; only the service confirms that a code was sent', async () => {
  const { twoFactor } = loginStore
  await logIn('twofanew')
  expect(twoFactor.twoFaStep).toBe('enableTwoFa')
  await twoFactor.requestTwoFactorSms()
  // The service's own words are shown here; the general failure text is for refusals without
  // details.
  expect(twoFactor.progressMessage).toBe('This account is not registered for one-time codes')
  await twoFactor.enableTwoFa()
  expect(twoFactor.twoFaStep).toBe('requestOtp')

  const { fetch } = globalThis
  // No answer arrives at all, so there are no details to show. The real `fetch` is put back before
  // the check, so a failed expectation can't leave the later tests without a network.
  globalThis.fetch = () => Promise.reject(new TypeError('Failed to fetch'))
  await twoFactor.requestTwoFactorCall()
  globalThis.fetch = fetch
  expect(twoFactor.progressMessage).toBe('Failed to initiate call, please try again')
  loginStore.twoFactor.resetAuthStep()
})

test('security questions that do not come are told so, and only to who still waits for them', async () => {
  sandbox.world.forced.add({ request: 'checkSecurity', times: 1, status: 500 })
  await logIn('strong')
  expect(answerAlerts()).toEqual(['Login Error: There was an error, please try again.'])
  // This login is given up while its questions are still on their way, so their arrival must not
  // raise an alert.
  const release = holdAnswer('checkSecurity')
  const login = logIn('strong')
  await settled()
  loginStore.toggleLoginModal(false)
  await release()
  await login
  expect(answerAlerts()).toEqual([])
})

test('what the customer has logged in for waits until they have accepted the new terms', async () => {
  const open = jest.fn()
  loginStore.toggleLoginModal(true, open)
  await logIn('terms')
  await settled(600)
  // The login has succeeded, but the terms are open and the action has not run, even after the
  // longer wait.
  expect([accountStore.showTandCmodal, open.mock.calls.length]).toEqual([true, 0])
  // Accepting the terms releases the action immediately, without another wait.
  session.update({ termsAndConditions: true })
  expect(open).toHaveBeenCalledTimes(1)
})

test('security questions are asked for one account and answered with the next submit', async () => {
  await logIn('strong')
  const { questions } = loginStore
  // One additional question was asked, so there is one empty answer to fill in.
  expect(questions?.additionalAnswers).toEqual([''])
  // The questions belong to the account they were asked for, so another username drops them.
  loginStore.updateUser('username', 'other')
  expect(loginStore.questions).toBeUndefined()

  await logIn('strong')
  const asked = loginStore.questions!
  // The answers go into a copy of the questions, which is passed as the third argument.
  await loginStore.login('strong', password, { ...asked, securityAnswer: 'blue', additionalAnswers: ['blue'] })
  expect(customer()).toBe('strong')
})

// Each row gives the reason for the logout, the features that are on, and the expected notice.
// Without a feature a customer's own logout is silent, while a suspension is reported all the
// same.
test.each([
  [
    'sessionLimit',
    { 'account.showSuccessPopUpAfterLogout': true },
    'You are now logged out: You have reached your session limit',
  ],
  [
    'customer',
    { 'account.showSuccessPopUpAfterLogout': true },
    'You are now logged out: Thank you for playing with us',
  ],
  ['customer', {}, undefined],
  ['suspended', {}, 'You are now logged out: Account status is SUSPENDED'],
  [
    'inactivity',
    { 'account.showPopUpAfterInactivity': true },
    'Auto logout: You have been automatically logged out due to 15',
  ],
] as const)('the notice after a logout (%s, %j) comes once', async (reason, features, notice) => {
  await logIn('alex')
  await settled(550) // Waits out the notices of other tests.
  setFeatures(features)
  // Not awaited, so that the features change while the session is ending. The notice must follow
  // those in force at the call, not the later override.
  const ended = session.end(reason)
  // The visitor's settings replace the customer's.
  setFeatures({ 'account.showPopUpAfterLogout': false })
  await ended
  await settled(550)
  // Compares the whole list, so a second notice would fail the test as well.
  expect(answerAlerts()).toEqual(notice ? [expect.stringContaining(notice)] : [])
})

test.each([
  ['LIMIT', 'You have reached your session limit.'],
  ['EXPIRED', 'Your session has ended. Please log in again.'],
] as const)('a session that the server has ended (%s) leads to the login, which says "%s"', async (reason, text) => {
  await logIn('alex')
  // Ends the session on the server alone. The app learns of it from the keep-alive below, and the
  // reason decides the text in the login form.
  sandbox.world.accounts.endAll(sandbox.world.accounts.find('alex')!, reason)
  await accountStore.callKeepAlive()
  expect([customer(), loginStore.showLoginModal, loginStore.form.error]).toEqual([undefined, true, text])
  loginStore.toggleLoginModal(false)
})

test('an account that must be reviewed opens its details', async () => {
  await logIn('details')
  await settled(700)
  expect(loginStore.accountDetailsUpdateRequired).toBe(true)
  expect(answerAlerts()).toEqual([expect.stringContaining('Update\n: Thank you for playing with Velmora!')])
})

test('a username from another jurisdiction restarts the app there, then logs in', async () => {
  // The username alex begins with "al", so it belongs to NJ by this setting.
  setFeatures({ 'forceAppleState.prefix': 'al', 'forceAppleState.state': 'NJ' })
  const sent = jest.spyOn(globalThis, 'fetch')
  await logIn('alex')
  expect(restart).toHaveBeenCalledTimes(1)
  // The app restarts before anything is sent, so the password doesn't go to the server of the
  // wrong jurisdiction.
  expect([sent.mock.calls, loginStore.inProgress]).toEqual([[], false])

  // The mocked `restart` changes nothing, so the new location is set by hand, as it would be after
  // a real one.
  runInAction(() => (jurisdictionStore.forcedLocation = 'NJ'))
  await loginStore.restoreLogin()
  expect(customer()).toBe('alex')
  loginStore.logout()
  // The login kept for the restart serves once. Otherwise a logout would be followed by another
  // login at the next start.
  await loginStore.restoreLogin()
  expect(customer()).toBeUndefined()
})
