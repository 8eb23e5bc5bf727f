import type { Facts, TrackerRow } from './TrackerRow'

interface AppsFlyerSdk {
  setCustomerUserId(id: string, done: () => void): void
  initSdk(options: object, onSuccess: () => void, onFailure: () => void): void
  onDeepLink(listener: (link: { data?: unknown; status?: string }) => void): unknown
  logEvent(name: string, facts: Facts, onSuccess: () => void, onFailure: () => void): void
}

const ignore = () => {}

export const appsFlyer: TrackerRow<AppsFlyerSdk> = {
  name: 'appsFlyer',
  // Registered here, not below: the SDK restarts for each customer, and a second listener would open every link twice.
  async start(sdk, { openCampaign, allowsAdTracking }) {
    sdk.onDeepLink(({ data, status }) => data && status !== 'failure' && openCampaign(data))
    await allowsAdTracking()
  },
  customer(sdk, [accountId], { settings, platform }) {
    const appId = (settings.appId as Record<string, string> | undefined)?.[platform]
    if (!appId) return
    const options = {
      devKey: settings.devKey,
      appId,
      isDebug: false,
      /** Seconds to wait for the customer's answer to the tracking prompt. */
      timeToWaitForATTUserAuthorization: 60,
      onDeepLinkListener: true,
    }
    const begin = () => sdk.initSdk(options, ignore, ignore)
    if (accountId) sdk.setCustomerUserId(accountId, begin)
    else begin()
  },
  action: (sdk, [name, facts]) => sdk.logEvent(name, facts, ignore, ignore),
}
