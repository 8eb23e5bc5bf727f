import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { onLongAbsence } from '@/base/lifecycle'
import { Resource } from '@/base/Resource'
import { core, type CmsPageModel, type CmsRow, type CmsWidgetModel } from '@/core'

export interface CmsPageProps {
  route?: string | undefined
  /** The page that is served when the route has none. */
  fallback?: string | undefined
  /** The last resort. */
  staticFallback?: string | undefined
  /** Rendered below the page's own widgets. */
  extraWidgets?: readonly CmsWidgetModel[]
}

/** The sports page's route before it knows its sport. It has no CMS page. */
const noRoute = 'CMS_SPORTS_VIEW'

/** The first widgets load at once; the others load when they near the viewport. */
export const firstWidgets = 5

const normalised = (route = '') => (route && !route.startsWith('/') ? `/${route}` : route)

const tabsRow = (rows: readonly CmsRow[]) =>
  rows.findIndex(({ widgets }) => widgets.some(({ type }) => type === 'tabs'))

/** A CMS page, plus the pages of its inline tabs. */
export class CmsPagePM {
  /** The route of the page, or of the selected tab's page. */
  route = ''
  fallback: string | undefined = undefined
  /** Rows down to the tabs belong to the page, those below to the selected tab. */
  inline = false
  oldRows: readonly CmsRow[] = []
  /** The page itself is read from the core's cache, which also has it before the answer. */
  readonly request = new Resource(
    (route: string, fallback?: string, staticFallback?: string) => core.cms.getPage(route, fallback, staticFallback),
    { isPublic: true, onValue: () => this.startFirstWidgets() },
  )
  private staticFallback: string | undefined = undefined
  private askedRoute = ''

  constructor(public props: CmsPageProps) {
    makeAutoObservable<this, 'staticFallback' | 'askedRoute'>(
      this,
      {
        props: observableRef,
        oldRows: observableRef,
        widgets: false,
        staticFallback: false,
        askedRoute: false,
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

  /** Also runs on return to the page: cached content shows at once and refreshes in the background. */
  fetch(): void {
    if (this.route) void this.load()
  }

  mount() {
    return onLongAbsence.add(this.reload)
  }

  update(props: CmsPageProps): void {
    this.props = props
    const route = normalised(props.route)
    if (route === this.askedRoute) return
    this.askedRoute = route
    void this.updateRoute(route)
  }

  async reload(): Promise<void> {
    await this.page?.update()
    await Promise.all(this.widgets.map((widget) => widget.initialized && widget.reload()))
  }

  /** Shows another page. `inline`: only below the tabs, with `suffix` appended to the fallbacks too. */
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

  async load(): Promise<void> {
    await this.request.load(this.route, this.fallback, this.staticFallback)
  }

  private startFirstWidgets(): void {
    for (const widget of this.widgets.slice(0, firstWidgets)) void widget.initialize()
  }
}
