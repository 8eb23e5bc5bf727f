import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { domainStore } from '@/config/domainStore'
import { quickLinksStore, type QuickLink, type QuickLinkGroup } from './quickLinksStore'

export interface FooterProps {
  /** Picks the theme's dark link colour. */
  darkContent?: boolean
  /** No border above the links. */
  isRegisterView?: boolean
  /** Leaves out the banner. */
  noLogos?: boolean
  /** Runs before a link opens, so that the modal around the footer can close. */
  modalClose?: () => void
  /** Gives the second layout its back-to-top button. */
  onBackToTop?: () => void
}

export interface FooterLinkItem {
  label: string
  /** The path that it opens. */
  to?: string
  action: () => void
  dotBetweenLink: boolean
  /** The CMS menu of a quick link; empty for all others. */
  category: string
  /** The members of a group. */
  links: readonly QuickLink[]
}

/** Links that are laid out together. */
interface FooterLinkBlock {
  heading?: string
  links: readonly FooterLinkItem[]
}

const item = (label: string, action: () => void, more?: Partial<FooterLinkItem>): FooterLinkItem => ({
  label,
  action,
  dotBetweenLink: Globals.Features('footer.links.dotBetween'),
  category: '',
  links: [],
  ...more,
})

const fromQuickLink = (entry: QuickLink | QuickLinkGroup): FooterLinkItem =>
  'links' in entry
    ? item(entry.title, () => webToAppRoute('/home'), { links: entry.links })
    : item(entry.title, entry.action, { category: entry.category })

/** The links and texts of both footer layouts. */
export class FooterPM {
  constructor(private props: FooterProps) {}

  fetch(): void {
    if (this.usesQuickLinks) void quickLinksStore.load()
  }

  update(props: FooterProps): void {
    this.props = props
  }

  private get usesQuickLinks(): boolean {
    return Globals.Features('footer.useFooterByQuickLinks')
  }

  /** A footer made of the CMS's links is hidden while there are none. */
  get disabled(): boolean {
    return this.usesQuickLinks && quickLinksStore.footerList.length === 0
  }

  get footerLinks(): FooterLinkItem[] {
    const main = this.usesQuickLinks
      ? quickLinksStore.footerList.map(fromQuickLink)
      : Globals.Features('footer.links.mainLinks').map(({ text, route }) =>
          item(Globals.translate(text), () => webToAppRoute(route), { to: route }),
        )
    const custom = (Globals.Features('footer.links.customLinks') ?? []).map(({ text, route }, index, all) =>
      item(Globals.translate(text, text), () => Globals.navigate('CMS', { route }), {
        to: `/${route}`,
        dotBetweenLink: index < all.length - 1,
      }),
    )
    return [...main, ...custom]
  }

  /** Only the second layout can show groups. */
  linkBlocks(canGroup: boolean): FooterLinkBlock[] {
    const links = this.footerLinks
    if (!this.usesQuickLinks) return Globals.Features('footer.links.enabled') ? [{ links }] : []
    if (canGroup && Globals.Features('footer.useFooterByQuickLinksByFooterGrouped'))
      return links.map(({ label, links: members }) => ({
        heading: Globals.translate(`footer.subCategory_${label}`).toUpperCase() || label,
        links: members.map(fromQuickLink),
      }))
    return Globals.Features('footer.categoryOrder').map((category) => ({
      links: links.filter((link) => link.category === category),
    }))
  }

  get showsResponsibleGaming(): boolean {
    return Boolean(Globals.Features('responsibleGaming.footer'))
  }

  get rights(): string {
    const name = Globals.Features('footerNameDisplay')
    return name ? `© ${new Date().getFullYear()} ${name}` : domainStore.config.fullname
  }

  openLinkView = (link: FooterLinkItem): void => {
    this.props.modalClose?.()
    link.action()
  }
}
