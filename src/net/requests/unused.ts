/*
 * Builds a service client and a classic client from two request tables, with a permissive reader
 * for each row in place of a real check. The reader tables are derived from the request tables, so
 * a new row needs no second entry. Calling an operation builds its request inside the client,
 * where the session and the feature tree are read at that moment.
 */
import { Globals } from '@/base/Globals'
import { path } from '@/core/url'
import { is } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import { anything } from '@/core/wire/readers'
import type { Targets } from '@/net/ApiBase'
import { auto, classicClient, classicGet, classicPost } from '@/net/classicClient'
import { get, openGet, post, serviceClient, sessionHeader, type Body, type Id } from '@/net/serviceClient'

// Requests that the server offers and no screen sends, so their replies are not checked. To use one, move its row to the
// table of its feature. Bets are never placed from here: only `core/betslip/BetPlacer` keeps them from being paid twice.

const prematch = { maxPrematch: '-1' }
/**
 * Goes with `prematch`: the three schedule rows take both as defaulted arguments, in this order,
 * and sharing the records keeps their defaults equal.
 */
const inplay = { maxInplay: '-1' }

/** The classic placement wraps the request in a single-member record. */
function placement(requestJson: string): Body {
  // Only the inner record is returned: `{"PlaceBetsRequest":{"a":1}}` gives `{"a":1}`, and other
  // outer members are dropped. A bare `{"a":1}` has no wrapper and throws.
  const request = parseJson(requestJson)
  if (is.record(request) && is.record(request.PlaceBetsRequest)) return request.PlaceBetsRequest
  throw new Error('No bets to place')
}

const requests = {
  // `geolocationDetails` comes after the spread, so the argument wins over a member of the same
  // name in the request. When `placement` throws, the caller gets a rejected promise and nothing
  // is sent, because the client runs this row inside an async function.
  placeBets: (requestJson: string, geolocationDetails: string) =>
    post('bets', path`/place?locale=${Globals.segment}`, {
      json: { ...placement(requestJson), geolocationDetails },
    }),
  // The headers replace the usual ones and must not name a content type: for a `FormData` body,
  // `fetch` writes it itself, including the boundary that separates the parts. The session token
  // then has to be added by hand.
  updateSocialProfileImage: (form: FormData) =>
    post('social', '/profile/image/upload', { form, headers: { Accept: 'application/json', ...sessionHeader() } }),
  // Brand and segment are lower-cased but the route is not: route `Home`, brand `ABC` and segment
  // `US` give `?brand=abc&route=Home&segment=us`. Without a fallback, the `&&` yields an empty
  // string and the parameter is left off entirely.
  getCMSLayout: (route: string, brand: string, segment: string, fallback = '') =>
    openGet(
      'cms',
      path`/searchLayout?brand=${brand.toLowerCase()}&route=${route}&segment=${segment.toLowerCase()}` +
        (fallback && path`&fallback=${fallback}`),
    ),
  getCmsPromotion: (id: Id) => openGet('cms', path`/promotions/searchPromotion/${id}`),
  // The headers given here replace the usual set, so the request carries neither a JSON content
  // type nor the session token.
  getMenuLinks: () =>
    get('cms', path`/menu/links?locale=${Globals.segment}`, { headers: { Accept: 'application/json' } }),
  // The bars and the suffix are fixed parts of the path: `a` and `b` give `/layout/a||b::DEFAULT`.
  getLayout: (first: string, second: string) => openGet('node', path`/layout/${first}||${second}::DEFAULT`),
  getPromotions: (brandCode: string) => openGet('node', path`/promotions?brandCode=${brandCode}`),
  // The `absolute` family puts nothing in front, so the setting has to hold a complete address. It
  // is read at each call.
  getNewsFeed: () => openGet('absolute', Globals.Features('trendingNews.api') ?? ''),
  getPriceAdjustmentDetails: () => get('accounts', '/price-adjustment-details'),
}

