/*
 * Collects facts about the device and the app build once, when the module loads, so that other
 * code can read them without waiting. Only the id is fetched on demand, as iOS gives it
 * asynchronously.
 */
import { getAndroidId, getIosIdForVendorAsync, nativeApplicationVersion, nativeBuildVersion } from 'expo-application'
import { DeviceType, deviceType, modelName } from 'expo-device'
import { Dimensions, Platform } from 'react-native'
import { initialWindowMetrics } from 'react-native-safe-area-context'
import { columnOf } from './column'

/**
 * Read once: a later rotation or resize doesn't change `device.window`. A width of 800 becomes a
 * column of 560, while 400 stays 400.
 */
const { width, height } = Dimensions.get('window')
const topInset = initialWindowMetrics?.insets.top ?? 0

export const device = {
  isIos: Platform.OS === 'ios',
  isAndroid: Platform.OS === 'android',
  /** A status bar taller than the classic one implies a notch. */
  hasNotch: topInset > (Platform.OS === 'ios' ? 20 : 28),
  isTablet: deviceType === DeviceType.TABLET,
  model: modelName ?? '',
  appVersion: nativeApplicationVersion ?? '',
  buildNumber: nativeBuildVersion ?? '',
  window: { width: columnOf(width), height },
  // Empty when the system has no id to give.
  uniqueId: async (): Promise<string> =>
    (Platform.OS === 'ios' ? await getIosIdForVendorAsync() : getAndroidId()) ?? '',
}
