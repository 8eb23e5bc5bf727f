import {
  either,
  flagOrFalse,
  listOf,
  numberOrZero,
  optional,
  orEmpty,
  read,
  readMoney,
  recordOf,
  textOrEmpty,
  withDefault,
  type Money,
  type Optional,
  type Read,
} from './readers'

// Bonuses, as the server sends them.

const readAmounts: Optional<readonly Money[]> = optional(listOf(readMoney))
const readTexts: Optional<readonly string[]> = optional(listOf(read.text))
const readGameIds: Optional<readonly string[]> = optional(listOf(read.text))
const days = { daysToActivate: optional.number, daysToFulfill: optional.number }
/** Restricts what a bonus may be used for. */
const rule = {
  betTypes: readTexts,
  minLegs: optional.number,
  minOdds: optional.number,
  maxOdds: optional.number,
  minStakes: readAmounts,
  maxStakes: readAmounts,
  /** Ids of the sports tree joined by ":". None: everywhere. */
  paths: readTexts,
  pathNames: readTexts,
  prematch: optional.flag,
  inplay: optional.flag,
}
const readRule = recordOf(rule)

export type BonusRule = Read<typeof readRule>

export const readBonusDescriptions = optional(
  listOf(recordOf({ locale: read.text, conditionsUrl: optional.text, text: optional.text })),
)

export const readDepositBonus = optional(
  recordOf({
    ...days,
    bonusFactor: optional.number,
    wageringFactor: optional(recordOf({ factor: numberOrZero, depositAndBonus: optional.flag })),
    minDeposits: readAmounts,
    maxDeposits: readAmounts,
    includedGameIds: readGameIds,
    excludedGameIds: readGameIds,
    gateways: readTexts,
    paymentMethods: readTexts,
  }),
)

/** What must be done first to get a bonus. */
const readQualification = optional(recordOf({ ...rule, entitlementType: optional.text }))

/** A campaign's id is a number, or a code with letters. */
export const readCampaignId = either(read.id, read.code)

/** Exactly one of its kinds is set. */
export const bonusMembers = {
  id: withDefault(readCampaignId, 0),
  bonusCode: textOrEmpty,
  ...days,
  name: textOrEmpty,
  status: textOrEmpty,
  /** SPORTSBOOK, CASINO, ALL. */
  applicationType: textOrEmpty,
  promotionId: optional(either(read.id, read.text)),
  expires: optional.time,
  availableFrom: optional.time,
  bonusDescriptions: readBonusDescriptions,
  freebet: optional(
    recordOf({
      ...rule,
      ...days,
      bonusStakes: listOf(readMoney),
      releaseRestricted: optional.flag,
    }),
  ),
  depositBonus: readDepositBonus,
  genericBonusEntitlement: readQualification,
  freebetEntitlement: readQualification,
  oddsBoost: optional(recordOf({ ...rule, boostPercentage: numberOrZero })),
  freeSpin: optional(recordOf({ numSpins: numberOrZero, gameNames: readTexts })),
  losingMultipleInsurance: optional(
    recordOf({
      ...rule,
      losingMultipleInsuranceCutLegs: orEmpty(
        recordOf({ losingMultipleInsuranceType: textOrEmpty, fullInsurance: flagOrFalse, cutLegs: optional.number }),
      ),
    }),
  ),
  registrationBonus: optional.flag,
}

const readBonus = recordOf(bonusMembers)

export type BonusRecord = Read<typeof readBonus>

/** A bonus granted to, offered to or used by the account. */
export const readEntitlement = recordOf({
  /** 0 for one that is only offered. */
  accountBonusId: withDefault(read.id, 0),
  /** OPT_IN, ACTIVE, COMPLETED, EXPIRED. */
  accountBonusState: textOrEmpty,
  optInTime: optional.time,
  expiryOverride: optional.time,
  initialAmount: optional.money,
  freebetStakeOverride: optional.money,
  freebetStakeCurrency: optional.currency,
  initialQualifyingStake: optional.money,
  qualifyingStake: optional.money,
  qualifyingStakeMetPercentage: optional.number,
  bonus: readBonus,
  entitlementType: textOrEmpty,
})

export type Entitlement = Read<typeof readEntitlement>
