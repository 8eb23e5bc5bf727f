import type { EventNode } from '../../../core'
import { takeEvent } from '../../../core/sports/records'
import type { EventRecord, MarketRecord, SelectionRecord } from '../../../core/wire'

export type TestMarket = Omit<Partial<MarketRecord>, 'selections'> & { selections?: Partial<SelectionRecord>[] }

let ids = 5_000_000

/** Markets as the operator sends them, with ids of their own and in this order. */
export const marketRecords = (markets: readonly TestMarket[]): MarketRecord[] =>
  markets.map(({ selections = [{}], ...market }, place) => ({
    id: ++ids,
    type: 'SOCCER:FT:AXB',
    name: market.type ?? 'Match Result',
    subtype: 'M',
    displayOrder: place + 1,
    ...market,
    selections: selections.map((selection, col) => ({
      id: ++ids,
      name: selection.type ?? 'A',
      type: 'A',
      displayOrder: col,
      price: 1910,
      ...selection,
    })),
  }))

/** An event that the core has just got with these markets. */
export function eventWith(markets: readonly TestMarket[], event: Partial<EventRecord> = {}): EventNode {
  return takeEvent({ id: ++ids, name: 'Lions v Bears', markets: marketRecords(markets), ...event }, 'reply')!
}
