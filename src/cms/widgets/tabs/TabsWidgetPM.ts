/*
 * Holds the state behind a strip of page tabs: which tabs are shown, which one is selected and
 * whether the casino search field is open. The selection isn't stored but worked out from the
 * route, so opening a tab means changing the route. Strips with subRoutes do that through the
 * page's updateRoute; the others hand the tab's route to webToAppRoute.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { getSport, webToAppRoute } from '@/base/webToAppRoute'
import { casinoSearchText, clearCasino, searchCasino } from '@/cms/widgets/casinoSlots'
import { leadsToHiddenCasino } from '@/cms/widgets/promotions/PromotionWidgetPM'
import type { WidgetOnPage } from '@/cms/widgets/widgetRenderer'
import { core, type TabsWidget } from '@/core'
import { hasOwnPage } from '@/core/cms/TabsWidget'
import { getImages } from '@/ui/icons/getImages'

export type TabsWidgetProps = WidgetOnPage<'tabs'>

/** The tab that is open at first counts once a visit, although scrolling mounts the strip again and again. */
const trackedOpenings = new WeakMap<TabsWidget, number>()

export class TabsWidgetPM {
  showSearch = Boolean(Globals.Features('casino.searchDefaultState'))

  constructor(public props: TabsWidgetProps) {
    // props is replaced as a whole by update, so only the reference is observed. searchEnabled
    // stays a plain getter, worked out afresh at each read, and autoBind lets the view pass
    // methods as callbacks.
    makeAutoObservable(this, { props: observableRef, searchEnabled: false }, { autoBind: true })
  }

  /** Opens the tab that was left, else the first, whose content the page itself may hold. */
  fetch(): void {
    const { widget, inline } = this.props
    const tab = widget.tabs.find(({ id }) => String(id) === appStore.params.tab) ?? widget.tabs[0]
    // Tabs without subRoutes lead to other pages, so opening one on mount would navigate away.
    if (!tab?.id || !this.subRoutes || inline) return
    const { opening } = appStore.visit
    // Only the tracking is limited to once per visit; the tab itself is opened at each fetch that
    // gets this far.
    if (trackedOpenings.get(widget) !== opening) this.track(tab.id)
    trackedOpenings.set(widget, opening)
    this.open(tab.id)
  }

  update(props: TabsWidgetProps): void {
    this.props = props
  }

  get sport(): string {
    return this.props.route.includes('/sport') ? getSport(this.props.route) : ''
  }

  get tabs() {
    const { widget, route } = this.props
    const isSocialTab = Boolean(Globals.Features('tabs.socialTabDifferentStyle')) && route.includes('social')
    return widget.tabs
      .filter(({ label }) => !(label.toLowerCase() === 'casino' && leadsToHiddenCasino('casino')))
      .map(({ icon, ...tab }) => ({
        ...tab,
        code: tab.id,
        image: icon && icon !== 'none' && !this.isRacingSport ? getImages(icon) : undefined,
        route: tab.route.replace('{SPORT}', this.sport),
        isSocialTab,
      }))
  }

  get subRoutes(): boolean {
    return this.props.widget.props.subRoutes ?? false
  }

  get isLiveCasinoTab(): boolean {
    return this.props.widget.props.isLiveCasino ?? false
  }

  get isRacingSport(): boolean {
    return core.sports.isRacingSport(this.sport)
  }

  get searchText(): string {
    return casinoSearchText()
  }

  get searchEnabled(): boolean {
    const isOn = Globals.Features('casino.searchEnabled') && this.props.widget.props.displaySearchBar
    return Boolean(isOn && routeSection.isCasino)
  }

  get selectedTabId(): number {
    const { tabs, subRoutes } = this
    const { route } = this.props
    // With subRoutes, the tab's full route must equal the page's; without them, the tab's route
    // only has to contain it.
    const selected = tabs.find((tab) =>
      subRoutes ? this.buildTabRoute(tab.route) === route : tab.route.includes(route),
    )
    // Without a match the first tab counts as selected. The last value is reached only when there
    // is no tab id to fall back on.
    return selected?.id || tabs[0]?.id || (subRoutes ? -1 : 0)
  }

  /** Relative to the page that holds the tabs, whichever page is on screen. */
  buildTabRoute(tabRoute: string): string {
    const { route } = this.props.widget
    // On a page 'Sport/Football', a tab 'Outrights' with its own page gives
    // 'sport/football/outrights'. Other tabs give the page's route unchanged, its case included.
    return hasOwnPage(tabRoute) ? `${route}/${tabRoute}`.toLowerCase() : route
  }

  onClick(id: number): void {
    this.track(id)
    clearCasino()
    this.resetSearchField()
    this.open(id)
    // Kept only for subRoutes, the one kind of strip for which fetch opens a tab again.
    if (this.subRoutes) appStore.keepTab(String(id))
  }

  onToggleSearch(): void {
    // Where the field is open by default it can't be closed: the toggle does nothing.
    if (!Globals.Features('casino.searchDefaultState')) this.showSearch = !this.showSearch
  }

  onSearchChange(text: string): void {
    searchCasino(text)
  }

  dispose(): void {
    this.resetSearchField()
  }

  private track(id: number): void {
    const label = this.tabs.find((tab) => tab.id === id)?.label
    otherLevelsTracker.registerEvent('browse', { Category: 'Navigation', SubCategory: label })
  }

  private resetSearchField(): void {
    this.showSearch = Boolean(Globals.Features('casino.searchDefaultState'))
  }

  private open(id: number): void {
    const tab = this.tabs.find((candidate) => candidate.id === id)
    if (!tab) return
    if (!this.subRoutes) return webToAppRoute(tab.route)
    this.props.updateRoute(this.buildTabRoute(tab.route), true, tab.route && `/${tab.route}`)
  }
}
