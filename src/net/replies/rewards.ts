import { isId, isMoney, isNumber, isText, listOf, optional, recordOf, type Checked } from '@/core/wire/checks'
import { isBonus, type BonusRecord } from './bonuses'
import type { ReplyChecks } from './common'

const isWheelReward = recordOf({
  /** Equals the `id` of the bonus that it grants. */
  bonusCampaignId: isId,
  name: isText,
  rewardType: isText,
  /** An amount, a number of spins, a percentage or a number of legs, by type. */
  rewardValue: isNumber,
  sliceCount: optional(isNumber),
})

export type WheelReward = Checked<typeof isWheelReward>

const isSpinWheel = recordOf({
  spinWheelTemplateId: isId,
  wheelCost: optional(isMoney),
  rewards: listOf(isWheelReward),
})

export type SpinWheel = Checked<typeof isSpinWheel>

export type WonBonus = BonusRecord & { description?: { conditionsUrl?: string } }

const hasTerms = recordOf({ description: optional(recordOf({ conditionsUrl: optional(isText) })) })
const isWonBonus = (bonus: unknown): bonus is WonBonus => isBonus(bonus) && hasTerms(bonus)

/** With a bonus the spin has won, whatever the code says. */
const isSpinReply = recordOf({ bonus: optional(isWonBonus), errorCode: optional(isText) })

export type SpinReply = Checked<typeof isSpinReply>

export const rewardsReplies = {
  getSpinWheelSections: recordOf({ spinWheel: optional(isSpinWheel) }),
  getSpinWheelWinner: isSpinReply,
} satisfies ReplyChecks
