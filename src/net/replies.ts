import type { LocaleChoice } from '@/i18n/localeStore'

// What callers read of the operator's replies. The first level of a reply may be missing whole (a refusal, a proxy's
// page), so it is optional throughout; what lies below it is as agreed with the operator. Times are epoch milliseconds
// unless a comment says otherwise.

/** A service refuses in a reply that resolves. Classic requests reject instead: see `refusalOf`. */
export interface ServiceRefusal {
  errType?: string
  details?: string
}

/** "SUCCESS" when it was done. */
export interface StatusReply extends ServiceRefusal {
  status?: string
}

export interface Money {
  currency: string
  amount: number
}

// Session and account

export interface Wallet {
  /** CASH, BONUS, GAMES_BONUS and the like. */
  fundType: string
  balance: number
  creditLimit: number
}

export interface AccountBalance {
  wallets: Wallet[]
  currency: string
  activeFundsType: string
  /** May be withdrawn. */
  withdrawal: number
  /** Stakes and pending withdrawals. */
  reserve: number
  /** Cash. */
  amount: number
}

export interface LoginRecord {
  accountId: number
  accountBalance: AccountBalance
  name: string
  username: string
  email: string
  countryCode: string
  minStake: number
  sessionToken: string
  hlxGeoToken: string
  loginTime: number
  lastLoginTime: number
  registrationStatus: string
  emailConfirmationStatus: string
  /** A running time-out stands first: name "timeout", value its end. */
  selfLimits: { name: string; value: string | number }[]
  /** False opens the terms window. */
  termsAndConditions: boolean
  termsAndConditionsForPayments?: boolean
  twoFactorAuthEnabled: boolean
  strongAuthenticationEnabled: boolean
  depositLifetimeLimitExceeded: boolean
  triggerPopUpForAccountDetailsUpdate: boolean
  rgVideo?: boolean
}

export interface KeepAlive {
  sessionToken?: string
  hlxGeoToken?: string
  forceGeoCheck?: boolean
  /** Since the login. */
  sessionTimeMillis?: number
}

export interface RegistrationStatus {
  registrationStatus?: string
  /** "1" to "6", "DOCV", "FINISHED". */
  registrationStep?: string
  kycDecision?: string
  lastKycDecision?: string
  documentVerifyUrl?: string
  registrationOfferCode?: string
  emailConfirmationStatus?: string
  madeFirstDeposit?: boolean
  /** Consents by name. */
  customerConditions?: Record<string, boolean>
}

export interface DisplayPreferences {
  language?: string
  oddsFormat?: string
  timezone?: string
  showBalance?: boolean
  acceptAllOddsChange?: boolean
}

export interface SecurityCheck {
  /** "SUCCESS", else a refusal with `message`. */
  code?: string
  message?: string
  additionalSecurity?: boolean
  securityQuestion?: string
  additionalSecurityQuestions?: string[]
}

export interface AccountMessage {
  id: number
  /** Of inbox messages only. */
  subject?: string
  message: string
  read: boolean
  timeStamp: number
}

export interface TransactionRow {
  id: number
  type: string
  linkRef: string
  linkedTransactionId?: string
  transactionId: string
  reference: string
  /** 0: none. */
  betId: number
  amount: number
  balance: number
  balanceInfo: { withdrawal: number; reserve: number }
  description: string
  /** JSON text. */
  additionalInfo: string
  fundsType: string
  fundType: string
  processed: boolean
  rgsId?: string
  extPlayId?: string
  gameId?: string
  resultType?: string
  transactionTime: number
  date: number
}

export interface GamingSession {
  sessionId: string
  startTime: number
  endTime: number
  openingBalance: number
  closingBalance: number
  deposited: number
  withdrawn: number
  wagered: number
  won: number
}

interface StatementBets {
  numberOfBets: number
  numberOfBetsWon: number
  amountPlayed: number
  amountWon: number
}

export interface WinLossStatement extends ServiceRefusal {
  firstName?: string
  lastName?: string
  userName?: string
  email?: string
  startDate?: string
  endDate?: string
  startingPeriodBalance?: number
  endingPeriodBalance?: number
  amountDeposited?: number
  amountWithdrawn?: number
  sportsbookBets?: StatementBets
  casinoBets?: StatementBets
  totalBets?: StatementBets
}

