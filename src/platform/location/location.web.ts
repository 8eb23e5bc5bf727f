import type { Coordinates } from './location'

const locationTimeout = 20_000

/** The device's own position, independent of the service that proves it to the server. */
export const location = {
  /** The browser prompts by itself when the position is read. */
  requestPermission: async (_reason: object): Promise<boolean> => 'geolocation' in navigator,
  position: (maxAge = 0): Promise<Coordinates> =>
    new Promise((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), reject, {
        enableHighAccuracy: true,
        timeout: locationTimeout,
        maximumAge: maxAge,
      }),
    ),
  /** Browsers have no geocoder. */
  countryOf: async (_place: Coordinates): Promise<string | undefined> => undefined,
}
