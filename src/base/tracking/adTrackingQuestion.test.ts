/*
 * Starts the analytics store twice against mocked vendor packages and counts how often the device
 * is asked for permission. The second start picks up the trackers connected since the first.
 */
import { mergedFeatures, setPath } from '@/config/features'
import { adTracking } from '@/platform/trackers/adTracking'
import { analyticsStore } from './analyticsStore'

test('the customer is asked about ad tracking once, and only for a connected tracker that needs the answer', async () => {
  const requestPermission = jest.fn(async () => 'denied' as const)
  adTracking.service = { requestPermission, advertisingId: async () => 'ad-1' }
  const module = Object.fromEntries(
    ['requestPushToken', 'setAppID', 'initializeSDK', 'init', 'unsetCustomUserId'].map((call) => [call, jest.fn()]),
  )
  const connect = (name: string) =>
    setPath(mergedFeatures(), `tracking.${name}`, { enabled: true, package: async () => module })

  connect('optimove')
  await analyticsStore.start()
  expect(module.requestPushToken).toHaveBeenCalled()
  expect(requestPermission).not.toHaveBeenCalled()

  // However many trackers ask, allowsAdTracking hands out the one promise it stored, so the mock
  // is called once.
  connect('FBSDK')
  connect('singular')
  await analyticsStore.start()
  expect(module.init).toHaveBeenCalled()
  expect(requestPermission).toHaveBeenCalledTimes(1)
})
