import { appStore } from '@/base/appStore'
import { buildSettings } from '@/brand/buildSettings'
import { overrideFeatures } from '@/config/features'
import { NoAnswerError } from '@/core/errors'
import { setCustomer } from '@/core/test/setCustomer'
import { logInCustomer } from '@/test/customer'
import { fakeServer } from '@/test/fakeServer'
import { apiService } from './apiService'
import { accountApi } from './requests/account'
import { casinoApi } from './requests/casino'
import { myBetsApi } from './requests/myBets'
import { paymentsApi } from './requests/payments'
import { registrationApi } from './requests/registration'
import { saferGamblingClassicApi } from './requests/saferGambling'
import { socialApi } from './requests/social'
import { unusedApi } from './requests/unused'
import { get, serviceClient } from './serviceClient'

const json = { 'Content-type': 'application/json', Accept: 'application/json' }
const withSession = { ...json, sessionToken: 'token' }

logInCustomer({ token: 'token' })

afterEach(() => {
  appStore.features = undefined
  jest.restoreAllMocks()
})

/** These cases are about what is sent; the empty reply fails most checks. */
const ignoreReply = (error: unknown) => expect(error).toBeInstanceOf(NoAnswerError)

interface Case {
  line: string
  call: () => unknown
  body?: string
  headers?: Record<string, string>
}

test.each<Case>([
  {
    line: 'GET /sportsbook/v1/api/logout',
    call: () => apiService.logout('stored'),
    headers: { 'Content-type': 'application/json', sessionToken: 'stored', Accept: '*.*' },
  },
  {
    line: 'GET /sportsbook/api/public/2fa/isRegisteredAuthy?username=a%26b%20c&password=%23%3Fpa%2Fss',
    call: () => apiService.checkTwoFaStatus('a&b c', '#?pa/ss'),
    headers: json,
  },
  {
    line: 'POST /sportsbook/api/public/accounts/forgotPassword/ssn4?username=alex&ssn4=12%2634',
    call: () => apiService.forgotPassword('alex', '{"answer":1}', '12&34'),
    body: '{"answer":1}',
    headers: json,
  },
  {
    line: 'PUT /sportsbook/api/accounts/closePunterAccount?reason=50%25%20%26%20more',
    call: () => accountApi.closePunterAccount('50% & more'),
  },
  { line: 'GET /sportsbook/api/chat-load?startIndex=0', call: () => apiService.chatLoad() },
  {
    line: 'GET /sportsbook/api/sessions/details?from=2026-01-01',
    call: () => accountApi.getSessionHistory('2026-01-01'),
  },
  { line: 'GET /sportsbook/api/sessions/details', call: () => accountApi.getSessionHistory() },
  {
    line: 'GET /sportsbook/api/migrated/game-rounds?from=a&to=b&offset=0',
    call: () => accountApi.getHistoricalTransactions('game-rounds', 'a', 'b'),
  },
  {
    line: 'GET /sportsbook/api/migrated/customer/sessions?from=a&to=b&offset=100',
    call: () => accountApi.getHistoricalTransactions('sessions', 'a', 'b', 100),
  },
  {
    line: 'GET /sportsbook/api/migrated/transactions/bonus?from=a&to=b&offset=0',
    call: () => accountApi.getHistoricalTransactions('bonus', 'a', 'b'),
  },
  {
    line: 'GET /payment/rest/registrations?forWithdrawals=false&forDeposit=false',
    call: () => paymentsApi.paymentRegistrations(),
  },
  {
    line: 'POST /payment/rest/deposit/DEBIT/12.5/CASH/0?gateway=DEBIT&requestId=KEY',
    call: () => paymentsApi.deposit('KEY', 'DEBIT', '12.5'),
    body: '',
  },
  {
    line: 'POST /payment/rest/deposit/DEBIT/..%2F1/CASH/A%2FB?gateway=PAY%26SAFE&requestId=KEY',
    call: () => paymentsApi.deposit('KEY', 'DEBIT', '../1', 'A/B', 'PAY&SAFE', { oneClick: true }),
    body: '{"oneClick":true}',
  },
  {
    line: 'POST /payment/rest/register?gateway=PAYSAFE',
    call: () => paymentsApi.getGatewayEnrollmentURL('VIP&PREFERRED', 'PAYSAFE'),
    body: 'paymentMethod=VIP%26PREFERRED',
    headers: {
      Accept: 'application/json, text/javascript, */*; q=0.01',
      sessionToken: 'token',
      'Content-type': 'application/x-www-form-urlencoded; charset=UTF-8',
    },
  },
  {
    line: 'POST /bets-api/place?locale=en-us-us-x-vel',
    call: () => unusedApi.placeBets('{"PlaceBetsRequest":{"reqId":"1"}}', 'box'),
    body: '{"reqId":"1","geolocationDetails":"box"}',
  },
  {
    line: 'DELETE /sportsbook/api/cashout/preorder?betId=55',
    call: () => myBetsApi.resetAutoCashout(55),
  },
  {
    line: 'GET /pragmatic/launch/start?language=en&extGameId=g%201&demo=true',
    call: () => casinoApi.getCasinoGameUrl('PRAGMATIC', 'g 1', undefined, true),
  },
  {
    line: 'GET /sportsbook/api/games/gameSessionToken?provider=OGS&extGameId=9%26x',
    call: () => casinoApi.getLocalToken('OGS', { extGameId: '9&x' }),
  },
  {
    line: 'GET /Capture/Interactive/Find/v1.10/json3.ws?&Key=&Countries=CA&Text=1%20Main%20%26%20Co',
    call: () => registrationApi.fetchAdressGBG('1 Main & Co'),
    headers: {
      'Content-type': 'application/x-www-form-urlencoded',
      Accept: 'application/json',
      Referer: 'https://app-sportsbook.velmora.example',
    },
  },
])('$line', async ({ line, call, body, headers = withSession }) => {
  const sent = fakeServer()
  await Promise.resolve(call()).catch(ignoreReply)
  expect(sent).toEqual([{ line, headers, body }])
})

