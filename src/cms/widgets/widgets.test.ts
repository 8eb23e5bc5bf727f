/*
 * Tests the models behind the CMS widgets against a fake backend, without rendering. The core
 * starts once, and the tests share its cache, the app store and the reply table; a test sets the
 * reply it needs, triggers a request and lets time pass with settle. Price presses are recorded
 * instead of reaching the bet slip. Promotions, tabs and link grids come first, then outrights,
 * boosted bets and the following of links.
 */
import { Linking } from 'react-native'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { selectionController } from '@/betslip/selectionController'
import { domainStore } from '@/config/domainStore'
import { overrideFeatures } from '@/config/features'
import { core, type BoostedBets, type PromotionData, type QuickLinkItem } from '@/core'
import { takeEvent } from '@/core/sports/records'
import { match, matchResult, settle, startCore, type Replies } from '@/core/test/fakeBackend'
import { setCustomer } from '@/core/test/setCustomer'
import { liveEvent, market } from '@/sports/test/liveEvent'
import { followLink } from './links/followLink'
import { quickLinksV2 } from './links/quickLinksV2'
import { promotionBetslipLoader } from './promotions/promotionBetslipLoader'
import { PromotionWidgetPM } from './promotions/PromotionWidgetPM'
import { BoostsSpecialsBetPM } from './sports/BoostsSpecialsBetPM'
import { OutrightCouponsPM } from './sports/OutrightCouponsPM'
import { TabsWidgetPM, type TabsWidgetProps } from './tabs/TabsWidgetPM'

/**
 * The core gets this object once, so a test changes the backend's answer by assigning to a member.
 * A reply may be data or a function of the request; without one the request fails.
 */
const replies: Replies = {}
const pressed: string[] = []

beforeAll(async () => {
  await startCore(replies)
  // Marking the selection as selected matters: the loader skips selected ones, so a second press
  // of the same id would show up as an error in the list.
  jest.spyOn(selectionController, 'pressPrice').mockImplementation((selection) => {
    pressed.push(selection!.id)
    selection!.selected = true
  })
})
beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation()
  // Emptied in place, because the mock above holds on to this array.
  pressed.length = 0
  appStore.features = undefined
})

describe('promotions', () => {
  // The data is set directly and marked as loaded, so these tests need no reply from the backend.
  const promotion = (data: PromotionData) => {
    const widget = new core.cms.widgets.PromotionWidget({ id: '1' }, 'promotion', '/promotions')
    widget.loaded = true
    widget.promotion = { id: '1', data }
    return new PromotionWidgetPM({ widget })
  }

  // A customer already has an account, so the registration link turns into the home page for them.
  test.each([
    ['a visitor', null, '/register?code=1'],
    ['a customer', { accountId: 7 }, '/home'],
  ])('a registration link takes %s to the right page', (_, account, link) => {
    setCustomer(account)
    expect(promotion({ buttonLink: '/register?code=1' }).buttonLink).toBe(link)
  })

  test('buttons show on the promotions page when the feature is on', () => {
    // Read at once, while the feature is still off; the two models below are read with it on. The
    // last has no link and so no button.
    const { buttonsEnabled } = promotion({ buttonLink: '/home' })
    appStore.features = overrideFeatures({ promotionButtonsEnable: true })
    expect([buttonsEnabled, promotion({ buttonLink: '/home' }).buttonsEnabled, promotion({}).buttonsEnabled]).toEqual([
      false,
      true,
      false,
    ])
  })

  test('selections are added to the slip when they arrive, and one already there stays', async () => {
    replies.events = { events: [match({ markets: [matchResult()] })] }
    await core.sports.getEvents({})
    // 201 stands for a bet that is already on the slip. The promotion must leave it alone, because
    // pressing it could take it off again.
    core.sports.nodeCache.getSelection(201)!.selected = true
    // 203 belongs to a market that the backend hasn't sent yet, so only 202 can be pressed at
    // first.
    const late = { id: 20, type: 'SOCCER:FT:AXB', selections: [{ id: 203, type: 'B', price: 1_500_000 }] }
    promotion({ type: 'selections', selections: ['201', '202', '203'], buttonLink: '/home' }).onClick('/home')
    expect(pressed).toEqual(['202'])
    replies.events = { events: [match({ markets: [late] })] }
    await core.sports.getEvents({})
    // Long enough for the loader to notice the new market and press 203.
    await settle(1100)
    expect(pressed).toEqual(['202', '203'])
    // After a much longer wait, nothing may have been pressed a second time.
    await settle(40_000)
    expect(pressed).toEqual(['202', '203'])
  })

  // Neither selection is known when the promotions are pressed, so both wait. The second call must
  // add to what is waiting, not replace it.
  test('two promotions pressed in a row don’t lose each other’s selections', async () => {
    replies.events = { events: [] }
    promotionBetslipLoader.addSelectionToBetslip(['301'])
    promotionBetslipLoader.addSelectionToBetslip(['302'])
    const selections = [301, 302].map((id) => ({ id, type: String(id), price: 2_000_000 }))
    replies.events = { events: [match({ id: 8, markets: [{ id: 30, type: 'SOCCER:FT:DC', selections }] })] }
    await core.sports.getEvents({})
    await settle(1100)
    // Sorted, since the order of the presses doesn't matter here.
    expect(pressed.toSorted()).toEqual(['301', '302'])
  })
})

