/*
 * Feeds the client replies that are broken, incomplete, late or lost, and checks that what the
 * customer sees stays true. A test usually takes a genuine reply from the sandbox server, spoils
 * one part of it and forces it as the answer to the next request of that name. `holdAnswer` delays
 * a reply instead, to make two requests overtake each other. Afterwards the store must show either
 * its earlier state or what the server really holds, with a message where one is due.
 */
import type { Sandbox } from '@sandbox/server'
import type { ForcedReply } from '@sandbox/world/ForcedReplies'
import { runInAction } from 'mobx'
import { formatAmount } from '@/core/money'
import { session } from '@/core/session'
import { storedSession } from '@/core/storedSession'
import { accountApi } from '@/net/requests/account'
import { sportsbookApi } from '@/net/sportsbookApi'
import { acceptLifetimeDepositLimit } from '@/session/compliance/depositLimitExceedance'
import { loginStore } from '@/session/login/loginStore'
import { ProgressMessages, TwoFactorSteps } from '@/session/login/TwoFactorSteps'
import { answerAlerts, holdAnswer, openServer, password, settled } from '@/session/test/server'
import { accountStore } from './accountStore'
import { registrationProgress } from './registrationProgress'
import { termsStore } from './termsStore'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openServer()))
afterEach(async () => {
  // Real timers come back first, so that the wait below does not run on a faked clock when a test
  // has failed half way.
  jest.useRealTimers()
  jest.restoreAllMocks()
  loginStore.logout()
  await settled()
  answerAlerts()
})
afterAll(() => sandbox.close())

/**
 * Applies to one request unless `how` says otherwise, so later requests of the same name get the
 * real answer.
 */
const force = (request: string, how: Partial<ForcedReply>) => sandbox.world.forced.add({ request, times: 1, ...how })
const accountOf = (name: string) => sandbox.world.accounts.find(name)!
const logIn = async (name: string) => {
  await loginStore.login(name, password)
  await settled()
  // Alerts from the login are answered here, so that a test counts only its own.
  answerAlerts()
}
/**
 * Each spoils the type of one field: a string in place of the list, a number in place of the
 * currency code.
 */
const badBalances = [{ wallets: 'none' }, { currency: 840 }]

test('a running session is not taken over by a reply that names another account', async () => {
  await logIn('alex')
  // Calls the API directly, which yields a genuine login reply for the other account without
  // logging it in on the client.
  const { Login } = await sportsbookApi.login('rookie', password, '', '', 'device', undefined)
  force('singleSignOnLogin', { reply: { Login } })
  await session.refresh()
  expect(accountStore.account).toMatchObject({ username: 'alex' })
})

test('the account is read again from a reply without its balance: that stays', async () => {
  await logIn('alex')
  const before = accountStore.cashBalance
  // Takes the balance out of the reply and keeps it to compute the expected amount.
  const { accountBalance, ...Login } = (await sportsbookApi.singleSignOnLogin(false, session.token)).Login
  force('singleSignOnLogin', { reply: { Login } })
  await session.refresh()
  // Both readings are compared with the server's amount, so a balance that was wrong from the
  // beginning fails too.
  expect([before, accountStore.cashBalance]).toEqual(Array(2).fill(formatAmount(accountBalance.amount ?? 0)))
})

test.each([{ accountId: 'x' }, { sessionToken: '' }])(
  'a login reply with %j logs nobody in and says so',
  async (fault) => {
    // The reply is valid except for the one field that `fault` overwrites.
    const { Login } = await sportsbookApi.login('alex', password, '', '', 'device', undefined)
    force('login', { reply: { Login: { ...Login, ...fault } } })
    await loginStore.login('alex', password)
    expect(accountStore.account).toBeNull()
    expect(answerAlerts()).toEqual([expect.stringContaining('Check your connection')])
  },
)

test.each(badBalances)('a balance reply with %j leaves the balance as it was', async (fault) => {
  await logIn('alex')
  const shown = () => [accountStore.availableBalance, accountStore.currency]
  const before = shown()
  // The inner `getBalance` is awaited before `force` runs, so it gets the real reply and does not
  // use up the forced one.
  force('getBalance', { reply: { AccountBalance: { ...(await sportsbookApi.getBalance()).AccountBalance, ...fault } } })
  await accountStore.fetchAccountBalance()
  expect(shown()).toEqual(before)
})

test('a balance without credit limits, reserve and active wallet is complete', async () => {
  const { Login } = await sportsbookApi.login('alex', password, '', '', 'device', undefined)
  // Leaves out `creditLimit`, `reserve` and `activeFundsType`. A missing credit limit has to count
  // as 0, or the available balance would not be 10.00.
  const accountBalance = { wallets: [{ fundType: 'CASH', balance: 10 }], currency: 'USD', withdrawal: 10, amount: 10 }
  force('login', { reply: { Login: { ...Login, accountBalance } } })
  await loginStore.login('alex', password)
  expect(accountStore).toMatchObject({ availableBalance: '10.00', reservedBalance: '0.00', activeWallet: 'CASH' })
})

test('an unanswered login ends with a message and allows a second try', async () => {
  jest.useFakeTimers()
  // A promise that never settles: only a time limit of the client's own can end the attempt.
  const silence = jest.spyOn(globalThis, 'fetch').mockImplementation(() => new Promise(() => {}))
  const attempt = loginStore.login('alex', password)
  await jest.advanceTimersByTimeAsync(21_000)
  await attempt
  jest.useRealTimers()
  // The real `fetch` must be back before the second login, which would otherwise stay unanswered
  // too.
  silence.mockRestore()
  expect(answerAlerts()).toEqual([expect.stringContaining('Check your connection')])
  await logIn('alex')
  expect(accountStore.account?.username).toBe('alex')
})

