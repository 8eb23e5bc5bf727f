/*
 * Follows links through webToAppRoute and openLink and checks where they end: a page, the login, a
 * modal or the browser. The navigator and the login are replaced by fakes that fill shown and
 * logins, both reset before each test. A customer is logged in by default, and a test about
 * visitors logs them out first.
 */
import { observable, runInAction } from 'mobx'
import { Linking } from 'react-native'
import { setCustomer } from '@/core/test/setCustomer'
import { appStore, openLogin, type Visit } from './appStore'
import { Globals } from './Globals'
import { openBetslip } from './modalSlots'
import {
  appSchemes,
  getParamsFromDeepLink,
  getSport,
  holdsLink,
  openLink,
  openRegistration,
  webToAppRoute,
  type RegistrationOrigin,
} from './webToAppRoute'

const site = 'https://sportsbook.velmora.example'
let shown: Visit | undefined
let logins: ((() => void) | undefined)[]
const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined as never)

beforeEach(() => {
  Globals.install({
    codes: { segment: '', locale: '', channelCode: '', channelId: 6 },
    texts: () => undefined,
    language: 'en-us',
    oddsType: '',
  })
  // The navigator is given a stack of pages; the last one is what the customer sees.
  appStore.navRef.current = { show: (pages) => (shown = pages.at(-1)) }
  shown = undefined
  logins = []
  // The callback is kept rather than called, so a test decides when the login succeeds. It is
  // undefined for a plain login.
  openLogin.fill((then) => void logins.push(then))
  openURL.mockClear()
  setCustomer({ accountId: '42' })
})

// Rows name only the parameters that matter, as toMatchObject ignores others. In
// '/sports/soccer/england/123' two slashes follow '/sports/' and there is no id in the query, so
// the last segment is a country; with '?id=456' the same number of slashes gives a competition.
test.each<[link: string, page: string, params: object]>([
  ['/event/view?id=77', 'DETAILED_EVENT_VIEW', { eventId: '77' }],
  ['/event/77', 'DETAILED_EVENT_VIEW', { eventId: '77' }],
  ['/eventview/77', 'DETAILED_EVENT_VIEW', { eventId: '77' }],
  ['/sports/football', 'CMS_SPORTS_VIEW', { sport: 'FOOTBALL' }],
  ['/sport/tennis', 'CMS_SPORTS_VIEW', { sport: 'TENNIS' }],
  ['/sports/', 'CMS_SPORTS_VIEW', { sport: '' }],
  ['/sports/soccer/england/123', 'Country', { countryId: '123', sport: 'SOCCER' }],
  ['/sports/soccer/england/premier-league?id=456', 'Competition', { compId: '456', sport: 'SOCCER' }],
  ['/sports/soccer/england/premier-league/456', 'Competition', { compId: '456', compName: '' }],
  ['/sports/soccer/england/premier-league/a-v-b/77', 'DETAILED_EVENT_VIEW', { eventId: '77' }],
  ['/socialprofile/myuser', 'SocialProfile', { accountId: '42' }],
  ['/user/7/bets/9', 'SocialProfile', { accountId: '7', betId: '9' }],
  ['/socialprofile/7/9/', 'SocialProfile', { accountId: '7', betId: '9' }],
  ['/user/7', 'SocialProfile', { accountId: '7' }],
  ['/casino/game/123/starburst', 'CASINO_GAME_LAUNCHER', { gameId: '123', gameName: 'starburst' }],
  ['/myaccount', 'ACCOUNT_OVERVIEW', {}],
  ['/en-us/deposit/confirm?ref=1', 'DEPOSIT_CONFIRM', {}],
  ['/deposit/error', 'DEPOSIT_FAIL', {}],
  ['/help/deposit-methods', 'CMS', { route: '/help/deposit-methods' }],
  ['/deposit', 'DEPOSIT_VIEW', {}],
  ['/deposit?code=TWICE', 'DEPOSIT_VIEW', { claimRedirect: true, link: '/deposit?code=TWICE' }],
  ['/claim?code=FREE10', 'PROMOTIONS_VIEW', { claimRedirect: true, link: '/claim?code=FREE10' }],
  ['/claim-now?code=FREE10', 'PROMOTIONS_VIEW', { claimRedirect: true, link: '/claim-now?code=FREE10' }],
  ['/safergambling', 'SAFER_GAMBLING', {}],
  ['/marketingpreferences', 'MARKETING_PREFERENCES', {}],
  ['/social', 'CMS', { route: '/social' }],
  ['/en-us/home', 'POPULAR', { route: '/home' }],
  ['/', 'POPULAR', { route: '/home' }],
  ['/en-us', 'POPULAR', { route: '/home' }],
  [`${site}/en-us/`, 'POPULAR', { route: '/home' }],
  ['promotions', 'CMS', { route: '/promotions' }],
  ['/promotions?next=/deposit', 'CMS', { route: '/promotions' }],
  ['/promotions?from=https://other.example/', 'CMS', { route: '/promotions' }],
  [`${site}/en-us/promotions`, 'CMS', { route: '/promotions' }],
  // As mails, advertisements and pushes write them.
  [`${site}/en-us/casino/?gclid=a&utm_source=b#top`, 'CMS', { route: '/casino' }],
  ['/EN-US/Sports/Tennis/?utm_source=mail', 'CMS_SPORTS_VIEW', { sport: 'TENNIS' }],
  ['/sports?utm_source=mail', 'CMS_SPORTS_VIEW', { sport: '' }],
  ['/event/?id=77&utm_source=mail', 'DETAILED_EVENT_VIEW', { eventId: '77', route: '/event/?id=77' }],
  ['/event/77/?utm_source=mail', 'DETAILED_EVENT_VIEW', { eventId: '77', route: '/event/77' }],
  ['/casino/game/123/Starburst/?gclid=a', 'CASINO_GAME_LAUNCHER', { gameId: '123', gameName: 'Starburst' }],
  ['app://deposit', 'DEPOSIT_VIEW', {}],
  ['App://promotions/?utm_source=push', 'CMS', { route: '/promotions' }],
  ['velmora://sportsbook.velmora.example/promotions', 'CMS', { route: '/promotions' }],
  ['app://', 'POPULAR', { route: '/home' }],
])('%s opens %s', (link, routeName, params) => {
  webToAppRoute(link)
  expect(shown).toMatchObject({ routeName, params })
  expect(openURL).not.toHaveBeenCalled()
})

