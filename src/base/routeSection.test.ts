/*
 * Navigates to a route and compares the section getters that are true with the row's list.
 */
import { setCustomer } from '@/core/test/setCustomer'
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
  appStore.navRef.current = { show: () => {} }
  setCustomer({ accountId: '1' })
  // The page name stays the same, as the getters checked here read only the route.
  appStore.navigate('ALL_VIEW', { route })
  // `filter` keeps this order, so a row must list `isCasino` before `isInPlay`.
  const names = ['isCasino', 'isHome', 'isSocial', 'isInPlay', 'isPromotions', 'isBetLocal'] as const
  expect(names.filter((name) => routeSection[name])).toEqual(sections)
})