/**
 * The order of entries is the calling convention. Strings and records take the caller's values by
 * position, and a record also supplies the default for a value passed as undefined; `auto` entries
 * are filled in by the client. Moving a string or a record therefore changes what existing calls
 * mean. `as const satisfies Targets` checks the shape of the rows while keeping their literal
 * names for the types.
 */
const classicRequests = {
  placeBets: classicPost('bets', 'geolocationDetails', auto.session),
  getMaxAllowedBetStake: classicPost('bets', auto.session),
  externalLogin: classicPost('externalToken', 'signature', 'webId', 'lsrc', 'site', auto.app),
  validateSession: classicPost('sessionToken'),
  forgotPassword: classicPost('username', auto.app, auto.segment),
  checkSecurityAnswer: classicPost('username', 'securityAnswer', auto.app),
  changeAccountPassword: classicPost('accountId', 'password', auto.session),
  changePasswordByToken: classicPost('userId', 'newPassword', 'token'),
  getMyDetails: classicPost(auto.session),
  updatePreferredLanguage: classicPost(auto.segment, auto.session),
  getTransactionCount: classicPost('accountId', 'from', 'to', 'fundType', auto.session),
  getRgsTransactionHistory: classicPost(
    'accountId',
    'from',
    'to',
    'type',
    'maxResults',
    'lastTrans',
    'timezone',
    auto.session,
  ),
  getMigratedTransactions: classicPost('from', 'to', 'firstResult', 'maxResults', { language: 'en' }, auto.session),
  checkUsername: classicGet('username', 'email'),
  getUsernameHints: classicPost('email'),
  emailConfirmationInline: classicPost('username', 'token'),
  resendEmailConfirmationCode: classicPost('email', 'accountId'),
  listCountryCurrencies: classicGet(),
  getSettingsSegment: classicPost('accountId', auto.session),
  getPageLayout: { method: 'getjson', args: [auto.channel, auto.segment] },
  savePageLayout: classicPost('pageLayout', auto.session),
  getPromotions: classicGet('sport', { max: '' }, { channel: '' }, auto.segment),
  getFeaturedHighlights: classicGet(auto.segment, { channel: '' }),
  saveHighlights: classicGet('highlights'),
  getBettingPrefs: classicPost(auto.session),
  saveBettingPrefs: classicPost('json', auto.session),
  getFrontPageSchedule: classicGet(
    { sport: '' },
    { quicklinks: '' },
    { frontlinks: '' },
    { marketTypes: '' },
    prematch,
    inplay,
    auto.channel,
    { maxfrontlinks: '' },
    auto.segment,
    { addCoupons: '' },
    { addComps: '' },
  ),
  getSportSchedule: classicGet(
    'sport',
    { marketTypes: '' },
    { days: '' },
    { embedComps: 'true' },
    prematch,
    inplay,
    auto.channel,
    auto.segment,
    { addCoupons: '' },
    { addComps: '' },
  ),
  getEventSchedule: classicGet(
    'sports',
    { daysFrom: '' },
    { daysTo: '' },
    prematch,
    inplay,
    auto.channel,
    auto.segment,
    {
      siteId: '1',
    },
  ),
  getRegionalSports: classicGet(auto.segment),
  getRegionalOutrights: classicGet('sport', auto.channel, auto.segment),
  getCompetitionEvents: classicGet(
    'competitionId',
    { marketTypes: '' },
    { includeOutrights: 'false' },
    { maxResults: '' },
    auto.channel,
    auto.segment,
  ),
  getCompetitionOutrights: classicGet('competitionId', auto.channel, auto.segment),
  getCouponEvents: classicGet('couponId', auto.channel, auto.segment),
  getKeyMarketsForSports: classicGet('sports'),
  getAvailableMarketsForSports: classicGet('sports', auto.segment),
  getSportDisplayTemplate: classicGet('sport', auto.channel, auto.segment),
  getEvent: classicGet('eventId', { marketTypes: '' }, auto.channel, auto.segment),
  getEvents: classicGet(
    'sport',
    'fromEpoch',
    'toEpoch',
    { marketTypes: '' },
    { paths: '' },
    auto.channel,
    auto.segment,
  ),
  getEventsById: classicGet('eventIds', { marketTypes: '' }, auto.channel, auto.segment),
  getEventStartingHours: classicGet('sport'),
  getSportTree: classicGet(
    'sport',
    { includeOutrights: 'false' },
    { includeEvents: 'true' },
    { ignoreEventsWithNoMarkets: 'true' },
    auto.channel,
    auto.segment,
  ),
  getSportData: classicGet(
    { sport: '' },
    { markets: 'true' },
    { keyMarkets: 'true' },
    { groups: 'true' },
    auto.channel,
    auto.segment,
  ),
  getResultHistoryEvents: classicGet('sport', 'date'),
  getResultHistoryForEvent: classicGet('eventId'),
  statscore: classicGet('id'),
  watchAndBetUrl: classicPost(auto.session, 'watchAndBetEventId'),
  watchAndBetToken: classicPost(auto.session, 'watchAndBetEventId'),
  searchBets: classicPost('accountId', auto.session),
  getChildBets: classicPost({ accountId: '' }, { betId: '' }, auto.session),
  getSportsbookChildBets: classicPost({ betId: '' }, auto.session),
  betHistory: classicPost(
    'firstResult',
    'maxResults',
    'placedTime',
    'placedUntilTime',
    'status',
    'betIds',
    'includeEventResults',
    auto.session,
    auto.channel,
    auto.segment,
  ),
  betHistoryCount: classicPost(
    'placedTime',
    'placedUntilTime',
    'status',
    'returnIds',
    'firstResult',
    'maxResults',
    'event',
    auto.channel,
    auto.segment,
    auto.session,
    { eventId: '' },
    { marketId: '' },
    { instrumentId: '' },
  ),
  getRgsBetHistory: classicPost('from', 'to', 'firstResult', 'maxResults', { language: 'en' }, auto.session),
  calculateCashout: classicPost('betIds', auto.session),
  cashoutBet: classicPost('accountId', 'betId', 'selectionId', 'cashOutStake', auto.session),
  searchBetslips: classicGet('username', auto.session, auto.segment, { channel: '' }),
  getBetslip: classicGet('betslipId', auto.session, auto.segment),
  removeBetslip: classicPost('betslipId', auto.session, auto.segment),
  getPopularBets: classicGet({ sport: '' }, auto.channel, { locale: 'en-ir-x-ir' }),
  getBettingChampions: classicGet(),
  getRgsBonusEntitlements: classicPost({ state: '' }, auto.session),
  getRgsBonusDetails: classicPost('bonusCode', 'amount', auto.session),
  initFundsDeposit: classicPost('amount', 'gateway', auto.session),
  paymentOptions: classicPost('gateway', auto.session),
  routingBankCodes: classicPost(auto.session, 'gateway'),
  bankSortCodes: classicGet(auto.session, 'gateway'),
  fundsWithdrawal: classicPost(auto.session, 'amount', 'paymentOption', 'gateway'),
  fundsWithdrawalViaAccount: classicPost(auto.session, 'amount', 'account', 'fundType', 'gateway'),
} as const satisfies Targets

/**
 * Gives every key of the table the same reader. The cast restores the key names, which
 * `Object.fromEntries` loses; without them `serviceClient` would not type the rows as callable
 * operations.
 */
const unchecked = <Table extends object>(table: Table) =>
  Object.fromEntries(Object.keys(table).map((name) => [name, anything])) as Record<keyof Table, typeof anything>

/**
 * The table is passed twice: first for its names, to make the readers, then for the rows that
 * build the requests.
 */
export const unusedApi = serviceClient(unchecked(requests), requests)
export const unusedClassicApi = classicClient(unchecked(classicRequests), classicRequests)
