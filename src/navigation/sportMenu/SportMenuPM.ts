import { makeAutoObservable, observableRef } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import { getSport, webToAppRoute } from '@/base/webToAppRoute'
import { domainStore } from '@/config/domainStore'
import { core } from '@/core'
import { segmentStore } from '@/net/segmentStore'
import { devWarn } from '@/platform/devWarn'

/** Entries that are not sports. */
export const SportMenuCode = {
  home: 'home',
  casino: 'casino',
  inPlay: 'live',
  betlocal: 'betLocal',
  promotions: 'promotions',
} as const

export interface SportMenuEntry {
  /** A sport code ("ICE_HOCKEY"), or one of SportMenuCode. */
  code: string
  isLive: boolean
  /** Of a highlighted event or competition: two can have one name. */
  id?: string
  /** Replaces the translated label. */
  name?: string
  /** Replaces the default press action. */
  onClick?: () => void
}

export interface SportMenuProps {
  /** The current page's sport, which is scrolled into view. */
  activeSport?: string
  isInPlay?: boolean
}

const byWeighting = <Node extends { weighting?: number }>(nodes: readonly Node[]) =>
  nodes.toSorted((a, b) => (b.weighting ?? 0) - (a.weighting ?? 0))

const plain = (code: string): SportMenuEntry => ({ code, isLive: false })
const openLocalBetting = () => webToAppRoute('/betlocal')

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
    // These read segment settings, which are not observable, so they are recomputed on every render.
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

  /** The current page's sport, in lower case. */
  get activeSport(): string {
    const { route, params } = appStore
    const named = getSport(route.replace(/^\//, ''))
    // The URL of a game opened by id contains no sport.
    const isNameless = params.eventId !== undefined && !core.sports.tree.getSportByCode(named)
    return isNameless ? (this.props.activeSport ?? '').toLowerCase() : named
  }

  /** Built back to front: each step prepends its entries. */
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
    if (Globals.Features('sportMenu.promotions')) entries.unshift(plain(SportMenuCode.promotions))
    if (Globals.Features('sportMenu.inPlay')) {
      if (this.isInplay) entries = entries.filter(({ isLive }) => isLive)
      entries.unshift(plain(SportMenuCode.inPlay))
    }
    const hasCasino = Boolean(segmentStore.productVisibility.casino) && Globals.Features('sportMenu.casino')
    if (hasCasino || domainStore.casinoEnabled) entries.unshift(plain(SportMenuCode.casino))
    if (Globals.Features('sportMenu.home')) entries.unshift(plain(SportMenuCode.home))
    return entries
  }

  /** The entry to scroll to; -1 for the start. */
  get activeIndex(): number {
    return this.sports.findIndex(({ code }) => code === this.wantedSport)
  }

  /** Computed, so that new props with the same sport don't render the strip again. */
  private get wantedSport(): string | undefined {
    return this.props.activeSport
  }

  private get highlights(): SportMenuEntry[] {
    const { tree } = core.sports
    return [
      ...byWeighting(tree.highlightedEvents).map(({ id, name, sport }) => ({
        ...plain(sport),
        id,
        name,
        onClick: () => void openEvent(id),
      })),
      ...byWeighting(tree.highlights).map(({ id, name, sport }) => ({
        ...plain(sport),
        id,
        name,
        onClick: () => webToAppRoute(tree.getNodeUrl(id)),
      })),
    ]
  }
}
