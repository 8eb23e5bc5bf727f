import { runInAction } from 'mobx'
import { subscriptionRegistry } from '@/core/stream/subscriptionRegistry'
import {
  readEventRecord,
  subscriptionMasks as masks,
  type EventRecord,
  type MarketRecord,
  type SelectionRecord,
} from '@/core/wire/wire'
import { devWarn } from '@/platform/devWarn'
import { EventNode } from './EventNode'
import type { From } from './LiveNode'
import { MarketNode } from './MarketNode'
import { nodeCache } from './nodeCache'
import { SelectionNode } from './SelectionNode'

/** A reply or snapshot is a full record; a change is a patch. */
type Source = 'reply' | 'snapshot' | 'change'

/** Caches a reply's events and returns their nodes in the same order. */
export function takeReply(records: unknown): EventNode[] {
  if (!Array.isArray(records)) return []
  return runInAction(() =>
    records.flatMap((entry) => {
      const record = readEventRecord(entry)
      if (record) return takeEvent(record, 'reply') ?? []
      devWarn('A reply held an invalid event')
      return []
    }),
  )
}

/** Applies an event record. A patch for an unknown event is ignored. */
export function takeEvent(record: EventRecord, source: Source): EventNode | undefined {
  const { id } = record
  const known = nodeCache.events.get(id)
  if (!known && (source === 'change' || !id)) return undefined
  const event = known ?? nodeCache.add(nodeCache.events, id, new EventNode(String(id)))
  const stream = source !== 'reply'
  const from = { whole: source !== 'change', live: stream || !event.streamed, stream }
  if (source === 'snapshot') event.streamed = subscriptionRegistry.sentFor(record.id) !== undefined
  const isLastAnswer = source === 'snapshot' && subscriptionRegistry.answered(record.id)
  const hasAllMarkets = isLastAnswer && Boolean(subscriptionRegistry.sentFor(record.id)!.mask & masks.all)
  const marketGroups = record.marketGroups ?? event.marketGroups ?? []
  event.take(hasAllMarkets ? { ...record, marketGroups } : record, from)
  if (record.markets || isLastAnswer) takeMarkets(event, record.markets ?? [], from, isLastAnswer)
  return event
}

/** Events, markets and selections that the server has withdrawn. */
export function removeEvents(ids: readonly number[]): void {
  for (const id of ids) {
    // This is also how the server answers a subscription to an unknown event.
    subscriptionRegistry.answered(id)
    nodeCache.events.get(id)?.withdraw()
    const market = nodeCache.markets.get(id)
    if (market) {
      market.withdraw()
      market.event.setMarkets(market.event.markets.filter((other) => other !== market))
    }
    const selection = nodeCache.selections.get(id)
    if (selection) {
      selection.withdraw()
      selection.market?.setSelections(selection.market.selections.filter((other) => other !== selection))
    }
  }
}

/** From here on replies may write to these events again. */
export function endStream(eventIds: readonly number[]): void {
  for (const id of eventIds) {
    const event = nodeCache.events.get(id)
    if (!event) continue
    event.streamed = false
    for (const market of event.markets) market.streamed = false
  }
}

function takeMarkets(event: EventNode, records: MarketRecord[], from: From, isLastAnswer: boolean): void {
  const loaded = new Set(event.markets)
  const named = new Set<MarketNode>()
  for (const record of records) {
    const known = nodeCache.markets.get(record.id)
    // An id that another event holds would put that event's prices on this one's page.
    if (known && known.event.id !== event.id) continue
    const held =
      event.streamed && !known?.isLeftOver && (known?.streamed || isSubscribed(event, record.type ?? known?.type ?? ''))
    // A stale reply must not restore what the stream has removed.
    const isLoaded = known !== undefined && loaded.has(known) && !known.isLeftOver
    if (!from.stream && held && !isLoaded) continue
    if (!isLoaded && !isComplete(record)) continue
    const market = known ?? nodeCache.add(nodeCache.markets, record.id, new MarketNode(String(record.id), event))
    // Changes made while unsubscribed don't show as moves.
    const fromMarket = {
      whole: from.whole || !isLoaded,
      live: from.stream || !held,
      stream: from.stream && market.streamed,
    }
    if (from.stream) market.streamed = event.streamed
    market.take(record, fromMarket)
    // A snapshot without them must not leave the old prices standing.
    if (record.selections || (from.whole && from.stream)) takeSelections(market, record.selections ?? [], fromMarket)
    loaded.add(market)
    named.add(market)
  }
  if (isLastAnswer)
    for (const market of loaded) {
      if (named.has(market)) continue
      // Kept so that the event's page, opened again, has the same panels before and after its snapshot.
      if (isOtherLine(market, named)) market.leaveOver()
      else if (isSubscribed(event, market.type)) {
        market.withdraw()
        loaded.delete(market)
      } else market.streamed = false
    }
  const markets = [...loaded].sort(
    (a, b) => a.displayOrder - b.displayOrder || Number(b.isMostBalanced) - Number(a.isMostBalanced),
  )
  if (!isSameList(markets, event.markets)) event.setMarkets(markets)
}

function takeSelections(market: MarketNode, records: SelectionRecord[], from: From): void {
  const loaded = new Set(from.whole && from.live ? [] : market.selections)
  for (const record of records) {
    const known = nodeCache.selections.get(record.id)
    const isLoaded = known !== undefined && market.selections.includes(known)
    if (!isLoaded && (!isComplete(record) || !from.live)) continue
    const selection =
      known ?? nodeCache.add(nodeCache.selections, record.id, new SelectionNode(String(record.id), market))
    selection.take(record, { ...from, whole: from.whole || !isLoaded })
    if (from.live) loaded.add(selection)
  }
  for (const selection of market.selections) if (!loaded.has(selection)) selection.withdraw()
  const selections = [...loaded].sort((a, b) => a.displayOrder - b.displayOrder)
  if (!isSameList(selections, market.selections)) market.setSelections(selections)
}

/** New markets and selections arrive complete. A patch for one that is not loaded is useless. */
const isComplete = (record: MarketRecord | SelectionRecord) => record.type !== undefined

/** Whether the event's subscription covers this market type. */
function isSubscribed(event: EventNode, type: string): boolean {
  const subscription = subscriptionRegistry.sentFor(Number(event.id))
  if (!subscription) return false
  if (subscription.mask & masks.all) return true
  if (subscription.mask & masks.types && subscription.types.includes(type)) return true
  return Boolean(subscription.mask & masks.keyMarkets && event.Sport?.keyMarketTypes.includes(type))
}

/** A key market is a main line: a snapshot of those says nothing about the other lines. */
function isOtherLine({ event, type, isMostBalanced }: MarketNode, named: Set<MarketNode>): boolean {
  const { mask = 0, types = [] } = subscriptionRegistry.sentFor(Number(event.id)) ?? {}
  if (isMostBalanced || mask & masks.all || types.includes(type)) return false
  return [...named].some((main) => main.type === type && main.isMostBalanced)
}

const isSameList = <T>(a: readonly T[], b: readonly T[]) =>
  a.length === b.length && a.every((entry, position) => entry === b[position])
