import { either, isCode, isId, isMoney, isNumber, listOf, optional, recordOf, type Check } from '@/core/wire/checks'
import { isBonus, type BonusRecord } from './bonuses'
import type { ReplyChecks } from './common'

export interface SpinWheel {
  spinWheelTemplateId: number
  wheelCost: number
  rewards: {
    bonusCampaignId: number
    name: string
    rewardType: string
    rewardValue: number
    sliceCount: number
  }[]
}

const isSpinWheel = recordOf<SpinWheel>({
  spinWheelTemplateId: isId,
  wheelCost: isMoney,
  rewards: listOf(
    recordOf<SpinWheel['rewards'][number]>({ bonusCampaignId: isId, rewardValue: isNumber, sliceCount: isNumber }),
  ),
})

export type WonBonus = BonusRecord & { description?: { conditionsUrl?: string } }

const isWonBonus: Check<WonBonus> = isBonus

export const rewardsReplies = {
  getSpinWheelSections: recordOf({ spinWheel: optional(isSpinWheel) }),
  getSpinWheelWinner: either(recordOf({ bonus: isWonBonus }), recordOf({ errorCode: isCode })),
} satisfies ReplyChecks
