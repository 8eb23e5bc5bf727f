/*
 * Runs a function debounced by 2000 ms on a fake clock and compares which calls ran, and when,
 * with the row's list.
 */
import { debounce } from './debounce'

test.each<[what: string, leading: boolean, calls: number[], runs: [call: number, at: number][]]>([
  ['one call, both edges', true, [0], [[0, 0]]],
  [
    'a second call waits for the end',
    true,
    [0, 1000],
    [
      [0, 0],
      [1000, 3000],
    ],
  ],
  [
    'of those between only the last counts',
    true,
    [0, 500, 1500],
    [
      [0, 0],
      [1500, 3500],
    ],
  ],
  [
    'quiet for long enough, the next one is a first one',
    true,
    [0, 3000],
    [
      [0, 0],
      [3000, 3000],
    ],
  ],
  ['the last edge alone', false, [0, 500], [[500, 2500]]],
])('%s', (_, leading, calls, runs) => {
  jest.useFakeTimers({ now: 0 })
  const ran: [call: number, at: number][] = []
  const call = debounce((at: number) => void ran.push([at, Date.now()]), 2000, { leading })
  // All timeouts are queued before the clock moves. With calls at 0, 500 and 1500, the first runs
  // at once and the last at 1500 + 2000 = 3500.
  for (const at of calls) setTimeout(() => call(at), at)
  jest.advanceTimersByTime(10_000)
  expect(ran).toEqual(runs)
})