/** Rows of an older platform; their members depend on the kind that was asked for. */
export interface PastRows {
  count?: number
  properties?: ({ id: number | string } & Record<string, unknown>)[]
}

// Segment settings

export interface LatestApp {
  appVersion?: string
  isMandatory?: boolean
  patchVersion?: string
}

/** Required flags by field, and the few values that the registration reads by name. */
export type RegistrationSettings = Record<string, unknown> & {
  minAge?: number
  /** Codes joined by ", ". */
  defaultRegistrationBonusCode?: string
}

export interface SegmentSettings {
  segmentCode?: string
  productVisibility?: Record<string, boolean>
  customSegmentSettings?: { lifetimeDepositLimit?: number }
  depositRestrictions?: {
    minimumEmailConfirmationStatusForDeposit?: string
    minimumRegistrationStatusForDeposit?: string
  }
  withdrawalRestrictions?: {
    minimumEmailConfirmationStatusForWithdrawal?: string
    minimumRegistrationStatusForWithdrawal?: string
  }
  selfExclusionSettings?: { securityQuestionsDuringSelfExcluding?: boolean }
  mobileAppSettings?: { androidLatestApp?: LatestApp; iosLatestApp?: LatestApp }
  registrationSettings?: RegistrationSettings
  /** By field: shown or not, its phase and place. */
  displaySettings?: Record<string, unknown>
  /** Dotted feature paths and their values as texts. */
  clientSettings?: { name: string; value: string }[]
}

export interface SegmentRecord {
  cmsCode?: string
  forLayoutSegmentCode?: string
  regionCode?: string
  channelCode?: string
  channelId?: number
  brandCode?: string
  s3Region?: string
  s3Bucket?: string
  s3SocialBucket?: string
  locales?: LocaleChoice[]
  settings?: SegmentSettings
}

export interface MenuLink {
  /** LEFT_NAV, FOOTER, FOOTER_2, FOOTER_GROUPED. */
  category: string
  /** "Name:order". */
  subcategory: string
  route: {
    order: number
    type: string
    segment: string
    urls: { url: string }[]
    titles: { locale: string; text: string }[]
  }
}

// Registration and identity

export interface FieldError {
  name: string
  errorType?: string
  errorMessage?: string
  code?: string
  value?: string
}

export interface RegistrationOutcome extends StatusReply {
  errorFields?: FieldError[]
  warningFields?: { errorType: string }[]
  extraFields?: { name: string; value: string }[]
}

export interface RegistrationValidation {
  valid: boolean
  errorFields: FieldError[]
  suggestions: { fieldName: string; suggestedValue: string }[]
}

export interface ExternalValidation extends ServiceRefusal {
  valid?: boolean
  errorFields?: FieldError[]
  extraFields?: { name: string; value: string }[]
}

/** What the account's owner gave at registration. Names and kinds are the form's. */
export type RegistrationRecord = Record<string, unknown> & {
  username?: string
  contactDetails?: {
    email1?: string
    /** E.164. */
    phone1?: string
    phone2?: string
    address?: Partial<Record<'line1' | 'line2' | 'city' | 'state' | 'postcode' | 'countryCode2', string>>
  }
  kycInfo?: Record<string, string | undefined>
}

export interface WelcomeOffer {
  id: number
  bonusCode: string
  applicationType: string
}

export interface FoundAddress {
  Id: string
  /** "Address", or "Container" of further ones. */
  Type: string
  Text: string
  Description?: string
}

export type AddressDetails = Partial<
  Record<
    | 'Line1'
    | 'Line2'
    | 'City'
    | 'Province'
    | 'PostalCode'
    | 'CountryIso2'
    | 'BuildingName'
    | 'BuildingNumber'
    | 'Street'
    | 'SubBuilding',
    string
  >
>

export interface PlaceDetails {
  formatted_address: string
  address_components: { types: string[]; short_name: string }[]
}

// Bets

