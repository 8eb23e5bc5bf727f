/*
 * Holds the logic that the bottom menu layouts share: which entry is active, which links are
 * listed, the counts for the badges, and navigation with tracking. Its getters read the app's
 * stores directly, so an instance has no state to reset.
 */
import { makeAutoObservable } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { countSingleBets } from '@/base/modalSlots'
import { routeSection } from '@/base/routeSection'
import { isAccountPage } from '@/base/routeTable'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { webToAppRoute } from '@/base/webToAppRoute'
import { core } from '@/core'
import { accountStore } from '@/session/account/accountStore'

/** The bottom menu entries that a route can highlight. */
export const Icons = {
  HOME: 'Home',
  ACCOUNT: 'Account',
  INPLAY: 'live',
  BETSLIP: 'Betslip',
  CASINO: 'Casino',
  BETSWAP: 'BetSwap',
  LIVE_CASINO: 'Live casino',
  SOCIAL: 'Social',
  SEARCH: 'Search',
  PROMOTIONS: 'Promotions',
} as const

export type ActiveIcon = (typeof Icons)[keyof typeof Icons]

export type MenuTarget = 'home' | 'live' | 'allSports' | 'accountOverview'

/** The first matching rule wins; without one, the home entry is active. Account pages need none. */
const routeRules: readonly [route: RegExp, icon: ActiveIcon][] = [
  [/^\/?live$/, Icons.INPLAY],
  [/^MyBets(View)?$/, Icons.BETSLIP],
  [/^BetSwap(AdView)?$/, Icons.BETSWAP],
  [/^\/?casino/i, Icons.CASINO],
  [/^\/?live-casino/, Icons.LIVE_CASINO],
  [/social/, Icons.SOCIAL],
  [/^search$/, Icons.SEARCH],
  [/promotions/, Icons.PROMOTIONS],
]

export class BottomMenuPM {
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get activeRoute(): ActiveIcon {
    // Tested first and by the name of the visited page, since the rules below look only at the
    // route text.
    if (isAccountPage(appStore.visit.routeName)) return Icons.ACCOUNT
    // The anchors keep similar routes apart: "/live-casino" fails both the live rule, which must
    // match to the end, and the casino rule, which must match from the start. "socialBets" matches
    // because its rule has no anchors.
    return routeRules.find(([route]) => route.test(appStore.route))?.[1] ?? Icons.HOME
  }

  get bottomMenuLinks(): string[] {
    const casinoLinks = Globals.Features('bottomMenu.casinoLinks')
    // An empty or absent casino list falls through to the ordinary links, so these sections do not
    // lose their menu.
    if ((routeSection.isCasino || routeSection.isPromotions) && casinoLinks?.length) return casinoLinks
    return Globals.Features('bottomMenu.links') ?? []
  }

  get inPlayEventsCount(): number {
    return core.sports.tree.numEventsInplayDisplayed
  }
  get betsAmount(): number {
    return countSingleBets()
  }

  navigateTo(target: MenuTarget): void {
    const isAccount = target === 'accountOverview'
    if (isAccount) Globals.navigate('ACCOUNT_OVERVIEW')
    else webToAppRoute(`/${target}`)
    // A visitor gets the login modal instead of the page.
    if (isAccount && !accountStore.account) return
    // The route is read after the navigation call, not before it.
    otherLevelsTracker.registerEvent('browse', { Category: 'Navigation', SubCategory: appStore.route })
  }
}
