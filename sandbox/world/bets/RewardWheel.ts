/*
 * Sells a spin of a prize wheel for an open parlay and hands out what it lands on. `offer`
 * describes the wheel and `spin` plays it; both work it out from the bet's present state, so
 * nothing is stored between the two calls. `spin` makes all its refusals before it touches the set
 * of spun bets, the wallet or the bet.
 */
import type { Account } from '@sandbox/world/accounts/Account'
import { bonusRows, type Bonus } from '@sandbox/world/accounts/bonuses'
import { grantBonus, spend } from '@sandbox/world/accounts/entitlements'
import { move } from '@sandbox/world/accounts/money'
import { Random } from '@sandbox/world/Random'
import type { Bets } from './Bets'
import type { PlacedBet } from './model'

/** Paid from the reward wallet. */
const wheelCost = 1

/** `isOnBet`: the reward goes on the bet that was spun for. The others go into the account. */
const prizes = [
  { code: 'FREE10', rewardType: 'FREE_BET', rewardValue: 10, sliceCount: 2, isOnBet: false },
  { code: 'SPIN25', rewardType: 'FREE_SPIN', rewardValue: 25, sliceCount: 2, isOnBet: false },
  { code: 'BOOST10', rewardType: 'ODDS_BOOST', rewardValue: 10, sliceCount: 3, isOnBet: true },
  { code: 'INSURE1', rewardType: 'INSURANCE', rewardValue: 1, sliceCount: 1, isOnBet: true },
  { code: 'RESCUE', rewardType: 'RESCUE_INSURANCE', rewardValue: 1, sliceCount: 1, isOnBet: true },
  { code: 'FULLINSURE', rewardType: 'FULL_INSURANCE', rewardValue: 0, sliceCount: 1, isOnBet: true },
]

/** A bet takes one bonus, so one that has its own gets a wheel without the rewards that go on it. */
const templateOf = ({ entitlement }: PlacedBet) =>
  entitlement ? { id: 2, prizes: prizes.filter(({ isOnBet }) => !isOnBet) } : { id: 1, prizes }

const isEligible = ({ type, teaser, settled }: PlacedBet) => type === 'MULTIPLE' && !teaser && !settled

/** One spin for each open parlay. */
export class RewardWheel {
  /** Fixes the reward type of every spin, for tests. */
  forcedReward: string | undefined
  readonly #spun = new Set<number>()
  readonly #bets: Bets
  readonly #random: Random

  constructor(bets: Bets, seed: number) {
    this.#bets = bets
    this.#random = new Random(seed)
  }

  offer(account: Account, betId: number) {
    const bet = this.#bets.find(betId)
    // An unknown id stops here too: `bet?.account` is then undefined, which differs from the
    // account.
    if (bet?.account !== account || !isEligible(bet) || this.#spun.has(betId)) return undefined
    const template = templateOf(bet)
    const rewards = template.prizes.map(({ code, rewardType, rewardValue, sliceCount }) => {
      // The campaign id is the one-based place in `bonusRows`. A code that is not there gives -1,
      // so id 0, and the code serves as the name.
      const position = bonusRows.findIndex((row) => row.code === code)
      return {
        bonusCampaignId: position + 1,
        name: bonusRows[position]?.name ?? code,
        rewardType,
        rewardValue,
        sliceCount,
      }
    })
    return { spinWheelTemplateId: template.id, wheelCost, rewards }
  }

  /** Takes the cost and grants the reward in one step. */
  spin(account: Account, templateId: number, betId: number, now: number): { bonus: Bonus } | { errorCode: string } {
    const bet = this.#bets.find(betId)
    if (bet?.account !== account) return { errorCode: 'INVALID_BET' }
    if (this.#spun.has(betId)) return { errorCode: 'BET_ALREADY_USED' }
    if (!isEligible(bet)) return { errorCode: 'NO_TEMPLATE_FOUND_FOR_BET' }
    const template = templateOf(bet)
    // A bet that gained a bonus after the offer has moved from template 1 to 2, so the id it was
    // offered is refused.
    if (template.id !== templateId) return { errorCode: 'WHEEL_NOT_VALID_FOR_BET' }
    const cents = wheelCost * 100
    if ((account.wallets.REWARD ?? 0) < cents) return { errorCode: 'INSUFFICIENT_FUNDS' }

    // While `forcedReward` is undefined, or names a reward that this wheel lacks, `find` gives
    // nothing and the draw decides. The slice counts are the weights: BOOST10 has 3 of the 10
    // slices on the full wheel.
    const prize =
      template.prizes.find(({ rewardType }) => rewardType === this.forcedReward) ??
      template.prizes[this.#random.weighted(template.prizes.map(({ sliceCount }) => sliceCount))]!
    this.#spun.add(betId)
    move(account, {
      at: now,
      type: 'STAKE',
      fundType: 'REWARD',
      cents: -cents,
      link: betId,
      description: 'Reward wheel',
    })
    const entitlement = grantBonus(
      account,
      prize.code,
      prize.rewardType === 'FREE_BET' ? prize.rewardValue * 100 : 0,
      now,
    )
    // Only a bet without an entitlement gets a wheel with these prizes, so the assignment replaces
    // nothing.
    if (prize.isOnBet) {
      bet.entitlement = entitlement
      spend(account, entitlement, betId, now)
    }
    return { bonus: entitlement.bonus }
  }
}
