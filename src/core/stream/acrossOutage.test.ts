/*
 * Runs `acrossOutage` with fake loads and sets the state it reads by hand: the `openings` and
 * `isOpen` of the shared `sportWS` socket, and the clock. That state carries over between tests.
 * The first row needs `openings` still at 0, and the last test needs it above 0, as a stream that
 * never opened does not count as down.
 */
import { runInAction } from 'mobx'
import { NoAnswerError, RefusedError } from '@/core/errors'
import { acrossOutage } from './acrossOutage'
import { sportWS } from './sportWS'

const noAnswer = new NoAnswerError('no answer')
const refused = new RefusedError({}, 400)

test.each([
  { what: 'without an answer on a working connection is not repeated', error: noAnswer, reconnects: false, calls: 1 },
  { what: 'is repeated once when the connection has come back since', error: noAnswer, reconnects: true, calls: 2 },
  { what: 'that the server has refused is not repeated', error: refused, reconnects: true, calls: 1 },
  { what: 'that has used up its time is not repeated', error: noAnswer, reconnects: true, takes: 20_000, calls: 1 },
])('a load $what', async ({ error, reconnects, takes = 0, calls }) => {
  const now = performance.now()
  const load = jest.fn(async () => {
    if (reconnects) sportWS.socket.openings += 1
    // The start time was read before the load ran, so the failure seems to come `takes` later:
    // 20,000 is beyond the 3,000 allowed, 0 is not.
    jest.spyOn(performance, 'now').mockReturnValue(now + takes)
    throw error
  })
  await expect(acrossOutage(load)).rejects.toBe(error)
  expect(load).toHaveBeenCalledTimes(calls)
})

test('an answer shows that the network is back, so the stream no longer waits for its next attempt', async () => {
  const hurry = jest.spyOn(sportWS.socket, 'hurry')
  expect(await acrossOutage(async () => 'answer')).toBe('answer')
  expect(hurry).toHaveBeenCalled()
})

test('a load that fails while the stream is down is repeated once that opens, or three seconds later', async () => {
  jest.useFakeTimers()
  const { socket } = sportWS
  for (const comesBack of [true, false]) {
    runInAction(() => (socket.isOpen = false))
    const load = jest.fn().mockRejectedValue(noAnswer)
    // Caught at once, so that the rejection is handled while the timers still advance.
    const result = acrossOutage(load).catch((error: unknown) => error)
    await jest.advanceTimersByTimeAsync(1000)
    expect(load).toHaveBeenCalledTimes(1)
    runInAction(() => (socket.isOpen = comesBack))
    // With the second already passed, 2000 more reach the three-second limit.
    await jest.advanceTimersByTimeAsync(comesBack ? 0 : 2000)
    expect(load).toHaveBeenCalledTimes(2)
    expect(await result).toBe(noAnswer)
  }
})
