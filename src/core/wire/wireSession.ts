import { either, listOf, optional, recordOf, trusted, type Checked, is } from './checks'

const isWallet = recordOf({
  /** CASH, BONUS, GAMES_BONUS and the like. */
  fundType: is.code,
  balance: is.money,
  creditLimit: optional(is.money),
})

export type Wallet = Checked<typeof isWallet>

export const isAccountBalance = recordOf({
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

/** Members of a registration's status that a login may tell too. */
export const progress = {
  /** "1" to "6", "DOCV", "FINISHED". */
  registrationStep: optional(is.text),
  documentVerifyUrl: optional(is.text),
  registrationOfferCode: optional(is.text),
  ...trusted<{ kycDecision?: string; lastKycDecision?: string; madeFirstDeposit?: boolean }>(),
}

export const isLoginRecord = recordOf({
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

export const isKeepAlive = recordOf({
  sessionToken: optional(is.text),
  hlxGeoToken: optional(is.text),
  /** Since the login. */
  sessionTimeMillis: optional(is.number),
  ...trusted<{ forceGeoCheck?: boolean }>(),
})

export type KeepAlive = Checked<typeof isKeepAlive>
