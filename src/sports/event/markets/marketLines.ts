import type { MarketNode } from '@/core'

/** Lines that a panel shows before "Show More". */
export const lineLimit = 3

/** A panel's active markets; spreads are sorted from the lowest line to the highest. */
export function activeMarkets(markets: readonly MarketNode[]): readonly MarketNode[] {
  const active = markets.filter((market) => market.isDisplayed && market.displayed)
  if (!active[0]?.type.includes('AHCP')) return active
  return active.toSorted((a, b) => Number(a.lineValue) - Number(b.lineValue) || 0)
}

/** A market's number of price columns, given enough width. */
export function columnCountOf({ isAcca, movingIndex, columnCount, selections }: MarketNode): number {
  if (isAcca) return 1
  const first = selections[0]?.type
  if (movingIndex || first === 'Yes' || first === 'No' || Number(columnCount) === 2) return 2
  return Math.min(Number(columnCount) || 1, selections.length)
}
