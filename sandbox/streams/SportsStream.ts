/*
 * Turns changes in the sports book into numbered text frames for the connections that asked for
 * them. A subscription is stored on its connection and indexed by event in `#watchers`, which is
 * how price, patch and removal calls find their receivers. Snapshots, patches and removals go out
 * immediately, whereas prices wait in a map per connection until `flush` sends them. Whenever a
 * snapshot or patch already carries a price, the waiting one is dropped, so that a client doesn't
 * get it twice. `attach` must run before any other method that uses the world.
 */
import type { Market, Selection, SportEvent } from '@sandbox/world/sports/model'
import type { SportsOutlet } from '@sandbox/world/sports/SportsBook'
import type { World } from '@sandbox/world/World'
import type { WebSocket } from 'ws'
import {
  readFrameToServer,
  streamLimits,
  subscriptionMasks as masks,
  type EventRecord,
  type Id,
  type WireSubscription,
} from '@/core/wire/wire'

/** Backpressure: above this many buffered bytes, prices are held back and only the latest of each is kept. */
const fullSocket = 256 * 1024
const flushEvery = 50
const countsEvery = 1_000

interface Subscription {
  mask: number
  types: readonly string[]
  /** Equal for equal subscriptions, so that they share one snapshot. */
  key: string
}

interface Connection {
  socket: WebSocket
  sent: number
  lastMessageAt: number
  subscriptions: Map<Id, Subscription>
  prices: Map<Id, number>
}

/**
 * The mask is a set of bits, and one matching bit is enough. With both the key and type bits set,
 * a market qualifies if it is a key market or if its type is listed.
 */
const covers = ({ mask, types }: Subscription, market: Market) =>
  (mask & masks.all) !== 0 ||
  ((mask & masks.keyMarkets) !== 0 && market.isKey) ||
  ((mask & masks.types) !== 0 && types.includes(market.record.type))

/** Sends each connection what it subscribed to, with prices batched into one frame and backpressure respected. */
export class SportsStream implements SportsOutlet {
  #world!: World
  readonly #connections = new Set<Connection>()
  /**
   * Event ids to the connections subscribed to them. Sets that become empty are removed, so an
   * absent entry means that nobody is watching.
   */
  readonly #watchers = new Map<Id, Set<Connection>>()
  /**
   * Cached result of `#listWatched`. Undefined means that it must be rebuilt, so anything that
   * alters subscriptions or an event's markets has to reset it.
   */
  #watched: Market[] | undefined
  /**
   * Where the last `wander` call stopped in the watched list, passed back in so that the next call
   * continues from there.
   */
  #position = 0
  #pendingChanges = 0
  #countsAt = 0
  #flushedAt = 0

  attach(world: World) {
    this.#world = world
  }

  get connections() {
    return this.#connections.size
  }

  open(socket: WebSocket) {
    const connection: Connection = {
      socket,
      sent: 0,
      lastMessageAt: this.#world.timers.now(),
      subscriptions: new Map(),
      prices: new Map(),
    }
    this.#connections.add(connection)
    socket.on('close', () => {
      this.#connections.delete(connection)
      // Without this the watcher sets would keep the closed connection, and prices would go on
      // collecting in its map.
      for (const id of connection.subscriptions.keys()) this.#unwatch(id, connection)
    })
    socket.on('message', (data, isBinary) => {
      // Counts as activity before the frame is checked, so a bare "h" frame is enough to keep a
      // quiet client connected.
      connection.lastMessageAt = this.#world.timers.now()
      const frame = isBinary ? undefined : readFrameToServer(String(data))
      if (!frame) return socket.close(streamLimits.violation)
      if (frame[0] === 'h') return this.#send(connection, '"h"')
      const [, ...entries] = frame
      for (const entry of entries) this.#subscribe(connection, entry)
    })
    socket.on('error', () => socket.terminate())
  }

