/*
 * Takes `JurisdictionStore` from stored keys through `init` to a change of jurisdiction, and
 * checks what is stored, whether a restart follows and what the shared `skinRegistry` then holds.
 * The restart is a mock, so the process goes on and a test can look at what the next start would
 * find. The tests go through `start`, which clears both location keys and fills the registry anew.
 */
import { brandConfig } from '@/brand/config'
import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'
import type { BrandConfig, SkinProps } from './brandTypes'
import { JurisdictionStore } from './jurisdictionStore'
import { skinRegistry } from './skinRegistry'

// Jest hoists this call above the imports, so the map has to live inside the factory. It keeps its
// entries for the whole file, as `start` does not clear it.
jest.mock('@/platform/secureStorage', () => {
  const kept = new Map<string, string>()
  return {
    secureStorage: {
      getItem: async (key: string) => kept.get(key) ?? null,
      setItem: async (key: string, value: string) => void kept.set(key, value),
      removeItem: async (key: string) => void kept.delete(key),
    },
  }
})

const locations = [
  { code: 'NJ', name: 'New Jersey', country: 'US' },
  { code: 'PA', name: 'Pennsylvania', country: 'US' },
]

/**
 * A config passed in replaces the default one as a whole, so a caller that still wants both
 * jurisdictions must name `locations` again. Only PA has layers of its own; NJ shows the plain
 * brand.
 */
const skin = (config: Partial<BrandConfig> = { locations }): SkinProps => ({
  config: { ...brandConfig, ...config },
  features: {},
  styles: {
    color: {},
    componentThemes: { closeRound: '#fff' },
    controlColors: {},
    buttonBorders: {},
    fontSizes: {},
    logoSize: {},
    images: {},
    withdrawalLogos: {},
    depositLogos: {},
    skinTitle: 'brand',
  },
  variables: { ModalBase: { padding: 1, margin: 1 } },
  translations: { enUs: { hello: 'Hello' } },
  locationVariables: { PA: { ModalBase: { padding: 2 } } },
  locationTranslations: { PA: { enUs: { hello: 'Hello, Pennsylvania' } } },
  locationStyles: { PA: { skinTitle: 'brand-pa' } },
  locationFeatures: { PA: { lotto: true } },
})

/**
 * The keys must be written before `init`, which reads them once. Both are removed first, because a
 * forced jurisdiction left by another test would override any detected one.
 */
async function start(stored: Record<string, string> = {}, config?: Partial<BrandConfig>) {
  for (const key of ['userLocation', 'forcedUserLocation']) await storage.removeItem(key)
  for (const [key, value] of Object.entries(stored)) await storage.setItem(key, value)
  const restart = jest.fn()
  const store = new JurisdictionStore(restart)
  await store.init(skin(config))
  return { store, restart }
}

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation())
// Also puts back the `storage` methods that single tests make fail; otherwise later tests would
// run on a broken storage.
afterEach(() => jest.restoreAllMocks())

test.each([
  ['the forced one first', { forcedUserLocation: 'PA', userLocation: 'NJ' }, undefined, 'PA'],
  ['then the detected one', { userLocation: 'PA' }, undefined, 'PA'],
  ['then the first that the brand lists', {}, undefined, 'NJ'],
  ['none for a brand without a list', {}, { locations: undefined }, ''],
])('runs in a jurisdiction: %s', async (_order, stored, config, location) => {
  expect((await start(stored, config)).store.location).toBe(location)
})

test("the jurisdiction's layers override the brand's", async () => {
  await start({ userLocation: 'PA' })
  // Variables merge member by member, so the brand's margin of 1 stays beside PA's padding of 2.
  // Translations don't merge: PA's set replaces the brand's.
  expect(skinRegistry.skinVariables).toEqual({ ModalBase: { padding: 2, margin: 1 } })
  expect(skinRegistry.skinStyles.skinTitle).toBe('brand-pa')
  expect(skinRegistry.translations.enUs).toEqual({ hello: 'Hello, Pennsylvania' })
  expect(skinRegistry.locationFeatures).toEqual({ lotto: true })
  // `toString` is inherited by every plain object, so this fails if the lookup stops asking for
  // own members only.
  expect([skinRegistry.hasStyle('closeRound'), skinRegistry.hasStyle('toString')]).toEqual([true, false])

  // The same registry is filled a second time, and nothing of PA may remain in it.
  await start({ userLocation: 'NJ' })
  expect(skinRegistry.skinVariables).toEqual({ ModalBase: { padding: 1, margin: 1 } })
  expect(skinRegistry.translations.enUs).toEqual({ hello: 'Hello' })
  expect(skinRegistry.locationFeatures).toBeUndefined()
})