test('a link waits while it would close what the customer is busy with, and goes with their session', () => {
  const isTyping = observable.box(true)
  // The observable read here is what lets a waiting link go on once typing ends. The deposit
  // confirmation is never held.
  holdsLink.fill((url) => isTyping.get() && !url.includes('/deposit/confirm'))
  openLink('/promotions')
  expect(shown).toBeUndefined()
  openLink('/deposit/confirm')
  expect(shown?.routeName).toBe('DEPOSIT_CONFIRM')
  // The waiting link opens within this call, so its page can be checked on the next line.
  runInAction(() => isTyping.set(false))
  expect(shown?.route).toBe('/promotions')
  runInAction(() => isTyping.set(true))
  openLink('/deposit')
  // The change of session makes the waiting deposit link void. Had it been followed, a visitor
  // would have been sent to the login, so logins must stay empty.
  setCustomer()
  runInAction(() => isTyping.set(false))
  expect([shown?.route, logins]).toEqual(['/promotions', []])
})

test('a page that needs an account opens after the login', () => {
  setCustomer()
  // The rule for deposits has no login setting, so this request comes from the guard of the page
  // itself.
  webToAppRoute('/deposit')
  expect([shown, logins.length]).toEqual([undefined, 1])
  setCustomer({ accountId: '42' })
  logins[0]?.()
  expect(shown?.routeName).toBe('DEPOSIT_VIEW')
})

test('a link to the login opens it for visitors only', () => {
  webToAppRoute('/login')
  expect(logins).toEqual([])
  setCustomer()
  webToAppRoute('/login')
  expect(logins).toHaveLength(1)
})

test('links that open a modal', () => {
  let registration: RegistrationOrigin | undefined
  const myBets = jest.fn()
  openRegistration.fill((link) => void (registration = link))
  openBetslip.fill(myBets)

  // The rule is for visitors only, so nothing opens for the customer who is logged in.
  webToAppRoute('/register?btag=abc')
  expect(registration).toBeUndefined()
  webToAppRoute('/mybets')
  expect(myBets).toHaveBeenCalledWith('open')

  setCustomer()
  webToAppRoute('/register?btag=abc')
  expect(registration).toEqual({ params: { btag: 'abc' }, query: 'btag=abc' })
  expect(shown).toBeUndefined()
})

test("the app's schemes are those that the phones know", () => {
  const { expo } = jest.requireActual<{ expo: { scheme: string[] } }>('../../app.json')
  // URL.protocol ends in a colon and the names in app.json do not. The order has to match as well.
  expect(appSchemes).toEqual(expo.scheme.map((scheme) => `${scheme}:`))
})

test('only safe links leave the app', () => {
  webToAppRoute('https://help.example/faq')
  expect(openURL).toHaveBeenCalledWith('https://help.example/faq')
  openURL.mockClear()

  jest.spyOn(console, 'warn').mockImplementation(() => {})
  const hostile = [
    'javascript:alert(1)',
    'java\nscript:alert(1)',
    'intent://x#Intent;end',
    'file:///etc/passwd',
    'https://%',
  ]
  hostile.forEach((link) => webToAppRoute(link))
  expect([openURL.mock.calls, shown]).toEqual([[], undefined])
})

test('parameters and the sport of a link', () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  // The token is split at the first equals sign only, b without one gives an empty text, and
  // isSafeName drops __proto__.
  expect(getParamsFromDeepLink('/r?a=1%202&token=ab==&__proto__=x&b#c')).toEqual({ a: '1 2', token: 'ab==', b: '' })
  expect(getParamsFromDeepLink('/r')).toEqual({})
  // The query is cut off first, so the slash in '?x=/y' plays no part. '/home' has no sports
  // segment and gives an empty text, while the bare word golf is returned.
  expect(
    ['/sports/soccer/a', '/en/sport/tennis?x=/y', '/sports/motor_sport/usa/7', '/home', 'golf', undefined].map((link) =>
      getSport(link),
    ),
  ).toEqual(['soccer', 'tennis', 'motor_sport', '', 'golf', ''])
})
