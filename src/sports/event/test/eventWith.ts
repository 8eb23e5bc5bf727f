import type { EventNode } from '@/core'
import type { EventRecord, MarketRecord, SelectionRecord } from '@/core/wire/wire'
import { liveEvent, nextId } from '@/sports/test/liveEvent'

export type TestMarket = Omit<Partial<MarketRecord>, 'selections'> & { selections?: Partial<SelectionRecord>[] }

/** Markets with unique ids, in this display order. */
export const marketRecords = (markets: readonly TestMarket[]): MarketRecord[] =>
  markets.map(({ selections = [{}], ...market }, place) => ({
    id: nextId(),
    type: 'SOCCER:FT:AXB',
    name: market.type ?? 'Match Result',
    subtype: 'M',
    displayOrder: place + 1,
    ...market,
    selections: selections.map((selection, col) => ({
      id: nextId(),
      name: selection.type ?? 'A',
      type: 'A',
      displayOrder: col,
      price: 2_000_000,
      ...selection,
    })),
  }))

export const eventWith = (markets: readonly TestMarket[], event: Partial<EventRecord> = {}): EventNode =>
  liveEvent({ markets: marketRecords(markets), ...event })
