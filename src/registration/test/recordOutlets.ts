import { inspect } from 'node:util'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { segmentTracker } from '@/base/tracking/segmentTracker'
import { xtremePushTracker } from '@/base/tracking/xtremePushTracker'
import { core } from '@/core'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'

/** Records what goes to the log (`devWarn` must be mocked), the trackers and the plain storage. */
export async function recordOutlets(): Promise<() => string> {
  const track = jest.fn()
  await core.analytics.start(true, 'NATIVE', async () => [{ name: 'test', enabled: true, track }])
  const outlets = [
    track,
    jest.mocked(devWarn),
    jest.spyOn(storage, 'setItem'),
    jest.spyOn(otherLevelsTracker, 'registerEvent'),
    jest.spyOn(segmentTracker, 'trackEvent'),
    jest.spyOn(xtremePushTracker, 'hitTagWithValue'),
  ]
  const unlimited = { depth: null, maxArrayLength: null, maxStringLength: null }
  return () => outlets.map(({ mock }) => inspect(mock.calls, unlimited)).join()
}