describe('tabs', () => {
  const updateRoute = jest.fn()

  // Opens the tabs on the golf page unless the props say otherwise. The shared mock is cleared
  // first, so a test sees just the calls that belong to its latest model.
  function open(tabs: { label: string; route: string }[], props: Partial<TabsWidgetProps> = {}, subRoutes = true) {
    const widget = new core.cms.widgets.TabsWidget({ subRoutes, tabs }, 'tabs', '/sports/golf')
    updateRoute.mockClear()
    return new TabsWidgetPM({ widget, route: '/sports/golf', inline: false, updateRoute, ...props })
  }

  beforeEach(() => {
    // Navigation needs something to show pages with; this stub lets the route change without a
    // user interface.
    appStore.navRef.current = { show: () => {} }
    Globals.navigate('CMS', { route: '/sports/golf' })
  })

  const tabs = [
    { label: 'Games', route: '' },
    { label: 'Leagues', route: 'leagues' },
    { label: 'Lobby', route: 'casino' },
  ]

  // Tab ids count from 1. An empty route loads the page itself, "leagues" is appended to it, and
  // the casino tab keeps the page's route and passes its own part as the suffix alone.
  test.each([
    [1, '/sports/golf', ''],
    [2, '/sports/golf/leagues', '/leagues'],
    [3, '/sports/golf', '/casino'],
  ])('tab %i loads %s below the tabs', (id, route, suffix) => {
    open(tabs).onClick(id)
    expect(updateRoute.mock.calls).toEqual([[route, true, suffix]])
  })

  // A route that matches no tab falls back to the first one; with no tabs at all the id is -1.
  test.each([
    ['/sports/golf', tabs, 1],
    ['/sports/golf/leagues', tabs, 2],
    ['/sports/golf/elsewhere', tabs, 1],
    ['/sports/golf', [], -1],
  ])('on %s the right tab is selected', (route, list, id) => {
    expect(open(list, { route }).selectedTabId).toBe(id)
  })

  test('the open tab is tracked once for each visit of its page', () => {
    const track = jest.spyOn(otherLevelsTracker, 'registerEvent').mockImplementation()
    const pm = open(tabs)
    pm.fetch()
    // A new model with the same props stands for a remount during the same visit, which must not
    // count again.
    new TabsWidgetPM(pm.props).fetch()
    pm.onClick(2)
    new TabsWidgetPM(pm.props).fetch()
    const counted = ['Games', 'Leagues'].map((label) => ['browse', { Category: 'Navigation', SubCategory: label }])
    // Three fetches and one click have given two events, one for each tab that was opened.
    expect(track.mock.calls).toEqual(counted)
    // Leaving the page and coming back starts a new visit, so the next fetch is tracked again.
    Globals.navigate('POPULAR')
    Globals.navigate('CMS', { route: '/sports/golf' })
    pm.fetch()
    expect(track).toHaveBeenCalledTimes(3)
  })

  test('the first tab loads its page once, and not again when the tabs remount', () => {
    const first = [{ label: 'New', route: 'new' }]
    open(first).fetch()
    expect(updateRoute).toHaveBeenCalledWith('/sports/golf/new', true, '/new')
    // With inline set, the tab's content is already below the tabs, so a remount has nothing to
    // load.
    open(first, { inline: true }).fetch()
    expect(updateRoute).not.toHaveBeenCalled()
  })

  // The sport is taken from the page's route. The home page has none, so there the placeholder is
  // replaced by nothing.
  test('links name the sport of the page', () => {
    const link = [{ label: 'All', route: '/sports/{SPORT}/all' }]
    expect(open(link, {}, false).tabs[0]?.route).toBe('/sports/golf/all')
    expect(open(link, { route: '/home' }, false).tabs[0]?.route).toBe('/sports//all')
  })
})

describe('a grid of links', () => {
  // The name has "vs." twice to show that shortening replaces just the first: "A@B vs. C".
  const node = { level: 'event' as const, id: '7', name: 'A vs. B vs. C', compName: 'Cup', sport: 'SOCCER' }
  const item = (more: Partial<QuickLinkItem>): QuickLinkItem => ({
    type: '',
    label: 'Label',
    route: '/x',
    cmsRoute: '',
    image: '',
    iconType: '',
    icon: '',
    ...more,
  })

  test.each([
    ['a content link', item({ type: 'cms', node }), {}, ['Label', 'A vs. B vs. C']],
    ['an event', item({ node }), {}, ['Cup', 'A vs. B vs. C']],
    ['an event, shortened', item({ node }), { quickLinks: { useAbbreviations: true } }, ['Cup', 'A@B vs. C']],
    ['a league', item({ node: { ...node, level: 'competition', name: 'Cup' } }), {}, ['Cup', '']],
  ])('%s', (_, link, features, texts) => {
    appStore.features = overrideFeatures(features)
    expect([quickLinksV2.topText(link), quickLinksV2.bottomText(link)]).toEqual(texts)
  })
})

