/*
 * Turns a caller's arguments into descriptions of HTTP requests; nothing is sent from here. A row
 * usually hands a family, an address and a reply converter to a builder such as `get` or
 * `openPost`, which puts the base address in front and picks the headers. `get`, `post` and `put`
 * add the session and the `open` builders leave it out, while headers given by a row replace the
 * whole usual set. Session, domain and feature settings are read when a row is called, so a
 * description holds the state of that moment and should not be kept across a login or logout.
 */
import { Constants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { sessionState } from '@/base/sessionState'
import { domainStore } from '@/config/domainStore'
import { isRecord } from '@/config/mergeLayers'
import { path, serialize, type Value } from '@/core/url'
import { hostOf } from '@/platform/url'
import { parseJson } from './parseJson'
import type {
  AccountMessage,
  AddressDetails,
  BonusRecord,
  CashoutOutcome,
  CompletedDeposit,
  DepositLimit,
  DisplayPreferences,
  ExternalValidation,
  FoundAddress,
  FoundWithdrawal,
  GamingSession,
  PastRows,
  PaymentForm,
  Placement,
  PlaceDetails,
  RegistrationOutcome,
  RegistrationStatus,
  SavedPaymentMethod,
  SecurityCheck,
  SegmentRecord,
  ServiceRefusal,
  SpinWheel,
  StatusReply,
  TeaserSport,
  TransactionRow,
  WelcomeOffer,
  WinLossStatement,
  WithdrawalLimit,
  WithdrawalOutcome,
} from './replies'
import {
  anything,
  get,
  json,
  jsonType,
  list,
  openGet,
  openPost,
  post,
  put,
  record,
  session,
  type ServiceRequest,
} from './serviceRequest'

/**
 * Ids end up as text in an address or in JSON, so both forms are accepted.
 */
type Id = string | number
type Body = Readonly<Record<string, unknown>>
/**
 * Flat values only, because they become parameters. A `Body` may nest, since it is turned into
 * JSON.
 */
type Query = Readonly<Record<string, Value>>

/**
 * Read once when the module loads, unlike the session and domain settings, since the platform
 * can't change while the app runs.
 */
const os = Constants.device.isIos ? 'IOS' : 'ANDROID'

/** The session follows an address out of a reply only to the operator's own hosts. */
function isOperator(url: string): boolean {
  // Without the check for undefined, an address with no readable host would equal an endpoint with
  // no readable host, and the session would go along.
  const host = hostOf(url)
  // Whole hosts are compared, so a subdomain of an operator's host doesn't match unless it is an
  // endpoint itself.
  return host !== undefined && Object.values(domainStore.endpoints).some((endpoint) => hostOf(endpoint) === host)
}

/** What the classic placement wraps in a record of one member. */
function placement(requestJson: string): Body {
  // Text such as `{"PlaceBetsRequest":{"a":1}}` gives `{ a: 1 }`. Text without that inner record
  // throws while the request is still being built, so `placeBets` throws to its caller directly
  // instead of returning a request.
  const request = parseJson(requestJson)
  if (isRecord(request) && isRecord(request.PlaceBetsRequest)) return request.PlaceBetsRequest
  throw new Error('No bets to place')
}

/** Rows of an older platform stand in folders by kind. */
function pastPath(kind: string): string {
  // For example, 'payment' gives `/migrated/transactions/payment`, 'game-rounds' stands alone as
  // `/migrated/game-rounds`, and 'transactions' falls through to
  // `/migrated/customer/transactions`. The kinds are compared before lowercasing, so the special
  // folders need the exact spelling.
  if (kind === 'bonus' || kind === 'payment') return path`/migrated/transactions/${kind}`
  return kind === 'game-rounds' ? '/migrated/game-rounds' : path`/migrated/customer/${kind.toLowerCase()}`
}

/**
 * Production and development have separate keys. A missing one becomes an empty string, so the
 * look-up address is still built, with an empty `Key`.
 */
export const getAddressAutocompleteKey = (): string =>
  Globals.Features(`registration.addressAutocomplete.apiKey.${domainStore.isProd ? 'prod' : 'dev'}`) ?? ''

/**
 * Given as a row's own headers, these replace the usual set of `get`, which keeps the session
 * token away from the address service. It is a function so that `Referer` follows the current
 * `baseUrl`.
 */
const addressHeaders = () => ({
  'Content-type': 'application/x-www-form-urlencoded',
  Accept: 'application/json',
  Referer: domainStore.baseUrl,
})

/**
 * `record` makes the members optional and turns an unexpected reply into `{}`, so callers must
 * expect `Items` to be undefined.
 */
interface FoundAddresses {
  Items: FoundAddress[]
}

/**
 * The same wrapper around full addresses, with the same chance that `Items` is absent.
 */
interface RetrievedAddress {
  Items: AddressDetails[]
}

// One request a row: where it goes, the kind of its reply, and what it carries besides.
export const serviceRequests = {
  // Session and security
  logout: (token = '') =>
    get('api', '/logout', anything, { headers: { ...jsonType, ...(token ? { sessionToken: token } : session()) } }),
  // Open, because it is asked by username alone, before there is a session.
  checkSecurity: (username: string) =>
    openGet('public', path`/accounts/checkSecurity?username=${username}`, record<SecurityCheck>),
  // `security` goes out as the raw body text, not wrapped in JSON. Left out, the request has no
  // body.
  forgotPassword: (username: string, security?: string, ssn4?: string) => {
    // An empty `ssn4` counts as none and takes the plain address, so `ssn4=` is never sent without
    // a value.
    const address = ssn4
      ? path`/accounts/forgotPassword/ssn4?username=${username}&ssn4=${ssn4}`
      : path`/accounts/forgotPassword?username=${username}`
    return openPost('public', address, record<SecurityCheck & ServiceRefusal>, { text: security })
  },
  // Here both passwords travel in the JSON body, and the session goes along in the headers.
  changePasswordByUsername: (username: string, oldPassword: string, newPassword: string, security: string) =>
    post('baseApi', '/change-password-by-username', record<StatusReply>, {
      json: { username, oldPassword, newPassword, security },
    }),
  // The flag is part of the address, and the PUT has no body. Called without an argument, it
  // switches the feature on.
  toggleStrongAuthentication: (enable = true) =>
    put('baseApi', path`/accounts/strong-authentication?enable=${enable}`, record<StatusReply>),
  // For a customer with a session, so no username or password is passed. `enableAccountTwoFa` does
  // the same without a session.
  enableTwoFa: (enabled = true) =>
    post('baseApi', path`/2fa/enable2FA?twoStepsVerificationEnabled=${enabled}`, record<StatusReply>),
  // These four carry the password in their address, because the service reads it there.
  checkTwoFaStatus: (username: string, password: string) =>
    openGet(
      'baseApi',
      path`/public/2fa/isRegisteredAuthy?username=${username}&password=${password}`,
      (body) => body === true,
    ),
  // `openPost` sends no session token, so the account is named by the username and password
  // instead.
  enableAccountTwoFa: (username: string, password: string, enabled = true) =>
    openPost(
      'baseApi',
      path`/public/2fa/enable2FA?username=${username}&password=${password}&twoStepsVerificationEnabled=${enabled}`,
      record<StatusReply>,
    ),
  // Has a flag that `requestTwoFactorCall` lacks. It is on unless the caller passes false.
  requestTwoFactorSms: (username: string, password: string, forceSms = true) =>
    openPost(
      'baseApi',
      path`/public/2fa/request2FASmsToken?username=${username}&password=${password}&forceSms=${forceSms}`,
      record<StatusReply>,
    ),
  requestTwoFactorCall: (username: string, password: string) =>
    openPost(
      'baseApi',
      path`/public/2fa/request2FACallToken?username=${username}&password=${password}`,
      record<StatusReply>,
    ),

  // Location and device
  getGeocomplyLicence: () =>
    openGet('public', '/geocomply/license', (body) =>
      typeof body === 'string' ? { license: body } : record<{ license: string }>(body),
    ),
  // The default keeps the member in the body as `{"geocomplyResponse":""}`. An undefined value
  // would be dropped by `JSON.stringify`, leaving `{}`.
  getGeocomplyCheck: (geocomplyResponse = '') =>
    post('accounts', '/geocomply/check', record<{ nextLocationTime: string; reason: string }>, {
      json: { geocomplyResponse },
    }),
  // The caller's record is the whole body, with nothing added here.
  registerDevice: (device: Body) => post('accounts', '/device/register', record<StatusReply>, { json: device }),

  // Settings and pages
  whatsMySegment: (brandId = '1', siteId = '') =>
    openPost('public', path`/whats-my-segment?brandId=${brandId}&siteId=${siteId}`, record<SegmentRecord>, {
      headers: sessionState.sessionToken ? { ...json, ...session() } : json,
    }),
  // Brand and segment are lowercased but the route is sent as given. An empty `fallback` adds an
  // empty string, so its parameter is missing altogether. The parentheses are needed because `+`
  // binds tighter than `&&`.
  getCMSLayout: (route: string, brand: string, segment: string, fallback = '') =>
    openGet(
      'cms',
      path`/searchLayout?brand=${brand.toLowerCase()}&route=${route}&segment=${segment.toLowerCase()}` +
        (fallback && path`&fallback=${fallback}`),
      anything,
    ),
  // CMS content passes through `anything` unchecked, so the reader has to test its shape.
  getCmsPromotion: (id: Id) => openGet('cms', path`/promotions/searchPromotion/${id}`, anything),
  getMenuLinks: () =>
    get('cms', path`/menu/links?locale=${Globals.segment}`, anything, { headers: { Accept: 'application/json' } }),
  // The `||` and `::DEFAULT` are literal text of the address, not operators: 'a' and 'b' give
  // `/layout/a||b::DEFAULT`.
  getLayout: (first: string, second: string) => openGet('node', path`/layout/${first}||${second}::DEFAULT`, anything),
  getPromotions: (brandCode: string) => openGet('node', path`/promotions?brandCode=${brandCode}`, anything),
  getNewsFeed: (): ServiceRequest<unknown> => ({
    method: 'GET',
    url: Globals.Features('trendingNews.api') ?? '',
    headers: json,
    reply: anything,
  }),

  // Account
  getRegistrationStatus: () =>
    Globals.Features('api.v3')
      ? get('accounts', '/registration-status', record<RegistrationStatus>)
      : get('baseApi', '/getRegistrationStatus', record<RegistrationStatus>),
  // `record` yields a partial, so `displayPreferences` may be undefined even after a successful
  // reply.
  getAccountPreferences: () =>
    get('baseApi', '/accounts/preferences?locale=en', record<{ displayPreferences: DisplayPreferences }>),
  // Expects the same wrapper that `getAccountPreferences` returns, not the bare preferences.
  setAccountPreferences: (preferences: { displayPreferences: DisplayPreferences }) =>
    post('baseApi', '/accounts/preferences', record<{ displayPreferences: DisplayPreferences }>, { json: preferences }),
  getTermsAndConditions: (termsType = 'REGISTRATION') =>
    get('baseApi', path`/accounts/terms-and-conditions?termsType=${termsType}`, record<{ text: string }>),
  closePunterAccount: (reason: string) =>
    put('baseApi', path`/accounts/closePunterAccount?reason=${reason}`, record<StatusReply>),
  // The address begins with `?`, so the parameter is attached straight to the endpoint without a
  // further path.
  getSportRadar: (accountId: Id) => get('sportRadar', path`?accountId=${accountId}`, record<{ jwt: string }>),
  getPriceAdjustmentDetails: () => get('accounts', '/price-adjustment-details', anything),
  // Null and undefined are left out but 0 is kept. `chatLoad()` sends only `startIndex` 0, and
  // `chatLoad(5, null)` sends only `fromEpoch` 5, because null doesn't trigger the default.
  chatLoad: (fromEpoch?: number | null, startIndex: number | null = 0, maxResults?: number | null) =>
    get('baseApi', '/chat-load', record<{ chatMessageHistory: AccountMessage[]; unreadMessagesCount: number }>, {
      query: { fromEpoch, startIndex, maxResults },
    }),
  // Own headers replace the usual ones entirely, so the session has to be spread in again. What
  // differs from the usual set is the missing `Accept`.
  markMessagesAsRead: (messageId: Id) =>
    put('baseApi', path`/chat/message/${messageId}/read`, anything, { headers: { ...jsonType, ...session() } }),

  // Transactions
  getTransactionHistory: (filter: Body, firstResult: Id = '0', maxResults: Id = '9999') =>
    post(
      'baseApi',
      path`/bets/transactions/history?firstResult=${firstResult}&maxResults=${maxResults}`,
      record<{ properties: TransactionRow[] }>,
      { json: filter },
    ),
  // The default kind stands before required dates, so it applies only when the caller passes
  // undefined explicitly.
  getMigratedTransactions: (kind = 'transactions', from: string, to: string) =>
    get('baseApi', path`/bets/migrated-data/${kind.toLowerCase()}?from=${from}&to=${to}`, record<PastRows>),
  // `pastPath` chooses the folder. With an undefined kind, the request goes to
  // `/migrated/customer/transactions` with `from`, `to` and `offset` 0. The zero is sent, since
  // only null and undefined are dropped.
  getHistoricalTransactions: (kind = 'transactions', from: string, to: string, offset = 0) =>
    get('baseApi', pastPath(kind), record<PastRows>, { query: { from, to, offset } }),
  // A date that is not given is left out of the parameters, so either end of the period may stay
  // open.
  getSessionHistory: (from?: string, to?: string) =>
    get('baseApi', '/sessions/details', record<{ sessions: GamingSession[] }>, { query: { from, to } }),
  betHistoryExport: (startDate: string, endDate: string) =>
    get('baseApi', path`/bets/win-loss-statement?startDate=${startDate}&endDate=${endDate}`, record<WinLossStatement>),

  // Registration and identity
  quickRegister: (text: string) => post('public', '/quickRegister', record<RegistrationOutcome>, { text }),
  // Takes a body that is already text. Passing it as `json` would encode it a second time, as a
  // quoted string.
  updateRegister: (text: string) => post('public', '/updateRegister', record<RegistrationOutcome>, { text }),
  // A reply that isn't an array becomes an empty list, and entries that aren't records are
  // dropped, so callers can loop without a check.
  getWelcomeOfferData: () => get('public', '/bonus/registration-bonuses', list<WelcomeOffer>),
  getBonusDetails: (bonusCode: string) => get('public', path`/bonus/${bonusCode}/find`, record<BonusRecord>),
  // The inner template makes the device context a single value for `path`. Written into the outer
  // template, its `=` and `;` would be literal parts of the address.
  activateAccountByExternalValidations: (validations: Body) =>
    post(
      'accounts',
      path`/activateExternally?locale=${Globals.segment}&deviceContext=${`site=MOBILE;os-type=${os}`}`,
      record<ExternalValidation>,
      { json: validations },
    ),
  // Without an argument the body is `{}`, not absent.
  kycVerification: (verification: Body = {}) =>
    post('accounts', '/kyc-verification', record<ExternalValidation>, { json: verification }),
  // Takes a complete address, so it goes round the builders, which would put a base in front. That
  // is why the body is turned into JSON here and the session is added only after `isOperator`
  // agrees.
  genericPost: (url: string, body: Body): ServiceRequest<Partial<ExternalValidation>> => ({
    method: 'POST',
    url,
    headers: isOperator(url) ? { ...json, ...session() } : json,
    data: JSON.stringify(body),
    reply: record<ExternalValidation>,
  }),

  // Address look-up
  autocompleteAddress: (query: Query) =>
    openPost('addressFind', `/Capture/Interactive/Find/v1.1/json3.ws?${serialize(query)}`, record<FoundAddresses>),
  // The caller supplies all parameters, so `serialize` writes them after the `?`. The open builder
  // keeps the session out of the request.
  decodeAddress: (query: Query) =>
    openPost(
      'addressRetrieve',
      `/Capture/Interactive/Retrieve/v1.00/json3.ws?${serialize(query)}`,
      record<RetrievedAddress>,
    ),
  // Falls back to the operator's site when no separate address for places is set, like the other
  // outside look-ups.
  getGooglePlacesPredictions: (query: Query) =>
    openGet(
      'places',
      `/maps/api/place/autocomplete/json?${serialize(query)}`,
      record<{ predictions: { place_id: string; description: string }[] }>,
    ),
  getGooglePlacesAddressData: (query: Query) =>
    openGet('places', `/maps/api/place/details/json?${serialize(query)}`, record<{ result: PlaceDetails }>),
  // `get` would add the session, but `addressHeaders` takes the place of its headers. Unlike
  // `autocompleteAddress`, this row fills in the key itself.
  fetchAdressGBG: (text: string) =>
    get(
      'addressFind',
      path`/Capture/Interactive/Find/v1.10/json3.ws?&Key=${getAddressAutocompleteKey()}&Countries=CA&Text=${text}`,
      record<FoundAddresses>,
      { headers: addressHeaders() },
    ),
  // Asks the same service as `fetchAdressGBG`, with a container id in place of the typed text and
  // without the country filter.
  fetchAdressGBGbyContainer: (id: string) =>
    get(
      'addressFind',
      path`/Capture/Interactive/Find/v1.10/json3.ws?&Key=${getAddressAutocompleteKey()}&Container=${id}`,
      record<FoundAddresses>,
      { headers: addressHeaders() },
    ),
  // Built on the `addressFind` base, so `addressFindUrl` decides where it goes, whereas
  // `decodeAddress` goes by `addressRetrieveUrl`.
  retrieveAddressGBG: (id: string) =>
    get(
      'addressFind',
      path`/Capture/Interactive/Retrieve/v1.20/json3.ws?&Key=${getAddressAutocompleteKey()}&Id=${id}`,
      record<RetrievedAddress>,
      { headers: addressHeaders() },
    ),

  // Bets and bonuses
  placeBets: (requestJson: string, geolocationDetails: string) =>
    post('bets', path`/place?locale=${Globals.segment}`, record<{ PlaceBetsResponse: Placement } & Placement>, {
      json: { ...placement(requestJson), geolocationDetails },
    }),
  // The whole request is the body as well, so both ids and the geolocation appear in the address
  // and again in the JSON.
  cashoutBet: (request: Body & { betId: Id; selectionId: Id; geolocationDetails: string }) =>
    post(
      'bets',
      path`/cashout/${request.betId}/${request.selectionId}?geolocationDetails=${request.geolocationDetails}`,
      record<CashoutOutcome>,
      { json: request },
    ),
  // The ids are wrapped as `{"betIds":[...]}`. An entry of the reply may be missing, so a caller
  // must not take its presence for granted.
  validateBetswapOpenBets: (betIds: readonly string[]) =>
    post('betSwap', '/api/bets/validate/sell', record<Record<string, { isValid: boolean }>>, { json: { betIds } }),
  getTeaserPrices: () => openGet('public', '/teaser/prices', record<{ teaserSports: TeaserSport[] }>),
  getTeaserMarkets: () => openGet('public', '/teaser/markets', list<{ marketTypeCode: string }>),
  getSpinWheelSections: (betId: Id) =>
    get('social', path`/rewards/wheel?betId=${betId}`, record<{ spinWheel: SpinWheel }>),
  // Needs both the template of the wheel and the bet. The POST has no body, as both ids are in the
  // address.
  getSpinWheelWinner: (spinWheelTemplateId: Id, betId: Id) =>
    post(
      'social',
      path`/rewards/wheel/${spinWheelTemplateId}/spin?betId=${betId}`,
      record<{ bonus: BonusRecord & { description?: { conditionsUrl?: string } }; errorCode: string }>,
    ),
  getSocialCombo: (id: Id) =>
    get('social', path`/combos/${id}`, record<{ selectionIds: number[]; earliestEventTime: number }>),

  // Safer gambling
  getSelfLimitsRemaining: () =>
    get('accounts', '/self-limits/remaining', record<{ remainingDepositLimits: RemainingDepositLimits }>),
  // The reply is a bare number. Anything else becomes undefined, so that an unknown limit can be
  // told from a limit of 0.
  maxMonthlyDepositLimit: () =>
    get('baseApi', '/accounts/maxMonthlyDepositLimit', (body) => (typeof body === 'number' ? body : undefined)),
  acceptLifetimeDepositLimit: (segmentCode: string) =>
    put('baseApi', path`/accounts/acceptLifetimeDepositLimit?segmentCode=${segmentCode}`, record<StatusReply>),
  logSelfLimitAccess: () => post('accounts', '/self-limits/page/access', anything),
  logSelfLimitUpdate: () => post('accounts', '/self-limits/page/update', anything),
  logRgVideoWatched: () => put('accounts', '/rg/alerts/uncheck', anything),

  // Payments
  deposit: (type: string, amount: Id, bonusCode = '', gateway = '', extraFields: Body = {}) =>
    post(
      'payment',
      path`/deposit/${type}/${amount}/CASH/${bonusCode || 0}?gateway=${gateway || type}`,
      record<PaymentForm>,
      Object.keys(extraFields).length ? { json: extraFields } : {},
    ),
  // Only null and undefined parameters are dropped, so the default empty `stage` is still sent,
  // next to `action` with 'DEPOSIT'.
  depositResponse: (
    gateway: string,
    transRef: string,
    status: string,
    paymentHandleToken: string,
    paymentMethod: string,
    action = 'DEPOSIT',
    stage = '',
  ) =>
    get('payment', path`/depositResponse/${gateway}`, record<StatusReply>, {
      query: { transRef, status, paymentHandleToken, paymentMethod, action, stage },
    }),
  getDepositStatus: (depositId: Id) =>
    get('payment', path`/deposit/status/${depositId}`, record<{ amount: number; currency: string }>),
  // `isIOS` is sent as true or false while the feature is on. With it off, the parameter is absent
  // rather than false.
  depositLimits: () =>
    get('payment', '/deposit/limits', record<{ brandLimits: { limits: DepositLimit[] }; firstDeposit: boolean }>, {
      query: Globals.Features('account.deposit.applePayFilter') ? { isIOS: Constants.device.isIos } : {},
    }),
  checkForDeposits: (filter: Body) => post('payment', '/deposits/search', list<CompletedDeposit>, { json: filter }),
  getBraintreeToken: () => get('payment', '/token/BRAINTREE', record<{ token: string }>),
  // Without a gateway the address has no last segment and asks for the registrations of no
  // particular gateway. Both flags are sent even when false.
  paymentRegistrations: (gateway = '', forWithdrawals = false, forDeposit = false) =>
    get(
      'payment',
      gateway ? path`/registrations/${gateway}` : '/registrations',
      record<{ registrations: SavedPaymentMethod[] }>,
      { query: { forWithdrawals, forDeposit } },
    ),
  refreshPaymentMethod: (paymentMethod: string, gateway: string) =>
    get(
      'payment',
      path`/registrations/refresh/${gateway}/?paymentMethod=${paymentMethod}`,
      record<ServiceRefusal & { value: string }>,
    ),
  // The body is `serialize` output, not JSON, so these headers leave out the JSON content type.
  // The session must be added again because they replace the usual set.
  getGatewayEnrollmentURL: (paymentMethod: string, gateway: string) =>
    post(
      'payment',
      path`/register?gateway=${gateway}`,
      record<StatusReply & { url: string; errorDescription: string }>,
      {
        text: serialize({ paymentMethod }),
        headers: { Accept: 'application/json, text/javascript, */*; q=0.01', ...session() },
      },
    ),
  getWithdrawalLimits: () =>
    get('payment', '/withdraw/punterlimits', record<{ brandLimits: { limits: WithdrawalLimit[] } }>),
  // Reads with a GET. `postWithdrawalDetails` uses the same address to send the details.
  getWithdrawalDetails: (method: Id, amount: Id, gateway: string) =>
    get('payment', path`/withdraw/${method}/${amount}/?gateway=${gateway}`, record<WithdrawalOutcome>),
  postWithdrawalDetails: (method: Id, amount: Id, gateway: string, details: Body) =>
    post('payment', path`/withdraw/${method}/${amount}/?gateway=${gateway}`, record<WithdrawalOutcome>, {
      json: details,
    }),
  // Differs from `getWithdrawalDetails` only by the `CASH` segment at the end of the path.
  getWithdrawalRegistrationDetails: (method: Id, amount: Id, gateway: string) =>
    get('payment', path`/withdraw/${method}/${amount}/CASH?gateway=${gateway}`, record<WithdrawalOutcome>),
  // `documentId` is required after an optional parameter, so a caller without details must pass
  // undefined in their place to get `{}`.
  thirdPartyDetermination: (determination: Id | boolean, transactionRef: string, details: Body = {}, documentId: Id) =>
    post(
      'payment',
      path`/withdraw/thirdPartyDetermination?thirdPartyUserDetermination=${determination}&transactionRef=${transactionRef}&documentId=${documentId}`,
      record<WithdrawalOutcome>,
      { json: details },
    ),
  // Sent without the session token, unlike the other withdrawal requests here, so the body has to
  // say which withdrawal is meant.
  resumeWithdrawal: (withdrawal: Body = {}) =>
    openPost('payment', '/withdraw/resume', record<WithdrawalOutcome>, { json: withdrawal }),
  searchWithdrawals: (filter: Body = {}) =>
    post('payment', '/withdrawals/search', list<FoundWithdrawal>, { json: filter }),
  // No body, hence no content type. The session is spread in by hand because own headers replace
  // the usual ones.
  cancelWithdrawal: (transactionId: Id) =>
    post('payment', path`/withdraw/cancel/${transactionId}`, record<StatusReply>, {
      headers: { Accept: 'application/json', ...session() },
    }),

  // Casino
  getCasinoGameUrl: (aggregator = '', gameId: Id, language = 'en', demo = false) =>
    get(
      'site',
      path`/${aggregator.toLowerCase()}/launch/start?language=${language}&extGameId=${gameId}&demo=${demo}` +
        (Constants.device.isIos && aggregator === 'PARIPLAY' ? '&isNativeIos=true' : ''),
      record<ServiceRefusal & { url: string }>,
    ),
  getOperatorId: () => get('baseApi', '/public/rgs/OGS/settings', record<{ apiOperatorId: string }>),
  /** The token, or a refusal. */
  getLocalToken: (provider: string, further: Query = {}) =>
    get(
      'baseApi',
      `/games/gameSessionToken?${serialize({ provider, ...further })}`,
      (body): string | Partial<ServiceRefusal> => (typeof body === 'string' ? body : record<ServiceRefusal>(body)),
    ),
  // Goes to the site itself rather than to one of the endpoints, as does `getCasinoGameUrl`.
  getRecentlyPlayedGames: () => get('site', '/sportsbook/games/plays/recently', list<{ gameId: string }>),
}

/**
 * A limit may be missing from the reply, which is not the same as a remaining 0.
 */
type RemainingDepositLimits = Partial<
  Record<'remainingDailyLimit' | 'remainingWeeklyLimit' | 'remainingMonthlyLimit', number>
>
