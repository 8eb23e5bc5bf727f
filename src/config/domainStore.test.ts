/*
 * Runs `DomainStore` against the storage module with its settings, brand configuration and restart
 * function passed in. Nearly every expectation starts from `start`, which seeds storage, builds a
 * store and waits for it to load, as the startup screen does. The cases then follow the choice of
 * environment, the URLs derived from it, the website check, the stored toggles and the selector.
 * Storage and the jurisdiction store are shared between tests, so their state has to be reset.
 */
import { brandConfig } from '@/brand/config'
import { storage } from '@/platform/storage'
import type { DomainEntry } from './brandTypes'
import { DomainStore } from './domainStore'
import { jurisdictionStore } from './jurisdictionStore'
import { CONFIG_FIELDS } from './storageKeys'

/**
 * Listed before production in the default set, so a result of PROD proves that the store reordered
 * the list.
 */
const dev: DomainEntry = { name: 'DEV7', domain: 'app-dev7.site.example', webDomain: 'dev7.site.example' }
const prod: DomainEntry = { name: 'PROD', domain: 'app-www.site.example', webDomain: 'www.site.example' }
/**
 * Has no `webDomain`, which exercises the fallback to the API host.
 */
const hidden: DomainEntry = { name: 'HIDDEN', domain: 'hidden.site.example' }

/**
 * What a test may vary; `start` fills in the rest.
 */
interface Build {
  buildMode?: string
  sandbox?: string
  developmentSite?: string
  domains?: DomainEntry[]
  locations?: { code: string; name: string; country: string }[]
}

/**
 * Loading is awaited because the toggles are all false and no stored environment is chosen until
 * it ends.
 */
async function start(stored: Record<string, string>, build: Build = {}) {
  // Values left by an earlier test would otherwise decide the environment or the toggles of this
  // one.
  for (const key of ['selected_domain', ...Object.values(CONFIG_FIELDS)]) await storage.removeItem(key)
  for (const [key, value] of Object.entries(stored)) await storage.setItem(key, value)
  // The sandbox is off by default, since having one adds an environment and makes the build count
  // as staging.
  const { buildMode = 'PROD', sandbox = '', developmentSite = '', domains = [dev, prod, hidden], locations } = build
  const restart = jest.fn()
  // Without `locations` the brand's own list stays. Spreading `undefined` adds nothing, whereas an
  // explicit `locations: undefined` would clear it.
  const config = { ...brandConfig, domains, ...(locations && { locations }) }
  const store = new DomainStore({ buildMode, sandbox, developmentSite }, restart, () => config)
  await store.getStoredDomain()
  return { store, restart }
}

// Undoes the spies, so that a `getItem` made to fail does not break the tests after it.
afterEach(() => jest.restoreAllMocks())

// Each row gives the stored values, the build and the expected name. From the list DEV7, PROD,
// HIDDEN, a PROD build makes PROD, DEV7, HIDDEN; a sandbox goes in front of that.
test.each<[string, Record<string, string>, Build, string]>([
  ['production first in a build for customers', {}, {}, 'PROD'],
  ['the listed order in any other build', {}, { buildMode: 'STAGING' }, 'DEV7'],
  ['the stored one', { selected_domain: hidden.domain }, {}, 'HIDDEN'],
  ['the first one when the stored one is gone', { selected_domain: 'gone.example' }, {}, 'PROD'],
  ['a sandbox before production', {}, { sandbox: 'localhost:4000' }, 'SANDBOX'],
])('starts with %s', async (_order, stored, build, name) => {
  expect((await start(stored, build)).store.selectedDomain.name).toBe(name)
})

test('a web build finds the sandbox on the host of its own page', async () => {
  // `configurable` is what allows the property to be deleted at the end.
  Object.defineProperty(globalThis, 'location', { value: { host: 'localhost:4123' }, configurable: true })
  const { store } = await start({}, { sandbox: 'same-origin' })
  expect(store.baseUrl).toBe('http://localhost:4123')
  Reflect.deleteProperty(globalThis, 'location')
})

test('unreadable storage falls back to the first environment', async () => {
  jest.spyOn(console, 'warn').mockImplementation()
  // Only reading fails. `start` seeds storage with `setItem`, which still works.
  const read = jest.spyOn(storage, 'getItem').mockRejectedValue(new Error('disk'))
  // Both stored values differ from the fallback, so a read that succeeded would fail the test.
  const { store } = await start({ selected_domain: hidden.domain, debug: 'true' })
  expect(read).toHaveBeenCalled()
  expect([store.selectedDomain.name, store.debug]).toEqual(['PROD', false])
})

test("with several jurisdictions, only the current one's environments are offered", async () => {
  const locations = [
    { code: 'NJ', name: 'New Jersey', country: 'US' },
    { code: 'PA', name: 'Pennsylvania', country: 'US' },
  ]
  const domains = [
    { ...prod, location: 'NJ' },
    { ...prod, domain: 'pa.site.example', location: 'PA' },
  ]
  // Must be set before `start`, which picks the environment from the filtered list while loading.
  jurisdictionStore.detectedLocation = 'PA'
  const { store } = await start({}, { locations, domains })
  expect(store.domains.map((entry) => entry.domain)).toEqual(['pa.site.example'])
  // The jurisdiction store is shared by the whole file.
  jurisdictionStore.detectedLocation = ''
})

