/*
 * Takes one late command through a failed load and a retry, and checks that the late success of
 * the load does not run it.
 */
import { observable, runInAction } from 'mobx'
import { lateFeaturesState, lateSlot, showNotLoaded, startLateFeatures, waitingCommands } from './hook'

test('a command whose feature fails to load is reported, and runs only when the customer retries', async () => {
  const state = observable({ hasFailed: false, isTrying: true })
  const [opened, report] = [jest.fn(), jest.fn()]
  let finish = () => {}
  const started = new Promise<void>((resolve) => (finish = resolve))
  lateFeaturesState.fill(() => state)
  startLateFeatures.fill(() => started)
  showNotLoaded.fill(report)
  const open = lateSlot<[tab: string]>(() => {})

  open('settled')
  expect(waitingCommands.get()).toBe(1)
  // The first change, to false, drops the command and stops its reaction. The next two reach
  // nobody, hence one report and a count of 0, not -1.
  for (const isTrying of [false, true, false]) runInAction(() => Object.assign(state, { hasFailed: true, isTrying }))
  expect([report.mock.calls.length, waitingCommands.get()]).toEqual([1, 0])

  open.fill(opened)
  finish()
  await started
  expect(opened).not.toHaveBeenCalled()
  report.mock.calls[0][0]()
  expect(opened.mock.calls).toEqual([['settled']])
})
