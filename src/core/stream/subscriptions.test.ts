/*
 * Tests subscriptions from the public `core` API down to the frames sent on one fake sports
 * stream, and the way back from snapshots to the node cache. Subscribing marks events as changed,
 * and a flush at the end of the tick sends what differs from the last request; hence the `settle`
 * before most checks. The stream, the cache with event 7 and the `replies` object are shared by
 * all tests, so a test that breaks the stream must assign the new one to `stream`.
 */
import { core } from '@/core'
import { FakeSocket, match, openSportsStream, requests, settle, startCore, type Replies } from '@/core/test/fakeBackend'

const path = '/sportsbook-streaming-ws'
const replies: Replies = { events: { events: [match()] } }
const { subscriptions, sports, sportWS } = core
let stream: FakeSocket

/** The subscriptions sent since the last call. */
function sent(): unknown[] {
  // `splice(0)` also empties the socket's record, so each check sees new frames only. Pings are
  // left out.
  return stream.sent.splice(0).flatMap((frame) => (Array.isArray(frame) && frame[0] === 's' ? frame.slice(1) : []))
}

beforeAll(async () => {
  await startCore(replies)
  stream = openSportsStream()
  const [known] = await sports.getEvents({})
  expect(known).toBe(sports.nodeCache.getEvent(7))
})

beforeEach(async () => {
  await subscriptions.events.clearAll()
  await subscriptions.events.clearAll('betslip')
  // Clearing without an owner merely suspends the page. A page named after the test starts empty,
  // so nothing of an earlier test resumes.
  subscriptions.events.show(expect.getState().currentTestName ?? '')
  sent()
})

test("the server gets the union of all owners' subscriptions, in one frame per tick", async () => {
  const event = sports.nodeCache.getEvent(7)!
  event.subscribe('market', ['SOCCER:FT:CS', 'SOCCER:FT:BTS'])
  event.subscribe('keyMarket', undefined, 'betslip')
  subscriptions.events.subscribe({ id: 201 }, 'betslip')
  await settle()
  // Mask 1 stands for named types and 2 for key markets, so 1 | 2 gives 3. Selection 201 adds its
  // market type AXB for the betslip, and the types are sorted.
  expect(sent()).toEqual([[7, 3, ['SOCCER:FT:AXB', 'SOCCER:FT:BTS', 'SOCCER:FT:CS']]])

  event.subscribe('full')
  event.subscribe('keyMarket')
  await settle()
  // Mask 4 covers all markets, so the union drops the types and the other bits.
  expect(sent()).toEqual([[7, 4]])

  await subscriptions.events.clearAll()
  // No `settle` is needed, as clearing flushes by itself.
  expect(sent()).toEqual([[7, 3, ['SOCCER:FT:AXB']]])
  await subscriptions.events.clearAll('betslip')
  expect(sent()).toEqual([[7, 0]])
})

test('a page that is shown again is live again, and the betslip never stopped', async () => {
  sports.nodeCache.getEvent(7)?.subscribe('full')
  subscriptions.events.subscribe({ id: 201 }, 'betslip')
  await settle()
  const home = expect.getState().currentTestName ?? ''
  void subscriptions.events.clearAll()
  // In the same tick as the clearing: the page's full subscription ends, while the betslip's
  // narrower one remains.
  subscriptions.events.show('elsewhere')
  await settle()
  expect(sent()).toEqual([
    [7, 4],
    [7, 1, ['SOCCER:FT:AXB']],
  ])
  void subscriptions.events.clearAll()
  subscriptions.events.show(home)
  await settle()
  expect(sent()).toEqual([[7, 4]])
})

test('the last ten pages are kept', async () => {
  sports.nodeCache.getEvent(7)?.subscribe('full')
  const home = expect.getState().currentTestName ?? ''
  for (let page = 1; page <= 10; page += 1) subscriptions.events.show(`page ${page}`)
  // Nothing is flushed between these calls, so the server sees just the end result. Home is taken
  // out of the hidden pages before the oldest is dropped.
  subscriptions.events.show(home)
  await settle()
  expect(sent()).toEqual([[7, 4]])
  // Showing page 11 hides an eleventh page, which pushes out home as the oldest. It then comes
  // back empty, and event 7 ends.
  for (let page = 1; page <= 12; page += 1) subscriptions.events.show(`page ${page}`)
  subscriptions.events.show(home)
  await settle()
  expect(sent()).toEqual([[7, 0]])
})

test('events of unknown selections are fetched in one request, and again after a failure', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined)
  delete replies.events
  subscriptions.events.subscribe({ id: 301 })
  subscriptions.events.subscribe({ id: 9 })
  await settle()
  expect(sent()).toEqual([])
  const selections = [{ id: 301, type: 'A' }]
  replies.events = { events: [match({ id: 8, markets: [{ id: 30, type: 'SOCCER:FT:DC', selections }] })] }
  requests.length = 0
  stream.break()
  await settle(1000)
  stream = openSportsStream()
  await settle()
  expect(requests).toEqual([{ path: 'events', body: { filters: [{ field: 'selectionId', values: ['301', '9'] }] } }])
  // The reply lists selection 301 under event 8. It has no selection 9, so that id is sent as an
  // event's, with key markets.
  expect(sent()).toEqual([
    [8, 1, ['SOCCER:FT:DC']],
    [9, 2],
  ])
})

