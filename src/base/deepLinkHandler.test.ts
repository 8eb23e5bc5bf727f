/*
 * Feeds links to a fresh `DeepLinkHandler` in each case and watches where they come out: the page
 * shown through a stubbed `navRef`, the identity check hook, or `Linking.openURL`. The first two
 * tables call the handler directly. The later tests go through `addLinkings`, which works once per
 * handler, and step the fake clock to separate waiting from following.
 */
import { Linking } from 'react-native'
import { setCustomer } from '@/core/test/setCustomer'
import { dynamicLinks, type DynamicLink } from '@/platform/links/dynamicLinks'
import * as links from '@/platform/links/links'
import { appStore, openLogin, type Visit } from './appStore'
import { DeepLinkHandler, onIdentityCheckReturn } from './deepLinkHandler'
import { openCampaign } from './tracking/openCampaign'

const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined as never)
let shown: string | undefined
let returned: string[]
// Added once for all tests, as the hook outlives them. The listener reads `returned` at each call,
// so the new array from `beforeEach` is the one it fills.
onIdentityCheckReturn.add((link) => void returned.push(link))

beforeEach(() => {
  jest.useFakeTimers()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  jest.spyOn(links, 'startLink').mockResolvedValue(null)
  shown = undefined
  returned = []
  appStore.navRef.current = { show: (pages: Visit[]) => (shown = pages.at(-1)?.route) }
  // The deposit pages need a login, so the rows that expect them need an account.
  setCustomer({ accountId: '42' })
})

// `/deposit` is no URL by itself, so `parse` tries it again without the slash and behind an app
// scheme. The onelink row also contains `autodoc`, but the handler returns before it looks for an
// identity check, so `returned` stays empty.
test.each<[link: string, page: string | undefined]>([
  ['app://sports/tennis', '/sports/tennis'],
  ['velmora://promotions', '/promotions'],
  ['app://deposit', 'DEPOSIT_VIEW'],
  ['app://', '/home'],
  ['/deposit', 'DEPOSIT_VIEW'],
  ['sports/tennis?next=https://other.example/', '/sports/tennis'],
  ['https://sportsbook.velmora.example/en-us/deposit/confirm?ref=1', 'DEPOSIT_CONFIRM'],
  ['https://links.example/sports/tennis/?utm_source=mail&token=a', '/sports/tennis'],
  ['app://promotions?next=https://other.example/', '/promotions'],
  ['https://velmora.onelink.me/abc?autodoc=1', undefined],
  ['no link at all', undefined],
  // However it is spelled, an incoming link never opens an external page.
  ['app:////other.example/deposit', 'DEPOSIT_VIEW'],
  ['app:///\\other.example/x', '/other.example/x'],
  ['https://links.example//other.example/x', '/other.example/x'],
  ['javascript:alert(1)', '/alert(1)'],
])('%s opens %s', (link, page) => {
  new DeepLinkHandler().handleOpenURL(link)
  expect([shown, returned, openURL.mock.calls]).toEqual([page, [], []])
})

// Only the `hlx_kyc` branch stores `params`, with the values decoded. The plain `?token=` row
// counts as a return only while the `american` feature is on.
test.each<[link: string, params: object | undefined]>([
  ['app://autodoc?status=passed&requestId=7', undefined],
  ['app://idcomply?token=abc', undefined],
  ['https://sportsbook.velmora.example/check?token=abc', undefined],
  ['app://kyc?hlx_kyc=true&status=fail&error=too%20dark', { hlx_kyc: 'true', status: 'fail', error: 'too dark' }],
])('%s is a return from an identity check and opens nothing', (link, params) => {
  const handler = new DeepLinkHandler()
  handler.handleOpenURL(link)
  expect([shown, returned, handler.params]).toEqual([undefined, [link], params])
})

test('the link that started the app waits until the session is known', async () => {
  jest.spyOn(links, 'startLink').mockResolvedValue('app://deposit')
  setCustomer()
  const login = jest.fn()
  openLogin.fill(login)
  let know = () => {}
  // `isReady` is resolved with this promise and so stays pending until `know()` is called,
  // although `addLinkings` has already run.
  new DeepLinkHandler().addLinkings(new Promise<void>((resolve) => (know = resolve)))
  await jest.advanceTimersByTimeAsync(100)
  setCustomer({ accountId: '42' })
  know()
  // Advancing by 0 moves no time but lets the chained promises finish, so the link is followed
  // before the check.
  await jest.advanceTimersByTimeAsync(0)
  expect([shown, login.mock.calls.length]).toEqual(['DEPOSIT_VIEW', 0])
})

test('an ad pressed before the shell has mounted is followed afterwards', async () => {
  const handler = new DeepLinkHandler()
  handler.later(openCampaign)('{"deep_link_value":"promotions"}')
  await jest.advanceTimersByTimeAsync(100)
  expect(shown).toBeUndefined()
  // Without an argument `ready` is already resolved, so this call alone releases what `later` held
  // back.
  handler.addLinkings()
  await jest.advanceTimersByTimeAsync(0)
  expect(shown).toBe('/promotions')
})

test('dynamic links are followed for the life of the process, never the same one twice in a row', async () => {
  let deliver: (link: DynamicLink | null) => void = () => {}
  // Must be set before `addLinkings`, which subscribes to the service that it finds at that
  // moment.
  dynamicLinks.service = {
    onLink: (report) => {
      deliver = report
      return () => {}
    },
    startLink: async () => null,
  }
  const handler = new DeepLinkHandler()
  handler.addLinkings()
  const opened: (string | undefined)[] = []
  for (const path of ['promotions', 'promotions', 'news']) {
    // Longer than the debounce of 500 ms, so that the three deliveries don't merge into one.
    await jest.advanceTimersByTimeAsync(1000)
    // Cleared each time, so that a skipped repeat shows as undefined and not as the page before
    // it.
    shown = undefined
    deliver({ url: `https://sportsbook.velmora.example/${path}` })
    await jest.advanceTimersByTimeAsync(1000)
    opened.push(shown)
  }
  expect(opened).toEqual(['/promotions', undefined, '/news'])
})
