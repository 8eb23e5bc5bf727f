/*
 * Drives a BootSequence with scripted steps under fake timers and checks which steps ran, in what
 * order, and when the boot ends. A test sets failure counts, calls start and moves time with wait;
 * the steps log their runs in ran, and isBooted turns true once run resolves. The stores are
 * shared between the tests, so a state set in one must be put back there or in beforeEach.
 */
import { runInAction } from 'mobx'
import { appStatusStore } from '@/base/appStatusStore'
import { connectivityStore } from '@/base/connectivityStore'
import { BootSequence } from './BootSequence'

/** How many times each named step fails. */
let failures: Record<string, number>
let ran: string[]
let isBooted: boolean

const step = (name: string) => ({
  name,
  run: async () => {
    // Logged before the step may fail, so ran counts attempts and not successes.
    ran.push(name)
    if (failures[name]) {
      failures[name] -= 1
      throw new TypeError('no network')
    }
  },
})

function start(stages = [['kill check'], ['texts', 'ladder', 'segment'], ['core']]): BootSequence {
  const boot = new BootSequence(stages.map((names) => names.map(step)))
  void boot.run().then(() => (isBooted = true))
  return boot
}

const wait = (time: number) => jest.advanceTimersByTimeAsync(time)

beforeEach(() => {
  jest.useFakeTimers()
  // The longest pauses: they are partly random.
  jest.spyOn(Math, 'random').mockReturnValue(1)
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  globalThis.fetch = jest.fn().mockRejectedValue(new TypeError('no network'))
  connectivityStore.report('wifi')
  failures = {}
  ran = []
  isBooted = false
})

test('stages run in order, each after the previous one', async () => {
  const boot = start()
  await wait(0)
  expect([ran, isBooted, boot.hasFailed]).toEqual([['kill check', 'texts', 'ladder', 'segment', 'core'], true, false])
})

// Segment fails twice, so it runs three times: at 0 ms with the other steps, at 1000 ms, and 2000
// ms later. The wait of 1999 shows that the second pause has doubled. Core has to wait for the
// last of them.
test('only failed steps are retried, with backoff, and the customer is informed meanwhile', async () => {
  failures = { segment: 2 }
  const boot = start()
  await wait(0)
  expect([boot.hasFailed, ran.length]).toEqual([true, 4])
  await wait(1000)
  expect([ran.slice(4), isBooted]).toEqual([['segment'], false])
  await wait(1999)
  expect(ran.slice(4)).toEqual(['segment'])
  await wait(1)
  expect([ran.slice(4), isBooted, boot.hasFailed]).toEqual([['segment', 'segment', 'core'], true, false])
})

test.each<[what: string, mend: (boot: BootSequence) => void]>([
  ['the network returns', () => connectivityStore.report('wifi')],
  ['the customer asks', (boot) => boot.retry()],
])('retries at once when %s', async (_, mend) => {
  failures = { segment: 1 }
  // The network must be gone first: the sequence reacts to a change of reachability, and a second
  // report of wifi would be none. The 500 ms below stay short of the first pause of 1000.
  connectivityStore.report('none')
  const boot = start()
  await wait(500)
  expect(isBooted).toBe(false)
  mend(boot)
  await wait(0)
  expect(isBooted).toBe(true)
})

test('what the customer asks for during an attempt does not fail with it', async () => {
  failures = { core: 1 }
  const boot = start([['core']])
  // Called while the first run of core is still pending. The attempt then repeats itself at once
  // instead of failing, which is why no time has to pass for the second run.
  void boot.retry()
  await wait(0)
  expect([ran, isBooted]).toEqual([['core', 'core'], true])
})

test('retries at once when maintenance ends', async () => {
  failures = { segment: 1 }
  appStatusStore.setMaintenanceMode(true)
  start()
  await wait(500)
  expect(fetch).toHaveBeenCalledWith(expect.stringContaining('keepAlive'), expect.objectContaining({ method: 'HEAD' }))
  appStatusStore.setMaintenanceMode(false)
  await wait(0)
  expect(isBooted).toBe(true)
})

test('files that a new release has removed are requested again only when the customer asks', async () => {
  failures = { segment: 1 }
  runInAction(() => (appStatusStore.isOutdated = true))
  const boot = start()
  // Far longer than the first pause, yet the count stays at the four runs of the first attempt,
  // because no timer is set while the release is outdated.
  await wait(120_000)
  expect(ran).toHaveLength(4)
  void boot.retry()
  await wait(0)
  expect(isBooted).toBe(true)
  runInAction(() => (appStatusStore.isOutdated = false))
})

test('a step that hangs does not block the boot forever', async () => {
  let answer = () => {}
  const silent = { name: 'silent', run: jest.fn(() => new Promise<void>((resolve) => (answer = resolve))) }
  const boot = new BootSequence([[silent]])
  void boot.run().then(() => (isBooted = true))
  await wait(20_000)
  expect(boot.hasFailed).toBe(true)
  // The late answer marks the step as done, so the retry after 1000 ms finds nothing left to run
  // and succeeds without a second call.
  answer()
  await wait(1000)
  expect([isBooted, silent.run.mock.calls.length]).toEqual([true, 1])
})
