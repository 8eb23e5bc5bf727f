import { NativeModules } from 'react-native'
import type { TrackerRow } from './TrackerRow'

export interface XtremePushModule {
  hitEvent(name: string): unknown
  hitTagWithValue(tag: string, value: string): unknown
  setUser(id: string): unknown
}

export const xtremePush: TrackerRow<XtremePushModule> = {
  name: 'xtremePush',
  feature: 'analytics.xtremePush',
  serverMaySwitch: true,
  nativeModule: () => NativeModules.Xtremepush as XtremePushModule | undefined,
}
