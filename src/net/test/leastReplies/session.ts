/*
 * Sparse or oddly typed replies to the requests around a session, from login and balance to
 * preferences, location, chat and two-factor codes, each with the reading or refusal expected of
 * it. Requests that only confirm something share one list of cases, and those for two-factor codes
 * extend it with flags and plain texts. A reading may name just the members a case is about.
 */
import { apiService } from '@/net/apiService'
import { sportsbookApi } from '@/net/sportsbookApi'
import { confirmed, type LeastReplies } from './LeastReplies'

/**
 * The least that identifies an account. Cases spread it first and then add their own members, so
 * the one with accountId '7' overrides the number here.
 */
const login = { accountId: 7, sessionToken: 'abc' }
/**
 * A bare true, the number 200 as status and a plain text all have to read as SUCCESS. This longer
 * list is for the two-factor requests; registerDevice and acceptLifetimeDepositLimit take the
 * shared confirmations alone.
 */
const confirmedInWords: LeastReplies['replies'] = [
  ...confirmed,
  { form: 'a flag', reply: true, reads: { status: 'SUCCESS' } },
  { form: 'the status of HTTP', reply: { status: 200 }, reads: { status: 'SUCCESS' } },
  { form: 'a text', reply: 'SMS token was sent', reads: { status: 'SUCCESS' } },
]
/**
 * Spread into the unreadable case of getAccountPreferences. The null timezone stands there beside
 * a bad showBalance, and neither may cost the odds format.
 */
