import { either, listOf, optional, recordOf, trusted, type Checked, is } from '@/core/wire/checks'
import { isStatusReply, isWrappedStatus, type ReplyChecks } from './common'

const isWallet = recordOf({
  /** CASH, BONUS, GAMES_BONUS and the like. */
  fundType: is.code,
  balance: is.money,
  creditLimit: optional(is.money),
})

export type Wallet = Checked<typeof isWallet>

const isAccountBalance = recordOf({
  wallets: listOf(isWallet),
  currency: is.currency,
  activeFundsType: optional(is.text),
  /** May be withdrawn. */
  withdrawal: is.money,
  /** Stakes and pending withdrawals. */
  reserve: optional(is.money),
  /** Cash. */
  amount: is.money,
})

export type AccountBalance = Checked<typeof isAccountBalance>

/** Members of a registration's status that a login may tell too. */
const progress = {
  /** "1" to "6", "DOCV", "FINISHED". */
  registrationStep: optional(is.text),
  documentVerifyUrl: optional(is.text),
  registrationOfferCode: optional(is.text),
  ...trusted<{ kycDecision?: string; lastKycDecision?: string; madeFirstDeposit?: boolean }>(),
}

const isLoginRecord = recordOf({
  ...progress,
  accountId: is.id,
  accountBalance: isAccountBalance,
  name: optional(is.text),
  username: is.text,
  minStake: is.money,
  sessionToken: is.code,
  hlxGeoToken: optional(is.text),
  loginTime: optional(is.time),
  lastLoginTime: optional(is.time),
  registrationStatus: is.text,
  emailConfirmationStatus: is.text,
  /** An active time-out comes first: name "timeout", value its end. */
  selfLimits: listOf(recordOf({ name: is.text, value: either(is.text, is.number) })),
  ...trusted<{
    email: string
    countryCode: string
    /** False opens the terms modal. */
    termsAndConditions: boolean
    termsAndConditionsForPayments?: boolean
    twoFactorAuthEnabled: boolean
    strongAuthenticationEnabled: boolean
    depositLifetimeLimitExceeded: boolean
    triggerPopUpForAccountDetailsUpdate: boolean
    rgVideo?: boolean
    registrationDetailsUpdateRequired?: boolean
  }>(),
})

export type LoginRecord = Checked<typeof isLoginRecord>

const isLogin = recordOf({ Login: isLoginRecord })

const isKeepAlive = recordOf({
  sessionToken: optional(is.text),
  hlxGeoToken: optional(is.text),
  /** Since the login. */
  sessionTimeMillis: optional(is.number),
  ...trusted<{ forceGeoCheck?: boolean }>(),
})

export type KeepAlive = Checked<typeof isKeepAlive>

const isRegistrationStatus = recordOf({
  ...progress,
  registrationStatus: is.code,
  emailConfirmationStatus: optional(is.text),
  ...trusted<{
    /** Consents by name. */
    customerConditions?: Record<string, boolean>
  }>(),
})

export type RegistrationStatus = Checked<typeof isRegistrationStatus>

const isDisplayPreferences = recordOf({
  language: optional(is.text),
  oddsFormat: optional(is.text),
  timezone: optional(is.text),
  showBalance: optional(is.flag),
  acceptAllOddsChange: optional(is.flag),
})

export type DisplayPreferences = Checked<typeof isDisplayPreferences>

const isPreferences = recordOf({ displayPreferences: isDisplayPreferences })

const isSecurityCheck = recordOf({
  /** "SUCCESS", else a refusal with `message`. */
  code: is.code,
  message: optional(is.text),
  securityQuestion: optional(is.text),
  additionalSecurityQuestions: optional(listOf(is.text)),
  ...trusted<{ additionalSecurity?: boolean }>(),
})

export const isAccountMessage = recordOf({
  id: is.id,
  /** Inbox messages only. */
  subject: optional(is.text),
  message: is.text,
  timeStamp: (value): value is number => is.time(Number(value)),
  ...trusted<{ read: boolean }>(),
})

export type AccountMessage = Checked<typeof isAccountMessage>

export const sessionReplies = {
  logout: is.anything,
  checkSecurity: isSecurityCheck,
  forgotPassword: isSecurityCheck,
  checkTwoFaStatus: is.flag,
  enableAccountTwoFa: isStatusReply,
  requestTwoFactorSms: isStatusReply,
  requestTwoFactorCall: isStatusReply,
  getGeocomplyLicence: either(is.text, recordOf({ license: is.text })),
  getGeocomplyCheck: recordOf({ nextLocationTime: optional(is.text), reason: optional(is.text) }),
  registerDevice: isStatusReply,
  getRegistrationStatus: isRegistrationStatus,
  getAccountPreferences: isPreferences,
  setAccountPreferences: isPreferences,
  getTermsAndConditions: recordOf({ text: is.text }),
  acceptLifetimeDepositLimit: isStatusReply,
  getSportRadar: recordOf({ jwt: is.text }),
  chatLoad: recordOf({ chatMessageHistory: optional(listOf(isAccountMessage)), unreadMessagesCount: is.number }),
} satisfies ReplyChecks

export const sessionClassicReplies = {
  login: isLogin,
  singleSignOnLogin: isLogin,
  logout: is.anything,
  /** Comes wrapped or bare. */
  keepAlive: (reply: unknown): reply is KeepAlive & { KeepAliveResponse?: KeepAlive } =>
    is.record(reply) && isKeepAlive(reply.KeepAliveResponse ?? reply),
  getBalance: recordOf({ AccountBalance: isAccountBalance }),
  updateActiveWallet: recordOf({ AccountBalance: isAccountBalance }),
  getRegistrationStatus: recordOf({ Result: isRegistrationStatus }),
  getTermsAndConditions: recordOf({ TermsAndConditions: recordOf({ text: is.text }) }),
  acceptTermsAndConditions: isWrappedStatus,
} satisfies ReplyChecks
