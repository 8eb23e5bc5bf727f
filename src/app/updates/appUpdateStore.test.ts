/*
 * Checks how the server's settings lead to an update prompt, a patch download or the removal of a
 * patch. Each test feeds an AppUpdateStore or a PatchApplier built on a mocked native loader, then
 * looks at the alert queue, the loader's calls and the stored patch version. Storage, alerts and
 * features are shared between tests, so they are reset before each one. Timers are fake and move
 * only when a test advances them.
 */
import { observable, runInAction } from 'mobx'
import { Linking } from 'react-native'
import { appStore } from '@/base/appStore'
import { domainStore } from '@/config/domainStore'
import { overrideFeatures } from '@/config/features'
import { session } from '@/core/session'
import type { LatestApp, SegmentSettings } from '@/net/replies/segment'
import { patches } from '@/platform/nativeModules/patches'
import { storage } from '@/platform/storage'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { AppUpdateStore } from './appUpdateStore'
import { PatchApplier, patchVersionKey } from './patchApplier'

const installed = '1.4.0.212'
/**
 * Built on the domain's own base URL, so the host check accepts it. The tests that refuse a patch
 * differ from this in one respect each.
 */
const patch7 = `${domainStore.baseUrl}/androidpatches/velmora-android-patch-7.zip`

/**
 * Replaced before each test. The helpers read it when they are called, so they must be called
 * inside a test.
 */
let loader: jest.Mocked<NonNullable<typeof patches.loader>>

/**
 * An undefined system stands for a browser, and an empty key for a build that can't verify
 * patches.
 */
const storeWith = (os: 'ios' | 'android' | undefined, publicKey = 'key') =>
  new AppUpdateStore(os, installed, new PatchApplier({ ...patches, loader, publicKey }))

/**
 * Without an argument the entry is undefined, meaning that the server sent none; null means that
 * it couldn't be read. The withdrawal tests depend on this difference.
 */
const offer = (androidLatestApp?: LatestApp | null) => ({ mobileAppSettings: { androidLatestApp } })

beforeEach(async () => {
  jest.useFakeTimers()
  // Comes before the spy and the mocks below, which it would otherwise undo.
  jest.restoreAllMocks()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  loader = {
    applyPatch: jest.fn().mockResolvedValue(undefined),
    deletePatch: jest.fn().mockResolvedValue(undefined),
    loadBundle: jest.fn(),
    getDownloadProgress: jest.fn().mockResolvedValue({ downloadedSize: 1, totalSize: 4 }),
  }
  await storage.removeItem(patchVersionKey)
  appStore.features = undefined
  // Loops because a test may leave more than one alert behind, and a leftover would look like a
  // prompt in the next test.
  while (alertQueue.current) alertQueue.answer()
})

// The held version is what storage contains before the settings arrive, with '' for no patch. The
// last row shows the precedence: a mandatory version prompts, and the patch offered beside it is
// not applied.
test.each<[what: string, held: string, settings: LatestApp, prompts: boolean, applied: string[], deleted: boolean]>([
  ['the wanted version', '', { appVersion: installed, isMandatory: true }, false, [], false],
  ['another version that is not mandatory', '', { appVersion: '1.4.1.1', patchVersion: '7' }, false, [patch7], false],
  ['the offered patch already there', '7', { patchVersion: '7' }, false, [], false],
  ['no patch on offer any more', '7', { appVersion: '1.4.1.1' }, false, [], true],
  ['a mandatory version, newer or not', '', { appVersion: '1.3.0.1', isMandatory: true }, true, [], false],
  [
    'a patch beside a mandatory version',
    '',
    { appVersion: '2', isMandatory: true, patchVersion: '7' },
    true,
    [],
    false,
  ],
])('%s', async (_, held, settings, prompts, applied, deleted) => {
  await storage.setItem(patchVersionKey, held)
  await storeWith('android').take(offer(settings))
  // Moves the clock by nothing, but lets the promise callbacks that are still pending after take()
  // run.
  await jest.advanceTimersByTimeAsync(0)
  expect({
    prompts: Boolean(alertQueue.current),
    applied: loader.applyPatch.mock.calls.map(([url]) => url),
    deleted: loader.deletePatch.mock.calls.length > 0,
  }).toEqual({ prompts, applied, deleted })
  // Each applied or deleted patch reloads the bundle once: a held patch that is no longer offered
  // gives 0 + 1, a newly applied one 1 + 0.
  expect(loader.loadBundle).toHaveBeenCalledTimes(applied.length + Number(deleted))
})

