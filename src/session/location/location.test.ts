/*
 * Checks two ways of placing a device: stateAt, which looks a position up in the real state
 * outlines, and DeviceLocationStore, which compares a country name with an allowed list. The first
 * needs no fakes. For the second, the permission, position and geocoder calls are replaced, while
 * results go through the storage module under the store's own key, so that key is emptied before
 * each test.
 */
import { location } from '@/platform/location/location'
import { storage } from '@/platform/storage'
import { DeviceLocationStore } from './deviceLocationStore'
import { stateAt } from './stateAt'

/**
 * Wraps bare codes in the shape that stateAt expects of domainStore.locations.
 */
const served = (...codes: string[]) => codes.map((code) => ({ code }))
const hour = 3_600_000
const place = { latitude: 40.2206, longitude: -74.7597 }

beforeEach(() => {
  jest.restoreAllMocks()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
})

test.each<[where: string, latitude: number, longitude: number, state: string]>([
  ['Denver', 39.74, -104.99, 'CO'],
  ['Trenton, at the river', 40.2206, -74.7597, 'NJ'],
  ['Jersey City, across from Manhattan', 40.7178, -74.0431, 'NJ'],
  ['the pier of Atlantic City', 39.3551, -74.417, 'NJ'],
  ['Cape May Point', 38.933, -74.9605, 'NJ'],
  ['Manhattan', 40.758, -73.9855, ''],
  ['Staten Island', 40.5795, -74.1502, ''],
  ['Philadelphia', 39.9526, -75.1652, ''],
  ['Wilmington', 39.7391, -75.5398, ''],
])('%s', async (_, latitude, longitude, state) => {
  // Most points lie close to a border, where a coarse outline would give the wrong state.
  // Philadelphia must give an empty string although PA is served: being served is not enough,
  // since stateAt passes over a code that has no outline.
  expect(await stateAt({ latitude, longitude }, served('PA', 'NJ', 'CO'))).toBe(state)
})

test('only states that the brand serves count', async () => {
  // The position is the Trenton one from the table, which gives 'NJ' when NJ is served.
  expect(await stateAt(place, served('CO'))).toBe('')
})

describe('the country of the device', () => {
  const position = jest.fn()
  const country = jest.fn()

  beforeEach(async () => {
    // A result left by an earlier test would be reused and the position never requested.
    await storage.removeItem('@LocationData')
    jest.spyOn(location, 'requestPermission').mockResolvedValue(true)
    // mockReset drops the call count and any rejection set by the previous test before the
    // successful default is put in place.
    jest.spyOn(location, 'position').mockImplementation(position.mockReset().mockResolvedValue(place))
    jest.spyOn(location, 'countryOf').mockImplementation(country.mockReset().mockResolvedValue('United States'))
  })

  const check = async (...allowed: string[]) => {
    const store = new DeviceLocationStore(() => allowed)
    await store.handleUserLocation()
    const { isLocationValid, checkingLocation, error } = store
    return { isLocationValid, checkingLocation, error }
  }
  // A missing entry becomes the text 'null' and parses to null, which lets the failure cases use
  // toBeNull.
  const stored = async () => JSON.parse((await storage.getItem('@LocationData')) ?? 'null')

  // Results last 24 hours: at 23 the stored one is used without a position, at 25 a new position
  // is taken.
  test.each<[age: number, fixes: number]>([
    [23, 0],
    [25, 1],
  ])('a result %s hours old takes %s new positions', async (age, fixes) => {
    const old = String(Date.now() - age * hour)
    await storage.setItem('@LocationData', JSON.stringify({ isValid: true, timestamp: old }))
    expect(await check('United States')).toEqual({ isLocationValid: true, checkingLocation: false, error: '' })
    expect(position).toHaveBeenCalledTimes(fixes)
    // Holds for the reused result too, because the store writes it back with the current time, so
    // each reuse starts a new day.
    expect(Number((await stored()).timestamp)).toBeGreaterThan(Date.now() - hour)
  })

  // A refusal or an unknown country ends quietly with an empty error. A position error keeps its
  // own message, while a geocoder error is replaced by a general one, so '502' does not show.
  test.each<[what: string, fail: () => unknown, error: string]>([
    ['the customer refuses', () => jest.spyOn(location, 'requestPermission').mockResolvedValue(false), ''],
    ['there is no geocoder', () => country.mockResolvedValue(undefined), ''],
    ['there is no position', () => position.mockRejectedValue(new Error('No signal')), 'No signal'],
    ['the geocoder fails', () => country.mockRejectedValue(new Error('502')), 'Failed retrieving user location data'],
  ])('the check ends without a result when %s', async (_, fail, error) => {
    fail()
    expect(await check('United States')).toEqual({ isLocationValid: false, checkingLocation: false, error })
    // Nothing is cached after a failure, so the next check tries again.
    expect(await stored()).toBeNull()
  })

  test('the position is not requested when the theme names no country', async () => {
    await check()
    expect(location.requestPermission).not.toHaveBeenCalled()
  })
})
