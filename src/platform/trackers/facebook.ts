import type { TrackerRow } from './TrackerRow'

interface FacebookSdk {
  setAppID(id: string): unknown
  initializeSDK(): unknown
  setAdvertiserTrackingEnabled(flag: boolean): unknown
}

export const facebook: TrackerRow<FacebookSdk> = {
  name: 'FBSDK',
  async start(sdk, { settings, allowsAdTracking }) {
    sdk.setAppID(String(settings.appId ?? ''))
    sdk.initializeSDK()
    if (await allowsAdTracking()) await sdk.setAdvertiserTrackingEnabled(true)
  },
}
