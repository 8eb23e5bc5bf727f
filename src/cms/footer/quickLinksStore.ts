/*
 * Fetches the menu links, flattens each into a record with its title in the current language, and
 * derives the drawer and footer lists from that one array. The getters do not start a load, so
 * whoever shows a menu must call `load` first. Links that end up without a title never enter the
 * array.
 */
import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { webToAppRoute } from '@/base/webToAppRoute'
import { localeStore } from '@/i18n/localeStore'
import type { MenuLink } from '@/net/replies/segment'
import { sportsbookApi } from '@/net/sportsbookApi'

export interface QuickLinkGroup {
  title: string
  order: number
  links: QuickLink[]
}

/** A menu link from the CMS. */
function toQuickLink({ category, subcategory, route }: MenuLink) {
  const { order, type, segment, titles } = route
  const url = route.urls?.[0]?.url
  // "Help:2" gives the name "Help" and the order 2. A missing or non-numeric order becomes 0, and
  // an empty subcategory gives an empty name.
  const [subCategory = '', subCategoryOrder] = subcategory.split(':')
  return {
    title: (titles.find(({ locale }) => locale === localeStore.locale) ?? titles[0])?.text ?? '',
    url,
    order: order || 0,
    type,
    /** The menu: "LEFT_NAV" is the drawer, "FOOTER", "FOOTER_2" and "FOOTER_GROUPED" the footer. */
    category,
    segment,
    subCategory,
    subCategoryOrder: Number(subCategoryOrder) || 0,
    // The route is worked out on the press; a link without an address leads to the home page.
    action: () => webToAppRoute(url || '/home'),
  }
}

export type QuickLink = ReturnType<typeof toQuickLink>

/** The CMS's menu links. Empty until loaded. */
export class QuickLinksStore {
  /**
   * The arrow function puts off reading `this.fetch` until a load starts, when the constructor has
   * finished.
   */
  private readonly links = new Resource(() => this.fetch(), { isPublic: true })

  /**
   * The request can be passed in, as the tests do. It is excluded from MobX so that the function
   * is stored as given and not wrapped in an action.
   */
  constructor(private getMenuLinks = sportsbookApi.getMenuLinks) {
    makeAutoObservable<this, 'getMenuLinks'>(this, { getMenuLinks: false }, { autoBind: true })
  }

  get quickLinks(): QuickLink[] {
    return this.links.value ?? []
  }

  get leftNav(): QuickLink[] {
    return this.quickLinks.filter(({ category }) => category === 'LEFT_NAV')
  }

  /**
   * The feature swaps the source completely: grouped links and plain footer links are never mixed.
   * The plain list keeps the loaded order and does not sort by `order`.
   */
  get footerList(): (QuickLink | QuickLinkGroup)[] {
    if (Globals.Features('footer.useFooterByQuickLinksByFooterGrouped')) return this.footerGrouped
    const categories = ['FOOTER', 'FOOTER_2', Globals.Features('footer.customQuickLink')]
    return this.quickLinks.filter(({ category }) => categories.includes(category))
  }

  /**
   * Links with the same name share a group, whose order is that of its first link: "B:2" followed
   * by "B:5" makes one group with the order 2.
   */
  get footerGrouped(): QuickLinkGroup[] {
    const groups = new Map<string, QuickLinkGroup>()
    for (const link of this.quickLinks) {
      if (link.category !== 'FOOTER_GROUPED') continue
      const { subCategory: title, subCategoryOrder: order } = link
      const group = groups.get(title)
      if (group) group.links.push(link)
      else groups.set(title, { title, order, links: [link] })
    }
    // The sort is stable, so groups with equal orders stay as they first appeared: B:2, A:1, C:1
    // becomes A, C, B.
    return [...groups.values()].sort((a, b) => a.order - b.order)
  }

  /** Loads once per process. A menu that opens after a failure retries. */
  async load(): Promise<void> {
    await this.links.loadOnce()
  }

  private async fetch(): Promise<QuickLink[]> {
    const { Result: reply } = await this.getMenuLinks()
    // The filter follows the mapping because the title is only chosen there; a link without one
    // would have nothing to show.
    return reply.quickLinks.map(toQuickLink).filter(({ title }) => title)
  }
}

export const quickLinksStore = new QuickLinksStore()
