/*
 * Pins down what the classic API clients send and how they turn replies into results or
 * rejections. `fakeServer` takes the place of the network: it returns the list of requests it has
 * seen and answers with the reply it is given. The customer logged in below supplies the session
 * and location tokens that the expected requests contain. Cases about sending expect the empty
 * reply to be rejected, while the later tests supply a reply and look at the outcome.
 */
import { NoAnswerError, refusalOf } from '@/core/errors'
import { logInCustomer } from '@/test/customer'
import { fakeServer } from '@/test/fakeServer'
import { accountClassicApi } from './requests/account'
import { registrationClassicApi } from './requests/registration'
import { unusedClassicApi } from './requests/unused'
import { sportsbookApi } from './sportsbookApi'

const formType = 'application/x-www-form-urlencoded; charset=UTF-8'

// The tokens are chosen to show encoding. `to/ken` is expected as `to%2Fken`, but `geo%2B1` is
// expected unchanged: encoding it again would give `geo%252B1`.
logInCustomer({ token: 'to/ken', geoToken: 'geo%2B1' })
// One case below replaces `fetch` with a spy, which must not leak into the next test.
afterEach(() => jest.restoreAllMocks())

const api = '/sportsbook/v1/api'

/** These cases are about what is sent; the empty reply fails most checks. */
const ignoreReply = (error: unknown) => expect(error).toBeInstanceOf(NoAnswerError)

/**
 * `line` doubles as the test's title. A case without `body` expects none, as `toEqual` treats an
 * undefined member like a missing one.
 */
interface Case {
  line: string
  call: () => Promise<unknown>
  body?: string
}

test.each<Case>([
  { line: `GET ${api}/getRootLadder?`, call: () => sportsbookApi.getRootLadder() },
  {
    line: `GET ${api}/keepAlive?geocomplyCheck=true&sessionToken=to%2Fken&hlxGeoToken=geo%2B1`,
    call: () => sportsbookApi.keepAlive(true, 'to/ken'),
  },
  // Left out, not "false".
  {
    line: `GET ${api}/keepAlive?sessionToken=to%2Fken&hlxGeoToken=geo%2B1`,
    call: () => sportsbookApi.keepAlive(undefined, 'to/ken'),
  },
  // The account's own token is sent, whatever the caller passes.
  {
    line: `POST ${api}/getBalance`,
    call: () => sportsbookApi.getBalance('outdated'),
    body: 'sessionToken=to%2Fken',
  },
  {
    line: `POST ${api}/login`,
    // Covers awkward values: a space becomes `%20`, the apostrophe stays, empty strings keep their
    // names, and an undefined geolocation is sent as the word `undefined`.
    call: () => sportsbookApi.login('al ex', "p&w='é", '', '', 'device', undefined),
    body:
      "username=al%20ex&password=p%26w%3D'%C3%A9&security=&twoFaToken=&deviceId=device&geolocationDetails=undefined" +
      '&deviceContext=site%3DMOBILE%3Bos-type%3DANDROID&application=web-sportsbook&siteId=1',
  },
  { line: `POST ${api}/logout`, call: () => sportsbookApi.logout('ended'), body: 'sessionToken=ended' },
  {
    line: `POST ${api}/singleSignOnLogin`,
    call: () => sportsbookApi.singleSignOnLogin(false, 'stored'),
    body: 'returnUserGroupSettings=false&sessionToken=stored&application=web-sportsbook',
  },
  {
    line: `POST ${api}/getTransactionHistory`,
    // A null account is sent as the word `null`, and the list is joined by a comma, encoded as
    // `%2C`. The paging values 0 and 9999 are defaults.
    call: () => accountClassicApi.getTransactionHistory(null, 'a', 'b', ['STAKE', 'REFUND']),
    body:
      'accountId=null&from=a&to=b&excludedTransactionTypes=STAKE%2CREFUND&firstResult=0&maxResults=9999' +
      '&sessionToken=to%2Fken',
  },
  {
    line: `POST ${api}/changePasswordByUsername`,
    // An empty list still sends its name, as `security=`.
    call: () => registrationClassicApi.changePasswordByUsername('old', 'new', []),
    body: 'oldPassword=old&newPassword=new&security=&sessionToken=to%2Fken',
  },
  {
    line: `GET ${api}/searchEvents?searchText=a%26b&locale=en-us-us-x-vel`,
    call: () => sportsbookApi.searchEvents('', 'a&b'),
  },
  { line: `GET ${api}/getPopularBets?channelId=6&locale=en-ir-x-ir`, call: () => unusedClassicApi.getPopularBets() },
  {
    line: `POST ${api}/watchAndBetUrl`,
    call: () => unusedClassicApi.watchAndBetUrl(undefined, 5),
    body: 'sessionToken=to%2Fken&watchAndBetEventId=5',
  },
  { line: `GETJSON ${api}/getPageLayout`, call: () => unusedClassicApi.getPageLayout() },
  // A lone surrogate can't be encoded.
  {
    line: `POST ${api}/getUsernameHints`,
    // `encodeURIComponent` throws on half a surrogate pair. The expected `%EF%BF%BD` is the
    // replacement character U+FFFD in UTF-8.
    call: () => unusedClassicApi.getUsernameHints('a\ud83d'),
    body: 'email=a%EF%BF%BD',
  },
])('$line', async ({ line, call, body }) => {
  // Must be set up before the call, or the request would not be recorded.
  const sent = fakeServer()
  await call().catch(ignoreReply)
  // Comparing the whole list also proves that exactly one request went out.
  expect(sent).toEqual([{ line, headers: { Accept: '*.*', 'Content-type': formType }, body }])
})

