import { FakeSocket, startCore } from '@/core/test/fakeBackend'
import { LiveSocket } from './sockets'

beforeAll(() => startCore())

test('the reconnect delay doubles up to 30 s, and starts over only after a message', () => {
  jest.spyOn(Math, 'random').mockReturnValue(0)
  const socket = new LiveSocket({ path: '/test', ping: '{}', onOpen() {}, onText() {} })
  socket.start()
  const dropAndTime = () => {
    const dropped = FakeSocket.latest('/test')
    const start = Date.now()
    dropped.onopen?.()
    dropped.onclose?.()
    while (FakeSocket.latest('/test') === dropped && Date.now() - start < 300_000) jest.advanceTimersByTime(100)
    return Date.now() - start
  }
  expect(Array.from({ length: 8 }, dropAndTime)).toEqual([500, 1000, 2000, 4000, 8000, 16_000, 30_000, 30_000])
  const lost = FakeSocket.latest('/test')
  lost.onclose?.()
  socket.hurry()
  expect(FakeSocket.latest('/test')).not.toBe(lost)
  expect(dropAndTime()).toBe(30_000)
  FakeSocket.latest('/test').message({})
  expect(dropAndTime()).toBe(500)
  socket.stop()
})
