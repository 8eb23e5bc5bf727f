import { absentOr, listOf, optional, read, recordOf, withDefault, type Read } from '@/core/wire/readers'
import { bonusMembers } from '@/core/wire/wireBonuses'
import type { ReplyReaders } from './common'

const text = withDefault(read.text, '')

const readWheelReward = recordOf({
  /** Equals the `id` of the bonus that it grants. */
  bonusCampaignId: read.id,
  name: text,
  rewardType: text,
  /** An amount, a number of spins, a percentage or a number of legs, by type. A full insurance has none. */
  rewardValue: withDefault(read.number, 0),
  sliceCount: optional(read.number),
})

export type WheelReward = Read<typeof readWheelReward>

const readSpinWheel = recordOf({
  spinWheelTemplateId: read.code,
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
