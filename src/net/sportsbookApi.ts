import { Constants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { sessionState } from '@/base/sessionState'
import { domainStore } from '@/config/domainStore'
import type { EventRecord } from '@/core/wire/wire'
import { ApiBase, type Argument, type Operations, type Targets } from './ApiBase'
import type {
  AccountBalance,
  AccountMessage,
  BonusRecord,
  Entitlements,
  KeepAlive,
  LoginRecord,
  MenuLink,
  PlacedBet,
  Placement,
  RegistrationOutcome,
  RegistrationRecord,
  RegistrationSettings,
  RegistrationStatus,
  RegistrationValidation,
  SegmentRecord,
  SelfLimitChange,
  SelfLimits,
  StatusReply,
  TransactionRow,
} from './replies'

const get = <const Args extends readonly Argument[]>(...args: Args) => ({ method: 'get', args }) as const
const post = <const Args extends readonly Argument[]>(...args: Args) => ({ method: 'post', args }) as const

/** Without its escapes, for the request encodes it anew. */
function geoToken(): string {
  try {
    return decodeURIComponent(sessionState.hlxGeoToken)
  } catch {
    return sessionState.hlxGeoToken
  }
}

const session = { sessionToken: () => sessionState.sessionToken }
const geo = { hlxGeoToken: geoToken }
const app = { application: () => 'web-sportsbook' }
const segment = { locale: () => Globals.segment }
const channel = { channelId: () => Globals.channelId }
const device = { deviceContext: `site=MOBILE;os-type=${Constants.device.isIos ? 'IOS' : 'ANDROID'}` }
const prematch = { maxPrematch: '-1' }
const inplay = { maxInplay: '-1' }

// One request a row, its parameters in order. `{ name: '' }` is sent only when the caller passes something.
const targets = {
  // Session
  login: post('username', 'password', 'security', 'twoFaToken', 'deviceId', 'geolocationDetails', device, app, {
    siteId: '1',
  }),
  externalLogin: post('externalToken', 'signature', 'webId', 'lsrc', 'site', app),
  singleSignOnLogin: post({ returnUserGroupSettings: 'false' }, { sessionToken: '' }, app),
  logout: post(session),
  keepAlive: get({ geocomplyCheck: '' }, session, geo),
  validateSession: post('sessionToken'),
  forgotPassword: post('username', app, segment),
  checkSecurityAnswer: post('username', 'securityAnswer', app),
  changeAccountPassword: post('accountId', 'password', session),
  changePasswordByUsername: post('oldPassword', 'newPassword', 'security', session),
  changePasswordByToken: post('userId', 'newPassword', 'token'),

  // Account
  getBalance: post(session),
  updateActiveWallet: post('walletType', 'fundsType', session),
  getMyDetails: post(session),
  getTermsAndConditions: get(session),
  acceptTermsAndConditions: { ...get({ termsType: '' }, session), headers: { Accept: 'text/x-json' } },
  updateConditions: post('conditionsJson', session),
  updatePreferredLanguage: post(segment, session),
  chatLoad: get('accountId', session, geo),
  getTransactionCount: post('accountId', 'from', 'to', 'fundType', session),
  getTransactionHistory: post(
    'accountId',
    'from',
    'to',
    'excludedTransactionTypes',
    { firstResult: '0' },
    { maxResults: '9999' },
    session,
  ),
  getRgsTransactionHistory: post('accountId', 'from', 'to', 'type', 'maxResults', 'lastTrans', 'timezone', session),
  getMigratedTransactions: post('from', 'to', 'firstResult', 'maxResults', { language: 'en' }, session),
  getSelfLimits: post(session),
  updateSelfLimits: post('limits', 'selfExclusionDuration', 'exclusionConfirmations', session),
  getSelfLimitsHistory: { ...post('from', 'to', { firstResult: '0' }, { maxResults: '9999' }, session), list: true },

  // Registration
  register: post('registrationJson', segment),
  validateRegistrationFields: post('registrationFields', segment),
  getRegistrationStatus: post(session),
  getRegistration: post('registrationJson', session),
  updateRegistration: post('registrationJson', session),
  registrationSettings: get('countryCode2', 'postCode', 'city'),
  checkUsername: get('username', 'email'),
  getUsernameHints: post('email'),
  emailConfirmationInline: post('username', 'token'),
  resendEmailConfirmationCode: post('email', 'accountId'),
  resendEmailConfirmationCodeAuthenticated: post(session),
  listCountries: get('includeInactive', segment),
  listCurrencies: get(),
  listCountryCurrencies: get(),

  // Settings and pages
  whatsMySegment: get({ brandId: '1' }, session),
  getSettingsSegment: post('accountId', session),
  getMenuLinks: get(segment),
  getPageLayout: { method: 'getjson', args: [channel, segment] },
  savePageLayout: post('pageLayout', session),
  getPromotions: get('sport', { max: '' }, { channel: '' }, segment),
  getFeaturedHighlights: get(segment, { channel: '' }),
  saveHighlights: get('highlights'),
  getBettingPrefs: post(session),
  saveBettingPrefs: post('json', session),

  // Sports
  getRootLadder: get(),
  getFrontPageSchedule: get(
    { sport: '' },
    { quicklinks: '' },
    { frontlinks: '' },
    { marketTypes: '' },
    prematch,
    inplay,
    channel,
    { maxfrontlinks: '' },
    segment,
    { addCoupons: '' },
    { addComps: '' },
  ),
  getSportSchedule: get(
    'sport',
    { marketTypes: '' },
    { days: '' },
    { embedComps: 'true' },
    prematch,
    inplay,
    channel,
    segment,
    { addCoupons: '' },
    { addComps: '' },
  ),
  getEventSchedule: get('sports', { daysFrom: '' }, { daysTo: '' }, prematch, inplay, channel, segment, {
    siteId: '1',
  }),
  getRegionalSports: get(segment),
  getRegionalOutrights: get('sport', channel, segment),
  getCompetitionEvents: get(
    'competitionId',
    { marketTypes: '' },
    { includeOutrights: 'false' },
    { maxResults: '' },
    channel,
    segment,
  ),
  getCompetitionOutrights: get('competitionId', channel, segment),
  getCouponEvents: get('couponId', channel, segment),
  getKeyMarketsForSports: get('sports'),
  getAvailableMarketsForSports: get('sports', segment),
  getSportDisplayTemplate: get('sport', channel, segment),
  getEvent: get('eventId', { marketTypes: '' }, channel, segment),
  getEvents: get('sport', 'fromEpoch', 'toEpoch', { marketTypes: '' }, { paths: '' }, channel, segment),
  getEventsById: get('eventIds', { marketTypes: '' }, channel, segment),
  getEventStartingHours: get('sport'),
  getSelectionEvents: get('selectionIds', channel, segment),
  getSportTree: get(
    'sport',
    { includeOutrights: 'false' },
    { includeEvents: 'true' },
    { ignoreEventsWithNoMarkets: 'true' },
    channel,
    segment,
  ),
  getSportData: get({ sport: '' }, { markets: 'true' }, { keyMarkets: 'true' }, { groups: 'true' }, channel, segment),
  searchEvents: get({ sport: '' }, 'searchText', segment),
  getResultHistoryEvents: get('sport', 'date'),
  getResultHistoryForEvent: get('eventId'),
  statscore: get('id'),
  watchAndBetUrl: post(session, 'watchAndBetEventId'),
  watchAndBetToken: post(session, 'watchAndBetEventId'),

  // Bets
  placeBets: post('bets', 'geolocationDetails', session),
  getMaxAllowedBetStake: post('bets', session),
  getOpenBets: post('excludeChildBets', session, channel, segment),
  getClosedBets: post('from', 'to', channel, segment, session),
  searchBets: post('accountId', session),
  getChildBets: post({ accountId: '' }, { betId: '' }, session),
  getSportsbookChildBets: post({ betId: '' }, session),
  betHistory: post(
    'firstResult',
    'maxResults',
    'placedTime',
    'placedUntilTime',
    'status',
    'betIds',
    'includeEventResults',
    session,
    channel,
    segment,
  ),
  betHistoryCount: post(
    'placedTime',
    'placedUntilTime',
    'status',
    'returnIds',
    'firstResult',
    'maxResults',
    'event',
    channel,
    segment,
    session,
    { eventId: '' },
    { marketId: '' },
    { instrumentId: '' },
  ),
  getRgsBetHistory: post('from', 'to', 'firstResult', 'maxResults', { language: 'en' }, session),
  calculateCashout: post('betIds', session),
  cashoutBet: post('accountId', 'betId', 'selectionId', 'cashOutStake', session),
  saveBetslip: post('bets', session, segment),
  searchBetslips: get('username', session, segment, { channel: '' }),
  getBetslip: get('betslipId', session, segment),
  removeBetslip: post('betslipId', session, segment),
  getPopularBets: get({ sport: '' }, channel, { locale: 'en-ir-x-ir' }),
  getBettingChampions: get(),

  // Bonuses
  getBonusEntitlements: post('state', session),
  getRgsBonusEntitlements: post({ state: '' }, session),
  getBonusDetails: post('bonusCode', session),
  getRgsBonusDetails: post('bonusCode', 'amount', session),
  saveAccountEntitlement: post('bonusCode', session),
  voidAccountEntitlement: post('bonusCode', session),

  // Payments
  initFundsDeposit: post('amount', 'gateway', session),
  paymentOptions: post('gateway', session),
  routingBankCodes: post(session, 'gateway'),
  bankSortCodes: get(session, 'gateway'),
  fundsWithdrawal: post(session, 'amount', 'paymentOption', 'gateway'),
  fundsWithdrawalViaAccount: post(session, 'amount', 'account', 'fundType', 'gateway'),
} as const satisfies Targets

/** What callers read. A refusal rejects with its body instead: see `refusalOf`. */
interface Replies {
  login: { Login?: LoginRecord }
  singleSignOnLogin: { Login?: LoginRecord }
  keepAlive: { KeepAliveResponse?: KeepAlive } & KeepAlive
  getBalance: { AccountBalance?: AccountBalance }
  updateActiveWallet: { AccountBalance?: AccountBalance }
  getTermsAndConditions: { TermsAndConditions?: { text?: string } }
  acceptTermsAndConditions: { Response?: { status?: string } }
  updateConditions: StatusReply
  changePasswordByUsername: StatusReply
  chatLoad: { Result?: { chatHistory?: AccountMessage[] } }
  getTransactionHistory: { Result?: { transactions?: TransactionRow[] } }
  getSelfLimits: { SelfLimits?: SelfLimits }
  updateSelfLimits: { SelfLimits?: SelfLimits }
  getSelfLimitsHistory: SelfLimitChange[]
  register: RegistrationOutcome
  validateRegistrationFields: { RegistrationValidationResult?: RegistrationValidation }
  getRegistrationStatus: { Result?: RegistrationStatus }
  getRegistration: { RegistrationRequest?: RegistrationRecord }
  updateRegistration: { Response?: { status?: string; missingRequiredFields?: string[] } }
  registrationSettings: { RegistrationSettings?: { settings?: RegistrationSettings } }
  listCountries: { Result?: { countries?: { name: string; code2: string }[] } }
  /** Names by currency code. */
  listCurrencies: { HashMap?: Record<string, string> }
  whatsMySegment: { Result?: SegmentRecord } & SegmentRecord
  getMenuLinks: { Result?: { quickLinks?: MenuLink[] } }
  getRootLadder: { PriceAdjustmentDetailsResponse?: { rootLadder?: unknown }; ladder?: unknown; decimals?: unknown }
  searchEvents: { Events?: EventRecord[] }
  getSelectionEvents: { Events?: { event?: { id: number }[] } }
  placeBets: { PlaceBetsResponse?: Placement } & Placement
  /** The highest stake; 0: no maximum. */
  getMaxAllowedBetStake: { Double?: number }
  getOpenBets: { Bets?: { bet?: PlacedBet[] } }
  getClosedBets: { Bets?: { bet?: PlacedBet[] } }
  /** The code of the saved slip. */
  saveBetslip: { Result?: { id?: string } }
  getBonusEntitlements: { TotalResult?: Entitlements }
  saveAccountEntitlement: { TotalResult?: Entitlements }
  voidAccountEntitlement: { TotalResult?: Entitlements }
  getBonusDetails: { Bonus?: BonusRecord }
}

class SportsbookApi extends ApiBase {
  override get url(): string {
    return domainStore.endpoints.api
  }

  override get targets(): Targets {
    return targets
  }
}

/** The classic API: one operation for each row above, with its values by position. */
export const sportsbookApi = new SportsbookApi() as SportsbookApi & Operations<typeof targets, Replies>
