import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
  reverseGeocodeAsync,
} from 'expo-location'
import { PermissionsAndroid } from 'react-native'
import { device } from '@/platform/device'

export interface Coordinates {
  latitude: number
  longitude: number
}

/** The permission rationale. Only Android shows it. */
interface Reason {
  title: string
  message: string
  buttonPositive: string
}

const locationTimeout = 20_000

async function inTime<T>(work: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The position request timed out')), locationTimeout)
  })
  try {
    return await Promise.race([work, silence])
  } finally {
    clearTimeout(timer)
  }
}

/** The device's own position, independent of the service that proves it to the server. */
export const location = {
  async requestPermission(reason: Reason): Promise<boolean> {
    const { PERMISSIONS, RESULTS } = PermissionsAndroid
    if (device.isAndroid)
      return (await PermissionsAndroid.request(PERMISSIONS.ACCESS_FINE_LOCATION!, reason)) === RESULTS.GRANTED
    return (await requestForegroundPermissionsAsync()).granted
  },
  /** `maxAge`: how old a cached position may be, in milliseconds. Rejects after a 20-second timeout. */
  async position(maxAge = 0): Promise<Coordinates> {
    const known = maxAge ? await getLastKnownPositionAsync({ maxAge }) : null
    return (known ?? (await inTime(getCurrentPositionAsync({ accuracy: Accuracy.High })))).coords
  },
  /** From the device's geocoder; undefined for an unknown place. */
  countryOf: async (place: Coordinates): Promise<string | undefined> =>
    (await reverseGeocodeAsync(place))[0]?.country ?? undefined,
}
