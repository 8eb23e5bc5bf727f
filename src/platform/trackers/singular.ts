import type { Facts, TrackerRow } from './TrackerRow'

interface SingularSdk {
  init(options: object): unknown
  event(name: string): unknown
  eventWithArgs(name: string, facts: Facts): unknown
  setCustomUserId(id: string): unknown
  setDeviceCustomUserId(id: string): unknown
  unsetCustomUserId(): unknown
  setUninstallToken(token: string): unknown
}

export const singular: TrackerRow<SingularSdk> = {
  name: 'singular',
  async start(sdk, { settings, pushToken, allowsAdTracking }) {
    const { apikey, secret, debug } = settings
    // The SDK reads the advertising identifier as it starts.
    await allowsAdTracking()
    sdk.init({ apikey, secret, skAdNetworkEnabled: true, enableLogging: Boolean(debug) })
    const token = await pushToken()
    if (token) sdk.setUninstallToken(token)
  },
  customer(sdk, [accountId], { settings }) {
    if (!accountId) return sdk.unsetCustomUserId()
    sdk.setCustomUserId(accountId)
    return settings.setDeviceIdWithCustomerId && sdk.setDeviceCustomUserId(accountId)
  },
  action: (sdk, [name, facts]) => (Object.keys(facts).length ? sdk.eventWithArgs(name, facts) : sdk.event(name)),
}
