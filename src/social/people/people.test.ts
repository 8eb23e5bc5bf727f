/*
 * Runs the social lists, follows, feeds, profile privacy and picture places against one sandbox
 * server that all tests here share. Each test starts in a fresh session of alex, and those that
 * need another customer log in as jo. Faults are put into `sandbox.world.forced`, for one request
 * each, just before the call that is to meet them. What a test changes on the server stays there,
 * so the follows that jo makes are taken back before the next test.
 */
import type { Sandbox } from '@sandbox/server'
import { when } from 'mobx'
import { appStore } from '@/base/appStore'
import { onLongAbsence } from '@/base/lifecycle'
import { overrideFeatures } from '@/config/features'
import { social } from '@/core/social/social'
import { segmentStore } from '@/net/segmentStore'
import { loginStore } from '@/session/login/loginStore'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'
import { holdAnswer, password, settled } from '@/session/test/server'
import { socialAvatarStore } from '@/social/avatar/socialAvatarStore'
import { FeedsWidget } from '@/social/feeds/FeedsWidget'
import { closeSocialServer, memberOf, openSocialServer } from '@/social/test/socialServer'
import { ProfilesWidget } from './ProfilesWidget'
import { SocialProfilePM } from './SocialProfilePM'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openSocialServer()))
afterAll(() => closeSocialServer(sandbox))

/**
 * Logs out first, so that the same customer can also be logged in anew, as the privacy test does
 * with jo. A test goes on only once the requests that the login sets off are done.
 */
async function logIn(username: string): Promise<void> {
  await loginStore.logout()
  await loginStore.login(username, password)
  await settled()
}

beforeEach(() => logIn('alex'))

const leader = async () => (await social.getProfiles('leaderboard'))[0]!

test('a follow shows at once in every list, turns back when it fails, and is not the next customer’s', async () => {
  const sam = await leader()
  const { followersCount } = sam
  // `toBe` compares identity: both lists hold the same object for a person, so a follow made in
  // one shows in the other with no copy to update.
  expect((await social.getProfiles('recommended'))[0]).toBe(sam)

  sandbox.world.forced.add({ request: 'follow', times: 1, status: 500 })
  // Not awaited here, so that the next line sees the flag set before the reply. After the 500 it
  // is false again, and `follow` resolves to false.
  const failing = sam.follow()
  expect(sam.loggedInAccountFollowing).toBe(true)
  expect([await failing, sam.loggedInAccountFollowing]).toEqual([false, false])

  await sam.follow()
  expect([sam.loggedInAccountFollowing, sam.followersCount]).toEqual([true, followersCount + 1])
  await logIn('jo')
  expect((await leader()).loggedInAccountFollowing).toBe(false)
})

test('a list from before a follow does not turn it back, and one without places leaves them', async () => {
  await logIn('jo')
  const sam = await leader()
  const { position } = sam
  // The list is asked for before the follow, but its reply is let through only after the follow is
  // done. It must not overwrite the newer state.
  const release = holdAnswer('recommended')
  const late = social.getProfiles('recommended')
  await sam.follow()
  await release()
  expect((await late)[0]).toBe(sam)
  expect([sam.loggedInAccountFollowing, position, sam.position]).toEqual([true, 1, 1])
  await sam.unFollow()
})

test('a follow whose reply is lost is told as it is', async () => {
  await logIn('jo')
  const sam = await leader()
  sandbox.world.forced.add({ request: 'follow', times: 1, drop: true })
  // Unlike after the status 500 above, the follow counts although no reply came, so both the
  // result and the flag are true.
  expect([await sam.follow(), sam.loggedInAccountFollowing]).toEqual([true, true])
  await sam.unFollow()
})

test('of quick presses the last one holds, even when the first is slow', async () => {
  await logIn('jo')
  const sam = await leader()
  // The delay of 100 ms falls on the follow, so the later press could otherwise finish first. The
  // flag in the app and the server's own set are both checked, since they could differ.
  sandbox.world.forced.add({ request: 'follow', times: 1, delayMs: 100 })
  await Promise.all([sam.follow(), sam.unFollow()])
  expect([sam.loggedInAccountFollowing, memberOf(sandbox, 'jo').following.size]).toEqual([false, 0])
})

