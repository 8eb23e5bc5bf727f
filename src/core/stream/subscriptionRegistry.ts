import { subscriptionMasks as masks, type WireSubscription } from '@/core/wire/wire'

/** All markets, the sport's key markets, or the market types named. */
export type SubscriptionLevel = 'full' | 'keyMarket' | 'market'

interface Subscription {
  mask: number
  types: Set<string>
}

/** One owner's subscriptions, by event id. */
type SubscriptionMap = Map<number, Subscription>

interface SentSubscription {
  mask: number
  types: string[]
}

/** The open stream over which subscriptions are sent. */
interface SubscriptionChannel {
  send(subscriptions: WireSubscription[]): void
  /** These events are no longer streamed. */
  ended(eventIds: number[]): void
}

const maxHiddenPages = 10
const maskOf: Record<SubscriptionLevel, number> = { full: masks.all, keyMarket: masks.keyMarkets, market: masks.types }

function addTo(map: SubscriptionMap, eventId: number, mask: number, types: Iterable<string> = []): void {
  const subscription = map.get(eventId) ?? { mask: 0, types: new Set() }
  subscription.mask |= mask
  for (const type of types) subscription.types.add(type)
  map.set(eventId, subscription)
}

/**
 * Tracks who is subscribed to which event, and at what level. Subscriptions without an owner belong to the visible
 * page; the server gets the union of all. Changes within one tick are flushed in one frame.
 */
class SubscriptionRegistry {
  private shownKey = ''
  private shown: SubscriptionMap = new Map()
  /** Subscriptions of hidden pages, most recent last. */
  private hidden = new Map<string, SubscriptionMap>()
  private owners = new Map<string, SubscriptionMap>()
  private channel: SubscriptionChannel | undefined = undefined
  private sent = new Map<number, SentSubscription>()
  /** Pending snapshots per event, including those of ended subscriptions. Only the last answers the current one. */
  private awaited = new Map<number, number>()
  private changed = new Set<number>()
  private fresh = new Set<number>()
  private isFlushScheduled = false

  /**
   * For a subscription whose event is known only later: it stays bound to the page that is visible now, and is dropped
   * if its owner has been cleared meanwhile.
   */
  addFrom(owner?: string): (eventId: number, level: SubscriptionLevel, types?: string[]) => void {
    const page = this.shownKey
    if (owner !== undefined && !this.owners.has(owner)) this.owners.set(owner, new Map())
    const owned = owner === undefined ? undefined : this.owners.get(owner)
    return (eventId, level, types) => {
      const map = owner === undefined ? this.mapOfPage(page) : this.owners.get(owner)
      if (!map || !eventId || (owned && map !== owned)) return
      addTo(map, eventId, maskOf[level], types)
      this.scheduleFlush([eventId])
    }
  }

  /** With an owner, drops its subscriptions. Without, suspends the visible page's until it is shown again. */
  clear(owner?: string): void {
    if (owner === undefined) {
      this.scheduleFlush(this.shown.keys())
      this.hideShown()
    } else {
      this.scheduleFlush(this.owners.get(owner)?.keys() ?? [])
      this.owners.delete(owner)
    }
    this.flush()
  }

  /**
   * Replaces all of the owner's subscriptions, without a gap for those that stay. No type means the event's key
   * markets.
   */
  replace(owner: string, markets: Iterable<{ eventId: number; type?: string }>): void {
    this.scheduleFlush(this.owners.get(owner)?.keys() ?? [])
    const map: SubscriptionMap = new Map()
    for (const { eventId, type } of markets)
      if (type === undefined) addTo(map, eventId, masks.keyMarkets)
      else addTo(map, eventId, masks.types, [type])
    this.owners.set(owner, map)
    this.scheduleFlush(map.keys())
  }

