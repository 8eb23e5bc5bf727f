/*
 * Runs `Backoff` on fake timers, which also drive the clock it reads. Each wait is random between
 * half and all of its pause, so only bounds are checked.
 */
import { Backoff } from './Backoff'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

it('waits longer with each failure, up to half a minute, and anew only after a minute of good service', () => {
  const backoff = new Backoff()
  const fail = (goodFor: number) => {
    jest.advanceTimersByTime(goodFor)
    const wait = backoff.next()
    jest.advanceTimersByTime(wait)
    return wait
  }
  const waits = Array.from({ length: 8 }, () => fail(100))
  // The sixth pause would be 32,000 and is cut to 30,000.
  for (const [at, longest] of [1000, 2000, 4000, 8000, 16_000, 30_000, 30_000, 30_000].entries()) {
    expect(waits[at]).toBeGreaterThanOrEqual(longest / 2)
    expect(waits[at]).toBeLessThanOrEqual(longest)
  }
  expect(fail(30_000)).toBeGreaterThanOrEqual(15_000)
  // Over 60,000 since the last wait ended, so the count starts again at a pause of 1000.
  expect(fail(61_000)).toBeLessThanOrEqual(1000)
})
