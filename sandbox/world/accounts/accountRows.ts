/*
 * Holds the demo customers as plain data, one row for each situation that a client may have to
 * handle, such as a refused login or a missing document. Accounts passes the rows in order to
 * buildAccount, together with one shared hash of the demo password, and keeps the resulting
 * accounts. A row states only what sets its customer apart, and rows with much in common share the
 * constants defined ahead of the list. The position of a row decides its account id, so a row
 * inserted in the middle renumbers all that follow.
 */
import type { Account, Details, RegistrationState } from './Account'
import type { EntitlementRow } from './bonuses'

/** The password of every demo account. */
export const demoPassword = 'Sandbox123'

/**
 * What buildAccount needs to know about one customer. The demo list is one source; Accounts.create
 * also makes such a row for a new registration, with an empty description, blank details and no
 * money. Nearly everything is optional, so a demo row can be as short as a username and a
 * description.
 */
export interface AccountRow {
  /**
   * Must be lower case and unique: Accounts.find lower-cases the name it is given, compares it
   * with this value as it stands and returns the first match.
   */
  username: string
  /** Description on the control page, to help pick an account. */
  shows: string
  /**
   * Only the fields that differ. The nomail row, for instance, sets nothing but
   * emailConfirmationStatus.
   */
  registration?: Partial<RegistrationState>
  /**
   * Partial at the top level only: a row that gives an address must give the whole address.
   */
  details?: Partial<Details>
  /**
   * The same code can be in a different state for different customers: DEPOSIT100 is ACTIVE in the
   * bonus row but still OPT_IN in richEntitlements.
   */
  entitlements?: readonly EntitlementRow[]
  /**
   * Pairs of limit name and value, with the value as a string even where it is a number. A name
   * may appear here and among the rising limits too: the limits row has DAILY_DEPOSIT_LIMIT at 50
   * here and at 100 there.
   */
  limits?: readonly (readonly [key: string, value: string])[]
  /** Pending limit increases. */
  risingLimits?: readonly (readonly [key: string, value: string])[]
  /**
   * Whether the time-out also blocks login is set apart from its length, by timeoutClosesLogin.
   * The timeout and timedout rows both have 7 days and differ only in that flag.
   */
  timeoutDays?: number
  /**
   * Set for alex, heavy and layouts; the empty row leaves it out and is described as having no
   * messages.
   */
  messages?: boolean
  /**
   * Account fields that a row may set directly, in the units of Account, so money is in whole
   * cents. A field has to be named in this list before a row can use it; the compiler rejects
   * others in a row's literal.
   */
  with?: Partial<
    Pick<
      Account,
      | 'status'
      | 'wallets'
      | 'withdrawable'
      | 'mustUpdateRegistration'
      | 'mustReviewDetails'
      | 'mustWatchVideo'
      | 'termsAccepted'
      | 'paymentTermsAccepted'
      | 'twoFactor'
      | 'strongAuthentication'
      | 'timeoutClosesLogin'
      | 'dailySessionUsed'
      | 'weeklyActivity'
      | 'oldPlatformPassword'
      | 'lifetimeLimitExceeded'
      | 'documents'
      | 'profile'
    >
  >
}

/**
 * The common start of the rows whose identity is not verified. They spread it first and then add
 * their own fields, because the later value wins: the steps row turns UNVERIFIED into NEW this
 * way, and scan and review replace the empty lastKycDecision.
 */
const unverified = { registrationStatus: 'UNVERIFIED', kycDecision: '', lastKycDecision: '', madeFirstDeposit: false }

/**
 * Covers the three states that the demo rows use: active, open for opt-in and completed. The
 * second number of wagering appears to be the share done, as it is 1 for the completed OLD50 and
 * 0.5 in the bonus row, which is described as half done.
 */
