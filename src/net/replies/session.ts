import {
  either,
  isAnything,
  isCode,
  isCurrency,
  isFlag,
  isId,
  isMoney,
  isNumber,
  isRecord,
  isText,
  isTime,
  listOf,
  optional,
  recordOf,
} from '@/core/wire/checks'
import { isStatusReply, isWrappedStatus, type ReplyChecks } from './common'

export interface Wallet {
  /** CASH, BONUS, GAMES_BONUS and the like. */
  fundType: string
  balance: number
  creditLimit?: number
}

export interface AccountBalance {
  wallets: Wallet[]
  currency: string
  activeFundsType?: string
  /** May be withdrawn. */
  withdrawal: number
  /** Stakes and pending withdrawals. */
  reserve?: number
  /** Cash. */
  amount: number
}

export interface LoginRecord {
  accountId: number
  accountBalance: AccountBalance
  name?: string
  username: string
  email: string
  countryCode: string
  minStake: number
  sessionToken: string
  hlxGeoToken?: string
  loginTime?: number
  lastLoginTime?: number
  registrationStatus: string
  emailConfirmationStatus: string
  /** An active time-out comes first: name "timeout", value its end. */
  selfLimits: { name: string; value: string | number }[]
  /** False opens the terms modal. */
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
  registrationStatus: string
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

interface SecurityCheck {
  /** "SUCCESS", else a refusal with `message`. */
  code: string
  message?: string
  additionalSecurity?: boolean
  securityQuestion?: string
  additionalSecurityQuestions?: string[]
}

export interface AccountMessage {
  id: number
  /** Inbox messages only. */
  subject?: string
  message: string
  read: boolean
  timeStamp: number
}

const isAccountBalance = recordOf<AccountBalance>({
  wallets: listOf(recordOf<Wallet>({ fundType: isCode, balance: isMoney, creditLimit: optional(isMoney) })),
  currency: isCurrency,
  activeFundsType: optional(isText),
  withdrawal: isMoney,
  reserve: optional(isMoney),
  amount: isMoney,
})

const isLogin = recordOf({
  Login: recordOf<LoginRecord>({
    accountId: isId,
    accountBalance: isAccountBalance,
    name: optional(isText),
    username: isText,
    loginTime: optional(isTime),
    lastLoginTime: optional(isTime),
    minStake: isMoney,
    sessionToken: isCode,
    hlxGeoToken: optional(isText),
    registrationStatus: isText,
    emailConfirmationStatus: isText,
    selfLimits: listOf(recordOf({ name: isText, value: either(isText, isNumber) })),
  }),
})

const isKeepAlive = recordOf<KeepAlive>({
  sessionToken: optional(isText),
  hlxGeoToken: optional(isText),
  sessionTimeMillis: optional(isNumber),
})

const isRegistrationStatus = recordOf<RegistrationStatus>({
  registrationStatus: isCode,
  registrationStep: optional(isText),
  documentVerifyUrl: optional(isText),
  registrationOfferCode: optional(isText),
  emailConfirmationStatus: optional(isText),
})

const isPreferences = recordOf({
  displayPreferences: recordOf<DisplayPreferences>({
    language: optional(isText),
    oddsFormat: optional(isText),
    timezone: optional(isText),
    showBalance: optional(isFlag),
    acceptAllOddsChange: optional(isFlag),
  }),
})

const isSecurityCheck = recordOf<SecurityCheck>({
  code: isCode,
  message: optional(isText),
  securityQuestion: optional(isText),
  additionalSecurityQuestions: optional(listOf(isText)),
})

export const isAccountMessage = recordOf<AccountMessage>({
  id: isId,
  subject: optional(isText),
  message: isText,
  timeStamp: (value): value is number => isTime(Number(value)),
})

export const sessionReplies = {
  logout: isAnything,
  checkSecurity: isSecurityCheck,
  forgotPassword: isSecurityCheck,
  checkTwoFaStatus: isFlag,
  enableAccountTwoFa: isStatusReply,
  requestTwoFactorSms: isStatusReply,
  requestTwoFactorCall: isStatusReply,
  getGeocomplyLicence: either(isText, recordOf({ license: isText })),
  getGeocomplyCheck: recordOf({ nextLocationTime: optional(isText), reason: optional(isText) }),
  registerDevice: isStatusReply,
  getRegistrationStatus: isRegistrationStatus,
  getAccountPreferences: isPreferences,
  setAccountPreferences: isPreferences,
  getTermsAndConditions: recordOf({ text: isText }),
  acceptLifetimeDepositLimit: isStatusReply,
  getSportRadar: recordOf({ jwt: isText }),
  chatLoad: recordOf({ chatMessageHistory: optional(listOf(isAccountMessage)), unreadMessagesCount: isNumber }),
} satisfies ReplyChecks

export const sessionClassicReplies = {
  login: isLogin,
  singleSignOnLogin: isLogin,
  logout: isAnything,
  /** Comes wrapped or bare. */
  keepAlive: (reply: unknown): reply is KeepAlive & { KeepAliveResponse?: KeepAlive } =>
    isRecord(reply) && isKeepAlive(reply.KeepAliveResponse ?? reply),
  getBalance: recordOf({ AccountBalance: isAccountBalance }),
  updateActiveWallet: recordOf({ AccountBalance: isAccountBalance }),
  getRegistrationStatus: recordOf({ Result: isRegistrationStatus }),
  getTermsAndConditions: recordOf({ TermsAndConditions: recordOf({ text: isText }) }),
  acceptTermsAndConditions: isWrappedStatus,
} satisfies ReplyChecks
