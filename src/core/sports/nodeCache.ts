import { createAtom } from 'mobx'
import type { EventNode } from './EventNode'
import type { MarketNode } from './MarketNode'
import type { SelectionNode } from './SelectionNode'

type CachedNode = EventNode | MarketNode | SelectionNode

/** One node per id, for the life of the process. Plain maps: only a miss is observed, through one atom. */
class NodeCache {
  readonly events = new Map<number, EventNode>()
  readonly markets = new Map<number, MarketNode>()
  readonly selections = new Map<number, SelectionNode>()
  private arrivals = createAtom('arrivals of nodes')

  getNode(id: string | number): CachedNode | undefined {
    const key = Number(id)
    return this.found(this.selections.get(key) ?? this.events.get(key) ?? this.markets.get(key))
  }

  getEvent(id: string | number): EventNode | undefined {
    return this.found(this.events.get(Number(id)))
  }

  getSelection(id: string | number): SelectionNode | undefined {
    return this.found(this.selections.get(Number(id)))
  }

  /** Also notifies the observers that had a cache miss. */
  add<T extends CachedNode>(nodes: Map<number, T>, id: number, node: T): T {
    nodes.set(id, node)
    this.arrivals.reportChanged()
    return node
  }

  private found<T>(node: T | undefined): T | undefined {
    if (node === undefined) this.arrivals.reportObserved()
    return node
  }
}

export const nodeCache = new NodeCache()
