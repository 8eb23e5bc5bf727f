import { listOf, numberOrZero, optional, orEmpty, read, recordOf, textOrEmpty, type Read } from './readers'

const readWallet = recordOf({
  /** CASH, BONUS, GAMES_BONUS and the like. */
  fundType: read.code,
  balance: numberOrZero,
  creditLimit: optional.money,
})

export type Wallet = Read<typeof readWallet>

/** An update names only what has changed. */
export const readAccountBalance = recordOf({
  wallets: optional(listOf(readWallet)),
  currency: optional.currency,
  activeFundsType: optional.text,
  /** May be withdrawn. */
  withdrawal: optional.money,
  /** Stakes and pending withdrawals. */
  reserve: optional.money,
  /** Cash. */
  amount: optional.money,
})

export type AccountBalance = Read<typeof readAccountBalance>

/** Members of a registration's status that a login may tell too. */
export const progress = {
  /** "1" to "6", "DOCV", "FINISHED". */
  registrationStep: optional.text,
  documentVerifyUrl: optional.text,
  registrationOfferCode: optional.text,
  kycDecision: optional.text,
  lastKycDecision: optional.text,
  madeFirstDeposit: optional.flag,
}

/** Some servers send what it is about in place of a flag. */
const isSet = (value: unknown): boolean => Boolean(value) && value !== 'false'

export const readLoginRecord = recordOf({
  ...progress,
  accountId: read.id,
  accountBalance: orEmpty(readAccountBalance),
  name: optional.text,
  username: textOrEmpty,
  minStake: numberOrZero,
  sessionToken: read.code,
  hlxGeoToken: optional.text,
  loginTime: optional.time,
  lastLoginTime: optional.time,
  registrationStatus: textOrEmpty,
  emailConfirmationStatus: textOrEmpty,
  /** An active time-out comes first: name "timeout", value its end. It is one without an end, too. */
  selfLimits: listOf(recordOf({ name: textOrEmpty, value: textOrEmpty })),
  email: textOrEmpty,
  countryCode: textOrEmpty,
  /** False opens the terms modal. */
  termsAndConditions: optional.flag,
  termsAndConditionsForPayments: isSet,
  twoFactorAuthEnabled: optional.flag,
  strongAuthenticationEnabled: optional.flag,
  depositLifetimeLimitExceeded: optional.flag,
  triggerPopUpForAccountDetailsUpdate: optional.flag,
  rgVideo: isSet,
  registrationDetailsUpdateRequired: optional.flag,
})

export type LoginRecord = Read<typeof readLoginRecord>

export const readKeepAlive = recordOf({
  sessionToken: optional.text,
  hlxGeoToken: optional.text,
  /** Since the login. */
  sessionTimeMillis: optional.number,
  forceGeoCheck: optional.flag,
})

export type KeepAlive = Read<typeof readKeepAlive>
