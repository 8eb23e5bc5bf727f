import { makeAutoObservable, observableRef } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import { getSport, webToAppRoute } from '@/base/webToAppRoute'
import { domainStore } from '@/config/domainStore'
import { core } from '@/core'
import { segmentStore } from '@/net/segmentStore'
import { devWarn } from '@/platform/devWarn'

/** Entries that are no sports. */
export const SportMenuCode = {
  home: 'home',
  casino: 'casino',
  inPlay: 'live',
  betlocal: 'betLocal',
  promotions: 'promotions',
} as const

export interface SportMenuEntry {
  /** Of a sport ("ICE_HOCKEY"), or one of SportMenuCode. */
  code: string
  isLive: boolean
  /** Stands in place of the translated label. */
  name?: string
  /** All that a press does. */
  onClick?: () => void
}

export interface SportMenuProps {
  /** The sport of the page below, which is brought into view. */
  activeSport?: string
  isInPlay?: boolean
}

const byWeighting = <Node extends { weighting?: number }>(nodes: readonly Node[]) =>
  nodes.toSorted((a, b) => (b.weighting ?? 0) - (a.weighting ?? 0))

const plain = (code: string): SportMenuEntry => ({ code, isLive: false })
const openLocalBetting = () => webToAppRoute('/betlocal')
const openPromotions = () => webToAppRoute('/promotions')

async function openEvent(id: string): Promise<void> {
  try {
    const [event] = await core.sports.getEvents({ filters: [{ field: 'id', values: [id] }] }, false)
    event?.navigate()
  } catch (error) {
    devWarn('A highlighted event could not be opened', error)
  }
}

export class SportMenuPM {
  constructor(public props: SportMenuProps) {
    // Features are not observable: what they decide is worked out at every draw.
    makeAutoObservable(
      this,
      { props: observableRef, isHidden: false, sports: false, activeIndex: false },
      { autoBind: true },
    )
  }

  update(props: SportMenuProps): void {
    this.props = props
  }

  get isInplay(): boolean {
    return this.props.isInPlay ?? false
  }

  get isHidden(): boolean {
    return Boolean(Globals.Features('casino.hideSportsSlider')) && (routeSection.isCasino || routeSection.isPromotions)
  }

  /** What the shown page belongs to, in lower case. */
  get activeSport(): string {
    const { route, params } = appStore
    const named = getSport(route.replace(/^\//, ''))
    // The address of a game that was opened by its id names no sport.
    const isNameless = params.eventId !== undefined && !core.sports.tree.getSportByCode(named)
    return isNameless ? (this.props.activeSport ?? '').toLowerCase() : named
  }

  /** Built from its end: each step puts its entries in front of those before it. */
  get sports(): SportMenuEntry[] {
    if (Globals.Features('sportMenu.showProductOnly') && routeSection.isCasino)
      return [plain(SportMenuCode.home), plain(SportMenuCode.casino)]

    const { tree } = core.sports
    let entries = byWeighting(tree.Sports).map(({ code, numEventsInplay }): SportMenuEntry => ({
      code,
      isLive: numEventsInplay > 0,
    }))
    if (Globals.Features('sportMenu.betLocal'))
      entries.unshift({ ...plain(SportMenuCode.betlocal), onClick: openLocalBetting })
    if (Globals.Features('sportMenu.highlights')) entries.unshift(...this.highlights)
    if (Globals.Features('sportMenu.promotions'))
      entries.unshift({ ...plain(SportMenuCode.promotions), onClick: openPromotions })
    if (Globals.Features('sportMenu.inPlay')) {
      if (this.isInplay) entries = entries.filter(({ isLive }) => isLive)
      entries.unshift(plain(SportMenuCode.inPlay))
    }
    const hasCasino = Boolean(segmentStore.productVisibility.casino) && Globals.Features('sportMenu.casino')
    if (hasCasino || domainStore.casinoEnabled) entries.unshift(plain(SportMenuCode.casino))
    if (Globals.Features('sportMenu.home')) entries.unshift(plain(SportMenuCode.home))
    return entries
  }

  /** Where the strip begins; -1 is its start. */
  get activeIndex(): number {
    return this.sports.findIndex(({ code }) => code === this.props.activeSport)
  }

  private get highlights(): SportMenuEntry[] {
    const { tree } = core.sports
    return [
      ...byWeighting(tree.highlightedEvents).map(({ id, name, sport }) => ({
        ...plain(sport),
        name,
        onClick: () => void openEvent(id),
      })),
      ...byWeighting(tree.highlights).map(({ id, name, sport }) => ({
        ...plain(sport),
        name,
        onClick: () => webToAppRoute(tree.getNodeUrl(id)),
      })),
    ]
  }
}
