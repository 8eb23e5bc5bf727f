import { AppStatusStore } from './appStatusStore'

test('follows the probe: only 503 means maintenance, no response changes nothing', async () => {
  let status: number | undefined
  const store = new AppStatusStore(async () => status)
  const steps: [status: number | undefined, maintenance: boolean][] = [
    [500, false],
    [503, true],
    [undefined, true],
    [200, false],
  ]
  for (const [answer, maintenance] of steps) {
    status = answer
    await store.isSiteInMaintenanceMode()
    expect([answer, store.isInMaintenanceMode]).toEqual([answer, maintenance])
  }
})

test('a tester gets past maintenance until the override is cleared, which probes at once', async () => {
  const probe = jest.fn(async () => 503)
  const store = new AppStatusStore(probe)
  store.setOverrideMaintenanceMode(true)
  expect(probe).not.toHaveBeenCalled()
  await store.isSiteInMaintenanceMode()
  expect(store.isInMaintenanceMode).toBe(false)

  store.setOverrideMaintenanceMode(false)
  await Promise.resolve()
  await Promise.resolve()
  expect(store.isInMaintenanceMode).toBe(true)
})

test('the server is asked once for a missing file, however many views wait for it', async () => {
  const probe = jest.fn(async () => 404)
  const store = new AppStatusStore(probe)
  const error = Object.assign(new Error('Loading failed'), { request: '/js/texts.js' })
  await Promise.all([1, 2, 3].map(() => store.checkRelease(error)))
  expect([probe.mock.calls, store.isOutdated]).toEqual([[['/js/texts.js']], true])
  await store.checkRelease(error)
  expect(probe).toHaveBeenCalledTimes(2)
})
