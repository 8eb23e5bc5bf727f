import type { Facts, TrackerRow } from './TrackerRow'

interface MarketingCloudSdk {
  track(event: { name: string; attributes: Facts; category: 'engagement' }): unknown
  setContactKey(key: string): unknown
}

export const marketingCloud: TrackerRow<MarketingCloudSdk> = {
  name: 'marketingCloud',
  customer: (sdk, [accountId]) => accountId && sdk.setContactKey(accountId),
  action: (sdk, [name, attributes]) => sdk.track({ name, attributes, category: 'engagement' }),
}
