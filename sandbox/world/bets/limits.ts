import type { Account } from '@sandbox/world/accounts/Account'
import { keepsLossLimits, keepsStakeLimits } from '@sandbox/world/accounts/limitChecks'
import { day, limitOf, periods } from '@sandbox/world/accounts/limits'
import { costOf, ownStakeOf, payoutOf } from './amounts'
import { fundsFor } from './funds'
import type { PlacedBet, Ticket } from './model'

/** Minimum stake per line, in cents. */
export const leastStake = 100
const mostLive = 100_000
const mostBefore = 500_000
const mostSlip = 1_000_000
const mostPayout = 25_000_000

export interface BettingState {
  account: Account
  /** The account's bets so far. */
  bets: readonly PlacedBet[]
  /** Cents already accepted from the same slip. */
  slipCost: number
  now: number
}

const keepsCountLimits = ({ account, bets, now }: BettingState): boolean =>
  periods.every(
    ([name, length]) =>
      bets.filter(({ placedAt }) => placedAt > now - length * day).length < limitOf(account, `${name}_BET_COUNT_LIMIT`),
  )

interface Limit {
  reason: string
  keeps(ticket: Ticket, state: BettingState): boolean
  /** The refusal includes the stake that would have been accepted. */
  revealsStake: boolean
}

/** In the order in which they are checked. */
export const limits: readonly Limit[] = [
  {
    reason: 'STAKE_LIMIT',
    keeps: (ticket) => costOf(ticket) <= (ticket.legs.some(({ isLive }) => isLive) ? mostLive : mostBefore),
    revealsStake: true,
  },
  { reason: 'BET_LIMIT', keeps: (ticket, { slipCost }) => slipCost + costOf(ticket) <= mostSlip, revealsStake: true },
  {
    reason: 'BET_PAYOUT_LIMIT',
    keeps(ticket) {
      const { payout, boost } = payoutOf(ticket)
      return payout + boost <= mostPayout
    },
    revealsStake: true,
  },
  {
    reason: 'SELF_STAKE_LIMIT',
    keeps: (ticket, { account, now }) => keepsStakeLimits(account, ownStakeOf(ticket), 'SPORT', now),
    revealsStake: true,
  },
  {
    reason: 'SELF_LOSS_LIMIT',
    keeps: (ticket, { account, now }) => keepsLossLimits(account, ownStakeOf(ticket), now),
    revealsStake: true,
  },
  { reason: 'SELF_BET_COUNT_LIMIT', keeps: (_, state) => keepsCountLimits(state), revealsStake: false },
  {
    reason: 'INSUFFICIENT_FUNDS',
    keeps: (ticket, { account }) => fundsFor(account, ownStakeOf(ticket)) !== undefined,
    revealsStake: false,
  },
]

/** The maximum stake per line within these limits, in cents; 0 when even the minimum exceeds them. */
export function highestUnit(ticket: Ticket, state: BettingState, kept: readonly Limit[] = limits): number {
  const fits = (unit: number) => kept.every(({ keeps }) => keeps({ ...ticket, unit }, state))
  if (!fits(leastStake)) return 0
  let [good, bad] = [leastStake, mostSlip + 1]
  while (bad - good > 1) {
    const middle = (good + bad) >> 1
    if (fits(middle)) good = middle
    else bad = middle
  }
  return good
}
