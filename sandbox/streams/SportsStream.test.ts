/*
 * Tests the sports stream through real sockets against one sandbox shared by the whole file. One
 * live American football event, looked up before the tests, serves as the subject of the
 * subscriptions. Prices change only when a test sets them, and expectations rely on the frame
 * number at index 0 and the frame kind at index 1.
 */
import { sandboxForTests } from '@sandbox/test/client'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
let eventId: number
beforeAll(async () => {
  sandbox = await sandboxForTests()
  // Random price movement would add "p" frames and change prices between a snapshot and its check.
  sandbox.world.prices.running = false
  const reply = await sandbox.post('/core/events', {
    filters: [{ field: 'isInplay', value: true }],
    sports: ['american_football'],
    slice: { from: 0, to: 1 },
  })
  eventId = reply.events[0].id
})
afterAll(() => sandbox.close())

const open = () => sandbox.listen('/sportsbook-streaming-ws')

test('each subscription gets its own snapshot, in numbered frames', async () => {
  const stream = await open()
  stream.send(['s', [eventId, 2], [999, 2]])
  const [first, , rows] = await stream.next((frame) => frame[1] === 'e')
  expect(rows.markets.map((market: { type: string }) => market.type.split(':')[2]).sort()).toEqual(['AHCP', 'ML', 'OU'])
  // Both entries of the message are answered in one synchronous loop, so the reply for the unknown
  // event 999 must directly follow the snapshot.
  expect(await stream.next((frame) => frame[1] === 'r')).toEqual([first + 1, 'r', 999])

  stream.send(['s', [eventId, 3, ['AMERICAN_FOOTBALL:FT:OU']]])
  // `next` searches from the first frame received, so without the number check it would return the
  // earlier snapshot again.
  const [second, , totals] = await stream.next((frame) => frame[1] === 'e' && frame[0] > first)
  expect(totals.markets.length).toBeGreaterThan(3)
  expect(totals.marketGroups).toBeUndefined()

  stream.send(['s', [eventId, 4]])
  const [, , all] = await stream.next((frame) => frame[1] === 'e' && frame[0] > second)
  expect(all.markets.length).toBeGreaterThanOrEqual(all.numMarkets)
  expect(all.marketGroups.length).toBeGreaterThan(2)
  // Other frames, such as the tree's counts, may come in between.
  expect(stream.frames.map(([number]) => number)).toEqual(stream.frames.map((_, index) => index + 1))
  stream.close()
})

test('only the last value of a fast-moving price is sent, and none that a snapshot already contains', async () => {
  const stream = await open()
  stream.send(['s', [eventId, 2]])
  const [, , event] = await stream.next((frame) => frame[1] === 'e')
  const [first, second] = event.markets[0].selections
  const selectionOf = (id: number) => sandbox.world.sports.selections.get(id)!
  // Nothing is awaited between the three calls, so no flush can run in between and they fall into
  // one batch.
  for (const decimal of [3, 4, 5]) sandbox.world.sports.setPrice(selectionOf(first.id), decimal)
  const frame = await stream.next((each) => each[1] === 'p')
  // The frame must hold exactly one id and price pair, which shows that 3 and 4 were replaced by
  // 5.
  expect(frame.slice(2)).toEqual([first.id, selectionOf(first.id).record.price])
  // Prices are integers scaled by a million, so decimal 5 is 5_000_000.
  expect(selectionOf(first.id).record.price).toBe(5_000_000)

  sandbox.world.sports.setPrice(selectionOf(second.id), 7)
  stream.send(['s', [eventId, 2]])
  // On a busy machine the price may go out before the subscription arrives.
  const [snapshot] = await stream.next((each) => each[1] === 'e' && each[0] > frame[0])
  // Waits longer than two flush intervals of 50 ms, so a price still held back would have arrived
  // by now.
  await new Promise((resolve) => setTimeout(resolve, 120))
  expect(stream.frames.filter((each) => each[0] > snapshot && each[1] === 'p' && each.includes(second.id))).toEqual([])
  stream.close()
})

test('a patch contains only what changed and goes only to subscribers', async () => {
  const [watching, other] = [await open(), await open()]
  watching.send(['s', [eventId, 2]])
  await watching.next((frame) => frame[1] === 'e')
  await sandbox.control('event', { eventId, action: 'suspend' })
  await watching.next((frame) => frame[1] === 'c' && frame[2].suspended === true)
  await sandbox.control('event', { eventId, action: 'resume' })
  // Resuming is sent too, although it is the default state.
  await watching.next((frame) => frame[1] === 'c' && frame[2].suspended === false)
  // Tree counts go to every connection, so "t" frames are left out before checking that the other
  // client got nothing.
  expect(other.frames.filter((frame) => frame[1] !== 't')).toEqual([])
  watching.close()
  other.close()
})

test.each([
  ['{"s":1}'],
  ['["x"]'],
  ['no JSON'],
  [JSON.stringify(['s', ...Array.from({ length: 501 }, (_, i) => [i, 2])])],
])('an invalid frame closes the connection (%#)', async (frame) => {
  const stream = await open()
  stream.send(frame)
  expect(await stream.closed).toBe(1008)
})
