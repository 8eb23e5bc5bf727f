/*
 * Runs the trackers and the store against vendor modules that record their calls, then compares
 * the records. The store is started once for all tests, so their order matters: each test reads,
 * and empties, what was recorded since the last reading. Which trackers are on is decided before
 * that start.
 */
import { mergedFeatures, setPath } from '@/config/features'
import { core } from '@/core'
import { setCustomer } from '@/core/test/setCustomer'
import { adTracking } from '@/platform/trackers/adTracking'
import { analyticsStore } from './analyticsStore'
import { otherLevelsTracker } from './otherLevelsTracker'
import { segmentTracker } from './segmentTracker'

/** All calls to the vendors' modules, in order. */
const calls: [tracker: string, call: string, ...args: unknown[]][] = []

/** A module that accepts any call. */
const vendor = (name: string): object =>
  new Proxy(
    {},
    {
      get: (_, call) => {
        // The package function is async, so its promise looks for a then method on this proxy. A
        // recording function there would never call resolve, and the start would hang.
        if (call === 'then') return undefined
        if (call === 'createClient') return () => vendor(name)
        if (call === 'context') return vendor(name)
        return (...args: unknown[]) => {
          calls.push([name, String(call), ...args.filter((arg) => typeof arg !== 'function')])
          // Only this callback is called, as if the vendor had accepted the id. Functions are left
          // out of the record, since two separate ones would not compare as equal.
          args.forEach((arg) => call === 'setCustomerUserId' && typeof arg === 'function' && arg())
        }
      },
    },
  )

class AppEvents {
  constructor(readonly options: object) {}
}

/**
 * Settings are spread last, so a caller can also turn a tracker off with enabled: false.
 */
const switchOn = (name: string, settings: object = {}) =>
  setPath(mergedFeatures(), `tracking.${name}`, { enabled: true, package: async () => vendor(name), ...settings })

const news = async (tracker?: string) => {
  // The timer fires after the promise callbacks already queued, so calls made in them are recorded
  // before the list is emptied.
  await new Promise((resolve) => setTimeout(resolve))
  const heard = calls.splice(0)
  return tracker ? heard.filter(([name]) => name === tracker).map(([, ...call]) => call) : heard
}

beforeAll(async () => {
  for (const name of ['airship', 'firebase', 'singular', 'optimove', 'marketingCloud']) switchOn(name)
  switchOn('appsFlyer', { devKey: 'key', appId: { web: 'app' } })
  // One plugin's package rejects, and the first test still expects AppEvents to be added.
  switchOn('segment', {
    keys: { prod: { web: 'key' } },
    packages: [{ name: 'Broken', package: () => Promise.reject(new Error('missing')) }],
    appEventsPlugin: async () => AppEvents,
  })
  switchOn('FBSDK', { enabled: false })
  adTracking.service = { requestPermission: async () => 'authorized', advertisingId: async () => 'ad-1' }
  setCustomer()
  await analyticsStore.start()
})

test("each enabled tracker starts once and gets the customer's id", async () => {
  expect(await news()).toEqual(
    expect.arrayContaining([
      ['airship', 'enableUserNotifications'],
      ['segment', 'set', { device: { advertisingId: 'ad-1' } }],
      ['segment', 'add', { plugin: new AppEvents({ advertiserTracking: true }) }],
      ['singular', 'unsetCustomUserId'],
      ['appsFlyer', 'onDeepLink'],
    ]),
  )
  setCustomer({ accountId: '7' })
  expect(await news()).toEqual([
    ['airship', 'setNamedUser', '7'],
    ['marketingCloud', 'setContactKey', '7'],
    ['appsFlyer', 'setCustomerUserId', '7'],
    ['appsFlyer', 'initSdk', expect.objectContaining({ devKey: 'key', appId: 'app' })],
    ['singular', 'setCustomUserId', '7'],
  ])
})

test('an amount is sent after the bare action, if the brand asks for both', async () => {
  analyticsStore.trackAmount(core.analytics.actions.deposit, 25)
  const heard = await news()
  expect(heard.filter(([name]) => name === 'singular')).toEqual([
    ['singular', 'event', 'deposit'],
    ['singular', 'eventWithArgs', 'deposit', { amount: 25 }],
  ])
  expect(heard.filter(([name]) => name === 'firebase')).toEqual([
    ['firebase', 'logEvent', 'deposit', { currency: 'USD' }],
    ['firebase', 'logEvent', 'deposit', { currency: 'USD', amount: 25 }],
  ])
  expect(heard.some(([name]) => name === 'segment' || name === 'FBSDK')).toBe(false)
})

test('no secret is sent, whatever a caller passes', async () => {
  const secrets = {
    password: 'pw',
    twoFaToken: '1234567',
    sessionToken: 's',
    ssnLast4Digits: '4321',
    accountPin: '99',
    nested: { securityAnswer: 'blue', note: 'failed: https://operator.example/login?username=a&password=pw' },
  }
  analyticsStore.track('registerError', secrets)
  analyticsStore.trackScreen('/reset-password?token=abc', { ...secrets, sport: 'TENNIS' })
  segmentTracker.trackEvent('Deposit Succeeded', { ...secrets, amount: 25 })
  const heard = await news()
  // The path is cut at the question mark, and of the parameters sport alone is on the store's
  // list.
  expect(heard).toContainEqual(['segment', 'screen', '/reset-password', { sport: 'TENNIS' }])
  expect(heard).toContainEqual(['segment', 'track', 'Deposit Succeeded', { amount: 25, nested: expect.anything() }])
  // The records are searched as one text, so a secret is found at any depth, even inside the
  // address in the note.
  expect(JSON.stringify(heard)).not.toMatch(/pw|1234567|4321|99|blue|abc|operator\.example/)
})

test('a disabled tracker gets nothing', async () => {
  // This tracker was not switched on before the start, so both calls must end without reaching a
  // module.
  otherLevelsTracker.registerEvent('browse', { Category: 'Navigation' })
  otherLevelsTracker.passBalance(10)
  expect(await news()).toEqual([])
})