test('of two leagues chosen in a row the second one’s outrights show', async () => {
  replies.events = async ({ filters }: { filters: { field: string; value: string }[] }) => {
    const compId = Number(filters.find(({ field }) => field === 'compId')?.value)
    // The first league's answer takes two seconds and so arrives after the second's. It must then
    // be ignored, or the list would show a league that is no longer chosen.
    if (compId === 10001) await new Promise((done) => setTimeout(done, 2000))
    return { events: [match({ id: 40 + compId, compId, outright: true })] }
  }
  const pm = new OutrightCouponsPM({ sport: 'SOCCER', compId: '10001' })
  pm.fetch()
  pm.update({ sport: 'SOCCER', compId: '10002' })
  await settle(3000)
  expect([pm.outrights.map(({ compId }) => compId), pm.events.isLoading]).toEqual([['10002'], false])
  // Without a reply the reload fails. The outright from before must stay in the list while the
  // failure is reported.
  replies.events = undefined
  await pm.events.reload()
  expect([pm.events.hasFailed, pm.events.isLoading, pm.outrights.length]).toEqual([true, false, 1])
})

test("a competition's page lists its own outrights, also in an inline tab, without those that are decided", async () => {
  const outright = (id: number, compId: number, more = {}) => match({ id, compId, outright: true, ...more })
  // Two leagues and one completed outright: 63 belongs to the first league too, so its absence
  // below is due to its state.
  replies.events = { events: [outright(61, 10001), outright(62, 10002), outright(63, 10001, { state: 'COMPLETED' })] }
  const listed = async (route: string) => {
    const pm = new OutrightCouponsPM({ sport: 'SOCCER', route })
    pm.fetch()
    await settle()
    return pm.outrights.map(({ id }) => id)
  }
  expect(await listed('/sports/soccer/england/cup/10001')).toEqual(['61'])
  // The league's id is found although it isn't the last part of the route. The route below has no
  // id and lists the whole sport.
  expect(await listed('/sports/soccer/england/cup/10001/futures')).toEqual(['61'])
  expect(await listed('/sports/soccer/futures')).toEqual(['61', '62'])
})

test('a boosted bet is the one that the page names, else the first', () => {
  const event = liveEvent({ markets: [market('SOCCER:FT:DC', ['AX', 'XB', 'AB'])] })
  const [double] = event.markets
  const ids = double!.selections.map(({ id }) => id)
  const chosen = (path: BoostedBets['path']) => new BoostsSpecialsBetPM(double!, path).selection?.id
  // An empty path takes the first selection. A path that names an unknown one gives undefined, not
  // the first, so that a different bet isn't offered in its place.
  expect([chosen({}), chosen({ selection: { id: ids[1] } }), chosen({ selection: { id: '1' } })]).toEqual([
    ids[0],
    ids[1],
    undefined,
  ])
  expect(new BoostsSpecialsBetPM(double!, {}).isDisplayed).toBe(true)
  // The market stays the same object; completing its event is enough to hide the bet.
  takeEvent({ id: Number(event.id), state: 'COMPLETED' }, 'change')
  expect(new BoostsSpecialsBetPM(double!, {}).isDisplayed).toBe(false)
})

// A row holds the link, the address handed to the system, and the app's route afterwards. Links to
// the app's own domain open inside it, with or without the language part.
test.each([
  ['https://www.example.com/a', 'https://www.example.com/a', '/home'],
  [`https://${domainStore.webDomain}/en-us/faq`, undefined, '/faq'],
  [`https://${domainStore.webDomain}/faq`, undefined, '/faq'],
  ['/faq', undefined, '/home'],
  ['mailto:help@example.com', 'mailto:help@example.com', '/home'],
  ['javascript:alert(1)', undefined, '/home'],
])('a link to %s opens %s externally and leaves the app on %s', (href, outside, route) => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined as never)
  // Spying again returns the same mock, which still holds the calls of the previous row.
  openURL.mockClear()
  Globals.install({ codes: Globals, texts: () => undefined, language: 'en-us', oddsType: '' })
  appStore.navRef.current = { show: () => {} }
  // Starts each row on /home, so that this route in the result means the app stayed where it was.
  Globals.navigate('POPULAR')
  followLink(href)
  expect([openURL.mock.calls[0]?.[0], appStore.route]).toEqual([outside, route])
})
