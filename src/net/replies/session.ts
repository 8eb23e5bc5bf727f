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
  trusted,
  type Checked,
} from '@/core/wire/checks'
import { isStatusReply, isWrappedStatus, type ReplyChecks } from './common'

const isWallet = recordOf({
  /** CASH, BONUS, GAMES_BONUS and the like. */
  fundType: isCode,
  balance: isMoney,
  creditLimit: optional(isMoney),
})

export type Wallet = Checked<typeof isWallet>

const isAccountBalance = recordOf({
  wallets: listOf(isWallet),
  currency: isCurrency,
  activeFundsType: optional(isText),
  /** May be withdrawn. */
  withdrawal: isMoney,
  /** Stakes and pending withdrawals. */
  reserve: optional(isMoney),
  /** Cash. */
  amount: isMoney,
})

export type AccountBalance = Checked<typeof isAccountBalance>

const isLoginRecord = recordOf({
  accountId: isId,
  accountBalance: isAccountBalance,
  name: optional(isText),
  username: isText,
  email: trusted<string>(),
  countryCode: trusted<string>(),
  minStake: isMoney,
  sessionToken: isCode,
  hlxGeoToken: optional(isText),
  loginTime: optional(isTime),
  lastLoginTime: optional(isTime),
  registrationStatus: isText,
  emailConfirmationStatus: isText,
  /** An active time-out comes first: name "timeout", value its end. */
  selfLimits: listOf(recordOf({ name: isText, value: either(isText, isNumber) })),
  /** False opens the terms modal. */
  termsAndConditions: trusted<boolean>(),
  termsAndConditionsForPayments: trusted<boolean | undefined>(),
  twoFactorAuthEnabled: trusted<boolean>(),
  strongAuthenticationEnabled: trusted<boolean>(),
  depositLifetimeLimitExceeded: trusted<boolean>(),
  triggerPopUpForAccountDetailsUpdate: trusted<boolean>(),
  rgVideo: trusted<boolean | undefined>(),
})

export type LoginRecord = Checked<typeof isLoginRecord>

const isLogin = recordOf({ Login: isLoginRecord })

const isKeepAlive = recordOf({
  sessionToken: optional(isText),
  hlxGeoToken: optional(isText),
  forceGeoCheck: trusted<boolean | undefined>(),
  /** Since the login. */
  sessionTimeMillis: optional(isNumber),
})

export type KeepAlive = Checked<typeof isKeepAlive>

const isRegistrationStatus = recordOf({
  registrationStatus: isCode,
  /** "1" to "6", "DOCV", "FINISHED". */
  registrationStep: optional(isText),
  kycDecision: trusted<string | undefined>(),
  lastKycDecision: trusted<string | undefined>(),
  documentVerifyUrl: optional(isText),
  registrationOfferCode: optional(isText),
  emailConfirmationStatus: optional(isText),
  madeFirstDeposit: trusted<boolean | undefined>(),
  /** Consents by name. */
  customerConditions: trusted<Record<string, boolean> | undefined>(),
})

export type RegistrationStatus = Checked<typeof isRegistrationStatus>

const isDisplayPreferences = recordOf({
  language: optional(isText),
  oddsFormat: optional(isText),
  timezone: optional(isText),
  showBalance: optional(isFlag),
  acceptAllOddsChange: optional(isFlag),
})

export type DisplayPreferences = Checked<typeof isDisplayPreferences>

const isPreferences = recordOf({ displayPreferences: isDisplayPreferences })

const isSecurityCheck = recordOf({
  /** "SUCCESS", else a refusal with `message`. */
  code: isCode,
  message: optional(isText),
  additionalSecurity: trusted<boolean | undefined>(),
  securityQuestion: optional(isText),
  additionalSecurityQuestions: optional(listOf(isText)),
})

export const isAccountMessage = recordOf({
  id: isId,
  /** Inbox messages only. */
  subject: optional(isText),
  message: isText,
  read: trusted<boolean>(),
  timeStamp: (value): value is number => isTime(Number(value)),
})

export type AccountMessage = Checked<typeof isAccountMessage>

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
