import type { TrackerRow } from './TrackerRow'

interface FacebookSdk {
  setAppID(id: string): unknown
  initializeSDK(): unknown
  setAdvertiserTrackingEnabled(flag: boolean): unknown
}

export const facebook: TrackerRow<FacebookSdk> = {
  name: 'FBSDK',
  async start(sdk, { settings, adTracking }) {
    sdk.setAppID(String(settings.appId ?? ''))
    sdk.initializeSDK()
    if (adTracking) await sdk.setAdvertiserTrackingEnabled(true)
  },
}
