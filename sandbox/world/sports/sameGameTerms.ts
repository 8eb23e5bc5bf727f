import type { SameGameTerms } from '@/core/wire/wire'
import type { SportEvent } from './model'

/** Correlated market kinds: a same-game parlay takes at most one leg from each group. */
const related = [
  ['ML', 'AHCP', '3HCP'],
  ['AXB', 'DC', 'CS', 'BTS'],
]

export function sameGameTerms(event: SportEvent): SameGameTerms {
  const { code } = event.competition.rules
  const available = !event.record.outright && event.markets.some(({ record }) => record.buildABetEligible)
  return {
    available,
    maxLegs: 10,
    discount: 0.93,
    groups: related.map((kinds) => kinds.map((kind) => `${code}:FT:${kind}`)),
  }
}
