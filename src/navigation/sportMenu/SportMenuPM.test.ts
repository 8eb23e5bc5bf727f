/*
 * Checks the strip's model and its items against a fake sports tree: which entries are listed and
 * in what order, which one is lit, when the strip hides, and what a press opens and tracks. The
 * tree is loaded once for all tests, while features, product visibility, route and the recorded
 * pages are reset before each test. A fake navigation ref writes the opened routes to `opened`,
 * which the press tests read.
 */
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { match, soccer, startCore } from '@/core/test/fakeBackend'
import { segmentStore } from '@/net/segmentStore'
import { SportMenuItemPM } from './SportMenuItemPM'
import { SportMenuPM, type SportMenuEntry, type SportMenuProps } from './SportMenuPM'

const opened: string[] = []

beforeAll(async () => {
  const [football, basketball] = soccer.sports
  // With no categories this sport has nothing in play, so the in-play strip drops it. Its
  // weighting puts it in front of the other two elsewhere.
  const quiet = { ...basketball!, id: 3, code: 'TENNIS', name: 'Tennis', weighting: 200, categories: [] }
  await startCore({
    events: { events: [match()] },
    tree: { ...soccer, sports: [quiet, football, basketball], highlightedEvents: [{ id: 7, weighting: 1 }] },
  })
  await core.sports.getEvents({})
  await core.sports.tree.update()
  // Records only the innermost page of the stack that is shown.
  appStore.navRef.current = { show: (pages) => opened.push(pages.at(-1)!.route) }
})

beforeEach(() => {
  appStore.features = undefined
  segmentStore.productVisibility = {}
  Globals.navigate('Home')
  // Emptied last, so that nothing recorded by the navigation above remains, and in place, because
  // the fake ref keeps pushing to this same array.
  opened.length = 0
})

const everything = { betLocal: true, highlights: true, promotions: true, inPlay: true, casino: true, home: true }
/**
 * A highlight carries its sport's code, so only its name tells it from the sport itself.
 */
const namesOf = (entries: SportMenuEntry[]) => entries.map(({ code, name }) => name ?? code)

// In play, the filter runs after betLocal, the highlights and the promotions were prepended. None
// of them is live, so they go together with TENNIS, while live, casino and home are added later
// and stay.
test.each<[what: string, features: object | undefined, props: SportMenuProps, route: string, entries: string]>([
  ['this brand', undefined, {}, '/home', 'home, live, TENNIS, SOCCER, BASKETBALL'],
  [
    'everything',
    everything,
    {},
    '/home',
    'home, casino, live, promotions, Lions v Bears, NBA, Évents Cup, betLocal, TENNIS, SOCCER, BASKETBALL',
  ],
  ['everything in play', everything, { isInPlay: true }, '/home', 'home, casino, live, SOCCER, BASKETBALL'],
  ['products alone in the casino', { showProductOnly: true, inPlay: true }, {}, '/casino', 'home, casino'],
  ['nothing but sports', {}, {}, '/home', 'TENNIS, SOCCER, BASKETBALL'],
])("the strip's entries with %s", (_, sportMenu, props, route, entries) => {
  // An empty object is truthy, so it replaces the brand's features and switches these entries off;
  // undefined keeps the brand's own.
  if (sportMenu) appStore.features = { sportMenu }
  segmentStore.productVisibility = { casino: true }
  Globals.navigate('CMS', { route })
  expect(namesOf(new SportMenuPM(props).sports).join(', ')).toBe(entries)
})

// The last two rows differ only in case: the promotions section is matched exactly, whereas the
// casino is found in capitals too.
test.each<[route: string, active: string[], isHidden: boolean]>([
  ['/home', ['home'], false],
  ['/live', ['live'], false],
  ['/sports/soccer/england/1001', ['SOCCER'], false],
  ['ACCOUNT_DETAILS', [], false],
  ['/CASINO/slots', [], true],
  ['/promotions', [], true],
  ['/PROMOTIONS', [], false],
])('on %s', (route, active, isHidden) => {
  Globals.navigate('CMS', { route })
  // TENNIS is lit in no row: without an event id the sport named by the route wins over the prop.
  const menu = new SportMenuPM({ activeSport: 'TENNIS' })
  const { activeSport, sports } = menu
  const lit = sports.filter((sport) => new SportMenuItemPM({ sport, activeSport, isInPlay: false }).isActiveSport)
  expect([namesOf(lit), menu.isHidden]).toEqual([active, isHidden])
})

test('a game opened by id alone highlights its sport', () => {
  Globals.navigate('DETAILED_EVENT_VIEW', { eventId: 987654 })
  expect(new SportMenuPM({ activeSport: 'TENNIS' }).activeSport).toBe('tennis')
})

// A press on live while already in play leads back home, yet is tracked like the press that enters
// it. Home tracks nothing.
test.each<[code: string, isInPlay: boolean, route: string, tracked: string[]]>([
  ['home', false, '/home', []],
  ['live', false, '/live', ['ingame_clicked']],
  ['live', true, '/home', ['ingame_clicked']],
  ['promotions', false, '/promotions', ['promotions_clicked']],
  ['casino', false, '/casino', ['sport_clicked_casino']],
  ['ICE_HOCKEY', false, '/sports/ice_hockey', ['sport_clicked_ice_hockey']],
])('a press on %s (in play: %s) opens %s', (code, isInPlay, route, tracked) => {
  const track = jest.spyOn(core.analytics, 'track').mockImplementation(() => {})
  new SportMenuItemPM({ sport: { code, isLive: false }, activeSport: '', isInPlay }).onPress()
  expect(opened).toEqual([route])
  // An action is tracked either as a bare name or as an object that holds the name.
  expect(track.mock.calls.map(([action]) => (typeof action === 'string' ? action : action.action))).toEqual(tracked)
  track.mockRestore()
})

test('shortcuts run only their own action: a highlighted event, a competition, the promotions', async () => {
  appStore.features = { sportMenu: { highlights: true, promotions: true } }
  const navigate = jest.spyOn(core.sports.nodeCache.getEvent(7)!, 'navigate').mockImplementation(() => {})
  // Promotions come first because they are prepended after the highlights, and events precede
  // competitions within those.
  const [promotions, event, competition] = new SportMenuPM({}).sports
  for (const sport of [promotions!, event!, competition!])
    new SportMenuItemPM({ sport, activeSport: '', isInPlay: false }).onPress()
  // The event is fetched before it navigates, so its call comes after the press has returned.
  await jest.advanceTimersByTimeAsync(20)
  // Three presses give two routes, as the event's own navigation is replaced by the spy.
  expect(opened).toEqual(['/promotions', '/sports/basketball/usa/nba/10002'])
  expect(navigate).toHaveBeenCalledTimes(1)
})