// A sandbox entry uses its host for the website too, and the socket's scheme follows that of the
// base URL.
test.each([
  ['', 'https://app-www.site.example', 'wss://app-www.site.example/websocket', 'www.site.example'],
  ['localhost:4000', 'http://localhost:4000', 'ws://localhost:4000/websocket', 'localhost:4000'],
])("the environment's URLs, sandbox %j", async (sandbox, base, socket, web) => {
  const { store } = await start({}, { sandbox })
  expect(store.baseUrl).toBe(base)
  expect(store.endpoints).toMatchObject({ api: `${base}/sportsbook/v1/api`, ws: socket, bets: `${base}/bets-api` })
  expect(store.keepAliveUrl).toBe(`${base}/sportsbook/v1/api/keepAlive`)
  expect(store.webDomain).toBe(web)
})

test('an environment without a website host uses its API host', async () => {
  expect((await start({ selected_domain: hidden.domain })).store.webDomain).toBe(hidden.domain)
})

// A development site matches itself and its subdomains, compared with a leading dot:
// `.notmaker.example` does not end with `.maker.example`. Text before an `@` or in the query is
// not the host, and plain http is refused even for the right host.
test.each([
  ['https://www.site.example/en-us/promotions', true],
  ['https://staging.maker.example/page', true],
  ['https://maker.example', true],
  ['https://www.site.example.evil.example/', false],
  ['https://evil.example/?https://www.site.example', false],
  ['https://www.site.example@evil.example/', false],
  ['https://notmaker.example/', false],
  ['http://www.site.example/', false],
  ['/promotions', false],
])("%s is on the operator's website: %s", async (url, own) => {
  expect((await start({}, { developmentSite: 'maker.example' })).store.isWebsiteUrl(url)).toBe(own)
})

// This API host has no prefix to strip, so only the comparison with `webDomain` can match.
test("the website may have any host, whatever the API's is called", async () => {
  const domains = [{ name: 'PROD', domain: 'api.site.example', webDomain: 'bet.site.example' }]
  const { store } = await start({}, { domains })
  expect(store.isWebsiteUrl('https://bet.site.example/en-us/deposit/confirm')).toBe(true)
})

// With no site set, the suffix to compare would be a lone dot, which this host ends with. The
// store's check that a site is set gives the false.
test('without a development site no other page counts as one', async () => {
  expect((await start({})).store.isWebsiteUrl('https://evil.example./')).toBe(false)
})

test('changing the environment stores it and restarts; the running process keeps the old one', async () => {
  const { store, restart } = await start({})
  await store.setDomain(dev)
  expect(await storage.getItem('selected_domain')).toBe(dev.domain)
  expect(restart).toHaveBeenCalledTimes(1)
  expect(store.domain).toBe(prod.domain)
})

test('only the string "true" turns a toggle on', async () => {
  const { store } = await start({ debug: 'true', casinoEnabled: 'TRUE', allowDevAnalytics: '1' })
  expect([store.debug, store.casinoEnabled, store.allowDevAnalytics]).toEqual([true, false, false])
})

// The toggle is stored as on in both rows; only the environment differs.
test.each([
  [dev.domain, true],
  [prod.domain, false],
])('location checks can be disabled in %s: %s', async (host, off) => {
  const { store } = await start({ selected_domain: host, disableGeocomply: 'true' })
  expect(store.disableGeocomply).toBe(off)
})

test('a toggle restarts the app, but the casino one closes the selector and applies at once', async () => {
  // A staging build opens the selector without unlocking. It must be open first, because the
  // casino toggle flips it.
  const { store, restart } = await start({}, { buildMode: 'STAGING' })
  store.onToggleEnvSelector()
  await store.toggleSettingsField('casinoEnabled', false)
  expect([store.casinoEnabled, store.showEnvSelector]).toEqual([true, false])
  expect(restart).not.toHaveBeenCalled()

  await store.toggleSettingsField('debug')
  expect(restart).toHaveBeenCalledTimes(1)
  expect(await storage.getItem('debug')).toBe('true')
})

test('the selector opens only once it is unlocked, and closing it ends the maintenance override', async () => {
  const { store } = await start({})
  const calls: string[] = []
  // Records the calls in order.
  store.maintenance = { check: () => calls.push('check'), clearOverride: () => calls.push('clear') }
  store.onToggleEnvSelector()
  expect([store.showEnvSelector, calls]).toEqual([false, []])

  store.envSelectorBlocked = false
  store.onToggleEnvSelector()
  expect([store.showEnvSelector, calls]).toEqual([true, ['check']])
  store.onToggleEnvSelector()
  // Each switch runs the check, but only closing clears the override, hence two checks and one
  // clear.
  expect([store.showEnvSelector, calls]).toEqual([false, ['check', 'check', 'clear']])
})
