import { autorun, makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import type { EventNode, MarketNode } from '@/core'
import { groupMarkets, isPlayByPlay, keepGroups, type MarketGroup } from './groupMarkets'
import { PanelStates } from './PanelStates'

const all = 'All'
const playByPlay = 'Play-by-Play'
/** The tab on which prices add up to one bet. */
const betBuilder = () => Globals.translate('generic.bet_builder')

/** Usage reports know a change of tab by this name. */
class NavigationDispatcher {}
const dispatcher = new NavigationDispatcher()

/** How long the operator's stream may take before the markets known so far are shown without the others. */
const snapshotTimeout = 2_000

/** The markets of an event by tab, and each tab cut into panels. Follows the event: what opens during play shows. */
export class MarketGroupsPM {
  readonly panels = new PanelStates()
  readonly event: EventNode
  private chosen: string | undefined = undefined
  private ownTabs: EventNode['marketGroups'] = []
  private hadPlays = false
  private hasWaited = false
  private shownGroups: readonly MarketGroup[] = []
  private forget = () => {}

  constructor({ event }: { event: EventNode }) {
    this.event = event
    makeAutoObservable<this, 'ownTabs' | 'shownGroups' | 'forget'>(
      this,
      { event: false, panels: false, ownTabs: observableRef, shownGroups: false, forget: false },
      { autoBind: true },
    )
  }

  /**
   * Tabs stay while the page does. Between two plays there is nothing to bet on, and the operator tells an event's groups
   * only to those who watch all of it: neither may take a tab away under the customer's finger.
   */
  fetch(): void {
    this.forget()
    const timer = setTimeout(() => runInAction(() => (this.hasWaited = true)), snapshotTimeout)
    const unfollow = autorun(() => {
      const { marketGroups, isInplay } = this.event
      const hasPlays = isInplay && this.displayedMarkets.some(isPlayByPlay)
      runInAction(() => {
        if (marketGroups.length) this.ownTabs = marketGroups
        this.hadPlays ||= hasPlays
      })
    })
    const unfollowBuilder = reaction(
      () => betBuilderStore.building,
      (isBuilding) => !isBuilding && this.leaveBetBuilder(),
    )
    this.forget = () => {
      clearTimeout(timer)
      unfollow()
      unfollowBuilder()
    }
  }

  dispose(): void {
    this.forget()
    if (this.isOnBetBuilder) betBuilderStore.stop()
    this.leaveBetBuilder()
  }

  /** A list knows an event by few markets; with the others each would change its place. */
  get isWaiting(): boolean {
    return !this.ownTabs.length && this.event.numMarkets > 0 && !this.hasWaited
  }

  /** Names of the tabs in their order. */
  get tabs(): string[] {
    const own = this.ownTabs.map(({ name }) => name)
    if (this.hasBetBuilder) return [all, betBuilder(), ...own]
    const addsPlays = this.hadPlays && this.event.isInplay && !own.includes(playByPlay)
    return [all, ...(addsPlays ? [playByPlay] : []), ...own]
  }

  get selected(): string {
    const wanted = Globals.Features('events.defaultTab')?.toLowerCase()
    return this.chosen ?? this.tabs.find((name) => name.toLowerCase() === wanted) ?? all
  }

  onChangeTab(name: string): void {
    // Also while it is still starting, or it would begin to build on another tab.
    if (this.isOnBetBuilder) betBuilderStore.stop()
    this.chosen = name
    if (this.isOnBetBuilder) void this.startBetBuilder()
    analyticsStore.setCurrentScreen('NavigationDispatcher', dispatcher)
  }

  private get hasBetBuilder(): boolean {
    if (!Globals.Features('eventPage.buildABet.enabled') || this.event.outright) return false
    return betBuilderStore.isAvailable && betBuilderStore.event === this.event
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
    const tab = this.ownTabs.find(({ name }) => name === this.selected)
    if (tab) return this.displayedMarkets.filter(({ type }) => tab.types.includes(type))
    return this.selected === playByPlay ? this.displayedMarkets.filter(isPlayByPlay) : []
  }

  /** The panels of the chosen tab. One whose markets are the same stays the same object. */
  get groups(): readonly MarketGroup[] {
    this.shownGroups = keepGroups(this.shownGroups, groupMarkets(this.markets))
    return this.shownGroups
  }
}
