import { autorun, makeAutoObservable, reaction, runInAction, when } from 'mobx'
import { Globals } from '@/base/Globals'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import type { EventNode, MarketNode } from '@/core'
import { sameGameTerms } from '@/core/betslip/sameGameTerms'
import { subscriptionRegistry } from '@/core/stream/subscriptionRegistry'
import { groupMarkets, isPlayByPlay, keepGroups, type MarketGroup } from './groupMarkets'
import { PanelStates } from './PanelStates'
import { SnapshotWait } from './SnapshotWait'

const all = 'All'
const playByPlay = 'Play-by-Play'
/** The tab on which selections combine into one bet. */
const betBuilder = () => Globals.translate('generic.bet_builder')

/** Analytics identifies a tab change by this class name. */
class NavigationDispatcher {}
const dispatcher = new NavigationDispatcher()

/** An event's markets by tab, each tab split into panels. Live: markets that open in play appear. */
export class MarketGroupsPM {
  readonly panels = new PanelStates()
  readonly event: EventNode
  private readonly wait = new SnapshotWait()
  private chosen: string | undefined = undefined
  private isLive = false
  private hadPlays = false
  private hasAskedForTerms = false
  private shownGroups: readonly MarketGroup[] = []
  private stopOpening = () => {}

  constructor({ event }: { event: EventNode }) {
    this.event = event
    makeAutoObservable<this, 'wait' | 'shownGroups' | 'stopOpening'>(
      this,
      { event: false, panels: false, wait: false, shownGroups: false, stopOpening: false },
      { autoBind: true },
    )
  }

  /**
   * Tabs are never removed while the page is open. Between plays there are no markets, which must not remove a tab that
   * the customer is about to press.
   */
  mount() {
    const endWait = this.wait.start()
    if (this.mayHaveBetBuilder)
      void sameGameTerms.load(this.event.id).then(() => runInAction(() => (this.hasAskedForTerms = true)))
    const unfollow = autorun(() => {
      const { isInplay, areMarketsLive } = this.event
      const hasPlays = isInplay && this.displayedMarkets.some(isPlayByPlay)
      runInAction(() => {
        this.hadPlays ||= hasPlays
        this.isLive ||= areMarketsLive
      })
    })
    const unfollowBuilder = reaction(
      () => betBuilderStore.building && betBuilderStore.isAvailable,
      (isBuilding) => {
        if (isBuilding) return
        // The operator has ended its offer meanwhile.
        if (betBuilderStore.building) betBuilderStore.stop()
        this.leaveBetBuilder()
      },
    )
    return () => {
      endWait()
      unfollow()
      unfollowBuilder()
    }
  }

  dispose(): void {
    this.stopOpening()
    if (this.isOnBetBuilder) betBuilderStore.stop()
    this.leaveBetBuilder()
  }

  /**
   * A list loads only a few of an event's markets; they would all move when the rest arrive. So would those of an
   * earlier visit to a game in play.
   */
  get isWaiting(): boolean {
    const wouldMove = !this.event.marketGroups || (this.isRefreshing && this.event.isInplay)
    return wouldMove && this.event.numMarkets > 0 && !this.wait.isOver
  }

  /** The markets are from an earlier visit, and the stream has not confirmed their prices yet. */
  get isRefreshing(): boolean {
    return this.event.marketGroups !== undefined && !this.isLive
  }

  get hasRefreshFailed(): boolean {
    return this.isRefreshing && this.wait.hasTimedOut
  }

  retryRefresh(): void {
    subscriptionRegistry.resubscribe()
  }

  /** The builder's tab comes second, so arriving late it would push the others aside. Markets don't wait for it. */
  get areTabsWaiting(): boolean {
    const isUndecided = this.mayHaveBetBuilder && !this.hasAskedForTerms && !sameGameTerms.of(this.event.id)
    return this.isWaiting || (isUndecided && this.wait.hasJustBegun)
  }

  /** The tab names, in order. */
  get tabs(): string[] {
    const own = (this.event.marketGroups ?? []).flatMap(({ name }) => name || [])
    if (this.hasBetBuilder) return [all, betBuilder(), ...own]
    const addsPlays = this.hadPlays && this.event.isInplay && !own.includes(playByPlay)
    return [all, ...(addsPlays ? [playByPlay] : []), ...own]
  }

  get selected(): string {
    const wanted = Globals.Features('events.defaultTab')?.toLowerCase()
    // The builder starts only at a press, as it empties the slip.
    const first = this.tabs.find((name) => name.toLowerCase() === wanted && name !== betBuilder())
    return this.chosen ?? first ?? all
  }

  onChangeTab(name: string): void {
    // Also while it is still starting, or it would become active on another tab.
    if (this.isOnBetBuilder) betBuilderStore.stop()
    this.chosen = name
    this.openFirstPanel()
    if (this.isOnBetBuilder) void this.startBetBuilder()
    analyticsStore.setCurrentScreen('NavigationDispatcher', dispatcher)
  }

  /** Once: another panel may come first between two plays, and must not open then. */
  private openFirstPanel(): void {
    this.stopOpening()
    this.stopOpening = when(
      () => this.groups.length > 0,
      () => this.panels.openUnlessClosed(this.groups[0]!.groupKey),
    )
  }

  private get mayHaveBetBuilder(): boolean {
    return Globals.Features('eventPage.buildABet.enabled') && !this.event.outright
  }

  private get hasBetBuilder(): boolean {
    return this.mayHaveBetBuilder && betBuilderStore.isAvailable && betBuilderStore.event === this.event
  }

  private get isOnBetBuilder(): boolean {
    return this.chosen === betBuilder()
  }

  private async startBetBuilder(): Promise<void> {
    await betBuilderStore.start()
    if (!betBuilderStore.building) this.leaveBetBuilder()
  }

  private leaveBetBuilder(): void {
    if (this.isOnBetBuilder) this.chosen = all
  }

  get displayedMarkets(): MarketNode[] {
    return this.event.markets.filter((market) => market.isDisplayed)
  }

  private get markets(): MarketNode[] {
    if (this.selected === all || this.isOnBetBuilder) return this.displayedMarkets
    const tab = this.event.marketGroups?.find(({ name }) => name === this.selected)
    if (tab) return this.displayedMarkets.filter(({ type }) => tab.types.includes(type))
    return this.selected === playByPlay ? this.displayedMarkets.filter(isPlayByPlay) : []
  }

  /** The selected tab's panels. A panel with unchanged markets keeps its identity. */
  get groups(): readonly MarketGroup[] {
    this.shownGroups = keepGroups(this.shownGroups, groupMarkets(this.markets))
    return this.shownGroups
  }
}