test('a feed loads page by page, keeps its pages during a visit, and starts over for another filter', async () => {
  const widget = new FeedsWidget()
  const { socialFeeds } = widget
  sandbox.world.forced.add({ request: 'socialFeeds', times: 1, status: 500 })
  await widget.fetch()
  expect(widget.feeds.hasFailed).toBe(true)
  await widget.reload()
  await socialFeeds.loadMore()
  await widget.fetch()
  // The set would shrink if a bet came twice: 40 ids mean that two pages are held, and that the
  // `fetch` in between neither dropped nor repeated one.
  expect(new Set(socialFeeds.value?.map(({ bet }) => bet?._openBet.id)).size).toBe(40)
  await widget.reload()
  expect(socialFeeds.value).toHaveLength(40)

  // Looked at before it is awaited: a new filter empties the list at once, so entries of the
  // former filter are not shown under it.
  const selecting = widget.onFeedSelected('3')
  expect(socialFeeds.value).toBeUndefined()
  await selecting
  expect(socialFeeds.value?.every(({ comboBoost }) => comboBoost)).toBe(true)
})

test('the feed of the followed fills with the first of them, and lists load again after a long absence', async () => {
  await logIn('jo')
  const widget = new FeedsWidget()
  const people = new ProfilesWidget('leaderboard')
  await Promise.all([widget.fetch(), people.fetch()])
  await widget.onFeedSelected('2')
  expect(widget.socialFeeds.value).toEqual([])
  const sam = await leader()
  await sam.follow()
  // The test does not fetch again. The follow itself must make the empty feed load.
  await when(() => widget.socialFeeds.value?.[0]?.profile === sam)

  const asked = [jest.spyOn(social, 'getFeedPage'), jest.spyOn(social, 'getProfiles')]
  const counts = () => asked.map(({ mock }) => mock.calls.length)
  await onLongAbsence.run()
  expect(counts()).toEqual([1, 1])
  appStore.navRef.current = { show() {} }
  appStore.navigate('MyBetsView')
  await onLongAbsence.run()
  expect(counts()).toEqual([1, 1])
  appStore.goBack()
  // With another view in front, the absence above loaded nothing. The first of these rounds
  // catches up on it and the second finds nothing to do, so each count goes from 1 to 2 and not to
  // 3.
  await Promise.all([widget.fetch(), people.fetch()])
  await Promise.all([widget.fetch(), people.fetch()])
  expect(counts()).toEqual([2, 2])
  await sam.unFollow()
})

test('a profile made private in the preferences is shown to its owner only', async () => {
  const { id, alias } = memberOf(sandbox, 'jo')
  const page = async () => {
    const pm = new SocialProfilePM({ params: { accountId: id } })
    await pm.fetch()
    return pm.account.value
  }
  await logIn('jo')
  displayPreferencesStore.privateProfile = true
  await displayPreferencesStore.updateAccountPreferences()
  await logIn('jo')
  expect([displayPreferencesStore.privateProfile, (await page())?.alias]).toEqual([true, alias])

  await logIn('alex')
  const pages = await Promise.all([0, 20, 40, 60].map((from) => social.getFeedPage('1', from)))
  const listed = [
    ...(await social.getProfiles('leaderboard')),
    ...(await social.getProfiles('recommended')),
    ...pages.flatMap(({ entries }) => entries.map(({ profile }) => profile)),
  ]
  expect(listed.map((profile) => profile.alias)).not.toContain(alias)
  expect(await page()).toBeNull()
})

// Each row gives the name, the bucket, whether loading failed, and the place expected. `LION`
// matches the built-in `lion` whatever its case. In `../me #1.png` the slash, the space and the
// hash are encoded, so the name stays one segment of the path. `..` has nothing to encode and
// would still change the path, so it gets the user picture, as does a missing name.
test.each([
  ['LION', 'pictures', false, '@lion'],
  ['../me #1.png', 'pictures', false, '/s3/pictures/avatars/..%2Fme%20%231.png'],
  ['me.png', 'pictures', true, '@user_picture'],
  ['me.png', '', false, '@user_picture'],
  ['..', 'pictures', false, '@user_picture'],
  [undefined, 'pictures', false, '@user_picture'],
])('the picture %s in the bucket "%s" (failed: %s) is at %s', (name, s3SocialBucket, hasFailed, place) => {
  appStore.features = overrideFeatures({ defaultAvatarImageName: [{ lion: 'lion.png' }] })
  Object.assign(segmentStore, { s3SocialBucket, s3Region: 'east' })
  // Cuts off the scheme and host, which leaves the path. Places that begin with `@` have neither
  // and stay as they are.
  expect(socialAvatarStore.imagePlace(name, hasFailed).replace(/^http:\/\/[^/]+/, '')).toBe(place)
})
