import { listOf, optional, orEmpty, withDefault, read, recordOf, type Read } from './readers'
const readWallet = recordOf({
  /** CASH, BONUS, GAMES_BONUS and the like. */
  fundType: read.code,
  balance: withDefault(read.money, 0),
  creditLimit: optional(read.money),
})

export type Wallet = Read<typeof readWallet>

/** An update names only what has changed. */
export const readAccountBalance = recordOf({
  wallets: optional(listOf(readWallet)),
  currency: optional(read.currency),
  activeFundsType: optional(read.text),
  /** May be withdrawn. */
  withdrawal: optional(read.money),
  /** Stakes and pending withdrawals. */
  reserve: optional(read.money),
  /** Cash. */
  amount: optional(read.money),
})

export type AccountBalance = Read<typeof readAccountBalance>

/** Members of a registration's status that a login may tell too. */
export const progress = {
  /** "1" to "6", "DOCV", "FINISHED". */
  registrationStep: optional(read.text),
  documentVerifyUrl: optional(read.text),
  registrationOfferCode: optional(read.text),
  kycDecision: optional(read.text),
  lastKycDecision: optional(read.text),
  madeFirstDeposit: optional(read.flag),
}

export const readLoginRecord = recordOf({
  ...progress,
  accountId: read.id,
  accountBalance: orEmpty(readAccountBalance),
  name: optional(read.text),
  username: withDefault(read.text, ''),
  minStake: withDefault(read.money, 0),
  sessionToken: read.code,
  hlxGeoToken: optional(read.text),
  loginTime: optional(read.time),
  lastLoginTime: optional(read.time),
  registrationStatus: withDefault(read.text, ''),
  emailConfirmationStatus: withDefault(read.text, ''),
  /** An active time-out comes first: name "timeout", value its end. */
  selfLimits: listOf(recordOf({ name: read.text, value: read.text })),
  email: withDefault(read.text, ''),
  countryCode: withDefault(read.text, ''),
  /** False opens the terms modal. */
  termsAndConditions: optional(read.flag),
  termsAndConditionsForPayments: optional(read.flag),
  twoFactorAuthEnabled: optional(read.flag),
  strongAuthenticationEnabled: optional(read.flag),
  depositLifetimeLimitExceeded: optional(read.flag),
  triggerPopUpForAccountDetailsUpdate: optional(read.flag),
  rgVideo: optional(read.flag),
  registrationDetailsUpdateRequired: optional(read.flag),
})

export type LoginRecord = Read<typeof readLoginRecord>

export const readKeepAlive = recordOf({
  sessionToken: optional(read.text),
  hlxGeoToken: optional(read.text),
  /** Since the login. */
  sessionTimeMillis: optional(read.number),
  forceGeoCheck: optional(read.flag),
})

export type KeepAlive = Read<typeof readKeepAlive>