  closeAll(code: number) {
    for (const { socket } of this.#connections) socket.close(code)
  }

  /** Called every 50 ms: moves prices, then sends the batch. */
  flush() {
    const now = this.#world.timers.now()
    // Capped at 200 ms, so that after a stall, or on the first call, the missed time doesn't turn
    // into a burst of price changes.
    const passed = Math.min(now - this.#flushedAt, 4 * flushEvery)
    this.#flushedAt = now
    this.#wander(passed)
    for (const connection of this.#connections) {
      if (now - connection.lastMessageAt > streamLimits.serverIdleTimeout) connection.socket.terminate()
      // With a full buffer the prices stay in the map, where newer values overwrite them, and the
      // next flush tries again.
      if (!connection.prices.size || connection.socket.bufferedAmount > fullSocket) continue
      let text = '"p"'
      // Ids and prices alternate in one flat list: selection 12 at 5000000 and 15 at 2000000 give
      // "p",12,5000000,15,2000000.
      for (const [id, price] of connection.prices) text += `,${id},${price}`
      connection.prices.clear()
      this.#send(connection, text)
    }
    if (now - this.#countsAt >= countsEvery) {
      this.#countsAt = now
      this.#sendCounts()
    }
  }

  #wander(passed: number) {
    const { running, perSecond } = this.#world.prices
    if (!running || !this.#connections.size) return
    // Fractions carry over to the next call. At 30 changes per second, 50 ms adds 1.5: one change
    // is made and 0.5 is kept, so the next 50 ms reaches 2 and makes two.
    this.#pendingChanges += (perSecond * passed) / 1000
    const changes = Math.floor(this.#pendingChanges)
    if (changes < 1) return
    this.#pendingChanges -= changes
    this.#watched ??= this.#listWatched()
    this.#position = this.#world.sports.wander(this.#watched, this.#position, changes, this.#world.hasRealisticPrices)
  }

  /** Markets with at least one subscriber, shuffled. */
  #listWatched() {
    const markets: Market[] = []
    for (const [id, connections] of this.#watchers) {
      const event = this.#world.sports.events.get(id)
      // The fallback to an empty list lets flatMap skip a watcher that has no subscription for
      // this event.
      const all = [...connections].flatMap((connection) => connection.subscriptions.get(id) ?? [])
      for (const market of event?.markets ?? [])
        if (all.some((subscription) => covers(subscription, market))) markets.push(market)
    }
    // Orders by a scrambled id rather than at random, so the same markets give the same order on
    // each rebuild. Ids 1, 2 and 3 get the keys 7919, 5831 and 3743 and therefore end up reversed.
    return markets.sort((a, b) => ((a.record.id * 7919) % 10_007) - ((b.record.id * 7919) % 10_007))
  }

  // Subscriptions

  #subscribe(connection: Connection, [id, mask, types = []]: WireSubscription) {
    this.#watched = undefined
    if (mask === masks.nothing) {
      connection.subscriptions.delete(id)
      this.#unwatch(id, connection)
      return
    }
    const event = this.#world.sports.events.get(id)
    if (!event) {
      // An event that is not in the book is answered like a removal, and an earlier subscription
      // to it is dropped.
      connection.subscriptions.delete(id)
      return this.#send(connection, `"r",${id}`)
    }
    // The key ignores the order of types, because they are sorted into a copy first. Types count
    // only when the mask has the types bit; otherwise the mask alone is the key.
    const subscription: Subscription = {
      mask,
      types,
      key: mask & masks.types ? `${mask}:${types.toSorted().join()}` : String(mask),
    }
    // Replaces an earlier subscription to the same event instead of adding to it.
    connection.subscriptions.set(id, subscription)
    const watchers = this.#watchers.get(id)
    if (watchers) watchers.add(connection)
    else this.#watchers.set(id, new Set([connection]))
    // The snapshot below holds the current prices of these markets, so sending the waiting ones
    // afterwards would only repeat them.
    for (const market of event.markets)
      if (covers(subscription, market)) this.#forgetPrices(connection, market.selections)
    this.#send(connection, `"e",${this.#snapshot(event, subscription)}`)
  }

  #unwatch(id: Id, connection: Connection) {
    this.#watched = undefined
    const watchers = this.#watchers.get(id)
    watchers?.delete(connection)
    // Also true when there was no set at all, in which case the delete does nothing.
    if (!watchers?.size) this.#watchers.delete(id)
  }