test('requests the segment before login with an empty session', async () => {
  const sent = fakeServer()
  // An empty token is a value of its own here: the customer's token is not put in its place, and
  // the parameter stays in the line.
  await sportsbookApi.whatsMySegment(undefined, '').catch(ignoreReply)
  expect(sent[0]?.line).toBe(`GET ${api}/whatsMySegment?brandId=1&sessionToken=`)
})

test("a request's own headers override the defaults", async () => {
  const sent = fakeServer()
  await sportsbookApi.acceptTermsAndConditions().catch(ignoreReply)
  // Only `Accept` is replaced. The default content type remains, so the headers are merged.
  expect(sent[0]?.headers).toEqual({ Accept: 'text/x-json', 'Content-type': formType })
  expect(sent[0]?.line).toBe(`GET ${api}/acceptTermsAndConditions?sessionToken=to%2Fken`)
})

test('an operation works unbound, as it is passed around', async () => {
  fakeServer({ Result: { id: 'ABC' } })
  // Taking the operation out of the object loses `this`, so it must not depend on it.
  const { saveBetslip } = sportsbookApi
  expect(await saveBetslip('{}')).toEqual({ Result: { id: 'ABC' } })
})

test('a refusal rejects with the reply itself, whatever the HTTP status', async () => {
  // The null among the placeholders is there to be dropped, as the expectation below has one entry
  // left.
  const refusal = { Error: { code: 'NOT_LOGGED_IN', value: 'Log in', placeholders: [{ name: 'n', value: 4 }, null] } }
  fakeServer(refusal)
  const failure: unknown = await sportsbookApi.getBalance().catch((reason: unknown) => reason)
  expect(refusalOf(failure)).toMatchObject({
    code: 'NOT_LOGGED_IN',
    value: 'Log in',
    placeholders: [{ name: 'n', value: 4 }],
    errType: '',
    details: '',
  })
})

// All three are valid JSON, so parsing succeeds and the check for a record has to reject them.
test.each([['null'], ['[]'], ['7']])('a reply %s in place of a record is no answer', async (reply) => {
  fakeServer(reply)
  await expect(sportsbookApi.getBalance()).rejects.toBeInstanceOf(NoAnswerError)
})

test.each<[string, () => void]>([
  [
    'no connection',
    () => jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('https://host/login?password=secret')),
  ],
  ['a page in place of JSON', () => fakeServer('<html>secret</html>')],
])('%s rejects without a status, and without quoting the request or the reply', async (_case, prepare) => {
  // Runs inside the test, since a spy set while the table is built would affect other tests.
  prepare()
  const failure: unknown = await sportsbookApi.getBalance().catch((reason: unknown) => reason)
  expect(failure).toBeInstanceOf(NoAnswerError)
  expect(failure).not.toHaveProperty('status')
  expect(failure).not.toHaveProperty('cause')
  // Both cases plant the word 'secret', one in the connection error and one in the page, so any
  // quoting would show.
  expect(String(failure)).not.toMatch(/secret/)
  // `refusalOf` also accepts a failure that isn't a refusal and then gives an empty code.
  expect(refusalOf(failure).code).toBe('')
})
