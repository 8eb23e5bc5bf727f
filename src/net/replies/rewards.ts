import { listOf, optional, recordOf, type Checked, is } from '@/core/wire/checks'
import { isBonus, type BonusRecord } from '@/core/wire/wireBonuses'
import type { ReplyChecks } from './common'

const isWheelReward = recordOf({
  /** Equals the `id` of the bonus that it grants. */
  bonusCampaignId: is.id,
  name: is.text,
  rewardType: is.text,
  /** An amount, a number of spins, a percentage or a number of legs, by type. */
  rewardValue: is.number,
  sliceCount: optional(is.number),
})

export type WheelReward = Checked<typeof isWheelReward>

const isSpinWheel = recordOf({
  spinWheelTemplateId: is.id,
  wheelCost: optional(is.money),
  rewards: listOf(isWheelReward),
})

export type SpinWheel = Checked<typeof isSpinWheel>

export type WonBonus = BonusRecord & { description?: { conditionsUrl?: string } }

const hasTerms = recordOf({ description: optional(recordOf({ conditionsUrl: optional(is.text) })) })
const isWonBonus = (bonus: unknown): bonus is WonBonus => isBonus(bonus) && hasTerms(bonus)

/** With a bonus the spin has won, whatever the code says. */
const isSpinReply = recordOf({ bonus: optional(isWonBonus), errorCode: optional(is.text) })

export type SpinReply = Checked<typeof isSpinReply>

export const rewardsReplies = {
  getSpinWheelSections: recordOf({ spinWheel: optional(isSpinWheel) }),
  getSpinWheelWinner: isSpinReply,
} satisfies ReplyChecks