test('the app starts even with unreadable storage', async () => {
  // Both reads fail and count as empty, which leaves the first jurisdiction that the brand lists.
  jest.spyOn(storage, 'getItem').mockRejectedValue(new Error('disk'))
  const { store } = await start()
  expect(store.location).toBe('NJ')
})

const allowedCountries = { codes: ['CA'], fallback: 'PA' }

// An exact match of state and country wins. Without one, a listed country such as CA gets the
// brand's first jurisdiction, NJ, and an unlisted one such as MX gets the fallback, PA.
test.each([
  ['US', 'PA', { locations, allowedCountries }, 'PA'],
  ['MX', 'NJ', { locations, allowedCountries }, 'PA'],
  ['CA', 'ON', { locations, allowedCountries }, 'NJ'],
  ['US', 'NY', { locations }, ''],
])('a device in %s, %s belongs to its jurisdiction', async (country, code, config, location) => {
  expect((await start({}, config)).store.findLocation(country, code)).toBe(location)
})

test('a detected jurisdiction is stored before the restart, and only one change runs', async () => {
  const { store, restart } = await start()
  restart.mockImplementation(async () => expect(await storage.getItem('userLocation')).toBe('PA'))
  // The first call marks the change as in progress before it first waits, so the other two return
  // at once. That is why nothing is forced afterwards.
  await Promise.all([store.setLocation('PA', 'US'), store.setLocation('PA', 'US'), store.forceLocation('NJ')])
  expect(restart).toHaveBeenCalledTimes(1)
  expect(await storage.getItem('forcedUserLocation')).toBeNull()
})

test.each<[string, Record<string, string>, [code: string, country: string]]>([
  ['it is forced', { forcedUserLocation: 'NJ' }, ['PA', 'US']],
  ['it is the same', {}, ['NJ', 'US']],
  // The next start would detect the same and restart forever.
  ['the brand serves nobody there', {}, ['NY', 'US']],
])('stays in its jurisdiction when %s', async (_reason, stored, found) => {
  // Each row starts in NJ, either forced or as the first that the brand lists.
  const { store, restart } = await start(stored)
  await store.setLocation(...found)
  expect(restart).not.toHaveBeenCalled()
  expect(store.location).toBe('NJ')
})

test('a choice that could not be stored causes no restart, and can be made again', async () => {
  const { store, restart } = await start()
  // Only the first write fails. The second attempt gets through because a failed change clears its
  // mark of being in progress.
  jest.spyOn(storage, 'setItem').mockRejectedValueOnce(new Error('disk full'))
  expect(await store.forceLocation('PA')).toBe(false)
  expect(restart).not.toHaveBeenCalled()
  expect(await store.forceLocation('PA')).toBe(true)
  expect(restart).toHaveBeenCalledTimes(1)
})

test('credentials survive exactly one restart', async () => {
  const first = await start()
  await first.store.forceLocation('PA', true, 'alex', 'secret')
  expect(first.restart).toHaveBeenCalledTimes(1)

  // A new store stands for the process after the restart. It needs no `init`, since the
  // credentials are read straight from secure storage.
  const next = new JurisdictionStore(jest.fn())
  expect(await next.getStoredUser()).toEqual({ username: 'alex', password: 'secret' })
  // The first read removed both keys before it returned the credentials.
  expect(await next.getStoredUser()).toBeUndefined()
  expect(await secureStorage.getItem('switchPassword')).toBeNull()
})

test('a login pins the jurisdiction without a restart, and travelling to another state changes nothing', async () => {
  const { store, restart } = await start()
  await store.forceCurrentLocation()
  // The pin also counts in the running store, not just at the next start, so a detected PA is
  // ignored.
  await store.setLocation('PA', 'US')
  expect(restart).not.toHaveBeenCalled()
  expect(await storage.getItem('forcedUserLocation')).toBe('NJ')

  // Without a list the location is empty, and there is nothing to pin. `start` has removed the NJ
  // stored above, so `null` proves that nothing was written.
  const { store: nowhere } = await start({}, { locations: undefined })
  await nowhere.forceCurrentLocation()
  expect(await storage.getItem('forcedUserLocation')).toBeNull()
})
