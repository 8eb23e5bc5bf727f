import {
  either,
  listOf,
  optional,
  orEmpty,
  withDefault,
  read,
  readMoney,
  recordOf,
  type Money,
  type Optional,
  type Read,
} from './readers'

// Bonuses, as the server sends them.

const readAmounts: Optional<readonly Money[]> = optional(listOf(readMoney))
const readTexts: Optional<readonly string[]> = optional(listOf(read.text))
const readGameIds: Optional<readonly string[]> = optional(listOf(read.text))
const readCount = optional(read.number)
const text = withDefault(read.text, '')
const flag = withDefault(read.flag, false)
const count = withDefault(read.number, 0)
const days = { daysToActivate: readCount, daysToFulfill: readCount }
/** Restricts what a bonus may be used for. */
const rule = {
  betTypes: readTexts,
  minLegs: readCount,
  minOdds: readCount,
  maxOdds: readCount,
  minStakes: readAmounts,
  maxStakes: readAmounts,
  /** Ids of the sports tree joined by ":". None: everywhere. */
  paths: readTexts,
  pathNames: readTexts,
  prematch: optional(read.flag),
  inplay: optional(read.flag),
}
const readRule = recordOf(rule)

export type BonusRule = Read<typeof readRule>

export const readBonusDescriptions = optional(
  listOf(recordOf({ locale: read.text, conditionsUrl: optional(read.text), text: optional(read.text) })),
)

export const readDepositBonus = optional(
  recordOf({
    ...days,
    bonusFactor: readCount,
    wageringFactor: optional(recordOf({ factor: count, depositAndBonus: optional(read.flag) })),
    minDeposits: readAmounts,
    maxDeposits: readAmounts,
    includedGameIds: readGameIds,
    excludedGameIds: readGameIds,
    gateways: readTexts,
    paymentMethods: readTexts,
  }),
)

/** What must be done first to get a bonus. */
const readQualification = optional(recordOf({ ...rule, entitlementType: optional(read.text) }))

/** Exactly one of its kinds is set. */
export const bonusMembers = {
  id: withDefault(read.id, 0),
  bonusCode: text,
  ...days,
  name: text,
  status: text,
  /** SPORTSBOOK, CASINO, ALL. */
  applicationType: text,
  promotionId: optional(either(read.id, read.text)),
  expires: optional(read.time),
  availableFrom: optional(read.time),
  bonusDescriptions: readBonusDescriptions,
  freebet: optional(
    recordOf({
      ...rule,
      ...days,
      bonusStakes: listOf(readMoney),
      releaseRestricted: optional(read.flag),
    }),
  ),
  depositBonus: readDepositBonus,
  genericBonusEntitlement: readQualification,
  freebetEntitlement: readQualification,
  oddsBoost: optional(recordOf({ ...rule, boostPercentage: count })),
  freeSpin: optional(recordOf({ numSpins: count, gameNames: readTexts })),
  losingMultipleInsurance: optional(
    recordOf({
      ...rule,
      losingMultipleInsuranceCutLegs: orEmpty(
        recordOf({ losingMultipleInsuranceType: text, fullInsurance: flag, cutLegs: readCount }),
      ),
    }),
  ),
  registrationBonus: optional(read.flag),
}

export const readBonus = recordOf(bonusMembers)

export type BonusRecord = Read<typeof readBonus>

/** A bonus granted to, offered to or used by the account. */
export const readEntitlement = recordOf({
  /** 0 for one that is only offered. */
  accountBonusId: withDefault(read.id, 0),
  /** OPT_IN, ACTIVE, COMPLETED, EXPIRED. */
  accountBonusState: text,
  optInTime: optional(read.time),
  expiryOverride: optional(read.time),
  initialAmount: optional(read.money),
  freebetStakeOverride: optional(read.money),
  freebetStakeCurrency: optional(read.currency),
  initialQualifyingStake: optional(read.money),
  qualifyingStake: optional(read.money),
  qualifyingStakeMetPercentage: readCount,
  bonus: readBonus,
  entitlementType: text,
})

export type Entitlement = Read<typeof readEntitlement>
