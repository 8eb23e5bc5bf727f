/*
 * Tests the configurable menu without rendering it: which entry a route activates, which entries
 * the features yield, and what a press does for a visitor and for a customer. The presentation
 * model and the entries run against the real app and login stores, with a fake server and a stub
 * in place of the navigator. All tests share one `menu`, so what varies between them is set in the
 * stores.
 */
import { appStore, openLogin } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { openBetslip, openEventSearch } from '@/base/modalSlots'
import { overrideFeatures } from '@/config/features'
import { setCustomer } from '@/core/test/setCustomer'
import { marketplace } from '@/platform/nativeModules/marketplace'
import { loginStore } from '@/session/login/loginStore'
import { fakeServer } from '@/test/fakeServer'
import { bottomMenuEntries } from './bottomMenuEntries'
import { BottomMenuPM } from './BottomMenuPM'

const menu = new BottomMenuPM()
const links = () => bottomMenuEntries(menu).map(({ link }) => link)
/**
 * Goes through the visible entries as a user would. A link that is not in the menu does nothing,
 * so the mistake shows only in the expectation that follows.
 */
const press = (link: string) =>
  bottomMenuEntries(menu)
    .find((entry) => entry.link === link)
    ?.onPress()

// Connects the login slot to the real store, so that a demand to log in can be read from
// `showLoginModal`.
beforeAll(() => openLogin.fill((then) => loginStore.toggleLoginModal(true, then)))

// Features, customer and route live in shared stores, so each test starts again as a visitor on
// the home page with the default features.
beforeEach(() => {
  fakeServer()
  appStore.features = undefined
  appStore.navRef.current = { show: () => {} }
  setCustomer(null)
  Globals.navigate('Home')
})

// The pairs "/live" with "/live-casino" and "/casino" with "/live-casino" guard the anchors of the
// route rules.
test.each([
  ['/home', 'Home'],
  ['/live', 'live'],
  ['MyBets', 'Betslip'],
  ['MyBetsView', 'Betslip'],
  ['/casino', 'Casino'],
  ['/casino/slots', 'Casino'],
  ['/live-casino', 'Live casino'],
  ['socialBets', 'Social'],
  ['search', 'Search'],
  ['/promotions/7', 'Promotions'],
])('on %s the entry "%s" is active', (route, icon) => {
  Globals.navigate('ALL_VIEW', { route })
  expect(menu.activeRoute).toBe(icon)
})

test.each(['ACCOUNT_OVERVIEW', 'ACCOUNT_DETAILS', 'DEPOSIT_VIEW', 'HELP'] as const)(
  'on %s the entry "Account" is active',
  (page) => {
    // Account pages need a customer; for a visitor the login would open and the route would stay.
    setCustomer({})
    Globals.navigate(page)
    expect(menu.activeRoute).toBe('Account')
  },
)

// The id "nothing" has no entry and has to vanish without an error. The capital in "/Casino/slots"
// checks that the casino section is recognized in either case.
test.each<[what: string, features: object | undefined, route: string, entries: string[]]>([
  ['this brand', undefined, '/home', ['home', 'account', 'mybets', 'search']],
  ['no list', {}, '/home', []],
  ['an order of its own', { bottomMenu: { links: ['search', 'nothing', 'home'] } }, '/home', ['home', 'search']],
  [
    'the order of the list',
    { bottomMenu: { links: ['search', 'home'] }, bottomMenuUseDisplayOrder: true },
    '/home',
    ['search', 'home'],
  ],
  ['an entry whose feature is off', { bottomMenu: { links: ['home', 'betswap'] } }, '/home', ['home']],
  [
    'links of the casino',
    { bottomMenu: { links: ['home'], casinoLinks: ['casino', 'casinoSearch'] } },
    '/Casino/slots',
    ['casino', 'casinoSearch'],
  ],
  ['no links of the casino', { bottomMenu: { links: ['home'], casinoLinks: [] } }, '/casino', ['home']],
])("the menu's entries with %s", (_, features, route, entries) => {
  appStore.features = features as typeof appStore.features
  Globals.navigate('CMS', { route })
  expect(links()).toEqual(entries)
})

test('the marketplace has an entry only in a build with its module', () => {
  appStore.features = overrideFeatures({ bottomMenu: { links: ['betswap'] } })
  expect(links()).toEqual([])
  // The features stay the same between the two expectations, so only the module can bring the
  // entry in.
  marketplace.BSKAds = () => null
  expect(links()).toEqual(['betswap'])
})

test('a visitor must log in for the account and the bets; a customer gets there at once', () => {
  const opened: string[] = []
  openBetslip.fill(() => void opened.push('bets'))
  openEventSearch.fill(() => void opened.push('search'))
  for (const link of ['mybets', 'account']) {
    press(link)
    // Besides the open modal, the route must be unchanged: the press may not navigate behind the
    // login.
    expect([loginStore.showLoginModal, appStore.route]).toEqual([true, '/home'])
    // Closed again so that the next link has to open it by itself.
    loginStore.toggleLoginModal(false)
  }
  press('search')
  setCustomer({ accountId: 7 })
  press('mybets')
  // The order is the proof: had the visitor's press on `mybets` opened the slip, "bets" would
  // stand before "search".
  expect([opened, loginStore.showLoginModal]).toEqual([['search', 'bets'], false])
})
