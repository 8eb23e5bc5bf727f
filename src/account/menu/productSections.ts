/*
 * Builds the product menu as three sections: products, links from the CMS and sports. The products
 * come from a fixed table, and the server's keys and a feature list decide which of them are
 * offered. Sections without rows are returned too; `shownSections` removes them later.
 */
import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { quickLinksStore } from '@/cms/footer/quickLinksStore'
import { core } from '@/core'
import { segmentStore } from '@/net/segmentStore'
import { device } from '@/platform/device'
import { findIcon } from '@/ui/icons/iconNames'
import type { MenuRow, MenuSection } from './MenuSection'

/**
 * `label` and `count` are functions because the table is created once, when the module loads;
 * calling them for each menu gives the current translation and number.
 */
interface Product extends Pick<MenuRow, 'icon' | 'link'> {
  label: () => string
  count?: () => number
}

const content = (route: string) => () => Globals.navigate('CMS', { route, title: route })

/** Keyed by the server's visibility key, in menu order. */
const products = new Map<string, Product>([
  [
    'sportsbook',
    { label: () => Globals.translate('burger_menu.home'), icon: 'home', link: () => Globals.navigate('Home') },
  ],
  [
    'myBets',
    {
      label: () => Globals.translate('burger_menu.myBets'),
      icon: 'mybets',
      link: () => Globals.navigate('MyBets'),
    },
  ],
  [
    'inplayBetting',
    {
      label: () => Globals.translate('burger_menu.inplay'),
      icon: 'live',
      link: content('live'),
      count: () => core.sports.tree.numEventsInplayDisplayed,
    },
  ],
  ['casino', { label: () => Globals.translate('burger_menu.casino'), icon: 'casino', link: content('casino') }],
  [
    'liveCasino',
    { label: () => Globals.translate('burger_menu.liveCasino'), icon: 'live-casino', link: content('live-casino') },
  ],
])

function productRows(): MenuRow[] {
  // Only the presence of a key counts, not its value. The set also merges a product named by both
  // sources.
  const offered = new Set([
    ...(Globals.Features('drawerMenu.additionalProductItems') ?? []),
    ...Object.keys(segmentStore.productVisibility),
  ])
  // Applies to both casino products, since the lower-cased key `livecasino` contains "casino" as
  // well.
  const hasNoCasino = device.isIos && Boolean(Globals.Features('excludeIosCasino'))
  // Going through the table, not the offered keys, keeps the menu order fixed and skips keys
  // without an entry.
  return [...products]
    .filter(([key]) => offered.has(key) && !(hasNoCasino && key.toLowerCase().includes('casino')))
    .map(([, { label, icon, link, count }]) => ({ label: label(), icon, link, count: count?.(), display: true }))
}

/**
 * A name without an icon of its own gets the general sports icon.
 */
const iconOf = (name: string) => findIcon(name) ?? 'sports'

/** The product menu: products, CMS links and all sports. */
export function productSections(): MenuSection[] {
  return [
    {
      title: '',
      displayTitle: false,
      rows: Globals.Features('header.burgerMenu.products') ? productRows() : [],
    },
    {
      title: 'Featured',
      displayTitle: true,
      rows: quickLinksStore.leftNav.map(({ title, action }) => ({
        label: title,
        icon: iconOf(title),
        link: action,
        display: true,
      })),
    },
    {
      title: 'All Sports',
      displayTitle: true,
      rows: core.sports.tree.Sports.map(({ code, name, numEventsInplay }) => ({
        label: name,
        icon: iconOf(code || name),
        link: () => webToAppRoute(`/sports/${code.toLowerCase()}`),
        display: true,
        isLive: numEventsInplay > 0,
      })),
    },
  ]
}
