import { appStore } from './appStore'
import { routeSection } from './routeSection'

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
  appStore.navRef.current = { has: () => true, show: () => {} }
  appStore.navigate('CMS_PAGE', { route })
  const names = ['isCasino', 'isHome', 'isSocial', 'isInPlay', 'isPromotions', 'isBetLocal'] as const
  expect(names.filter((name) => routeSection[name])).toEqual(sections)
})
