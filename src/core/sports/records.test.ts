/*
 * Drives the sports cache through a fake stream and fake replies, and checks what the nodes then
 * show. Frames of kind e carry snapshots, c patches, r removals and p pairs of selection id and
 * price. Snapshots reset what they don't name, patches leave it alone, and replies yield to
 * whatever the stream keeps live. Nodes outlive each test, so the setup before each one subscribes
 * afresh and sends a full snapshot of event 7, with market 20 and selections 201 and 202.
 */
import { autorun } from 'mobx'
import { core } from '@/core'
import {
  match,
  matchResult,
  openSportsStream,
  settle,
  startCore,
  type FakeSocket,
  type Replies,
} from '@/core/test/fakeBackend'
import type { EventRecord } from '@/core/wire/wire'

/**
 * Handed to the core once, so tests change its entries in place instead of replacing the object.
 */
const replies: Replies = {}
let stream: FakeSocket

const { nodeCache } = core.sports
const event = (id = 7) => nodeCache.getEvent(id)!
const selection = (id = 201) => nodeCache.getSelection(id)!
const getMatch = () => core.sports.getEvents({ filters: [{ field: 'id', value: 7 }] })

beforeAll(async () => {
  await startCore(replies)
  stream = openSportsStream()
})

/** The match as known from a fresh snapshot. */
beforeEach(async () => {
  await core.subscriptions.events.clearAll()
  core.subscriptions.events.show(expect.getState().currentTestName ?? '')
  // No event is cached before the first test, so this call is optional, and the subscription by id
  // below works without a node.
  event()?.subscribe('full')
  core.subscriptions.events.subscribe({ id: 7 })
  replies.events = { events: [match()] }
  // The subscription has to be sent before the snapshot comes, or the snapshot would not count as
  // its answer and would not mark the event as streamed.
  await settle()
  stream.frame('e', match())
  await settle()
})

test('an event, a market and a selection keep their identity whatever their source', async () => {
  const known = [event(), event().markets[0], selection()]
  const [replied] = await getMatch()
  // Removal takes the market off the event's list but not out of the cache, so the snapshot that
  // follows finds the same node again.
  stream.frame('r', 20)
  stream.frame('e', match())
  await settle()
  expect([replied, event().markets[0], nodeCache.getNode('201')]).toEqual(known)
  // The comparison above is by content. These three check that the objects are the same.
  expect(replied).toBe(known[0])
  expect(event().markets[0]).toBe(known[1])
  expect(nodeCache.getNode(201)).toBe(known[2])
})

test('a patch changes only what it names, a snapshot resets the rest to the defaults', async () => {
  const scores = { status: '1H', mainScore: { A: [1], B: [0] }, fields: ['G'], inplayScore: '1-0' }
  stream.frame('c', {
    id: 7,
    suspended: true,
    state: 'INPLAY',
    scores,
    markets: [{ id: 20, suspended: true, line: 2.5 }],
  })
  await settle()
  // A null clears the line, while suspended, which this patch doesn't name, stays true.
  stream.frame('c', { id: 7, markets: [{ id: 20, line: null }] })
  await settle()
  expect(event()).toMatchObject({ suspended: true, isInplay: true, scores, name: 'Lions v Bears' })
  expect(event().markets[0]).toMatchObject({ suspended: true, line: undefined })
  // The selection's own price isn't negative; it is suspended through its market and event.
  expect(selection().state).toBe('SUSPENDED')

  stream.frame('e', match())
  await settle()
  expect(event()).toMatchObject({ suspended: false, isInplay: false, scores: undefined })
  expect(selection().isSuspended).toBe(false)
})

test('a price and a line that come as texts count as their numbers', async () => {
  stream.frame('c', { id: '7', markets: [{ id: 20, line: '2.5', selections: [{ id: 201, price: '2500000' }] }] })
  await settle()
  expect(event().markets[0]!.line).toBe(2.5)
  expect(selection().price).toBe(2_500_000)
})

