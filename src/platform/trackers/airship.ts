import type { TrackerRow } from './TrackerRow'

interface AirshipSdk {
  enableUserNotifications(): unknown
  setNamedUser(id: string): unknown
  onDeepLink(listener: (link: string) => void): unknown
}

export const airship: TrackerRow<AirshipSdk> = {
  name: 'airship',
  start(sdk, { openLink }) {
    sdk.enableUserNotifications()
    sdk.onDeepLink(openLink)
  },
  customer: (sdk, [accountId]) => accountId && sdk.setNamedUser(accountId),
}