const preferences = { language: 'en-us', oddsFormat: 'DECIMAL', timezone: null }
export const sessionReplies: readonly LeastReplies[] = [
  {
    request: 'login',
    // Missing amounts read as 0 and missing selfLimits as an empty list. A limit without a value
    // stays without one, but a time-out sent with null reads as an empty text, so its entry is
    // still there. A name given for rgVideo or the payment terms counts as true. The text 'false'
    // has to become a boolean, because any text that isn't empty is truthy in a condition.
    ask: () => sportsbookApi.login('alex', 'secret', '', '', 'device', undefined),
    replies: [
      { form: 'no more than who it is', reply: { Login: login }, reads: { Login: { ...login, selfLimits: [] } } },
      {
        form: 'a balance without an amount, and a wallet without a balance',
        reply: { Login: { ...login, accountBalance: { wallets: [{ fundType: 'CASH' }], currency: 'USD' } } },
        reads: { Login: { accountBalance: { wallets: [{ fundType: 'CASH', balance: 0 }] } } },
      },
      {
        form: 'a limit without a value, and no least stake',
        reply: { Login: { ...login, minStake: null, selfLimits: [{ name: 'DAILY' }, { name: 'timeout', value: 5 }] } },
        reads: { Login: { minStake: 0, selfLimits: [{ name: 'DAILY' }, { name: 'timeout', value: '5' }] } },
      },
      {
        form: 'a time-out without its end',
        reply: { Login: { ...login, selfLimits: [{ name: 'timeout', value: null }] } },
        reads: { Login: { selfLimits: [{ name: 'timeout', value: '' }] } },
      },
      {
        form: 'a video to watch, and the accepted payment terms, by name',
        reply: { Login: { ...login, rgVideo: 'intro', termsAndConditionsForPayments: '2026-12' } },
        reads: { Login: { rgVideo: true, termsAndConditionsForPayments: true } },
      },
      {
        form: 'numbers and flags as texts',
        reply: {
          Login: {
            ...login,
            accountId: '7',
            termsAndConditions: 'false',
            loginTime: '2026-12-26T16:00:00Z',
            accountBalance: { wallets: [{ fundType: 'CASH', balance: '12.50' }], withdrawal: '10' },
          },
        },
        reads: {
          Login: {
            accountId: 7,
            termsAndConditions: false,
            loginTime: 1798300800000,
            accountBalance: { wallets: [{ balance: 12.5 }], withdrawal: 10 },
          },
        },
      },
      {
        form: 'a refusal with an error status',
        reply: { Error: { code: 'INVALID_CREDENTIALS', value: 'No' } },
        status: 500,
        refusal: { code: 'INVALID_CREDENTIALS', value: 'No' },
      },
    ],
  },
  {
    request: 'singleSignOnLogin',
    // The body comes in the same Login wrapper as that of login, so the same least record has to
    // do here.
    ask: () => sportsbookApi.singleSignOnLogin(false, 'abc'),
    replies: [{ form: 'no more than who it is', reply: { Login: login }, reads: { Login: login } }],
  },
  {
    request: 'keepAlive',
    // The wrapper is taken off, so both shapes give the token at the top level. The text '61900'
    // becomes the number 61900.
    ask: () => sportsbookApi.keepAlive(undefined, 'abc'),
    replies: [
      { form: 'bare', reply: { sessionToken: 'def' }, reads: { sessionToken: 'def' } },
      { form: 'wrapped', reply: { KeepAliveResponse: { sessionToken: 'def' } }, reads: { sessionToken: 'def' } },
      { form: 'a time as a text', reply: { sessionTimeMillis: '61900' }, reads: { sessionTimeMillis: 61900 } },
    ],
  },
  {
    request: 'getBalance',
    // The reply may hold just a change, so a withdrawal without wallets must not fail. A
    // creditLimit of '0' reads as 0 and must not be dropped as if it were missing.
    ask: () => sportsbookApi.getBalance(),
    replies: [
      {
        form: 'only what has changed',
        reply: { AccountBalance: { withdrawal: 5 } },
        reads: { AccountBalance: { withdrawal: 5 } },
      },
      {
        form: 'amounts as texts',
        reply: { AccountBalance: { wallets: [{ fundType: 'CASH', balance: '5', creditLimit: '0' }] } },
        reads: { AccountBalance: { wallets: [{ balance: 5, creditLimit: 0 }] } },
      },
    ],
  },
  {
    request: 'updateActiveWallet',
    // Here too a change stands alone: the reading must not depend on wallets or amounts being
    // sent.
    ask: () => sportsbookApi.updateActiveWallet('SPORTSBOOK', 'CARD'),
    replies: [
      {
        form: 'only what has changed',
        reply: { AccountBalance: { activeFundsType: 'CARD' } },
        reads: { AccountBalance: { activeFundsType: 'CARD' } },
      },
    ],
  },
  {
    request: 'getRegistrationStatus of the classic API',
    // The step is a text to its callers, so 3 becomes '3'. A missing status is filled in as an
    // empty text.
    ask: () => sportsbookApi.getRegistrationStatus(),
    replies: [
      { form: 'bare', reply: { registrationStep: '3' }, reads: { registrationStep: '3', registrationStatus: '' } },
      { form: 'a step as a number', reply: { Result: { registrationStep: 3 } }, reads: { registrationStep: '3' } },
    ],
  },
  {
    request: 'getRegistrationStatus',
    // The step and the status may each come without the other, and the Result wrapper is taken
    // off.
    ask: () => apiService.getRegistrationStatus(),
    replies: [
      { form: 'a step alone', reply: { registrationStep: 'FINISHED' }, reads: { registrationStep: 'FINISHED' } },
      {
        form: 'wrapped',
        reply: { Result: { registrationStatus: 'COMPLETED' } },
        reads: { registrationStatus: 'COMPLETED' },
      },
    ],
  },
  {
    request: 'getAccountPreferences',
    // Null reads as an empty record. 'often' is no flag, but it spoils only showBalance: the odds
    // format 'DECIMAL' is kept.
    ask: () => apiService.getAccountPreferences(),
    replies: [
      { form: 'none yet', reply: { displayPreferences: null }, reads: { displayPreferences: {} } },
      {
        form: 'an unreadable one',
        reply: { displayPreferences: { ...preferences, showBalance: 'often' } },
        reads: { displayPreferences: { oddsFormat: 'DECIMAL' } },
      },
    ],
  },
  {
    request: 'setAccountPreferences',
    ask: () => apiService.setAccountPreferences({ displayPreferences: { oddsFormat: 'DECIMAL' } }),
    replies: [
      { form: 'an empty body', reply: '', reads: '' },
      { form: 'a status', reply: { status: 'SUCCESS' }, reads: {} },
    ],
  },
  {
    request: 'checkSecurity',
    // The missing code is filled in, so the message is still read.
    ask: () => apiService.checkSecurity('alex'),
    replies: [{ form: 'a message alone', reply: { message: 'No' }, reads: { code: '', message: 'No' } }],
  },
  {
    request: 'getGeocomplyLicence',
    // A plain text is taken as the licence itself and put into a record, so both forms read alike.
    ask: () => apiService.getGeocomplyLicence(),
    replies: [
      { form: 'a record', reply: { license: 'abc' }, reads: { license: 'abc' } },
      { form: 'a text', reply: 'abc', reads: { license: 'abc' } },
    ],
  },
  {
    request: 'getGeocomplyCheck',
    // The opposite of loginTime: a number of milliseconds becomes a text here.
    ask: () => apiService.getGeocomplyCheck('proof'),
    replies: [
      {
        form: 'a time in milliseconds',
        reply: { nextLocationTime: 1798300800000 },
        reads: { nextLocationTime: '1798300800000' },
      },
    ],
  },
  {
    request: 'getTermsAndConditions',
    ask: () => apiService.getTermsAndConditions(),
    replies: [{ form: 'no text', reply: {}, reads: { text: '' } }],
  },
  {
    request: 'chatLoad',
    // A message without a read flag counts as unread. An id becomes a number where it can, '5' to
    // 5, but 'a-5' stays a text, since NaN would not even equal itself.
    ask: () => apiService.chatLoad(),
    replies: [
      { form: 'no messages', reply: {}, reads: { unreadMessagesCount: 0, chatMessageHistory: [] } },
      {
        form: 'a count as a text, and a bad message',
        reply: { unreadMessagesCount: '3', chatMessageHistory: [null, { id: '5', message: 'Hi', timeStamp: '17' }] },
        reads: { unreadMessagesCount: 3, chatMessageHistory: [{ id: 5, timeStamp: 17, read: false }] },
      },
      {
        form: 'an id that is no number',
        reply: { chatMessageHistory: [{ id: 'a-5', message: 'Hi', timeStamp: 17 }] },
        reads: { chatMessageHistory: [{ id: 'a-5' }] },
      },
    ],
  },
  {
    request: 'requestTwoFactorSms',
    // A record without a status counts as SUCCESS here, so a refusal has to be told by its
    // errType. It comes with no error status either.
    ask: () => apiService.requestTwoFactorSms('alex', 'secret'),
    replies: [
      ...confirmedInWords,
      { form: 'a record without a status', reply: { message: 'Sent' }, reads: { status: 'SUCCESS' } },
      {
        form: 'a refusal',
        reply: { errType: 'AUTH_FAILURE', details: 'Wait' },
        refusal: { errType: 'AUTH_FAILURE', details: 'Wait' },
      },
    ],
  },
  { request: 'requestTwoFactorCall', ask: () => apiService.requestTwoFactorCall('a', 'b'), replies: confirmedInWords },
  { request: 'enableAccountTwoFa', ask: () => apiService.enableAccountTwoFa('a', 'b'), replies: confirmedInWords },
  { request: 'registerDevice', ask: () => apiService.registerDevice({}), replies: confirmed },
  { request: 'acceptLifetimeDepositLimit', ask: () => apiService.acceptLifetimeDepositLimit('a'), replies: confirmed },
]
