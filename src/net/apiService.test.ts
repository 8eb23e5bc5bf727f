import { appStore } from '@/base/appStore'
import { sessionState } from '@/base/sessionState'
import { buildSettings } from '@/brand/buildSettings'
import { overrideFeatures } from '@/config/features'
import { NoAnswerError, refusalOf } from '@/core/errors'
import { logInCustomer } from '@/test/customer'
import { fakeServer } from '@/test/fakeServer'
import { apiService } from './apiService'

const json = { 'Content-type': 'application/json', Accept: 'application/json' }
const withSession = { ...json, sessionToken: 'token' }

logInCustomer({ sessionToken: 'token' })

afterEach(() => {
  appStore.features = undefined
  jest.restoreAllMocks()
})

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
    call: () => apiService.closePunterAccount('50% & more'),
  },
  { line: 'GET /sportsbook/api/chat-load?startIndex=0', call: () => apiService.chatLoad() },
  {
    line: 'GET /sportsbook/api/sessions/details?from=2026-01-01',
    call: () => apiService.getSessionHistory('2026-01-01'),
  },
  { line: 'GET /sportsbook/api/sessions/details', call: () => apiService.getSessionHistory() },
  {
    line: 'GET /sportsbook/api/migrated/game-rounds?from=a&to=b&offset=0',
    call: () => apiService.getHistoricalTransactions('game-rounds', 'a', 'b'),
  },
  {
    line: 'GET /sportsbook/api/migrated/customer/sessions?from=a&to=b&offset=100',
    call: () => apiService.getHistoricalTransactions('sessions', 'a', 'b', 100),
  },
  {
    line: 'GET /sportsbook/api/migrated/transactions/bonus?from=a&to=b&offset=0',
    call: () => apiService.getHistoricalTransactions('bonus', 'a', 'b'),
  },
  {
    line: 'GET /payment/rest/registrations?forWithdrawals=false&forDeposit=false',
    call: () => apiService.paymentRegistrations(),
  },
  {
    line: 'POST /payment/rest/deposit/DEBIT/12.5/CASH/0?gateway=DEBIT',
    call: () => apiService.deposit('DEBIT', '12.5'),
    body: '',
  },
  {
    line: 'POST /payment/rest/deposit/DEBIT/..%2F1/CASH/A%2FB?gateway=PAY%26SAFE',
    call: () => apiService.deposit('DEBIT', '../1', 'A/B', 'PAY&SAFE', { oneClick: true }),
    body: '{"oneClick":true}',
  },
  {
    line: 'POST /payment/rest/register?gateway=PAYSAFE',
    call: () => apiService.getGatewayEnrollmentURL('VIP&PREFERRED', 'PAYSAFE'),
    body: 'paymentMethod=VIP%26PREFERRED',
    headers: {
      Accept: 'application/json, text/javascript, */*; q=0.01',
      sessionToken: 'token',
      'Content-type': 'application/x-www-form-urlencoded; charset=UTF-8',
    },
  },
  {
    line: 'POST /bets-api/place?locale=en-us-us-x-vel',
    call: () => apiService.placeBets('{"PlaceBetsRequest":{"reqId":"1"}}', 'box'),
    body: '{"reqId":"1","geolocationDetails":"box"}',
  },
  {
    line: 'DELETE /sportsbook/api/cashout/preorder?betId=55',
    call: () => apiService.resetAutoCashout(55),
  },
  {
    line: 'GET /pragmatic/launch/start?language=en&extGameId=g%201&demo=true',
    call: () => apiService.getCasinoGameUrl('PRAGMATIC', 'g 1', undefined, true),
  },
  {
    line: 'GET /sportsbook/api/games/gameSessionToken?provider=OGS&extGameId=9%26x',
    call: () => apiService.getLocalToken('OGS', { extGameId: '9&x' }),
  },
  {
    line: 'GET /Capture/Interactive/Find/v1.10/json3.ws?&Key=&Countries=CA&Text=1%20Main%20%26%20Co',
    call: () => apiService.fetchAdressGBG('1 Main & Co'),
    headers: {
      'Content-type': 'application/x-www-form-urlencoded',
      Accept: 'application/json',
      Referer: 'https://app-sportsbook.velmora.example',
    },
  },
])('$line', async ({ line, call, body, headers = withSession }) => {
  const sent = fakeServer()
  await call()
  expect(sent).toEqual([{ line, headers, body }])
})

test('no value can step out of its place in a path', async () => {
  const sent = fakeServer()
  await expect(apiService.getSocialCombo('..')).rejects.toThrow('No part of a path')
  await apiService.getSocialCombo('../../payment?x=1#')
  expect(sent.map(({ line }) => line)).toEqual(['GET /social/combos/..%2F..%2Fpayment%3Fx%3D1%23'])
})

