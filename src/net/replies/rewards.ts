import { absentOr, listOf, optional, read, recordOf, type Read } from '@/core/wire/readers'
import { bonusMembers } from '@/core/wire/wireBonuses'
import type { ReplyReaders } from './common'

const readWheelReward = recordOf({
  /** Equals the `id` of the bonus that it grants. */
  bonusCampaignId: read.id,
  name: read.text,
  rewardType: read.text,
  /** An amount, a number of spins, a percentage or a number of legs, by type. */
  rewardValue: read.number,
  sliceCount: optional(read.number),
})

export type WheelReward = Read<typeof readWheelReward>

const readSpinWheel = recordOf({
  spinWheelTemplateId: read.id,
  wheelCost: optional(read.money),
  rewards: listOf(readWheelReward),
})

export type SpinWheel = Read<typeof readSpinWheel>

const readWonBonus = recordOf({
  ...bonusMembers,
  description: optional(recordOf({ conditionsUrl: optional(read.text) })),
})

export type WonBonus = Read<typeof readWonBonus>

/** With a bonus the spin has won, whatever the code says. */
const readSpinReply = recordOf({ bonus: optional(readWonBonus), errorCode: optional(read.text) })

export type SpinReply = Read<typeof readSpinReply>

export const rewardsReplies = {
  getSpinWheelSections: recordOf({ spinWheel: absentOr(readSpinWheel) }),
  getSpinWheelWinner: readSpinReply,
} satisfies ReplyReaders