  /** Shows the page with this key: its subscriptions resume and get fresh snapshots. */
  show(key: string): void {
    this.scheduleFlush(this.shown.keys())
    this.hideShown()
    this.shownKey = key
    this.shown = this.hidden.get(key) ?? new Map()
    this.hidden.delete(key)
    const [oldest] = this.hidden.keys()
    if (this.hidden.size > maxHiddenPages && oldest !== undefined) this.hidden.delete(oldest)
    for (const eventId of this.shown.keys()) this.fresh.add(eventId)
    this.scheduleFlush(this.shown.keys())
  }

  /** The page with this key does not resume, unless it is the one shown. */
  forget(key: string): void {
    this.hidden.delete(key)
  }

  /** The stream has opened: resubscribes to everything. */
  connect(channel: SubscriptionChannel): void {
    this.channel = channel
    this.sent.clear()
    this.resubscribe()
  }

  disconnect(): void {
    this.channel?.ended([...this.sent.keys()])
    this.channel = undefined
    this.sent.clear()
  }

  /** Requests all snapshots again. Earlier requests no longer count, as their answers may be lost. */
  resubscribe(): void {
    this.awaited.clear()
    for (const map of [this.shown, ...this.owners.values()])
      for (const eventId of map.keys()) {
        this.changed.add(eventId)
        this.fresh.add(eventId)
      }
    this.flush()
  }

  /** The subscription last sent to the server for an event. */
  sentFor(eventId: number): Readonly<SentSubscription> | undefined {
    return this.sent.get(eventId)
  }

  /** Call when a snapshot arrives. True when it answers the latest subscription, not an earlier one. */
  answered(eventId: number): boolean {
    const left = (this.awaited.get(eventId) ?? 0) - 1
    if (left > 0) this.awaited.set(eventId, left)
    else this.awaited.delete(eventId)
    return left <= 0 && this.sent.has(eventId)
  }

  private mapOfPage(key: string): SubscriptionMap | undefined {
    return key === this.shownKey ? this.shown : this.hidden.get(key)
  }

  private hideShown(): void {
    const kept = this.hidden.get(this.shownKey) ?? new Map()
    for (const [eventId, { mask, types }] of this.shown) addTo(kept, eventId, mask, types)
    this.hidden.delete(this.shownKey)
    this.hidden.set(this.shownKey, kept)
    this.shown = new Map()
  }

  private scheduleFlush(eventIds: Iterable<number>): void {
    for (const eventId of eventIds) this.changed.add(eventId)
    if (this.isFlushScheduled) return
    this.isFlushScheduled = true
    void Promise.resolve().then(() => this.flush())
  }

  private flush(): void {
    this.isFlushScheduled = false
    const { channel } = this
    const out: WireSubscription[] = []
    const ended: number[] = []
    if (channel)
      for (const eventId of this.changed) {
        const subscription = this.union(eventId)
        const last = this.sent.get(eventId)
        if (!subscription.mask && last) {
          this.sent.delete(eventId)
          ended.push(eventId)
          out.push([eventId, masks.nothing])
        }
        if (!subscription.mask) continue
        const isSame = last?.mask === subscription.mask && last.types.join() === subscription.types.join()
        if (isSame && !this.fresh.has(eventId)) continue
        this.sent.set(eventId, subscription)
        this.awaited.set(eventId, (this.awaited.get(eventId) ?? 0) + 1)
        out.push(
          subscription.types.length ? [eventId, subscription.mask, subscription.types] : [eventId, subscription.mask],
        )
      }
    this.changed.clear()
    this.fresh.clear()
    if (ended.length) channel?.ended(ended)
    if (out.length) channel?.send(out)
  }

  private union(eventId: number): { mask: number; types: string[] } {
    let mask = 0
    const types = new Set<string>()
    for (const map of [this.shown, ...this.owners.values()]) {
      const subscription = map.get(eventId)
      mask |= subscription?.mask ?? 0
      for (const type of subscription?.types ?? []) types.add(type)
    }
    return mask & masks.all ? { mask: masks.all, types: [] } : { mask, types: [...types].sort() }
  }
}

export const subscriptionRegistry = new SubscriptionRegistry()
