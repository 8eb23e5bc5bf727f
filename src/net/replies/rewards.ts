import { absentOr, listOf, numberOrZero, optional, read, recordOf, textOrEmpty, type Read } from '@/core/wire/readers'
import { bonusMembers, readCampaignId } from '@/core/wire/wireBonuses'
import type { ReplyReaders } from './common'

const readWheelReward = recordOf({
  /** Equals the `id` of the bonus that it grants. */
  bonusCampaignId: readCampaignId,
  name: textOrEmpty,
  rewardType: textOrEmpty,
  /** An amount, a number of spins, a percentage or a number of legs, by type. A full insurance has none. */
  rewardValue: numberOrZero,
  sliceCount: optional.number,
})

export type WheelReward = Read<typeof readWheelReward>

const readSpinWheel = recordOf({
  spinWheelTemplateId: read.code,
  wheelCost: optional.money,
  rewards: listOf(readWheelReward),
})

export type SpinWheel = Read<typeof readSpinWheel>

const readWonBonus = recordOf({
  ...bonusMembers,
  description: optional(recordOf({ conditionsUrl: optional.text })),
})

export type WonBonus = Read<typeof readWonBonus>

/** With a bonus the spin has won, whatever the code says. */
const readSpinReply = recordOf({ bonus: optional(readWonBonus), errorCode: optional.text })

export type SpinReply = Read<typeof readSpinReply>

export const rewardsReplies = {
  getSpinWheelSections: recordOf({ spinWheel: absentOr(readSpinWheel) }),
  getSpinWheelWinner: readSpinReply,
} satisfies ReplyReaders
