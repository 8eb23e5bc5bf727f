import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import type { WheelReward } from '@/net/replies/rewards'
import type { TokenReference } from '@/ui/theme/themedStyle'

export type RewardType = 'FREE_BET' | 'FREE_SPIN' | 'ODDS_BOOST' | 'INSURANCE' | 'RESCUE_INSURANCE' | 'FULL_INSURANCE'

type SliceWord = 'boost' | 'casino' | 'free' | 'freeBet' | 'insurance' | 'leg' | 'odds' | 'spins'

interface RewardKind {
  icon: TokenReference
  /** The big line of its slice. */
  figure: (value: number) => string
  /** The small lines under it. */
  words: readonly SliceWord[]
}

const money = (value: number) => formatMoney(value, { trimCents: true })

export const rewardKinds: Record<RewardType, RewardKind> = {
  FREE_BET: { icon: '@spinwheel_freebet', figure: money, words: ['freeBet'] },
  FREE_SPIN: { icon: '@spinwheel_freespins', figure: String, words: ['casino', 'free', 'spins'] },
  ODDS_BOOST: { icon: '@spinwheel_odds_boost', figure: (value) => `${value}%`, words: ['odds', 'boost'] },
  INSURANCE: { icon: '@spinwheel_partinsurance', figure: String, words: ['insurance'] },
  RESCUE_INSURANCE: { icon: '@spinwheel_rescue_insurance', figure: String, words: ['leg', 'insurance'] },
  FULL_INSURANCE: {
    icon: '@spinwheel_full_insurance',
    figure: () => Globals.translate('spinWheel.reward.full'),
    words: ['insurance'],
  },
}

/** Undefined for a kind that the server has added since. */
export const kindOf = ({ rewardType }: WheelReward): RewardKind | undefined =>
  Object.hasOwn(rewardKinds, rewardType) ? rewardKinds[rewardType as RewardType] : undefined

/** What was won, in words. Falls back to the server's name for it. */
export function wheelResultMessage({ name, rewardType, rewardValue }: WheelReward): string {
  const plural = rewardType === 'INSURANCE' && rewardValue > 1 ? '_plural' : ''
  const value = rewardType === 'FREE_BET' ? money(rewardValue) : rewardValue
  return Globals.translate(`betslip.spinwheel.result.${rewardType.toLowerCase()}${plural}`, name, { value })
}

export const wheelErrorMessage = (code: string): string =>
  Globals.translate(`betslip.spinwheel.error.${code.toLowerCase()}`, code)
