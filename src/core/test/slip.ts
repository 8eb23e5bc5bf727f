import { core, type SelectionNode } from '@/core/index'
import { takeReply } from '@/core/sports/records'

interface LegRecord {
  price?: number
  eventId?: number
  marketId?: number
  type?: string
  line?: number
  [member: string]: unknown
}

/** Caches a selection, with its own market and event unless others are given. */
export function offer(id: number, { price = 2_000_000, line, ...more }: LegRecord = {}): SelectionNode {
  const { eventId = 1_000 + id, marketId = 10_000 + id, type = 'SOCCER:FT:OU', ...market } = more
  const selections = [{ id, name: `Selection ${id}`, type: 'Over', price }]
  const markets = [{ id: marketId, name: 'Total', type, ...(line !== undefined && { line }), ...market, selections }]
  takeReply([{ id: eventId, name: `Event ${eventId}`, compId: 10_001, markets }])
  return core.sports.nodeCache.getNode(id) as SelectionNode
}

/** Simulates presses on prices. */
export function press(...ids: number[]): void {
  for (const id of ids) {
    const selection = core.sports.nodeCache.getNode(id) as SelectionNode
    selection.selected = true
    core.betslip.addSelectionById(id)
  }
}