test('what a snapshot holds in an unknown form costs itself alone', async () => {
  const [market] = match().markets!
  // A price that can't be read leaves its selection without odds, and an entry without an id is
  // left out. The others are kept.
  const selections = [{ id: 201, type: 'A', price: 'EVS' }, { id: 202, type: 'X', price: '3300000' }, { type: 'B' }]
  stream.frame('e', {
    ...match(),
    markets: [{ ...market, displayOrder: '12a', line: '', selections }, { name: 'Total' }],
  })
  await settle()
  expect(core.sportWS.arePricesLive()).toBe(true)
  expect(event().markets).toMatchObject([{ id: '20', displayOrder: 12, line: undefined }])
  expect(event().markets[0]!.selections.map(({ odds }) => odds)).toEqual(['-', '3.30'])
  const old = selection()
  // An unreadable list counts as an empty one. In a snapshot that withdraws the old selections, so
  // no stale price stays on show.
  stream.frame('e', { ...match(), markets: [{ ...market, selections: 'none' }] })
  await settle()
  expect([event().markets[0]!.selections, old.isDisplayed]).toEqual([[], false])
})

test('a change of a runner may name anything of it', async () => {
  stream.frame('c', { id: 7, markets: [{ id: 20, selections: [{ id: 201, priceHistory: '+150' }] }] })
  await settle()
  expect(selection().priceHistory).toBe('+150')
})

test('a removed node leaves the lists, is hidden, and comes back complete', async () => {
  stream.frame('r', 202)
  await settle()
  expect(event().markets[0]?.selections).toEqual([selection(201)])
  expect(selection(202).displayed).toBe(false)

  stream.frame('r', 20)
  await settle()
  expect(event().markets).toEqual([])
  expect(selection(201).isDisplayed).toBe(false)

  // The market is no longer on the event's list, so even a patch must bring its type, and it is
  // applied as a full record. That is why the hidden selections show again without a displayed
  // field.
  stream.frame('c', { id: 7, markets: [matchResult(2_000_000)] })
  await settle()
  expect(event().markets[0]?.selections.map(({ displayed, odds }) => [displayed, odds])).toEqual([
    [true, '2.00'],
    [true, '3.20'],
  ])

  stream.frame('r', 7)
  await settle()
  // The node is still found after its removal, for those that refer to it.
  expect(event()).toMatchObject({ displayed: false, lastUpdate: expect.any(Number), markets: [] })
})

test('markets missing from a snapshot are removed, unless it answers an earlier subscription', async () => {
  const props = { id: 21, name: 'Total', type: 'SOCCER:FT:OU', selections: [] }
  stream.frame('c', { id: 7, markets: [props] })
  await settle()
  // Two subscriptions are in flight, and the first snapshot does not cover the second.
  core.subscriptions.events.show('next')
  event().subscribe('keyMarket')
  await settle()
  event().subscribe('full')
  await settle()
  stream.frame('e', match())
  await settle()
  expect(event().markets.map(({ id }) => id)).toEqual(['20', '21'])
  // This one answers the newest subscription, which covers the type of market 21, so its absence
  // now means removal.
  stream.frame('e', match())
  await settle()
  expect(event().markets.map(({ id }) => id)).toEqual(['20'])
})

