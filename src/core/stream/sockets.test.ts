/*
 * Checks when `LiveSocket` connects again, using fake sockets that the tests open, feed and break
 * by hand while `settle` lets time pass. Each test starts with a started socket that has not
 * opened yet. Most expectations compare the number of connections before and after a step, which
 * shows whether an attempt came at once, after a pause or not at all.
 */
import { FakeSocket, settle, startCore } from '@/core/test/fakeBackend'
import { LiveSocket } from './sockets'

const minute = 60_000
let socket: LiveSocket

beforeAll(() => startCore())

beforeEach(() => {
  socket = new LiveSocket({ path: '/test', ping: '{}', onOpen() {}, onText() {} })
  socket.start()
})

// Stopping also clears a planned reconnection, which could otherwise add connections to the next
// test's count.
afterEach(() => socket.stop())

const connections = () => FakeSocket.all.filter(({ url }) => url.endsWith('/test')).length

/** How many connections a server gets that closes each after its first message. */
async function countWhileClosed(time: number, eachSecond = () => {}): Promise<number> {
  const before = connections()
  for (let passed = 0; passed < time; passed += 1000) {
    const latest = FakeSocket.latest('/test')
    if (!latest.isClosed) {
      latest.onopen?.()
      latest.message({})
      latest.break()
    }
    // Runs after the break, when no socket is left: with one, `hurry` would return without doing
    // anything.
    eachSecond()
    await settle(1000)
  }
  return connections() - before
}

test.each<[signs: string, sign: () => void]>([
  ['no sign that it is back', () => {}],
  ['a network that changes every second', () => socket.reconnect()],
  ['an answered request every second', () => socket.hurry()],
  ['a return to the app every second', () => socket.wake()],
  ['a return to the app every 20 seconds', () => void (Math.floor(Date.now() / 1000) % 20 || socket.wake())],
])('a server that closes each connection after its first message is spared, with %s', async (_, sign) => {
  expect(await countWhileClosed(minute, sign)).toBeLessThanOrEqual(14)
  // Continues with the pauses grown in the first minute. 80 in 600 seconds is one connection per
  // 7.5 seconds on average.
  expect(await countWhileClosed(10 * minute, sign)).toBeLessThanOrEqual(80)
})

test('the first sign that the network is back ends a long pause, and another network replaces the connection', async () => {
  await countWhileClosed(5 * minute)
  FakeSocket.latest('/test').break()
  const before = connections()
  socket.hurry()
  const opened = FakeSocket.latest('/test')
  expect(connections()).toBe(before + 1)
  opened.onopen?.()
  // `reconnect` replaces the connection in the same tick only if the pause begun by `hurry` above
  // is over.
  await settle(2000)
  socket.reconnect()
  expect([opened.isClosed, connections()]).toEqual([true, before + 2])
})

test('a customer on a train, whose network goes every quarter of a minute, has prices again as soon as it is back', async () => {
  for (let gap = 0; gap < 12; gap++) {
    const opened = FakeSocket.latest('/test')
    opened.onopen?.()
    opened.message({})
    await settle(12_000)
    opened.break()
    await settle(3000)
    // Without a network the attempts fail.
    if (FakeSocket.latest('/test') !== opened) FakeSocket.latest('/test').break()
    const before = connections()
    socket.reconnect()
    expect(connections()).toBe(before + 1)
    // Devices say so a moment before the network can be used.
    FakeSocket.latest('/test').break()
    // `reconnect` has set the ordinary backoff's failures to those of the early one, and this
    // retry takes its pause from there.
    await settle(2000)
    expect(connections()).toBe(before + 2)
  }
})

test('a load balancer that ends each connection after half a minute costs the customer a second', async () => {
  for (let connection = 0; connection < 8; connection++) {
    const opened = FakeSocket.latest('/test')
    opened.onopen?.()
    for (let passed = 0; passed < 30; passed += 10) {
      await settle(10_000)
      // A message every ten seconds keeps silence from ending the connection before the break
      // does.
      opened.message({})
    }
    opened.break()
    await settle(1000)
    expect(FakeSocket.latest('/test')).not.toBe(opened)
  }
})

test('a hidden tab, whose timers run once a minute, keeps its connection until a ping is not answered', async () => {
  const opened = FakeSocket.latest('/test')
  opened.onopen?.()
  const passMinute = async () => {
    // Moves the clock without running timers, so that of each minute the timers get just ten
    // seconds.
    jest.setSystemTime(Date.now() + 50_000)
    await settle(10_000)
  }
  for (let passed = 0; passed < 5; passed++) {
    await passMinute()
    opened.message({})
  }
  expect([opened.isClosed, opened.sent.length]).toEqual([false, 5])
  // The first unanswered ping starts the idle timer, and later pings do not restart it, so it runs
  // out.
  for (let passed = 0; passed < 3; passed++) await passMinute()
  expect(opened.isClosed).toBe(true)
})