  /**
   * The text is cached on the event under the subscription's key, so equal subscriptions are
   * serialised once. This class only fills that cache and does not clear it when the event
   * changes.
   */
  #snapshot(event: SportEvent, subscription: Subscription) {
    const known = event.snapshots.get(subscription.key)
    if (known) return known
    const full = (subscription.mask & masks.all) !== 0
    const text = JSON.stringify(this.#world.sports.recordOf(event, (market) => covers(subscription, market), full))
    event.snapshots.set(subscription.key, text)
    return text
  }

  #forgetPrices(connection: Connection, selections: readonly { record: { id: Id } }[]) {
    if (connection.prices.size) for (const { record } of selections) connection.prices.delete(record.id)
  }

  // Updates

  price({ record, market }: Selection) {
    const watchers = this.#watchers.get(market.event.record.id)
    if (!watchers) return
    for (const connection of watchers) {
      const subscription = connection.subscriptions.get(market.event.record.id)
      // Setting the same id again overwrites its price, which is what limits a batch to the latest
      // value of each selection.
      if (subscription && covers(subscription, market)) connection.prices.set(record.id, record.price)
    }
  }

  change(event: SportEvent, patch: EventRecord) {
    const watchers = this.#watchers.get(patch.id)
    if (!watchers) return
    // A patch with markets can change which of them are covered, so the watched list is built
    // anew.
    if (patch.markets) this.#watched = undefined
    const texts = new Map<string, string>()
    for (const connection of watchers) {
      const subscription = connection.subscriptions.get(patch.id)
      if (!subscription) continue
      let text = texts.get(subscription.key)
      // Each distinct key is worked out once per patch. An empty string is a cached result too,
      // meaning nothing to send, which is why the test is for undefined and not for falsiness.
      if (text === undefined) texts.set(subscription.key, (text = this.#changeFor(patch, subscription)))
      if (!text) continue
      // Prices waiting from before the patch must not follow it, so those of the selections it
      // lists are dropped.
      for (const { selections } of patch.markets ?? [])
        if (selections)
          this.#forgetPrices(
            connection,
            selections.map((record) => ({ record })),
          )
      this.#send(connection, `"c",${text}`)
    }
  }

  /** The part of a patch that a subscription covers; "" when it covers none. */
  #changeFor(patch: EventRecord, subscription: Subscription) {
    if (!patch.markets) return JSON.stringify(patch)
    const { markets, ...rest } = patch
    // A market that the book no longer knows can't be matched against a subscription and is left
    // out.
    const left = markets.filter(({ id }) => {
      const market = this.#world.sports.markets.get(id)
      return market !== undefined && covers(subscription, market)
    })
    if (left.length) return JSON.stringify({ ...rest, markets: left })
    // The id is always part of the patch, so more than one key means that the event itself
    // changed. A patch with only an id and uncovered markets yields "".
    return Object.keys(rest).length > 1 ? JSON.stringify(rest) : ''
  }

  /**
   * All watchers of the event get the ids, whichever markets they cover. If the event's own id is
   * among them, the subscriptions to it end as well.
   */
  gone(event: SportEvent, ids: readonly Id[]) {
    const eventId = event.record.id
    for (const connection of this.#watchers.get(eventId) ?? []) {
      this.#send(connection, `"r",${ids.join()}`)
      if (ids.includes(eventId)) connection.subscriptions.delete(eventId)
    }
    if (ids.includes(eventId)) this.#watchers.delete(eventId)
    this.#watched = undefined
  }

  tree() {
    for (const connection of this.#connections) this.#send(connection, '"T"')
  }

  #sendCounts() {
    const changed = this.#world.sports.takeChangedCounts()
    if (!changed.length || !this.#connections.size) return
    const text = changed.map((competition) =>
      [competition.record.id, ...this.#world.sports.countsOf(competition)].join(),
    )
    for (const connection of this.#connections) this.#send(connection, `"t",${text.join()}`)
  }

  /**
   * Takes the rest of the frame as ready JSON text and puts the number in front: the seventh frame
   * with "T" becomes [7,"T"]. The number rises only when a frame is really sent, so clients see no
   * gaps.
   */
  #send(connection: Connection, rest: string) {
    if (connection.socket.readyState === connection.socket.OPEN)
      connection.socket.send(`[${++connection.sent},${rest}]`)
  }
}
