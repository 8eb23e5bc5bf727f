import { untracked } from 'mobx'
import { useMemo } from 'react'
import type { MarketNode } from '@/core'

/**
 * An order that was worked out of prices and stands until markets come, go or change their line: rows that change
 * places with every price would slip away under the finger. For observers.
 */
export function useStableOrder<Item>(
  markets: readonly MarketNode[],
  order: (markets: readonly MarketNode[]) => Item[],
): Item[] {
  const lines = markets.map(({ line }) => line).join()
  return useMemo(() => untracked(() => order(markets)), [markets, lines, order])
}