export interface PlacedBet {
  id: number
  betSlipId: number
  type: string
  /** ACCEPTED, PENDING, SETTLED. */
  betStatus: string
  /** OPEN, WIN, LOSE, CASHED, VOID, CANCELLED, CLOSED, NOT_SET. */
  displayStatus: string
  betTime: number
  winType: string
  numLegs: number
  stake: { amount: number }
  /** Still at risk. */
  capturedStake: { amount: number }
  bonusStake?: { amount: number }
  bonusFundsStake?: { amount: number }
  freeBet: boolean
  liveBet: boolean
  buildABet: boolean
  totalPrice: number
  teaserPrice?: number
  oddsBoostBonus?: boolean
  oddsBoostBonusPcnt?: number
  potentialOddsBoostBonusWinnings?: number
  losingMultiplesBonus?: boolean
  losingMultiplesType?: string
  losingMultiplesCut?: number
  potentialPayout?: number
  potentialTotalPayout?: number
  potentialBonusWinnings?: number
  autocashout?: { stopLoss?: number; stopWin?: number }
  payout?: number
  winnings?: number
  totalPayout?: number
  bonusWinnings?: number
  parts: { betPart: PlacedLeg[] }
}

export interface PlacedLeg {
  id: number
  partNo: number
  selectionId: number
  selection: { id: number; name: string }
  /** ":ACCA:" in `code` marks a pre-built same-game parlay. */
  market: { id: number; name: string; code: string }
  event: { id: number; name: string }
  eventTime: number
  eventIsInplay: boolean
  competition: { id: number; name: string }
  competitionParent: { name: string }
  sport: { id: number; name: string; code: string }
  odds: { decimal?: number; fractional?: string; moneyline?: string; priceType?: string }
  oddsType: string
  stake: number
  winType: string
  placeTerms?: { placedFraction: number; numPlaces: number }
  teaserAdjust?: number
  resultType: string
  settlementTime?: number
}

export interface PlacementResult {
  status: 'ACCEPTED' | 'REJECTED'
  rejectionReason?: string
  limitedStake?: number
  betType: string
  betNo: number
  betId?: number
  totalStake: number
  totalPrice: number
  potentialPayout: number
  potentialTotalPayout: number
  potentialBonusWinnings?: number
  betPartPlacementResult: {
    partNo: number
    selectionId: number
    /** OK, NEW_ODDS, SUSPENDED. */
    status: string
    odds: { decimal: number }
    selectionName: string
    marketName: string
    eventName: string
    competition: string
    eventTime: number
    winType?: string
  }[]
  /** Of rejected bets too. */
  bet: Partial<PlacedBet> & { referredBetId?: number }
}

export interface Placement {
  betSlipId?: number
  /** In the order of the request; each bet is decided by itself. */
  betPlacementResult?: PlacementResult[]
  /** Whenever a bet was accepted. */
  newBalance?: Money
  geolocationFailureDetails?: string
}

export interface CashoutOffer {
  betId: number
  betNo?: number
  /** "OK" or "SUSPENDED". */
  status: string
  cashoutValue: number
}

export interface CashoutOutcome extends StatusReply {
  betId?: number
  balance?: number
  cashedOutAmount?: number
  rejectionCode?: string
  calculatedOfferAmount?: number
}

export interface TeaserSport {
  sportCode: string
  teaserPrices: {
    /** `price` is American. */
    properties: { teaserTeams: { team: number; teaserPoints: { point: number; price: number }[] }[] }
  }
}

// Bonuses

/** Bounds what a bonus may be used for. */
export interface BonusRule {
  betTypes?: string[]
  prematch?: boolean
  inplay?: boolean
  minLegs?: number
  minOdds?: number
  maxOdds?: number
  minStakes?: Money[]
  maxStakes?: Money[]
  paths?: string[]
}

interface BonusDays {
  daysToActivate?: number
  daysToFulfill?: number
}

