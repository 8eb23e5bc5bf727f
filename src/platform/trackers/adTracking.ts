import { getAdvertisingIdAsync, requestTrackingPermissionsAsync } from 'expo-tracking-transparency'
import { Platform } from 'react-native'

export interface AdTrackingService {
  /** "unavailable" where the system has no such question. */
  requestPermission(): Promise<'authorized' | 'denied' | 'unavailable'>
  advertisingId(): Promise<string | undefined>
}

const service: AdTrackingService = {
  async requestPermission() {
    if (Platform.OS !== 'ios') return 'unavailable'
    return (await requestTrackingPermissionsAsync()).granted ? 'authorized' : 'denied'
  },
  advertisingId: async () => (await getAdvertisingIdAsync()) ?? undefined,
}

/** Whether advertisers may recognise this device. */
export const adTracking = { service }
