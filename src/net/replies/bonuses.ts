import {
  either,
  isCode,
  isCurrency,
  isFlag,
  isId,
  isMoney,
  isNumber,
  isText,
  isTime,
  listOf,
  optional,
  recordOf,
  trusted,
  type Check,
  type Checked,
} from '@/core/wire/checks'
import { isMoneyRecord, type Money, type ReplyChecks } from './common'

const isAmounts: Check<readonly Money[] | undefined> = optional(listOf(isMoneyRecord))
const isTexts: Check<readonly string[] | undefined> = optional(listOf(isText))
const isGameIds: Check<readonly (string | number)[] | undefined> = optional(listOf(either(isText, isNumber)))
const isCount = optional(isNumber)
const days = { daysToActivate: isCount, daysToFulfill: isCount }
/** Restricts what a bonus may be used for. */
const rule = {
  betTypes: isTexts,
  prematch: trusted<boolean | undefined>(),
  inplay: trusted<boolean | undefined>(),
  minLegs: isCount,
  minOdds: isCount,
  maxOdds: isCount,
  minStakes: isAmounts,
  maxStakes: isAmounts,
  paths: isTexts,
  pathNames: isTexts,
}
const isRule = recordOf(rule)

export type BonusRule = Checked<typeof isRule>

export const isBonusDescriptions = optional(
  listOf(recordOf({ locale: isText, conditionsUrl: optional(isText), text: optional(isText) })),
)

export const isDepositBonus = optional(
  recordOf({
    ...days,
    bonusFactor: isCount,
    wageringFactor: optional(recordOf({ factor: isNumber, depositAndBonus: trusted<boolean>() })),
    minDeposits: isAmounts,
    maxDeposits: isAmounts,
    includedGameIds: isGameIds,
    excludedGameIds: isGameIds,
    gateways: isTexts,
    paymentMethods: isTexts,
  }),
)

/** What must be done first to get a bonus. */
const isQualification = optional(recordOf({ ...rule, entitlementType: optional(isText) }))

/** Exactly one of its kinds is set. */
export const isBonus = recordOf({
  id: isId,
  bonusCode: isCode,
  ...days,
  name: isText,
  status: isText,
  /** SPORTSBOOK, CASINO, ALL. */
  applicationType: isText,
  registrationBonus: trusted<boolean | undefined>(),
  promotionId: optional(either(isId, isText)),
  expires: optional(isTime),
  availableFrom: optional(isTime),
  bonusDescriptions: isBonusDescriptions,
  freebet: optional(
    recordOf({
      ...rule,
      ...days,
      bonusStakes: listOf(isMoneyRecord),
      releaseRestricted: trusted<boolean | undefined>(),
    }),
  ),
  depositBonus: isDepositBonus,
  genericBonusEntitlement: isQualification,
  freebetEntitlement: isQualification,
  oddsBoost: optional(recordOf({ ...rule, boostPercentage: isNumber })),
  freeSpin: optional(recordOf({ numSpins: isNumber, freeSpinStakes: isAmounts, gameNames: isTexts })),
  losingMultipleInsurance: optional(
    recordOf({
      ...rule,
      losingMultipleInsuranceCutLegs: recordOf({
        losingMultipleInsuranceType: isText,
        fullInsurance: isFlag,
        cutLegs: isNumber,
      }),
    }),
  ),
})

export type BonusRecord = Checked<typeof isBonus>

const isEntitlement = recordOf({
  accountBonusId: isId,
  /** OPT_IN, ACTIVE, COMPLETED, EXPIRED. */
  accountBonusState: isCode,
  entitlementType: trusted<string>(),
  optInTime: optional(isTime),
  expiryOverride: optional(isTime),
  initialAmount: optional(isMoney),
  freebetStakeOverride: optional(isMoney),
  freebetStakeCurrency: optional(isCurrency),
  initialQualifyingStake: optional(isMoney),
  qualifyingStake: optional(isMoney),
  qualifyingStakeMetPercentage: isCount,
  bonus: isBonus,
})

export type Entitlement = Checked<typeof isEntitlement>

const isEntitlementLists = recordOf({
  availableEntitlements: listOf(isEntitlement),
  activeEntitlements: listOf(isEntitlement),
  historicEntitlements: listOf(isEntitlement),
})

export type Entitlements = Checked<typeof isEntitlementLists>

const isEntitlements = recordOf({ TotalResult: isEntitlementLists })

export const bonusesClassicReplies = {
  getBonusEntitlements: isEntitlements,
  saveAccountEntitlement: isEntitlements,
  voidAccountEntitlement: isEntitlements,
} satisfies ReplyChecks
