/*
 * Tests how segment replies become store fields and feature values, and when they are fetched
 * again. Most tests pass a reply directly to a new store; the later ones go through a fake server
 * or a controlled `fetch` to check failures, overtaking replies and refreshes. The feature tree is
 * shared by all stores, so it is cleared after each test.
 */
import { runInAction } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { onLongAbsence } from '@/base/lifecycle'
import { core } from '@/core'
import { setCustomer } from '@/core/test/setCustomer'
import { localeStore } from '@/i18n/localeStore'
import { fakeServer } from '@/test/fakeServer'
import { segmentReplies, type SegmentRecord } from './replies/segment'
import { onSegmentSettings, SegmentStore, segmentStore } from './segmentStore'
import { start } from './start'

/**
 * `settings` is merged last and member by member, so a test can add `displaySettings` through
 * `more` without losing the segment code or the client settings.
 */
const segment = (clientSettings: { name: string; value: string }[] = [], more: SegmentRecord = {}): SegmentRecord => ({
  cmsCode: 'ABC',
  regionCode: 'US',
  ...more,
  settings: { segmentCode: 'us-abc', clientSettings, ...more.settings },
})

afterEach(() => {
  appStore.features = undefined
  jest.restoreAllMocks()
})

// The edge cases follow the order of checks in `typeConverter`. `broken]` contains a bracket, so
// it is parsed as JSON, fails and becomes empty text. A single space is 0 because `Number(' ')` is
// 0, while empty text is exempted from that conversion.
test.each([
  ['true', true],
  ['false', false],
  ['["slip"]', ['slip']],
  ['broken]', ''],
  [' 20 ', 20],
  [' ', 0],
  ['', ''],
  ['1.2.3', '1.2.3'],
  ['#fff', '#fff'],
])('the string "%s" converts to %j', (text, value) => {
  expect(new SegmentStore().typeConverter(text)).toEqual(value)
})

test('client settings override every other feature layer, and are merged only when they change', () => {
  const store = new SegmentStore()
  const settings = segment([
    { name: 'betslip.v2', value: 'true' },
    { name: 'betslip.tabs', value: '["slip"]' },
    { name: 'account.compliance.inactiveSessionLogout.duration', value: '20' },
  ])
  store.handleResponse(settings)
  expect(Globals.Features('betslip.v2')).toBe(true)
  expect(Globals.Features('betslip.tabs')).toEqual(['slip'])
  expect(Globals.Features('account.compliance.inactiveSessionLogout.duration')).toBe(20)

  // `toBe` compares identity, so it shows that the tree was not rebuilt. The first repeat has an
  // equal layer, and the second has an empty one, which leaves the earlier settings in force.
  const tree = appStore.features
  store.handleResponse(settings)
  store.handleResponse(segment())
  expect(appStore.features).toBe(tree)
})

test('names that would pollute prototypes are refused', () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  new SegmentStore().handleResponse(
    segment([
      { name: '__proto__.isAdmin', value: 'true' },
      { name: 'betslip.constructor.prototype.isAdmin', value: 'true' },
      { name: 'betslip.v3', value: 'true' },
    ]),
  )
  // A fresh object would inherit `isAdmin` if either path had reached `Object.prototype`. The
  // valid third entry must still arrive.
  expect({}).not.toHaveProperty('isAdmin')
  expect(Globals.Features('betslip.v3')).toBe(true)
})

test('codes that are missing or empty keep their value', () => {
  const store = new SegmentStore()
  localeStore.locale = 'en-us'
  // Channel 0 is falsy, so the initial 6 stays. The segment joins the locale `en-us`, the region
  // `us` and `-x-abc`.
  store.handleResponse(segment([], { forLayoutSegmentCode: 'layout', channelId: 0 }))
  expect(store.channelId).toBe(6)
  expect(store.segment).toBe('en-us-us-x-abc')
  expect(core.config.layoutSegment).toBe('layout')

  // The empty region is skipped, so `us` from the first reply remains in the locale.
  store.handleResponse(segment([], { channelId: 9, regionCode: '' }))
  expect(store.channelId).toBe(9)
  expect(store.locale).toBe('en-us-us')
})

