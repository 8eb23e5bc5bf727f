import { NativeModules } from 'react-native'
import type { TrackerRow } from './TrackerRow'

export interface OtherLevelsModule {
  /** Android takes the properties as a JSON string. */
  registerEvent(type: string, facts: unknown): unknown
  registerUser(id: string): unknown
  setStringTag(key: string, value: string): unknown
  setNumericTag(key: string, value: string): unknown
  setTimestampTag(key: string, seconds: string): unknown
}

export const otherLevels: TrackerRow<OtherLevelsModule> = {
  name: 'otherLevels',
  feature: 'analytics.otherLevels',
  nativeModule: () => NativeModules.OtherLevelsModule as OtherLevelsModule | undefined,
}
