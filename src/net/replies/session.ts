import { anything, either, listOf, mapOf, optional, withDefault, read, recordOf, type Read } from '@/core/wire/readers'
import { readAccountBalance, readKeepAlive, readLoginRecord, progress } from '@/core/wire/wireSession'
import { readStatusReply, readWrappedStatus, unwrapped, type ReplyReaders } from './common'

const readLogin = recordOf({ Login: readLoginRecord })

const readRegistrationStatus = recordOf({
  ...progress,
  registrationStatus: read.code,
  emailConfirmationStatus: optional(read.text),
  /** Consents by name. */
  customerConditions: mapOf(read.flag),
})

export type RegistrationStatus = Read<typeof readRegistrationStatus>

const readDisplayPreferences = recordOf({
  language: optional(read.text),
  oddsFormat: optional(read.text),
  timezone: optional(read.text),
  showBalance: optional(read.flag),
  acceptAllOddsChange: optional(read.flag),
})

export type DisplayPreferences = Read<typeof readDisplayPreferences>

const readPreferences = recordOf({ displayPreferences: readDisplayPreferences })

const readSecurityCheck = recordOf({
  /** "SUCCESS", else a refusal with `message`. */
  code: read.code,
  message: optional(read.text),
  securityQuestion: optional(read.text),
  additionalSecurityQuestions: optional(listOf(read.text)),
  additionalSecurity: optional(read.flag),
})

export const readAccountMessage = recordOf({
  id: read.id,
  /** Inbox messages only. */
  subject: optional(read.text),
  message: read.text,
  timeStamp: read.time,
  read: withDefault(read.flag, false),
})

export type AccountMessage = Read<typeof readAccountMessage>

export const sessionReplies = {
  logout: anything,
  checkSecurity: readSecurityCheck,
  forgotPassword: readSecurityCheck,
  checkTwoFaStatus: read.flag,
  enableAccountTwoFa: readStatusReply,
  requestTwoFactorSms: readStatusReply,
  requestTwoFactorCall: readStatusReply,
  getGeocomplyLicence: either(read.text, recordOf({ license: read.text })),
  getGeocomplyCheck: recordOf({ nextLocationTime: optional(read.text), reason: optional(read.text) }),
  registerDevice: readStatusReply,
  getRegistrationStatus: readRegistrationStatus,
  getAccountPreferences: readPreferences,
  setAccountPreferences: readPreferences,
  getTermsAndConditions: recordOf({ text: read.text }),
  acceptLifetimeDepositLimit: readStatusReply,
  getSportRadar: recordOf({ jwt: read.text }),
  chatLoad: recordOf({ chatMessageHistory: optional(listOf(readAccountMessage)), unreadMessagesCount: read.number }),
} satisfies ReplyReaders

export const sessionClassicReplies = {
  login: readLogin,
  singleSignOnLogin: readLogin,
  logout: anything,
  /** Comes wrapped or bare. */
  keepAlive: unwrapped('KeepAliveResponse', readKeepAlive),
  getBalance: recordOf({ AccountBalance: readAccountBalance }),
  updateActiveWallet: recordOf({ AccountBalance: readAccountBalance }),
  getRegistrationStatus: recordOf({ Result: readRegistrationStatus }),
  getTermsAndConditions: recordOf({ TermsAndConditions: recordOf({ text: read.text }) }),
  acceptTermsAndConditions: readWrappedStatus,
} satisfies ReplyReaders