test('a snapshot of key markets keeps the other lines for the event page, but never as a key market', async () => {
  const total = (id: number, more = {}) => ({ id, type: 'SOCCER:FT:OU', selections: [], ...more })
  const main = total(31, { isMostBalanced: true })
  const ids = (markets: { id: string }[]) => markets.map(({ id }) => id)
  stream.frame('c', { id: 7, markets: [main, total(32, { suspended: true }), total(33)] })
  core.subscriptions.events.show('list')
  event().subscribe('keyMarket')
  await settle()
  // The snapshot names 31, the main line of its type, so 32 and 33 are left over rather than
  // withdrawn. Market 20 has no such main line in it and goes.
  stream.frame('e', match({ markets: [main] }))
  stream.frame('r', 31)
  await settle()
  expect([ids(event().markets), ids(event().keyMarkets)]).toEqual([['32', '33'], []])

  // A line that becomes the main one arrives complete, and nothing of its old state remains.
  stream.frame('c', { id: 7, markets: [total(32, { isMostBalanced: true })] })
  await settle()
  expect(event().keyMarkets).toMatchObject([{ id: '32', suspended: false }])

  event().subscribe('full')
  await settle()
  stream.frame('e', match())
  await settle()
  expect(ids(event().markets)).toEqual(['20'])
})

test('a reply never overwrites what the stream keeps live, and fills the rest', async () => {
  stream.frame('p', 201, 2_500_000)
  stream.frame('r', 202)
  await settle()
  replies.events = { events: [match({ blurb: 'A derby', suspended: true, markets: [matchResult(1_500_000)] })] }
  await getMatch()
  // The blurb isn't kept live by the stream, so the reply may fill it in; its suspended flag is
  // ignored.
  expect(event()).toMatchObject({ blurb: 'A derby', suspended: false })
  expect(selection().price).toBe(2_500_000)
  expect(event().markets[0]?.selections).toEqual([selection()])

  await core.subscriptions.events.clearAll()
  await getMatch()
  // With the subscriptions cleared the event is no longer streamed, and the same reply now counts
  // as live. It sets the price and brings back 202.
  expect(event().suspended).toBe(true)
  expect(selection().price).toBe(1_500_000)
  expect(selection(202).displayed).toBe(true)
})

test('only the last of many prices is applied, in one change, and a record drops a pending price', async () => {
  const seen: string[] = []
  const stop = autorun(() => seen.push(selection().odds))
  stream.frame('p', 201, 2_000_000, 202, 4_000_000)
  stream.frame('p', 201, 2_100_000)
  stream.frame('p', 201, 2_200_000, 999, 1_000_000)
  await settle()
  // The observer never sees 2.00 or 2.10, and the unknown id 999 does no harm to the rest of its
  // frame.
  expect(seen).toEqual(['1.91', '2.20'])

  stream.frame('p', 201, 5_000_000, 202, 5_000_000)
  stream.frame('c', {
    id: 7,
    markets: [
      {
        id: 20,
        selections: [
          { id: 201, price: 2_300_000 },
          { id: 202, displayed: true },
        ],
      },
    ],
  })
  await settle()
  expect(seen).toEqual(['1.91', '2.20', '2.30'])
  // The record named a price for 201, so the queued 5_000_000 never showed there. For 202 it named
  // none, and the queued price stands.
  expect(selection(202).price).toBe(5_000_000)
  stop()
})

const withResult = (more: object) => ({ markets: [{ ...matchResult(), ...more }] })
const [lions, draw] = matchResult().selections

test.each<[string, Partial<EventRecord>, number]>([
  ['repeats what is known', {}, 0],
  ['renames the event', { name: 'Lions v Cubs' }, 1],
  ['suspends the event', { suspended: true }, 1],
  ['suspends the market', withResult({ suspended: true }), 1],
  ['changes the price', { markets: [matchResult(2_000_000)] }, 1],
  ['hides the selection', withResult({ selections: [{ ...lions, displayed: false }, draw] }), 1],
])('a snapshot that %s renders a price again only if need be', async (_, more, renders) => {
  const look = jest.fn(() => selection().isSuspended)
  const stop = autorun(look)
  stream.frame('e', match(more))
  await settle()
  stop()
  // The autorun itself accounts for the first call.
  expect(look).toHaveBeenCalledTimes(1 + renders)
})

