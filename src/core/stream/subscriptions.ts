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

/** Ids whose event is not known yet. They are fetched in one request, and retried on the next connect. */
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
    // An id that is not a selection must be an event that no list has loaded yet; the stream will deliver it.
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

    /** Replaces the owner's subscriptions with these events' key markets. */
    replace(ids: Iterable<string>, owner: string): void {
      subscriptionRegistry.replace(
        owner,
        Array.from(ids, (id) => ({ eventId: Number(id) })),
      )
    },

    /** Ends an owner's subscriptions, or suspends the visible page's until it is shown again. */
    async clearAll(owner?: string): Promise<void> {
      subscriptionRegistry.clear(owner)
    },

    /** Resumes the subscriptions of the page with this navigation key. */
    show(key: string): void {
      subscriptionRegistry.show(key)
    },

    /** Drops what a hidden page would resume. */
    forget(key: string): void {
      subscriptionRegistry.forget(key)
    },
  },
}
