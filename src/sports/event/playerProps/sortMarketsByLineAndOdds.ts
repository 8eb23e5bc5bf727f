import type { MarketNode } from '@/core'

/** Highest line first; ties go to the lowest first price. */
export function sortMarketsByLineAndOdds(markets: readonly MarketNode[]): MarketNode[] {
  const price = ({ selections: [first] }: MarketNode) => (first ? (first.decimalOdds ?? Infinity) : undefined)
  return markets.toSorted((a, b) => {
    const byLine = (b.line ?? 0) - (a.line ?? 0)
    if (byLine) return byLine
    const [one, other] = [price(a), price(b)]
    if (one === undefined || other === undefined) return Number(one === undefined) - Number(other === undefined)
    return one === other ? 0 : one - other
  })
}
