import type { Money } from '@/core/wire/readers'
import type { BonusRule } from '@/core/wire/wireBonuses'

export interface BonusBet {
  /** "SINGLE", "MULTIPLE", or "BET_BUILDER" for a same-game parlay, though that is placed as "MULTIPLE". */
  betType: string
  /** Decimal; 0 while there is none. */
  odds: number
  legs: readonly { path: string; isInplay: boolean }[]
}

/** "1:2" contains "1:2:7", but not "1:25". */
const pathHolds = (path: string, inner: string): boolean => inner === path || inner.startsWith(`${path}:`)

/** Whether a bonus with these rules applies to the bet. A bonus without a bet type is for singles. */
export function isUsable(rules: BonusRule, { betType, odds, legs }: BonusBet): boolean {
  const { inplay, prematch, minLegs = 0, minOdds = 0, maxOdds = 0, betTypes = [], paths = [] } = rules
  return (
    legs.every(({ isInplay }) => (isInplay ? inplay : prematch) !== false) &&
    legs.length >= minLegs &&
    (!odds || (odds >= minOdds && (!maxOdds || odds <= maxOdds))) &&
    (betTypes.length ? betTypes : ['SINGLE']).includes(betType) &&
    (!paths.length || paths.some((path) => legs.every((leg) => pathHolds(path, leg.path))))
  )
}

interface BrokenLimit {
  limit: 'min_stake' | 'max_stake' | 'min_odds' | 'max_odds'
  value: number
}

/** The first bonus limit that a staked bet violates. A free bet's stake counts as staked. */
export function brokenLimit(
  { minStakes = [], maxStakes = [], minOdds = 0, maxOdds = 0 }: BonusRule,
  { stake, odds, currency }: { stake: number; odds: number; currency: string },
): BrokenLimit | undefined {
  const amountOf = (list: readonly Money[]) => list.find((money) => money.currency === currency)?.amount
  const limits: [BrokenLimit['limit'], number | undefined, (value: number) => boolean][] = [
    ['min_stake', amountOf(minStakes), (value) => stake < value],
    ['max_stake', amountOf(maxStakes), (value) => stake > value],
    ['min_odds', minOdds, (value) => odds < value],
    ['max_odds', maxOdds, (value) => odds > value],
  ]
  for (const [limit, value, breaks] of limits) if (value && breaks(value)) return { limit, value }
  return undefined
}