test('a move shows for a few seconds, with the previous price', async () => {
  // A change of suspension alone leaves a running move in place, so any move of 202 from an
  // earlier test has to expire first.
  await settle(7000)
  stream.frame('p', 201, 1_800_000, 202, -3_200_000)
  await settle()
  expect(selection()).toMatchObject({ priceChanged: true, priceChangedUp: false, prevOdds: 1.91, rootIdx: 1_800_000 })
  // The price kept its size and only turned negative, which suspends the selection without
  // counting as a move.
  expect(selection(202)).toMatchObject({ priceChanged: false, isSuspended: true, odds: '3.20' })
  await settle(4000)
  expect(selection().priceChanged).toBe(true)
  // About 6.5 seconds after the move, past the 5 for which it shows.
  await settle(2500)
  expect(selection().priceChanged).toBe(false)

  await core.subscriptions.events.clearAll()
  event().subscribe('full')
  stream.frame('e', match())
  await settle()
  // The price went from 1.80 back to 1.91 while unsubscribed, so it is applied without a move.
  expect(selection()).toMatchObject({ price: 1_910_000, priceChanged: false })
})

test('an observer with a cache miss reruns when nodes arrive', async () => {
  const names: (string | undefined)[] = []
  const stop = autorun(() => names.push(nodeCache.getEvent(8)?.name))
  stream.frame('e', match({ id: 8, name: 'Hawks v Owls', markets: [] }))
  await settle()
  // The name is there on the first rerun because the node is added and filled within one action,
  // and reactions wait for its end.
  expect(names).toEqual([undefined, 'Hawks v Owls'])
  stop()
})

test('unknown, malformed or incomplete records are skipped', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined)
  stream.message('not a frame')
  stream.frame('x', 1)
  stream.frame('c', {
    id: 7,
    markets: [
      { id: 90, suspended: true },
      { id: 20, selections: [{ id: 900, price: 1 }] },
    ],
  })
  stream.frame('c', { id: 70, suspended: true })
  // Unlike in a snapshot, one unreadable price drops the whole patch, so the event isn't suspended
  // either.
  stream.frame('c', { id: 7, suspended: true, markets: [{ id: 20, selections: [{ id: 201, price: 'EVS' }] }] })
  replies.events = { events: [match(), { name: 'without an id' }, null] }
  await settle()
  expect(await getMatch()).toEqual([event()])
  expect(event().suspended).toBe(false)
  expect([90, 900, 70, 0, '', 'x'].map((id) => nodeCache.getNode(id))).toEqual(Array(6).fill(undefined))
})

test.each<[what: string, ...frame: unknown[]]>([
  ['a snapshot of nothing', 'e'],
  ['a price without a value', 'p', 201, 2000, 202],
  ['a score that is no record', 'c', { id: 7, suspended: true, scores: '1-0' }],
  ['a market without an id', 'c', { id: 7, suspended: true, markets: [{ suspended: true }] }],
  ['a kind of frame that came later', 'z', 7],
])('%s is dropped with a development warning, and the stream continues', async (_, ...frame) => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => undefined)
  // Spying on a method that is already spied on returns the same mock with its earlier calls,
  // which would spoil the count.
  warn.mockClear()
  stream.frame(...frame)
  stream.frame('p', 202, 4_000_000)
  await settle()
  expect(warn).toHaveBeenCalledTimes(1)
  expect([event().suspended, event().scores, selection().price, selection(202).price]).toEqual([
    false,
    undefined,
    1_910_000,
    4_000_000,
  ])
})

test("a market whose id belongs to another event is left out, and doesn't change that event's", async () => {
  const before = selection().decimalOdds
  // Market 20 belongs to event 7. Event 77 isn't streamed, so its reply could write prices; only
  // the check of the market's owner keeps 5_000_000 out.
  replies.events = { events: [match({ id: 77, markets: [matchResult(5_000_000)] })] }
  await getMatch()
  expect([event(77).markets, selection().decimalOdds]).toEqual([[], before])
})
