import { appStore } from './appStore'
import { routeSection } from './routeSection'
import { sessionState } from './sessionState'

test.each<[route: string, sections: (keyof typeof routeSection)[]]>([
  ['/home', ['isHome']],
  ['/live-casino', ['isCasino', 'isInPlay']],
  ['/Casino/Slots', ['isCasino']],
  ['/social', ['isSocial']],
  ['/promotions', ['isPromotions']],
  ['/betlocal', ['isBetLocal']],
  ['/Promotions', []],
  ['/BetLocal', []],
  ['SocialProfile', []],
  ['ACCOUNT_OVERVIEW', []],
])('the route %s is in %j', (route, sections) => {
  appStore.navRef.current = { show: () => {} }
  sessionState.set({ accountId: '1' })
  appStore.navigate('ALL_VIEW', { route })
  const names = ['isCasino', 'isHome', 'isSocial', 'isInPlay', 'isPromotions', 'isBetLocal'] as const
  expect(names.filter((name) => routeSection[name])).toEqual(sections)
})
