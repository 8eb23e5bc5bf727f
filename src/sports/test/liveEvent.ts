import type { EventNode } from '@/core'
import { takeEvent } from '@/core/sports/records'
import type { EventRecord, MarketRecord } from '@/core/wire/wire'

/** The fake server's competitions. In basketball the away side is shown first. */
export const soccer = 10001
export const basketball = 10002

let lastId = 1_000_000
export const nextId = (): number => ++lastId

/** An event as the stream delivers it. */
export function liveEvent(record: Partial<EventRecord> = {}): EventNode {
  return takeEvent(
    {
      id: nextId(),
      name: 'Lions v Bears',
      compId: soccer,
      participants: [
        { name: 'Lions', names: { shortName: 'LIO' } },
        { name: 'Bears', names: {} },
      ],
      ...record,
    },
    'snapshot',
  )!
}

/** A market with a selection of each type, at even money unless a price is given. */
export const market = (type: string, types: readonly string[], more: MarketRecord | object = {}): MarketRecord => ({
  id: nextId(),
  type,
  name: 'Market',
  subtype: 'M',
  selections: types.map((one) => ({ id: nextId(), type: one, name: one, price: 2_000_000 })),
  ...more,
})