test('prompts for an update once, until the customer acts on it', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined as never)
  appStore.features = overrideFeatures({ appLinks: { android: 'https://apps.example/{VERSION}' } })
  const store = storeWith('android')
  await store.take(offer({ appVersion: '2.4.1', isMandatory: true }))
  // Must not queue a second prompt while the first is open, or the queue would not be empty after
  // the answer below.
  store.follow()
  // Dismissing doesn't settle the prompt: it is still current afterwards, and its first button can
  // be pressed.
  alertQueue.dismiss()
  alertQueue.answer(alertQueue.current?.buttons[0])
  expect(openURL).toHaveBeenCalledWith('https://apps.example/2.4.1')
  expect(alertQueue.current).toBeUndefined()
  // The customer has acted but the installed version is still the old one, so the next call
  // prompts again.
  store.follow()
  expect(alertQueue.current).toBeDefined()
})

test.each<[what: string, settings: SegmentSettings, isWithdrawn: boolean]>([
  ['its entry', offer(), true],
  ['all of them', {}, true],
  ['one that can not be read', offer(null), false],
  ['nothing readable', { mobileAppSettings: null }, false],
])('a server that sends no entry withdraws the update and the patch: %s', async (_, settings, isWithdrawn) => {
  await storage.setItem(patchVersionKey, '7')
  const store = storeWith('android')
  // Sets up both things that can be withdrawn: a mandatory update, and patch 7, held and still
  // offered.
  await store.take(offer({ appVersion: '2', isMandatory: true, patchVersion: '7' }))
  await store.take(settings)
  await jest.advanceTimersByTimeAsync(0)
  expect([store.isUpToDate, loader.deletePatch.mock.calls.length]).toEqual([isWithdrawn, Number(isWithdrawn)])
})

test('the app does not restart while somebody is logging in: the login would be lost, each time', async () => {
  await storage.setItem(patchVersionKey, '7')
  // Stands for a login in progress. The patch is due for deletion, but that waits until this turns
  // false.
  const entrance = observable.box(true)
  const removeEntrance = session.addEntrance(() => entrance.get())
  await storeWith('android').take({})
  await jest.advanceTimersByTimeAsync(0)
  expect(loader.deletePatch).not.toHaveBeenCalled()
  runInAction(() => entrance.set(false))
  await jest.advanceTimersByTimeAsync(0)
  expect(loader.loadBundle).toHaveBeenCalledTimes(1)
  // The session is shared, so an entrance left behind would reach into later tests.
  removeEntrance()
})

test('a browser is never prompted', async () => {
  await storeWith(undefined).take(offer({ appVersion: '2', isMandatory: true }))
  expect(alertQueue.current).toBeUndefined()
})

describe('a patch', () => {
  const applier = (publicKey = 'key') => new PatchApplier({ ...patches, loader, publicKey })

  // In the second row the operator's domain stands before the @, so it is only a user name and the
  // host is other.example. The last row has an acceptable address, so only the empty key can stop
  // it.
  test.each<[what: string, url: string, key: string]>([
    ['from another host', 'https://other.example/patch.zip', 'key'],
    ['that names the operator only as a user', `https://${domainStore.domain}@other.example/patch.zip`, 'key'],
    ['over plain http', `http://${domainStore.domain}/patch.zip`, 'key'],
    ['in a build that can not check it', patch7, ''],
  ])('%s is not applied', async (_, url, key) => {
    await applier(key).applyPatch(url, '7')
    expect(loader.applyPatch).not.toHaveBeenCalled()
  })

  test('is downloaded one at a time, with visible progress', async () => {
    let finish = () => {}
    // Keeps the download pending until the test calls finish(), so that the state in between can
    // be seen.
    loader.applyPatch.mockReturnValue(new Promise<void>((resolve) => (finish = resolve)))
    const patcher = applier()
    const first = patcher.applyPatch(patch7, '7')
    // Returns while the first download is still pending. If it waited for that one, the test would
    // hang here.
    await patcher.applyPatch(patch7, '7')
    // Long enough for the progress to be asked for. The mock reports 1 of 4, hence 0.25.
    await jest.advanceTimersByTimeAsync(500)
    expect([patcher.inProgress, patcher.progress, patcher.totalSize]).toEqual([true, 0.25, 4])
    finish()
    await first
    expect(loader.applyPatch).toHaveBeenCalledTimes(1)
    expect([patcher.inProgress, await storage.getItem(patchVersionKey)]).toEqual([false, '7'])
  })

  test('that fails verification changes nothing', async () => {
    loader.applyPatch.mockRejectedValue(new Error('wrong signature'))
    await applier().applyPatch(patch7, '7')
    expect(loader.loadBundle).not.toHaveBeenCalled()
    // Storage was emptied before the test, so null shows that the version of a failed patch is not
    // recorded.
    expect(await storage.getItem(patchVersionKey)).toBeNull()
  })
})