const richEntitlements: readonly EntitlementRow[] = [
  { code: 'FREE15', state: 'ACTIVE', type: 'ACTIVE', amount: 15 },
  { code: 'PRO5', state: 'ACTIVE', type: 'ACTIVE', amount: 5 },
  { code: 'BOOST20', state: 'ACTIVE', type: 'ACTIVE', amount: 0 },
  { code: 'INSURE1', state: 'ACTIVE', type: 'ACTIVE', amount: 0 },
  { code: 'RESCUE', state: 'ACTIVE', type: 'ACTIVE', amount: 0 },
  { code: 'FULLINSURE', state: 'ACTIVE', type: 'ACTIVE', amount: 0 },
  { code: 'FREE10', state: 'OPT_IN', type: 'AVAILABLE', amount: 10 },
  { code: 'SPIN25', state: 'OPT_IN', type: 'AVAILABLE', amount: 0 },
  { code: 'BOOST10', state: 'OPT_IN', type: 'AVAILABLE', amount: 0 },
  { code: 'DEPOSIT100', state: 'OPT_IN', type: 'AVAILABLE', amount: 100 },
  { code: 'CASINO50', state: 'OPT_IN', type: 'AVAILABLE', amount: 200 },
  { code: 'USED5', state: 'COMPLETED', type: 'HISTORIC', amount: 5 },
  { code: 'OLD50', state: 'COMPLETED', type: 'HISTORIC', amount: 50, wagering: [250, 1] },
]

/**
 * In cents: balanceOf reports CASH as 1250 dollars. It lists only the fund types present in the
 * wallets, so the five that are left out here do not show up as zero balances.
 */
const richWallets = { CASH: 125_000, BONUS: 2_500, FREEBET: 2_000, REWARD: 500 }
/**
 * Withdrawable is set by hand and not derived from the wallets: here it is 1000 of the 1250
 * dollars in cash. The layouts row spreads this object to add a profile, which leaves the one that
 * alex and heavy use unchanged.
 */
const rich = { wallets: richWallets, withdrawable: 100_000 }

