import { isId, isMoney, isNumber, isText, listOf, optional, recordOf } from '@/core/wire/checks'
import { isBonus, type BonusRecord } from './bonuses'
import type { ReplyChecks } from './common'

export interface WheelReward {
  /** Equals the `id` of the bonus that it grants. */
  bonusCampaignId: number
  name: string
  rewardType: string
  /** An amount, a number of spins, a percentage or a number of legs, by type. */
  rewardValue: number
  sliceCount?: number
}

export interface SpinWheel {
  spinWheelTemplateId: number
  wheelCost?: number
  rewards: WheelReward[]
}

const isSpinWheel = recordOf<SpinWheel>({
  spinWheelTemplateId: isId,
  wheelCost: optional(isMoney),
  rewards: listOf(
    recordOf<WheelReward>({
      bonusCampaignId: isId,
      name: isText,
      rewardType: isText,
      rewardValue: isNumber,
      sliceCount: optional(isNumber),
    }),
  ),
})

export type WonBonus = BonusRecord & { description?: { conditionsUrl?: string } }

/** With a bonus the spin has won, whatever the code says. */
export interface SpinReply {
  bonus?: WonBonus
  errorCode?: string
}

const hasTerms = recordOf({ description: optional(recordOf({ conditionsUrl: optional(isText) })) })
const isWonBonus = (bonus: unknown): bonus is WonBonus => isBonus(bonus) && hasTerms(bonus)

export const rewardsReplies = {
  getSpinWheelSections: recordOf({ spinWheel: optional(isSpinWheel) }),
  getSpinWheelWinner: recordOf<SpinReply>({ bonus: optional(isWonBonus), errorCode: optional(isText) }),
} satisfies ReplyChecks