// Status and body have to agree: a 500 with SUCCESS and a 200 with FAILED both count as failures.
test.each([
  { status: 500, reply: { status: 500, message: 'Internal Server Error' } },
  { status: 500, reply: { status: 'SUCCESS' } },
  { status: 200, reply: { status: 'FAILED' } },
])('%j does not say that an SMS was sent', async (reply) => {
  const steps = new TwoFactorSteps(() => ({ username: 'alex', password }))
  force('requestTwoFactorSms', reply)
  await steps.requestTwoFactorSms()
  expect(steps.progressMessage).toBe(ProgressMessages.SMS_FAIL)
})

test('two-factor counts as enabled only when the reply says so', async () => {
  const steps = new TwoFactorSteps(() => ({ username: 'twofanew', password }))
  await steps.begin()
  force('enableAccountTwoFa', { reply: { status: 'FAILED' } })
  await steps.enableTwoFa()
  // The step stays where it was and exactly one alert is shown.
  expect([steps.twoFaStep, answerAlerts().length]).toEqual(['enableTwoFa', 1])
})

test.each([500, 200])('an error body with HTTP %d leaves a verified customer verified', async (status) => {
  await logIn('alex')
  // With HTTP 200 only the body shows that this is an error. Were it read as a status, the
  // customer would lose the verification.
  force('getRegistrationStatus', { status, reply: { message: 'Internal Server Error' } })
  await expect(registrationProgress.getRegistrationStatus()).rejects.toBeInstanceOf(Error)
  expect(registrationProgress.accountVerified).toBe(true)
})

test.each([
  ['getBalance', accountStore.fetchAccountBalance],
  ['singleSignOnLogin', session.refresh],
])('an older balance from %s never overwrites a newer one', async (request, ask) => {
  accountOf('alex').wallets.CASH = 500
  await logIn('alex')
  const release = holdAnswer(request)
  const older = ask()
  // Gives the older request time to reach the server while the wallet still holds 500.
  await settled()
  accountOf('alex').wallets.CASH = 777
  await accountStore.fetchAccountBalance()
  // The older reply arrives last and must not bring 5.00 back over 7.77.
  await release()
  await older
  expect(accountStore.cashBalance).toBe('7.77')
})

test('a renewed session token is used and stored', async () => {
  await logIn('alex')
  force('keepAlive', { reply: { KeepAliveResponse: { sessionToken: 'renewed' } } })
  await accountStore.callKeepAlive()
  // Checked in both places, as the stored token is the one a later start resumes with.
  expect([session.token, (await storedSession.read())?.token]).toEqual(['renewed', 'renewed'])
})

test('a request that crosses the renewal of its token is sent again', async () => {
  await logIn('alex')
  const renewed = session.token
  // The two requests below start under a token the server does not know. The right one is back
  // before their refusals arrive, so a second attempt can succeed.
  runInAction(() => (session.token = 'earlier'))
  const replies = Promise.all([sportsbookApi.getBalance(), accountApi.getSessionHistory()])
  runInAction(() => (session.token = renewed))
  await expect(replies).resolves.toHaveLength(2)
})

test('a request that is refused late, after the customer has logged in again, is not sent in the new session', async () => {
  await logIn('alex')
  force('getBalance', { reply: { Error: { code: 'NOT_LOGGED_IN' } } })
  const release = holdAnswer('getBalance')
  // Turns the rejection into a value at once, so that it is not reported as unhandled while the
  // test goes on.
  const outcome = sportsbookApi.getBalance().catch((error: unknown) => error)
  loginStore.logout()
  await logIn('alex')
  await release()
  // The first refusal comes through unchanged. A repeat under the new login would have brought a
  // balance.
  expect(await outcome).toMatchObject({ code: 'NOT_LOGGED_IN' })
})

// Both acceptances follow the same rules, so they share the cases; the second flag is inverted, as
// it says that the limit is still exceeded.
describe.each([
  {
    request: 'acceptTermsAndConditions',
    prepare: () => (accountOf('alex').termsAccepted = false),
    accept: termsStore.acceptTandC,
    isAccepted: () => accountStore.account?.termsAndConditions,
  },
  {
    request: 'acceptLifetimeDepositLimit',
    prepare: () => (accountOf('alex').lifetimeLimitExceeded = true),
    accept: acceptLifetimeDepositLimit,
    isAccepted: () => !accountStore.account?.depositLifetimeLimitExceeded,
  },
])('$request', ({ request, prepare, accept, isAccepted }) => {
  // The last column tells whether the server holds the acceptance in the end. With `drop` it was
  // carried out although no reply came, so the customer must see it as accepted and get no alert.
  test.each([
    ['confirmed', {}, true],
    ['carried out with its reply lost', { drop: true }, true],
    ['lost on the way', { status: 502 }, false],
    ['refused', { reply: { Error: { code: 'NO' } } }, false],
  ])('%s and pressed twice: the customer sees what the server holds', async (_, how, isHeld) => {
    // Set before the login, so that the login already reports what is to be accepted.
    prepare()
    await logIn('alex')
    force(request, how)
    // The fault is forced once only. If the second press sent a request of its own, it would be
    // accepted, and the failing cases would not stay at false with one alert.
    await Promise.all([accept(), accept()])
    expect([isAccepted(), answerAlerts().length]).toEqual([isHeld, isHeld ? 0 : 1])
  })
})
