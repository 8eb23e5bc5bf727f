/*
 * Checks with fake timers that a long pause resets the tap count and a shorter one does not.
 */
import { TapCounter } from './TapCounter'

test('only taps that follow each other within the pause count', () => {
  jest.useFakeTimers()
  const taps = new TapCounter(10)
  const tap = (times: number) => Array.from({ length: times }, () => taps.tap()).at(-1)
  expect(tap(9)).toBe(false)
  jest.advanceTimersByTime(1001)
  expect(tap(1)).toBe(false)
  jest.advanceTimersByTime(999)
  // One tap since the reset and these eight make nine, one short of ten.
  expect(tap(8)).toBe(false)
  expect([tap(1), tap(1)]).toEqual([true, true])
})