test('no value can escape its path segment', async () => {
  const sent = fakeServer()
  await expect(socialApi.getSocialCombo('..')).rejects.toThrow('No part of a path')
  await socialApi.getSocialCombo('../../payment?x=1#').catch(ignoreReply)
  expect(sent.map(({ line }) => line)).toEqual(['GET /social/combos/..%2F..%2Fpayment%3Fx%3D1%23'])
})

test('the segment request includes a session only when there is one', async () => {
  const sent = fakeServer()
  await apiService.whatsMySegment().catch(ignoreReply)
  setCustomer()
  await apiService.whatsMySegment().catch(ignoreReply)
  const line = 'POST /sportsbook/api/public/whats-my-segment?brandId=1&siteId='
  expect(sent).toEqual([
    { line, headers: withSession, body: '' },
    { line, headers: json, body: '' },
  ])
})

test('features select the URL', async () => {
  const sent = fakeServer()
  appStore.features = overrideFeatures({ api: { v3: false }, account: { deposit: { applePayFilter: true } } })
  await apiService.getRegistrationStatus().catch(ignoreReply)
  await paymentsApi.depositLimits().catch(ignoreReply)
  appStore.features = overrideFeatures({ api: { v3: true } })
  await apiService.getRegistrationStatus().catch(ignoreReply)
  expect(sent.map(({ line }) => line)).toEqual([
    'GET /sportsbook/api/getRegistrationStatus',
    'GET /payment/rest/deposit/limits?isIOS=false',
    'GET /sportsbook/api/accounts/registration-status',
  ])
})

test.each([
  ['https://app-sportsbook.velmora.example/kba/answers', true],
  ['http://app-sportsbook.velmora.example/kba/answers', false],
  ['https://app-sportsbook.velmora.example:8443/kba/answers', false],
  ['https://app-sportsbook.velmora.example@evil.example/', false],
  ['https://app-sportsbook.velmora.example.evil.example/', false],
  ['/kba/answers', false],
])('requests to %s carry the session: %s', async (url, isCarried) => {
  const sent = fakeServer()
  await registrationApi.genericPost(url, { answers: [] })
  expect(sent[0]?.headers).toEqual(isCarried ? withSession : json)
})

test('on loopback the session is sent over plain HTTP too', async () => {
  jest.replaceProperty(buildSettings, 'sandbox', 'localhost:4000')
  const sent = fakeServer()
  await registrationApi.genericPost('http://localhost:4000/sportsbook/api/accounts/kba/answers', {})
  expect(sent[0]?.headers).toEqual(withSession)
})

test.each<[string, () => Promise<unknown>]>([
  ['a record', () => paymentsApi.depositLimits()],
  ['a list', () => apiService.getTeaserMarkets()],
  ['a flag', () => apiService.checkTwoFaStatus('a', 'b')],
  ['an amount', () => paymentsApi.maxMonthlyDepositLimit()],
  ['an empty body', () => registrationApi.changePasswordByUsername('a', 'b', 'c', '')],
])("a network's sign-in page in place of %s is no answer", async (_, call) => {
  fakeServer('<html>Sign in to this network</html>')
  await expect(call()).rejects.toBeInstanceOf(NoAnswerError)
})

test('a request without a check of its reply does not compile where it is sent', async () => {
  fakeServer()
  const api = serviceClient({}, { getNews: () => get('accounts', '/news') })
  // @ts-expect-error
  await expect(api.getNews()).rejects.toBeInstanceOf(NoAnswerError)
})

test('a null member counts as missing at any depth', async () => {
  const change = { date: 1, message: '', selfLimits: ['{}'] }
  fakeServer([{ ...change, author: null }])
  expect(await saferGamblingClassicApi.getSelfLimitsHistory('', '')).toStrictEqual([change])
  fakeServer({ Items: [{ Line1: '5', Line2: null }] })
  expect(await registrationApi.decodeAddress({})).toStrictEqual({ Items: [{ Line1: '5' }] })
})

test('a refusal in the form of the newer services rejects like any other', async () => {
  fakeServer({ errType: 'OPEN_BETS', details: 'Bets are open' }, 400)
  await expect(accountApi.closePunterAccount('x')).rejects.toMatchObject({
    errType: 'OPEN_BETS',
    details: 'Bets are open',
  })
})

test('only one game provider is notified of a closed reality check', async () => {
  const sent = fakeServer()
  expect(casinoApi.closeRealityCheck('OGS')).toBe(false)
  await casinoApi.closeRealityCheck('EVOLUTION')
  expect(sent.map(({ line }) => line)).toEqual(['GET /evolution/realitycheck/close'])
})

test('an upload leaves the content type to fetch, which knows the boundary', async () => {
  const sent = fakeServer({ id: 9 })
  const form = new FormData()
  expect(await registrationApi.uploadDocuments(form)).toEqual({ id: 9 })
  expect(sent[0]?.body).toBe(form)
  expect(sent[0]?.headers).toEqual({ sessionToken: 'token', Accept: '*.*' })
})
