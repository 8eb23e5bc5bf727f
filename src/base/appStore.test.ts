import { autorun } from 'mobx'
import { core } from '@/core'
import { match, startCore } from '@/core/test/fakeOperator'
import { AppStore, openLogin, trackNavigation, type RouteParams, type Visit } from './appStore'
import { sessionState } from './sessionState'

let store: AppStore
let shown: Visit[]
const names = () => shown.map((page) => page.key)

beforeEach(() => {
  sessionState.clear()
  store = new AppStore()
  store.navRef.current = { has: (name) => name !== 'Nowhere', show: (pages) => (shown = pages) }
  shown = []
})

test.each<[target: string, params: RouteParams, page: string, route: string, key: string]>([
  ['Home', {}, 'POPULAR', '/home', '/home'],
  ['CMS', { route: 'promotions' }, 'CMS', '/promotions', '/promotions'],
  [
    'CMS_SPORTS_VIEW',
    { sport: 'AMERICAN_FOOTBALL' },
    'CMS_SPORTS_VIEW',
    '/sports/american_football',
    '/sports/american_football',
  ],
  ['MyBets', {}, 'MyBets', 'MyBets', 'MyBets'],
  ['OUTRIGHT_VIEW', { eventId: 7 }, 'OUTRIGHT_VIEW', 'OUTRIGHT_VIEW', 'OUTRIGHT_VIEW_7'],
])('navigate to %s with %j', (target, params, page, route, key) => {
  store.navigate(target, params)
  expect(shown.at(-1)).toMatchObject({ routeName: page, route, key })
  expect([store.route, store.navigationCounter]).toEqual([route, 1])
})

test('an event page is keyed by its web path and its id', async () => {
  await startCore({ events: { events: [match()] } })
  await core.sports.getEvents({})
  store.navigate('DETAILED_EVENT_VIEW', { eventId: '7' })
  const path = '/sports/soccer/england/-events-cup/lions-v-bears/7'
  expect(shown.at(-1)).toMatchObject({ route: path, key: `${path}_7` })
})

test('without a navigator, and to a page that does not exist, nothing moves', () => {
  jest.spyOn(console, 'warn').mockImplementation()
  const heard: string[] = []
  trackNavigation.fill((name) => void heard.push(name))
  store.navigate('Nowhere')
  store.navRef.current = null
  store.navigate('Home')
  expect([heard, store.route, store.navigationCounter]).toEqual([['Nowhere', 'Home'], '/home', 0])
  trackNavigation.fill(() => {})
})

test('the login gate comes before anything of the shown page is cleared', () => {
  let afterLogin: (() => void) | undefined
  openLogin.fill((then) => (afterLogin = then))
  const page = {} as typeof core.cms.page
  core.cms.page = page

  store.navigate('ACCOUNT_OVERVIEW')
  expect([core.cms.page, store.navigationCounter, store.route]).toEqual([page, 0, '/home'])

  sessionState.set({ accountId: '1' })
  afterLogin?.()
  expect([core.cms.page, store.navigationCounter, store.route]).toEqual([undefined, 1, 'ACCOUNT_OVERVIEW'])
  openLogin.fill(() => {})
})

test('each step back goes one page further and brings back its parameters and its sport', () => {
  store.sport = 'soccer'
  store.navigate('CMS_SPORTS_VIEW', { sport: 'SOCCER', tab: 'live' })
  store.sport = 'tennis'
  store.navigate('CMS_SPORTS_VIEW', { sport: 'TENNIS' })
  store.navigate('CMS', { route: '/promotions' })
  expect(store.prevRouteName).toBe('/sports/tennis')

  store.goBack()
  store.goBack()
  expect([store.route, store.params.tab, store.sport, store.prevRouteName]).toEqual([
    '/sports/soccer',
    'live',
    'SOCCER',
    '/home',
  ])
  expect(store.navigationCounter).toBe(3)
  store.goBack()
  store.goBack()
  expect([store.route, names()]).toEqual(['/home', ['/home']])
})

test('opening the shown page again is no step to go back over, whatever key a link gives it', () => {
  store.navigate('CMS', { route: '/promotions' })
  store.navigate('CMS', { route: '/promotions', from: 'link' }, undefined, 'https://site/en-us/promotions')
  expect([names(), store.params.from]).toEqual([['/home', '/promotions'], 'link'])
  store.goBack()
  expect(store.route).toBe('/home')
})

test('the latest five pages stay mounted, each once', () => {
  for (const route of ['/a', '/b', '/a', '/c', '/d', '/e']) store.navigate('CMS', { route })
  expect(names()).toEqual(['/b', '/a', '/c', '/d', '/e'])
})

test('the way back never leads into a session that has ended', () => {
  store.navigate('CMS', { route: '/promotions' })
  sessionState.set({ accountId: '1' })
  store.navigate('ACCOUNT_OVERVIEW')
  store.navigate('DEPOSIT_VIEW')
  sessionState.clear()
  store.navigate('Home')
  expect(names()).toEqual(['/promotions', '/home'])
})

test('an open drawer takes the step back', () => {
  store.navigate('CMS', { route: '/promotions' })
  store.toggleDrawer()
  store.goBack()
  expect([store.isDrawerOpen, store.route]).toEqual([false, '/promotions'])
})

test('changed features are read at once, also while a view watches them', () => {
  const store = new AppStore()
  const stop = autorun(() => void store.liveFeatures)
  store.features = { casino: true }
  expect(store.liveFeatures).toEqual({ casino: true })
  stop()
})
