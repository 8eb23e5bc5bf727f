import type { Account, FundType } from '@sandbox/world/accounts/Account'
import { costOf, ownStakeOf, payoutOf } from './amounts'
import type { PlacedBet, Ticket } from './model'

const day = 24 * 60 * 60_000

/** Minimum stake per line, in cents. */
export const leastStake = 100
const mostLive = 100_000
const mostBefore = 500_000
const mostSlip = 1_000_000
const mostPayout = 25_000_000

export interface Standing {
  account: Account
  /** The account's bets so far. */
  bets: readonly PlacedBet[]
  /** Cents already accepted from the same slip. */
  slipCost: number
  now: number
}

const periods = [
  ['DAILY', 1],
  ['WEEKLY', 7],
  ['MONTHLY', 30],
] as const

/** The customer's self limit with this key, in the limit's own unit; an unset limit cannot be exceeded. */
function selfLimit({ selfLimits }: Account, key: string): number {
  const limit = selfLimits.find((each) => each.key === key && !each.effectiveFrom)
  return limit && limit.value !== '' ? Number(limit.value) : Infinity
}

const stakedSince = ({ bets }: Standing, from: number) =>
  bets.reduce((sum, { placedAt, paid }) => sum + (placedAt > from ? paid : 0), 0)

const returnedSince = ({ bets }: Standing, from: number) =>
  bets.reduce((sum, { settled }) => sum + (settled && settled.at > from ? settled.payout : 0), 0)

function keepsStakeLimits(standing: Standing, own: number): boolean {
  const { account, now } = standing
  const days = selfLimit(account, 'MAX_STAKE_LIMIT_TIMEFRAME_DAYS')
  const spans: [key: string, days: number][] = [
    ...periods.map(([name, length]): [string, number] => [`${name}_STAKE_LIMIT`, length]),
    ['MAX_STAKE_AMOUNT', Number.isFinite(days) ? days : 1],
  ]
  return (
    own <= selfLimit(account, 'TRANSACTION_SPORT_BET_AMOUNT_LIMIT') * 100 &&
    spans.every(([key, length]) => {
      const limit = selfLimit(account, key) * 100
      return limit === Infinity || stakedSince(standing, now - length * day) + own <= limit
    })
  )
}

/** A stake counts as a loss until it is returned. */
const keepsLossLimits = (standing: Standing, own: number): boolean =>
  periods.every(([name, length]) => {
    const limit = selfLimit(standing.account, `${name}_LOSS_LIMIT`) * 100
    const from = standing.now - length * day
    return limit === Infinity || stakedSince(standing, from) - returnedSince(standing, from) + own <= limit
  })

const keepsCountLimits = ({ account, bets, now }: Standing): boolean =>
  periods.every(
    ([name, length]) =>
      bets.filter(({ placedAt }) => placedAt > now - length * day).length <
      selfLimit(account, `${name}_BET_COUNT_LIMIT`),
  )

interface Limit {
  reason: string
  keeps(ticket: Ticket, standing: Standing): boolean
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
    keeps: (ticket, standing) => keepsStakeLimits(standing, ownStakeOf(ticket)),
    revealsStake: true,
  },
  {
    reason: 'SELF_LOSS_LIMIT',
    keeps: (ticket, standing) => keepsLossLimits(standing, ownStakeOf(ticket)),
    revealsStake: true,
  },
  { reason: 'SELF_BET_COUNT_LIMIT', keeps: (_, standing) => keepsCountLimits(standing), revealsStake: false },
  {
    reason: 'INSUFFICIENT_FUNDS',
    keeps: (ticket, { account }) => ownStakeOf(ticket) <= fundsOf(account),
    revealsStake: false,
  },
]

/** Wallets that can pay for sports bets; casino money and free bets cannot. */
const sportsWallets: readonly FundType[] = ['CASH', 'BONUS', 'BONUS_DEPOSIT', 'BONUS_WINNINGS']

/** Cents available to stake from the active wallet. */
const fundsOf = ({ wallets, activeFundsType }: Account): number =>
  sportsWallets.includes(activeFundsType) ? (wallets[activeFundsType] ?? 0) : 0

/** The maximum stake per line within these limits, in cents; 0 when even the minimum exceeds them. */
export function highestUnit(ticket: Ticket, standing: Standing, kept: readonly Limit[] = limits): number {
  const fits = (unit: number) => kept.every(({ keeps }) => keeps({ ...ticket, unit }, standing))
  if (!fits(leastStake)) return 0
  let [good, bad] = [leastStake, mostSlip + 1]
  while (bad - good > 1) {
    const middle = (good + bad) >> 1
    if (fits(middle)) good = middle
    else bad = middle
  }
  return good
}
