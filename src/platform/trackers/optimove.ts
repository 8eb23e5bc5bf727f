import type { Facts, TrackerRow } from './TrackerRow'

interface OptimoveSdk {
  requestPushToken(): unknown
  reportEvent(name: string, facts: Facts): unknown
  setUserId(id: string): unknown
  setUserEmail(email: string): unknown
}

export const optimove: TrackerRow<OptimoveSdk> = {
  name: 'optimove',
  start: (sdk) => sdk.requestPushToken(),
  login(sdk, [accountId, email]) {
    if (accountId) sdk.setUserId(accountId)
    if (email) sdk.setUserEmail(email)
  },
  action: (sdk, [name, facts]) => sdk.reportEvent(name, facts),
}