test('stores of higher layers get their settings', () => {
  const take = jest.fn()
  const leave = onSegmentSettings.add(take)
  new SegmentStore().handleResponse(segment([], { settings: { displaySettings: { email: true } } }))
  const settings: unknown = expect.objectContaining({ displaySettings: { email: true } })
  expect(take).toHaveBeenCalledWith(settings)
  leave()

  // A feature that loads later.
  const takeLate = jest.fn()
  // `add` replays the last settings at once and returns the function that leaves, which is called
  // immediately.
  onSegmentSettings.add(takeLate)()
  expect(takeLate).toHaveBeenCalledWith(settings)
})

test('members of the wrong type are dropped', () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  const store = new SegmentStore()
  const reply: unknown = {
    regionCode: {},
    locales: 'en',
    settings: { clientSettings: [null, { name: 3 }, { name: 'betslip.v3', value: 'true' }] },
  }
  // The reply goes through its reader first, as a fetched one would.
  store.handleResponse(segmentReplies.whatsMySegment(reply)!)
  expect(store.regionCode).toBe('')
  expect(localeStore.availableLocales).toEqual([])
  expect(Globals.Features('betslip.v3')).toBe(true)
})

test('a reply without settings changes nothing and fails the boot step', async () => {
  const store = new SegmentStore()
  store.handleResponse(segment())
  // The last reply has a valid code but no settings. It must fail as a whole, or the store would
  // mix two segments.
  for (const reply of [{}, '<html>', { cmsCode: 'NEW' }]) {
    fakeServer(reply)
    await expect(store.fetch()).rejects.toThrow("can't be read")
  }
  expect(store.cmsCode).toBe('ABC')
})

test('a slow reply for the previous customer does not overwrite the newer one', async () => {
  const answers: ((code: string) => void)[] = []
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(
      () =>
        new Promise((resolve) =>
          answers.push((cmsCode) => resolve(new Response(JSON.stringify(segment([], { cmsCode }))))),
        ),
    )
  const store = new SegmentStore()
  const [before, now] = [store.fetch(), store.fetch()]
  // Lets both requests reach `fetch`, so that their resolvers are in `answers` in sending order.
  await Promise.resolve()
  // The newer request is answered first, so the older reply arrives when its result is already
  // superseded.
  answers[1]?.('NOW')
  await now
  answers[0]?.('BEFORE')
  await before
  expect(store.cmsCode).toBe('NOW')
})

test('an open app reads them on a return and after five minutes of use, and applies them only when they differ', async () => {
  const sent = fakeServer(segment())
  setCustomer({ token: 'first' })
  await segmentStore.fetch()
  // By a keep-alive.
  setCustomer({ token: 'renewed' })
  start()
  const take = jest.fn()
  onSegmentSettings.add(take)
  // Adding `take` replayed the settings fetched above; that call must not count.
  take.mockClear()
  const use = (seconds: number) => runInAction(() => (core.ticker._elapsedTime += seconds))
  use(299)
  expect(sent).toHaveLength(1)
  use(1)
  expect(sent).toHaveLength(2)
  // The return sends the third request and restarts the count. The 299 seconds after it send
  // nothing, although 499 have passed since the last timed request. The replies equal the stored
  // record, so `take` is not called.
  use(200)
  await onLongAbsence.run()
  use(299)
  await new Promise(setImmediate)
  expect([sent.length, take.mock.calls.length]).toEqual([3, 0])
  // The reload was first loaded with `first`, but `fetchSegment` prefers the session's current
  // token.
  expect(JSON.stringify(sent.at(-1))).toContain('renewed')

  const changed = fakeServer(segment([{ name: 'betslip.new', value: 'false' }]))
  // This is second 300 since the return, so one request goes out, and its different reply is
  // applied once.
  use(1)
  await new Promise(setImmediate)
  expect([changed.length, take.mock.calls.length, Globals.Features('betslip.new')]).toEqual([1, 1, false])
})