test('a snapshot for an earlier subscription removes no market', async () => {
  const other = {
    id: 40,
    type: 'SOCCER:FT:OU',
    name: 'Total',
    selections: [{ id: 401, type: 'Over', price: 2_000_000 }],
  }
  const event = sports.nodeCache.getEvent(7)!
  const subscribeTo = async (type: string) => {
    await subscriptions.events.clearAll('betslip')
    event.subscribe('market', [type], 'betslip')
    await settle()
  }
  await subscribeTo('SOCCER:FT:OU')
  stream.frame('e', match({ markets: [other] }))
  await settle()
  const isOnOffer = () => sports.nodeCache.getSelection(401)?.market?.isDisplayed
  await subscribeTo('SOCCER:FT:AXB')
  await subscribeTo('SOCCER:FT:OU')
  // Two answers are pending by now, for AXB and for the second OU. This one counts for AXB, so the
  // missing OU market stays; the next one answers OU and removes it.
  stream.frame('e', match())
  await settle()
  expect(isOnOffer()).toBe(true)
  stream.frame('e', match())
  await settle()
  expect(isOnOffer()).toBe(false)
})

describe('lost frames', () => {
  const faults = {
    'a missing frame': () => stream.loseFrame(),
    'an unreadable frame': () => stream.frame('e', 'garbled'),
  }

  beforeEach(async () => {
    jest.spyOn(console, 'warn').mockImplementation(() => undefined)
    // After a good minute the pauses start anew.
    for (let second = 0; second < 100; second += 20) {
      // A frame every 20 seconds keeps the stream open, which 25 seconds of silence would close.
      stream.frame('h')
      await settle(20_000)
    }
    sports.nodeCache.getEvent(7)?.subscribe('keyMarket')
    await settle()
    stream.frame('e', match())
    sent()
    requests.length = 0
  })

  test.each(Object.entries(faults))('after %s new snapshots and a new tree come within a second', async (_, fail) => {
    fail()
    // A lost frame shows only by the gap in the numbers, when the next one arrives.
    stream.frame('h')
    expect(sportWS.arePricesLive()).toBe(false)
    await settle(1000)
    // The subscription is unchanged, but resubscribing marks it as fresh and so sends it again.
    expect([sent(), requests.map((request) => request.path)]).toEqual([[[7, 2]], ['tree']])
    expect(sportWS.arePricesLive()).toBe(true)
  })

  test.each(Object.entries(faults))('a server whose every answer brings %s is spared', async (_, fail) => {
    let resubscriptions = 0
    let liveSeconds = 0
    for (let second = 0; second < 600; second++) {
      fail()
      stream.frame('h')
      await settle(1000)
      resubscriptions += sent().filter((subscription) => String(subscription) === '7,2').length
      liveSeconds += Number(sportWS.arePricesLive())
    }
    // Faults during a pause request nothing more, so there is one resubscription per pause: 45 in
    // 600 seconds means 13 seconds or more on average.
    expect(resubscriptions).toBeLessThanOrEqual(45)
    expect(liveSeconds).toBeLessThanOrEqual(45)
  })

  test('a market that was withdrawn in a lost snapshot goes with the next', async () => {
    const market = sports.nodeCache.getSelection(201)?.market
    sports.nodeCache.getEvent(7)?.subscribe('full')
    await settle()
    stream.loseFrame()
    stream.frame('h')
    // Resubscribing forgets the lost answer. Otherwise two would be pending, and the next snapshot
    // would count as an earlier one and remove nothing.
    await settle(1000)
    expect(market?.isDisplayed).toBe(true)
    stream.frame('e', match({ markets: [] }))
    await settle()
    expect(market?.isDisplayed).toBe(false)
  })
})

test('silence and disconnects cause a reconnect with all subscriptions, then the app is notified', async () => {
  sports.nodeCache.getEvent(7)?.subscribe('keyMarket')
  // Checked inside the callback, as the subscriptions must be sent before the app hears of the
  // connection.
  const onConnected = jest.fn(() => expect(FakeSocket.latest(path).sent).toEqual([['s', [7, 2]]]))
  sportWS.onConnected = onConnected
  stream.frame('h')
  await settle(24_900)
  expect(stream.sent.slice(-2)).toEqual([['h'], ['h']])
  expect(sportWS.isConnected()).toBe(true)
  // Passes the 25 seconds since the last frame. The two pings sent meanwhile do not count as a
  // sign of life.
  await settle(200)
  expect(sportWS.isConnected()).toBe(false)
  expect(stream.isClosed).toBe(true)

  await settle(1000)
  expect(FakeSocket.latest(path)).not.toBe(stream)
  expect(FakeSocket.latest(path).url).toBe(`ws://localhost:4000${path}`)
  stream = openSportsStream()
  expect(onConnected).toHaveBeenCalledTimes(1)
  expect(sportWS.isConnected()).toBe(true)
  sportWS.onConnected = undefined
})

test('the stream survives a short time in the background, closes after a long one, and reopens at once on return', async () => {
  core.global.backgrounded = true
  await settle(9000)
  core.global.backgrounded = false
  // 14 seconds after leaving, the ten-second timer would have fired had the return not cancelled
  // it.
  await settle(5000)
  expect(sportWS.isConnected()).toBe(true)
  core.global.backgrounded = true
  // The whole silence is 9 + 5 + 10.1 seconds, still short of 25, so it is the grace period that
  // closes the stream.
  await settle(10_100)
  expect(sportWS.isConnected()).toBe(false)
  const closed = FakeSocket.latest(path)
  await settle(60_000)
  expect(FakeSocket.latest(path)).toBe(closed)
  core.global.backgrounded = false
  expect(FakeSocket.latest(path)).not.toBe(closed)
})
