import { either, listOf, optional, recordOf, trusted, type Checked, is } from '@/core/wire/checks'
import { isAccountBalance, isKeepAlive, isLoginRecord, progress, type KeepAlive } from '@/core/wire/wireSession'
import { isStatusReply, isWrappedStatus, type ReplyChecks } from './common'

const isLogin = recordOf({ Login: isLoginRecord })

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
