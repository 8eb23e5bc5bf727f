import {
  either,
  is,
  isMoneyRecord,
  listOf,
  optional,
  recordOf,
  trusted,
  type Check,
  type Checked,
  type Money,
} from './checks'

// Bonuses, as the server sends them.

const isAmounts: Check<readonly Money[] | undefined> = optional(listOf(isMoneyRecord))
const isTexts: Check<readonly string[] | undefined> = optional(listOf(is.text))
const isGameIds: Check<readonly (string | number)[] | undefined> = optional(listOf(either(is.text, is.number)))
const isCount = optional(is.number)
const days = { daysToActivate: isCount, daysToFulfill: isCount }
/** Restricts what a bonus may be used for. */
const rule = {
  betTypes: isTexts,
  minLegs: isCount,
  minOdds: isCount,
  maxOdds: isCount,
  minStakes: isAmounts,
  maxStakes: isAmounts,
  /** Ids of the sports tree joined by ":". None: everywhere. */
  paths: isTexts,
  pathNames: isTexts,
  ...trusted<{ prematch?: boolean; inplay?: boolean }>(),
}
const isRule = recordOf(rule)

export type BonusRule = Checked<typeof isRule>

export const isBonusDescriptions = optional(
  listOf(recordOf({ locale: is.text, conditionsUrl: optional(is.text), text: optional(is.text) })),
)

export const isDepositBonus = optional(
  recordOf({
    ...days,
    bonusFactor: isCount,
    wageringFactor: optional(recordOf({ factor: is.number, ...trusted<{ depositAndBonus: boolean }>() })),
    minDeposits: isAmounts,
    maxDeposits: isAmounts,
    includedGameIds: isGameIds,
    excludedGameIds: isGameIds,
    gateways: isTexts,
    paymentMethods: isTexts,
  }),
)

/** What must be done first to get a bonus. */
const isQualification = optional(recordOf({ ...rule, entitlementType: optional(is.text) }))

/** Exactly one of its kinds is set. */
export const isBonus = recordOf({
  id: is.id,
  bonusCode: is.code,
  ...days,
  name: is.text,
  status: is.text,
  /** SPORTSBOOK, CASINO, ALL. */
  applicationType: is.text,
  promotionId: optional(either(is.id, is.text)),
  expires: optional(is.time),
  availableFrom: optional(is.time),
  bonusDescriptions: isBonusDescriptions,
  freebet: optional(
    recordOf({
      ...rule,
      ...days,
      bonusStakes: listOf(isMoneyRecord),
      ...trusted<{ releaseRestricted?: boolean }>(),
    }),
  ),
  depositBonus: isDepositBonus,
  genericBonusEntitlement: isQualification,
  freebetEntitlement: isQualification,
  oddsBoost: optional(recordOf({ ...rule, boostPercentage: is.number })),
  freeSpin: optional(recordOf({ numSpins: is.number, freeSpinStakes: isAmounts, gameNames: isTexts })),
  losingMultipleInsurance: optional(
    recordOf({
      ...rule,
      losingMultipleInsuranceCutLegs: recordOf({
        losingMultipleInsuranceType: is.text,
        fullInsurance: is.flag,
        cutLegs: is.number,
      }),
    }),
  ),
  ...trusted<{ registrationBonus?: boolean }>(),
})

export type BonusRecord = Checked<typeof isBonus>

/** A bonus granted to, offered to or used by the account. */
export const isEntitlement = recordOf({
  accountBonusId: is.id,
  /** OPT_IN, ACTIVE, COMPLETED, EXPIRED. */
  accountBonusState: is.code,
  optInTime: optional(is.time),
  expiryOverride: optional(is.time),
  initialAmount: optional(is.money),
  freebetStakeOverride: optional(is.money),
  freebetStakeCurrency: optional(is.currency),
  initialQualifyingStake: optional(is.money),
  qualifyingStake: optional(is.money),
  qualifyingStakeMetPercentage: isCount,
  bonus: isBonus,
  ...trusted<{ entitlementType: string }>(),
})

export type Entitlement = Checked<typeof isEntitlement>
