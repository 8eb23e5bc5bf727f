/*
 * Drives the sleep detection with a mocked clock and hand-made ticks, and counts how often the two
 * lifecycle hooks run.
 */
import { runInAction } from 'mobx'
import { onForeground, onLongAbsence } from '@/base/lifecycle'
import { core } from '@/core'
import { appStateChanged } from './appState'
import { followSleep } from './followSleep'

const second = 1000
const hour = 3600 * second

test('a sleep with the app in view counts as time in the background, once', async () => {
  jest.useFakeTimers()
  const [returns, refresh] = [jest.fn(), jest.fn()]
  onForeground.add(returns)
  onLongAbsence.add(refresh)
  followSleep()
  const tick = async (after: number) => {
    jest.setSystemTime(Date.now() + after)
    // The reaction compares clock readings, so the clock has to move before this write triggers
    // it.
    runInAction(() => (core.ticker._elapsedTime += 1))
    await jest.advanceTimersByTimeAsync(0)
    return [returns.mock.calls.length, refresh.mock.calls.length]
  }

  expect([await tick(second), await tick(8 * second)]).toEqual([
    [0, 0],
    [0, 0],
  ])
  // Two hours exceed the ten-second limit; the next tick is measured from this one, so nothing
  // runs twice.
  expect([await tick(2 * hour), await tick(second)]).toEqual([
    [1, 1],
    [1, 1],
  ])

  // Of a background the app knows already.
  await appStateChanged('background')
  jest.setSystemTime(Date.now() + hour)
  await appStateChanged('active')
  expect(await tick(second)).toEqual([2, 2])
  jest.useRealTimers()
})
