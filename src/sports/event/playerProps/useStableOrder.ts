import { untracked } from 'mobx'
import { useMemo } from 'react'
import type { MarketNode } from '@/core'

/**
 * A price-based order that is recomputed only when markets are added, removed or change their line: rows that reorder
 * on every price move would cause mis-taps. Use in an observer.
 */
export function useStableOrder<Item>(
  markets: readonly MarketNode[],
  order: (markets: readonly MarketNode[]) => Item[],
): Item[] {
  const lines = markets.map(({ line }) => line).join()
  return useMemo(() => untracked(() => order(markets)), [markets, lines, order])
}