/** Ids count up from 1001 in this order. */
export const accountRows: readonly AccountRow[] = [
  {
    username: 'alex',
    shows: 'the ordinary customer, with bonuses, bets and history',
    entitlements: richEntitlements,
    messages: true,
    with: rich,
  },
  {
    username: 'bonus',
    shows: 'active deposit bonus, wagering half done',
    entitlements: [{ code: 'DEPOSIT100', state: 'ACTIVE', type: 'ACTIVE', amount: 100, wagering: [1000, 0.5] }],
    with: { wallets: { CASH: 10_000, BONUS_DEPOSIT: 10_000 }, withdrawable: 10_000 },
  },
  { username: 'empty', shows: 'no money, bets, history or messages', with: { wallets: { CASH: 0 }, withdrawable: 0 } },
  { username: 'heavy', shows: 'thousands of bets and transactions', messages: true, with: rich },
  {
    username: 'rookie',
    shows: 'no first deposit, payment terms open, welcome bonus opted in',
    registration: { madeFirstDeposit: false, registrationOfferCode: 'WELCOME50' },
    entitlements: [{ code: 'WELCOME50', state: 'OPT_IN', type: 'ACTIVE', amount: 0 }],
    with: { wallets: { CASH: 0 }, withdrawable: 0, paymentTermsAccepted: false },
  },
  {
    username: 'unverified',
    shows: 'identity not verified; a questionnaire does it',
    registration: unverified,
    details: { ssnLast4Digits: '3333' },
  },
  {
    username: 'scan',
    shows: 'identity check to be continued outside; profile "strict"',
    registration: { ...unverified, lastKycDecision: 'CONTINUE_EXTERNALLY' },
    with: { profile: 'strict' },
  },
  {
    username: 'review',
    shows: 'identity under manual review',
    registration: { ...unverified, lastKycDecision: 'MANUAL_REVIEW' },
  },
  {
    username: 'steps',
    shows: 'registration left after step 2; profile "quick-registration"',
    registration: { ...unverified, registrationStatus: 'NEW', registrationStep: '2' },
    with: { profile: 'quick-registration' },
  },
  {
    username: 'docv',
    shows: 'documents to be scanned; profile "quick-registration"',
    registration: { ...unverified, registrationStep: 'DOCV', documentVerifyUrl: '/docv/docv' },
    details: { ssnLast4Digits: '5555' },
    with: { profile: 'quick-registration' },
  },
  { username: 'nomail', shows: 'e-mail not confirmed', registration: { emailConfirmationStatus: 'EMAIL_SENT' } },
  { username: 'update', shows: 'registration details must be updated', with: { mustUpdateRegistration: true } },
  { username: 'details', shows: 'is asked to review the account details', with: { mustReviewDetails: true } },
  {
    username: 'twofa',
    shows: 'needs a one-time code, registered with the code service',
    with: { twoFactor: { enabled: true, registered: true } },
  },
  {
    username: 'twofanew',
    shows: 'needs a one-time code, not yet registered',
    with: { twoFactor: { enabled: true, registered: false } },
  },
  {
    username: 'strong',
    shows: 'two security questions at login, both answered "blue"',
    with: { strongAuthentication: true },
  },
  { username: 'terms', shows: 'terms not accepted', with: { termsAccepted: false } },
  { username: 'timeout', shows: 'logs in, but a time-out runs for 7 more days', timeoutDays: 7 },
  {
    username: 'timedout',
    shows: 'refused at login: time-out',
    timeoutDays: 7,
    with: { timeoutClosesLogin: true },
  },
  { username: 'excluded', shows: 'refused at login: self-exclusion', with: { status: 'EXCLUDED' } },
  { username: 'suspended', shows: 'refused at login: suspended', with: { status: 'SUSPENDED' } },
  {
    username: 'migrated',
    shows: 'refused at login: password from the old platform',
    with: { oldPlatformPassword: true },
  },
  { username: 'daily', shows: 'refused at login: daily session limit', with: { dailySessionUsed: true } },
  { username: 'weekly', shows: 'refused at login: weekly activity limit', with: { weeklyActivity: '20 hours' } },
  { username: 'lifetime', shows: 'lifetime deposit limit reached', with: { lifetimeLimitExceeded: true } },
  { username: 'video', shows: 'must watch the safer-gambling video', with: { mustWatchVideo: true } },
  { username: 'papers', shows: 'bets refused: no valid document', with: { documents: 'MISSING' } },
  { username: 'papersold', shows: 'bets refused: document expired', with: { documents: 'EXPIRED' } },
  { username: 'paperswait', shows: 'bets refused: document pending', with: { documents: 'PENDING' } },
  {
    username: 'limits',
    shows: 'every self limit set low, two waiting to rise',
    limits: [
      ['MAX_STAKE_AMOUNT', '20'],
      ['MAX_STAKE_LIMIT_TIMEFRAME_DAYS', '1'],
      ['DAILY_DEPOSIT_LIMIT', '50'],
      ['WEEKLY_DEPOSIT_LIMIT', '100'],
      ['MONTHLY_DEPOSIT', '200'],
      ['TRANSACTION_DEPOSIT_LIMIT', '25'],
      ['DAILY_SESSION_LIMIT_MINUTES', '240'],
      ['DAILY_STAKE_LIMIT', '40'],
      ['WEEKLY_STAKE_LIMIT', '80'],
      ['MONTHLY_STAKE_LIMIT', '160'],
      ['DAILY_LOSS_LIMIT', '30'],
      ['WEEKLY_LOSS_LIMIT', '60'],
      ['MONTHLY_LOSS_LIMIT', '120'],
      ['DAILY_DEPOSIT_COUNT_LIMIT', '1'],
      ['WEEKLY_DEPOSIT_COUNT_LIMIT', '3'],
      ['MONTHLY_DEPOSIT_COUNT_LIMIT', '6'],
      ['DAILY_BET_COUNT_LIMIT', '2'],
      ['WEEKLY_BET_COUNT_LIMIT', '6'],
      ['MONTHLY_BET_COUNT_LIMIT', '20'],
      ['TRANSACTION_CASINO_BET_AMOUNT_LIMIT', '5'],
      ['TRANSACTION_LIVE_CASINO_BET_AMOUNT_LIMIT', '5'],
      ['TRANSACTION_SPORT_BET_AMOUNT_LIMIT', '10'],
      ['RGS_REALITY_CHECK_MINUTES', '15'],
    ],
    risingLimits: [
      ['DAILY_DEPOSIT_LIMIT', '100'],
      ['WEEKLY_DEPOSIT_LIMIT', '300'],
    ],
  },
  {
    username: 'layouts',
    shows: 'like alex, with profile "layout-v2"',
    entitlements: richEntitlements,
    messages: true,
    with: { ...rich, profile: 'layout-v2' },
  },
  { username: 'sam', shows: 'a customer whom the social feeds show' },
  { username: 'jo', shows: 'a customer whom the social feeds show' },
]
