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
} from '@/core/wire/checks'
import { isMoneyRecord, type Money, type ReplyChecks } from './common'

/** Restricts what a bonus may be used for. */
export interface BonusRule {
  betTypes?: readonly string[]
  prematch?: boolean
  inplay?: boolean
  minLegs?: number
  minOdds?: number
  maxOdds?: number
  minStakes?: readonly Money[]
  maxStakes?: readonly Money[]
  paths?: readonly string[]
  pathNames?: readonly string[]
}

/** What must be done first to get a bonus. */
interface Qualification extends BonusRule {
  entitlementType?: string
}

interface BonusDays {
  daysToActivate?: number
  daysToFulfill?: number
}

/** Exactly one of its kinds is set. */
export interface BonusRecord extends BonusDays {
  id: number
  bonusCode: string
  name: string
  status: string
  /** SPORTSBOOK, CASINO, ALL. */
  applicationType: string
  registrationBonus?: boolean
  promotionId?: number | string
  expires?: number
  availableFrom?: number
  bonusDescriptions?: { locale: string; conditionsUrl?: string; text?: string }[]
  freebet?: BonusRule & BonusDays & { bonusStakes: readonly Money[]; releaseRestricted?: boolean }
  depositBonus?: BonusDays & {
    bonusFactor?: number
    wageringFactor?: { factor: number; depositAndBonus: boolean }
    minDeposits?: readonly Money[]
    maxDeposits?: readonly Money[]
    includedGameIds?: readonly (string | number)[]
    excludedGameIds?: readonly (string | number)[]
    gateways?: readonly string[]
    paymentMethods?: readonly string[]
  }
  genericBonusEntitlement?: Qualification
  freebetEntitlement?: Qualification
  oddsBoost?: BonusRule & { boostPercentage: number }
  freeSpin?: { numSpins: number; freeSpinStakes?: readonly Money[]; gameNames?: readonly string[] }
  losingMultipleInsurance?: BonusRule & {
    losingMultipleInsuranceCutLegs: { losingMultipleInsuranceType: string; fullInsurance: boolean; cutLegs: number }
  }
}

export interface Entitlement {
  accountBonusId: number
  /** OPT_IN, ACTIVE, COMPLETED, EXPIRED. */
  accountBonusState: string
  entitlementType: string
  optInTime?: number
  expiryOverride?: number
  initialAmount?: number
  freebetStakeOverride?: number
  freebetStakeCurrency?: string
  initialQualifyingStake?: number
  qualifyingStake?: number
  qualifyingStakeMetPercentage?: number
  bonus: BonusRecord
}

export interface Entitlements {
  availableEntitlements: Entitlement[]
  activeEntitlements: Entitlement[]
  historicEntitlements: Entitlement[]
}

const isAmounts = optional(listOf(isMoneyRecord))
const isTexts = optional(listOf(isText))
const isGameIds = optional(listOf(either(isText, isNumber)))
const isCount = optional(isNumber)
const days = { daysToActivate: isCount, daysToFulfill: isCount }
const rule = {
  minStakes: isAmounts,
  maxStakes: isAmounts,
  betTypes: isTexts,
  paths: isTexts,
  pathNames: isTexts,
  minLegs: isCount,
  minOdds: isCount,
  maxOdds: isCount,
}

type Kind<Name extends keyof BonusRecord> = NonNullable<BonusRecord[Name]>

export const isBonusDescriptions = optional(
  listOf(recordOf({ locale: isText, conditionsUrl: optional(isText), text: optional(isText) })),
)

export const isDepositBonus = optional(
  recordOf<Kind<'depositBonus'>>({
    ...days,
    bonusFactor: isCount,
    wageringFactor: optional(recordOf<NonNullable<Kind<'depositBonus'>['wageringFactor']>>({ factor: isNumber })),
    minDeposits: isAmounts,
    maxDeposits: isAmounts,
    includedGameIds: isGameIds,
    excludedGameIds: isGameIds,
    gateways: isTexts,
    paymentMethods: isTexts,
  }),
)

const isQualification = optional(recordOf({ ...rule, entitlementType: optional(isText) }))

export const isBonus = recordOf<BonusRecord>({
  id: isId,
  bonusCode: isCode,
  ...days,
  name: isText,
  applicationType: isText,
  bonusDescriptions: isBonusDescriptions,
  freeSpin: optional(recordOf({ numSpins: isNumber, freeSpinStakes: isAmounts, gameNames: isTexts })),
  status: isText,
  expires: optional(isTime),
  availableFrom: optional(isTime),
  promotionId: optional(either(isId, isText)),
  freebet: optional(recordOf<Kind<'freebet'>>({ ...rule, ...days, bonusStakes: listOf(isMoneyRecord) })),
  depositBonus: isDepositBonus,
  genericBonusEntitlement: isQualification,
  freebetEntitlement: isQualification,
  oddsBoost: optional(recordOf<Kind<'oddsBoost'>>({ ...rule, boostPercentage: isNumber })),
  losingMultipleInsurance: optional(
    recordOf<Kind<'losingMultipleInsurance'>>({
      ...rule,
      losingMultipleInsuranceCutLegs: recordOf({
        losingMultipleInsuranceType: isText,
        fullInsurance: isFlag,
        cutLegs: isNumber,
      }),
    }),
  ),
})

const isEntitlementList = listOf(
  recordOf<Entitlement>({
    accountBonusId: isId,
    accountBonusState: isCode,
    optInTime: optional(isTime),
    expiryOverride: optional(isTime),
    initialAmount: optional(isMoney),
    freebetStakeOverride: optional(isMoney),
    freebetStakeCurrency: optional(isCurrency),
    initialQualifyingStake: optional(isMoney),
    qualifyingStake: optional(isMoney),
    qualifyingStakeMetPercentage: isCount,
    bonus: isBonus,
  }),
)

const isEntitlements = recordOf({
  TotalResult: recordOf<Entitlements>({
    availableEntitlements: isEntitlementList,
    activeEntitlements: isEntitlementList,
    historicEntitlements: isEntitlementList,
  }),
})

export const bonusesClassicReplies = {
  getBonusEntitlements: isEntitlements,
  saveAccountEntitlement: isEntitlements,
  voidAccountEntitlement: isEntitlements,
} satisfies ReplyChecks
