import { makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { appStore, AppStateTypes } from '@/base/appStore'
import { core, type CmsPageModel, type CmsRow, type CmsWidgetModel } from '@/core'
import { devWarn } from '@/platform/devWarn'

export interface CmsPageProps {
  route?: string | undefined
  /** The page that is served when the route has none. */
  fallback?: string | undefined
  /** The last resort. */
  staticFallback?: string | undefined
  /** Stand below the page's own widgets. */
  extraWidgets?: readonly CmsWidgetModel[]
}

/** The route with which the sports page opens before it knows its sport. It has no page of its own. */
const noRoute = 'CMS_SPORTS_VIEW'

/** Those that stand first are seen at once; the others start when they come near the screen. */
export const firstWidgets = 5

const normalised = (route = '') => (route && !route.startsWith('/') ? `/${route}` : route)

const tabsRow = (rows: readonly CmsRow[]) =>
  rows.findIndex(({ widgets }) => widgets.some(({ type }) => type === 'tabs'))

/** A page of the content service, and the pages of its tabs that change what stands below them. */
export class CmsPagePM {
  /** Of the page shown, or of the chosen tab's page. */
  route = ''
  fallback: string | undefined = undefined
  /** The rows down to the tabs belong to the page, those below to the chosen tab. */
  inline = false
  oldRows: readonly CmsRow[] = []
  isLoading = false
  hasFailed = false
  private staticFallback: string | undefined = undefined
  private askedRoute = ''
  private requests = 0
  private stopFollowing: (() => void) | undefined = undefined

  constructor(public props: CmsPageProps) {
    makeAutoObservable<this, 'staticFallback' | 'askedRoute' | 'requests' | 'stopFollowing'>(
      this,
      {
        props: observableRef,
        oldRows: observableRef,
        widgets: false,
        staticFallback: false,
        askedRoute: false,
        requests: false,
        stopFollowing: false,
      },
      { autoBind: true },
    )
  }

  get page(): CmsPageModel | undefined {
    return core.cms.cache[`${this.route}_${this.fallback ?? ''}`]
  }

  get rows(): readonly CmsRow[] {
    const rows = this.page?.mainLayout.rows ?? []
    return this.inline && this.oldRows.length ? [...this.oldRows, ...rows.slice(tabsRow(rows) + 1)] : rows
  }

  get widgets(): CmsWidgetModel[] {
    const widgets = [...this.rows.flatMap((row) => row.widgets), ...(this.props.extraWidgets ?? [])]
    for (const [index, widget] of widgets.entries()) widget.index = index
    return widgets
  }

  /** Also when the customer returns to the page: what is known shows at once and is brought up to date behind. */
  fetch(): void {
    this.stopFollowing ??= reaction(
      () => appStore.appState === AppStateTypes.active,
      (isActive) => isActive && void this.reload(),
    )
    if (this.route) void this.load()
  }

  update(props: CmsPageProps): void {
    this.props = props
    const route = normalised(props.route)
    if (route === this.askedRoute) return
    this.askedRoute = route
    void this.updateRoute(route)
  }

  async reload(): Promise<void> {
    const { page } = this
    await page?.update()
    await page?.reload()
  }

  /** Shows another page. `inline`: only below the tabs, and with `suffix` at the end of the fallbacks too. */
  async updateRoute(route: string, inline = false, suffix = ''): Promise<void> {
    const target = route.toLowerCase()
    if (route.includes(noRoute) || this.page?.route === target) return
    const { fallback, staticFallback } = this.props
    const end = inline ? suffix : ''
    runInAction(() => {
      this.oldRows = inline ? this.rows.slice(0, tabsRow(this.rows) + 1) : []
      this.inline = inline
      this.fallback = fallback && fallback + end
      this.route = target
    })
    this.staticFallback = staticFallback && staticFallback + end
    await this.load()
  }

  /** Again after a failure. */
  async load(): Promise<void> {
    const request = ++this.requests
    this.isLoading = true
    this.hasFailed = false
    let hasFailed = false
    try {
      await core.cms.getPage(this.route, this.fallback, this.staticFallback)
    } catch (error) {
      hasFailed = true
      devWarn(`The page ${this.route} could not be loaded`, error)
    }
    if (request !== this.requests) return
    for (const widget of this.widgets.slice(0, firstWidgets)) void widget.initialize()
    runInAction(() => {
      this.isLoading = false
      this.hasFailed = hasFailed
    })
  }

  dispose(): void {
    this.stopFollowing?.()
    this.stopFollowing = undefined
  }
}
