/*
 * Defines the entries that the configurable bottom menu can show and picks those to show now. Each
 * entry carries its own text, icon, action and, where needed, a condition that hides it.
 * `bottomMenuEntries` matches them with the link ids from the presentation model, and the view
 * draws the result without knowing any single entry.
 */
import { withLogin } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { openBetslip, openCasinoSearch, openEventSearch } from '@/base/modalSlots'
import { webToAppRoute } from '@/base/webToAppRoute'
import { device } from '@/platform/device'
import { marketplace } from '@/platform/nativeModules/marketplace'
import { Icons, type ActiveIcon, type BottomMenuPM } from './BottomMenuPM'

interface BottomMenuEntry {
  /** Its id in the features' list. */
  link: string
  /**
   * A function, so the translation is looked up when the menu is drawn and not when this module
   * loads.
   */
  label: () => string
  icon: string
  activeIcon?: string
  /** The entry is highlighted while this is the active icon. */
  activeOn: ActiveIcon
  /** Its page's path, unless it opens a modal. */
  to?: string
  onPress: () => void
  /**
   * Asked anew each time the entries are collected. Both undefined and an absent function mean
   * that the entry is shown.
   */
  isHidden?: () => boolean | undefined
}

/**
 * Opens the customer's bets in the betslip modal or on their own page, depending on a feature. The
 * modal path goes through `withLogin`, so a visitor meets the login first.
 */
function openMyBets(): void {
  // The slip of layout v2 has no tabs for the customer's bets.
  const tab = Globals.Features('betslip.v2') ? 'open' : undefined
  if (Globals.Features('betslip.showTopBetCountWithMenu')) withLogin(() => openBetslip(tab))
  else Globals.navigate('MyBets')
}

/**
 * The path for the link and the route for the press come from one string, so they cannot drift
 * apart: "live" gives the path "/live" and the CMS page "live".
 */
const contentAt = (route: string) => ({
  to: `/${route}`,
  onPress: () => Globals.navigate('CMS', { route, title: route }),
})
/**
 * On other platforms than iOS this is false, whatever the feature says.
 */
const hasNoCasino = () => device.isIos && Globals.Features('excludeIosCasino')

/** Every possible entry, in default order. */
const entries: readonly BottomMenuEntry[] = [
  {
    link: 'home',
    label: () => Globals.translate('header.home'),
    icon: 'home',
    activeOn: Icons.HOME,
    to: '/home',
    onPress: () => Globals.navigate('POPULAR'),
  },
  {
    link: 'account',
    label: () => 'Account',
    icon: 'account',
    activeOn: Icons.ACCOUNT,
    to: '/ACCOUNT_OVERVIEW',
    onPress: () => Globals.navigate('ACCOUNT_OVERVIEW'),
  },
  {
    link: 'social',
    label: () => 'Social Bets',
    icon: 'SOCIALBETS',
    activeIcon: 'ACTIVE_SOCIALBETS',
    activeOn: Icons.SOCIAL,
    ...contentAt('social'),
  },
  {
    link: 'live',
    label: () => Globals.translate('burger_menu.inplay'),
    icon: 'inplay',
    activeOn: Icons.INPLAY,
    ...contentAt('live'),
  },
  {
    link: 'mybets',
    label: () => Globals.translate('header.mybets'),
    icon: 'mybets',
    activeOn: Icons.BETSLIP,
    onPress: openMyBets,
  },
  {
    link: 'casino',
    label: () => Globals.translate('burger_menu.casino'),
    icon: 'CASINO',
    activeOn: Icons.CASINO,
    ...contentAt('casino'),
    isHidden: hasNoCasino,
  },
  {
    link: 'betswap',
    label: () => 'BetSwap',
    icon: 'BETSWAP',
    activeOn: Icons.BETSWAP,
    onPress: () => Globals.navigate('BetSwap'),
    // Both the feature and the native module are required; either one missing hides the entry.
    isHidden: () => !Globals.Features('betSwap.enabled') || !marketplace.BSKAds,
  },
  {
    link: 'liveCasino',
    label: () => Globals.translate('burger_menu.liveCasino'),
    icon: 'LIVE_CASINO',
    activeOn: Icons.LIVE_CASINO,
    ...contentAt('live-casino'),
    isHidden: hasNoCasino,
  },
  {
    link: 'search',
    label: () => Globals.translate('faq_help.search'),
    icon: 'search',
    activeOn: Icons.SEARCH,
    // The wrapper keeps the arguments of the press from reaching the opener.
    onPress: () => openEventSearch(),
  },
  {
    link: 'casinoSearch',
    label: () => Globals.translate('faq_help.search'),
    icon: 'search',
    activeOn: Icons.SEARCH,
    onPress: () => openCasinoSearch(),
  },
  {
    link: 'promotions',
    label: () => 'Promos',
    icon: 'promotions',
    activeOn: Icons.PROMOTIONS,
    to: '/promotions',
    onPress: () => webToAppRoute('/promotions'),
  },
]

/** The entries that the features list, in that list's order if so configured. */
export function bottomMenuEntries({
  bottomMenuLinks: links,
}: Pick<BottomMenuPM, 'bottomMenuLinks'>): BottomMenuEntry[] {
  // The filter walks the entries and not the links, so an id without an entry is ignored and an id
  // listed twice gives one button.
  const shown = entries.filter(({ link, isHidden }) => links.includes(link) && !isHidden?.())
  // With the links "search, home", sorting by position puts search (0) before home (1). Without
  // the feature the order of `entries` stays: home, then search.
  return Globals.Features('bottomMenuUseDisplayOrder')
    ? shown.toSorted((a, b) => links.indexOf(a.link) - links.indexOf(b.link))
    : shown
}