test('the segment is asked for with a session only when there is one', async () => {
  const sent = fakeServer()
  await apiService.whatsMySegment()
  sessionState.clear()
  await apiService.whatsMySegment()
  const line = 'POST /sportsbook/api/public/whats-my-segment?brandId=1&siteId='
  expect(sent).toEqual([
    { line, headers: withSession, body: '' },
    { line, headers: json, body: '' },
  ])
})

test('features decide between addresses', async () => {
  const sent = fakeServer()
  appStore.features = overrideFeatures({ api: { v3: false }, account: { deposit: { applePayFilter: true } } })
  await apiService.getRegistrationStatus()
  await apiService.depositLimits()
  appStore.features = overrideFeatures({ api: { v3: true } })
  await apiService.getRegistrationStatus()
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
])('answers to %s carry the session: %s', async (url, isCarried) => {
  const sent = fakeServer()
  await apiService.genericPost(url, { answers: [] })
  expect(sent[0]?.headers).toEqual(isCarried ? withSession : json)
})

test('on this machine the session goes over plain http too', async () => {
  jest.replaceProperty(buildSettings, 'sandbox', 'localhost:4000')
  const sent = fakeServer()
  await apiService.genericPost('http://localhost:4000/sportsbook/api/accounts/kba/answers', {})
  expect(sent[0]?.headers).toEqual(withSession)
})

test('replies are of the kind that callers read, whatever came', async () => {
  fakeServer('<html>Sign in to this network</html>')
  expect(await apiService.depositLimits()).toEqual({})
  expect(await apiService.getTeaserMarkets()).toEqual([])
  expect(await apiService.checkTwoFaStatus('a', 'b')).toBe(false)
  expect(await apiService.maxMonthlyDepositLimit()).toBeUndefined()
  fakeServer('licence text')
  expect(await apiService.getGeocomplyLicence()).toEqual({ license: 'licence text' })
  fakeServer('')
  expect(await apiService.rest('https://host.example/empty')).toBe('')
})

test("a gateway's error page is no consent", async () => {
  fakeServer('<html>Bad gateway</html>', 502)
  const failure: unknown = await apiService
    .changePasswordByUsername('a', 'b', 'c', '')
    .catch((reason: unknown) => reason)
  expect(failure).toBeInstanceOf(NoAnswerError)
  expect(refusalOf(failure).code).toBe('')
  expect(await apiService.autoCashout({ betId: 5 })).toEqual({ success: false })
})

test('a refusal in the form of the newer services rejects like any other', async () => {
  fakeServer({ errType: 'OPEN_BETS', details: 'Bets are open' }, 400)
  await expect(apiService.closePunterAccount('x')).rejects.toMatchObject({
    errType: 'OPEN_BETS',
    details: 'Bets are open',
  })
})

test('cash-out requests never reject', async () => {
  fakeServer({ CalculateCashoutResponse: { cashoutResult: [{ betId: 5 }] } })
  expect(await apiService.calculateCashout([5, 6])).toEqual([{ betId: 5 }])
  fakeServer({})
  expect(await apiService.calculateCashout([5])).toEqual([])
  expect(await apiService.autoCashout({ betId: 5 })).toEqual({ success: true })

  fakeServer({ Error: { code: 'X' }, errType: 'SUSPENDED', details: 'Not now' })
  expect(await apiService.calculateCashout([5])).toEqual([])
  expect(await apiService.autoCashout({ betId: 5 })).toEqual({
    success: false,
    errorType: 'SUSPENDED',
    errorDetails: 'Not now',
  })
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('offline'))
  expect(await apiService.resetAutoCashout(5)).toEqual({ success: false })
})

test('only one provider of games hears of a closed reality check', async () => {
  const sent = fakeServer()
  expect(apiService.closeRealityCheck('OGS')).toBe(false)
  await apiService.closeRealityCheck('EVOLUTION')
  expect(sent.map(({ line }) => line)).toEqual(['GET /evolution/realitycheck/close'])
})

test('an upload tells its HTTP status, and the document when it was taken', async () => {
  const sent = fakeServer({ id: 9 })
  expect(await apiService.uploadDocuments(new FormData())).toEqual({ status: 200, id: 9 })
  expect(sent[0]?.headers).toEqual({ sessionToken: 'token' })
  fakeServer('too large', 413)
  await expect(apiService.uploadDocuments(new FormData())).rejects.toMatchObject({ httpStatus: 413 })
})
