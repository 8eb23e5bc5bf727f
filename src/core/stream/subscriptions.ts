import { EventNode } from '@/core/sports/EventNode'
import { getEvents } from '@/core/sports/getEvents'
import { nodeCache } from '@/core/sports/nodeCache'
import { SelectionNode } from '@/core/sports/SelectionNode'
import { devWarn } from '@/platform/devWarn'
import { subscriptionRegistry } from './subscriptionRegistry'

interface LookUp {
  id: string
  subscribe: ReturnType<typeof subscriptionRegistry.addFrom>
}

/** Ids whose event is not known yet. They are asked for together, and once more at the next connection. */
let lookUps: LookUp[] = []
let isScheduled = false

function subscribeNow({ id, subscribe }: LookUp): boolean {
  const node = nodeCache.getNode(id)
  if (!node) return false
  if (node instanceof EventNode) subscribe(Number(node.id), 'keyMarket')
  else {
    const market = node instanceof SelectionNode ? node.market : node
    if (market) subscribe(Number(market.event.id), 'market', [market.type])
  }
  return true
}

export async function lookUpMissing(): Promise<void> {
  isScheduled = false
  const asked = lookUps
  lookUps = []
  if (!asked.length) return
  try {
    await getEvents({ filters: [{ field: 'selectionId', values: asked.map(({ id }) => id) }] })
    // What is no selection can only be an event that no list has brought yet; the stream answers for it.
    for (const lookUp of asked) if (!subscribeNow(lookUp)) lookUp.subscribe(Number(lookUp.id), 'keyMarket')
  } catch (error) {
    devWarn('The events of selections were not found', error)
    lookUps.push(...asked)
  }
}

export const subscriptions = {
  events: {
    /** Keeps an event live with its key markets, or the market of a selection. */
    subscribe({ id }: { id: string | number }, owner?: string): void {
      const lookUp = { id: String(id), subscribe: subscriptionRegistry.addFrom(owner) }
      if (!Number(id) || subscribeNow(lookUp)) return
      lookUps.push(lookUp)
      if (isScheduled) return
      isScheduled = true
      void Promise.resolve().then(lookUpMissing)
    },

    /** These events are live with their key markets, in place of all that the owner had before. */
    replace(ids: Iterable<string>, owner: string): void {
      subscriptionRegistry.replace(
        owner,
        Array.from(ids, (id) => ({ eventId: Number(id) })),
      )
    },

    /** Ends an owner's subscriptions, or those of the page shown, which come back with it. */
    async clearAll(owner?: string): Promise<void> {
      subscriptionRegistry.clear(owner)
    },

    /** The page with this navigation key is shown and live again. */
    show(key: string): void {
      subscriptionRegistry.show(key)
    },
  },
}
