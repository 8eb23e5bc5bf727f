import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
  reverseGeocodeAsync,
} from 'expo-location'
import { PermissionsAndroid } from 'react-native'
import { device } from './device'

export interface Coordinates {
  latitude: number
  longitude: number
}

/** Why the customer is asked, in words. Only Android shows them. */
interface Reason {
  title: string
  message: string
  buttonPositive: string
}

const locationTimeout = 20_000

async function inTime<T>(work: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The device does not know where it is')), locationTimeout)
  })
  try {
    return await Promise.race([work, silence])
  } finally {
    clearTimeout(timer)
  }
}

/** The device's own position, apart from the service that proves it to the operator. */
export const location = {
  async requestPermission(reason: Reason): Promise<boolean> {
    const { PERMISSIONS, RESULTS } = PermissionsAndroid
    if (device.isAndroid)
      return (await PermissionsAndroid.request(PERMISSIONS.ACCESS_FINE_LOCATION!, reason)) === RESULTS.GRANTED
    return (await requestForegroundPermissionsAsync()).granted
  },
  /** `maxAge` in milliseconds: how old a position may be to be used again. Rejects when there is none in 20 seconds. */
  async position(maxAge = 0): Promise<Coordinates> {
    const known = maxAge ? await getLastKnownPositionAsync({ maxAge }) : null
    return (known ?? (await inTime(getCurrentPositionAsync({ accuracy: Accuracy.High })))).coords
  },
  /** As the device's geocoder names it; nothing where it knows no place. */
  countryOf: async (place: Coordinates): Promise<string | undefined> =>
    (await reverseGeocodeAsync(place))[0]?.country ?? undefined,
}