/** Exactly one of its kinds is there. */
export interface BonusRecord extends BonusDays {
  id: number
  bonusCode: string
  name: string
  status: string
  /** SPORTSBOOK, CASINO, ALL. */
  applicationType: string
  registrationBonus?: boolean
  promotionId?: number | string
  expires?: number
  availableFrom?: number
  bonusDescriptions?: { locale: string; conditionsUrl?: string; text?: string }[]
  freebet?: BonusRule & BonusDays & { bonusStakes: Money[]; pathNames?: string[]; releaseRestricted?: boolean }
  depositBonus?: BonusDays & {
    bonusFactor?: number
    wageringFactor?: { factor: number; depositAndBonus: boolean }
    minDeposits?: Money[]
    maxDeposits?: Money[]
    includedGameIds?: string[]
    excludedGameIds?: string[]
    gateways?: string[]
    paymentMethods?: string[]
  }
  genericBonusEntitlement?: { entitlementType: string; minStakes?: Money[]; paths?: string[] }
  oddsBoost?: BonusRule & { boostPercentage: number }
  freeSpin?: { numSpins: number; freeSpinStakes?: Money[]; gameNames?: string[] }
  losingMultipleInsurance?: BonusRule & {
    losingMultipleInsuranceCutLegs: { losingMultipleInsuranceType: string; fullInsurance: boolean; cutLegs: number }
  }
}

export interface Entitlement {
  accountBonusId: number
  /** OPT_IN, ACTIVE, COMPLETED, EXPIRED. */
  accountBonusState: string
  entitlementType: string
  optInTime?: number
  expiryOverride?: number
  initialAmount?: number
  freebetStakeOverride?: number
  freebetStakeCurrency?: string
  initialQualifyingStake?: number
  qualifyingStake?: number
  qualifyingStakeMetPercentage?: number
  bonus: BonusRecord
}

export interface Entitlements {
  availableEntitlements: Entitlement[]
  activeEntitlements: Entitlement[]
  historicEntitlements: Entitlement[]
}

export interface SpinWheel {
  spinWheelTemplateId: number
  wheelCost: number
  rewards: {
    bonusCampaignId: number
    name: string
    rewardType: string
    rewardValue: number
    sliceCount: number
  }[]
}

// Safer gambling

export interface SelfLimitField {
  key: string
  value: string
  effectiveFrom?: number
  lastModified?: number
  /** ["TEL"]: the customer confirms by telephone. */
  confirmations?: string[]
}

export interface SelfLimits {
  fields: SelfLimitField[]
  /** Changes that wait for their day. */
  effectiveFromSelfLimits?: { fields: SelfLimitField[] }[]
}

export interface SelfLimitChange {
  date: number
  message: string
  /** JSON texts of `{ limitType, oldValue, newValue, effectiveFrom? }`. */
  selfLimits: string[]
}

// Payments

export interface DepositLimit {
  paymentMethod: string
  gateway: string
  isAllowed: boolean
  minLimit: number
  maxLimit: number
  currencyCode: string
}

export interface WithdrawalLimit {
  id: number | string
  brand?: string
  paymentMethodCode: string
  gateway: string
  currencyCode: string
  isAllowed: boolean
  minLimit: number
  maxLimit: number
}

/** How a payment goes on outside the app: an address, or a form posted to it. */
export interface PaymentForm extends ServiceRefusal {
  /** "NO_FORWARD": it is done already. */
  url?: string
  amount?: number
  formFields?: string
  formFieldsPrefill?: string
  merchantId?: string
  requestKey?: string
  digest?: string
}

export interface WithdrawalOutcome extends PaymentForm {
  /** "SUCCESS" or "ERROR". */
  status?: string
  transReference?: string
  /** Spelt so by the operator. */
  reqiredThirdPartyValidation?: boolean
  error?: string
  errorDescription?: string
  value?: string
  placeholders?: { value: string }[]
}

export interface CompletedDeposit {
  amount: number
  currency: string
  paymentMethod: string
  linkedTransRef: string
  /** JSON text; its `RequestParams` is the JSON text of the deposit's extra fields. */
  responseJson?: string
}

export interface SavedPaymentMethod {
  id: number | string
  type: string
  gateway: string
  displayName: string
  defaultForDeposits: boolean
  hidden: boolean
  blocked: boolean
  deleted: boolean
  totalDeposits: number
  totalWithdrawals: number
  netDeposit: number
}

export interface FoundWithdrawal {
  transRef: string
  status: string
  paymentMethod: string
  gateway: string
  amount: number
  currency: string
}
