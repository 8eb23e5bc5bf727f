import {
  either,
  isCode,
  isCurrency,
  isId,
  isMoney,
  isNumber,
  isText,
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
  freebet?: BonusRule &
    BonusDays & { bonusStakes: readonly Money[]; pathNames?: readonly string[]; releaseRestricted?: boolean }
  depositBonus?: BonusDays & {
    bonusFactor?: number
    wageringFactor?: { factor: number; depositAndBonus: boolean }
    minDeposits?: readonly Money[]
    maxDeposits?: readonly Money[]
    includedGameIds?: readonly string[]
    excludedGameIds?: readonly string[]
    gateways?: readonly string[]
    paymentMethods?: readonly string[]
  }
  genericBonusEntitlement?: { entitlementType: string; minStakes?: readonly Money[]; paths?: readonly string[] }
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
const stakeRange = { minStakes: isAmounts, maxStakes: isAmounts }

type Kind<Name extends keyof BonusRecord> = NonNullable<BonusRecord[Name]>

export const isBonus = recordOf<BonusRecord>({
  id: isId,
  bonusCode: isCode,
  status: isText,
  promotionId: optional(either(isId, isText)),
  freebet: optional(recordOf<Kind<'freebet'>>({ ...stakeRange, bonusStakes: listOf(isMoneyRecord) })),
  depositBonus: optional(recordOf<Kind<'depositBonus'>>({ minDeposits: isAmounts, maxDeposits: isAmounts })),
  oddsBoost: optional(recordOf<Kind<'oddsBoost'>>({ ...stakeRange, boostPercentage: isNumber })),
  losingMultipleInsurance: optional(recordOf<Kind<'losingMultipleInsurance'>>(stakeRange)),
})

const isEntitlementList = listOf(
  recordOf<Entitlement>({
    accountBonusId: isId,
    accountBonusState: isCode,
    initialAmount: optional(isMoney),
    freebetStakeOverride: optional(isMoney),
    freebetStakeCurrency: optional(isCurrency),
    initialQualifyingStake: optional(isMoney),
    qualifyingStake: optional(isMoney),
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
