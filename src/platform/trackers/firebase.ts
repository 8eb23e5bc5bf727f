import type { Facts, TrackerRow } from './TrackerRow'

interface FirebaseAnalytics {
  logEvent(name: string, facts: Facts): unknown
  setUserProperty(name: string, value: string): unknown
}

export const firebase: TrackerRow<FirebaseAnalytics> = {
  name: 'firebase',
  action: (sdk, [name, { amount }], { currency }) =>
    sdk.logEvent(name, { currency: currency(), ...(amount === undefined ? {} : { amount }) }),
  navigation: (sdk, [routeName]) => sdk.logEvent('navigate', { screen_name: routeName }),
  view: (sdk, [name, owner]) => sdk.logEvent('screen_view', { screen_name: name, screen_class: owner }),
  property: (sdk, [name, value]) => sdk.setUserProperty(name, value),
}
