import { makeObservable, observable, runInAction, when } from 'mobx'
import { tree } from '@/core/sports/tree'
import type { WidgetProps, WidgetType } from '@/core/wire/wireCms'
import { devWarn } from '@/platform/devWarn'

/** Heights to keep free, in points. Types without one take what their content needs. */
const usualHeights: Record<string, number | undefined> = {
  carousel: 160,
  promotion: 200,
  sports: 320,
  quickLinks: 88,
  tabs: 44,
  tree: 240,
  leagueSchedule: 240,
  sportsMenu: 320,
  title: 44,
  casino: 260,
  heroWidget: 260,
  doubleRowWidget: 260,
}

/** A widget of a page. This class serves every type that needs nothing but its settings. */
export class CmsWidgetModel<T extends WidgetType = WidgetType> {
  /** Position on the page, written by whoever draws it while it is being drawn: so nothing observes it. */
  index = 0
  /** The first load is over, also when it failed. */
  initialized = false
  /** The latest load got no answer. `reload` tries again. */
  failed = false
  readonly estimatedHeight: number
  private loading: Promise<void> | undefined = undefined
  private attempts = 0

  constructor(
    readonly props: WidgetProps<T>,
    readonly type: string,
    readonly route: string,
    estimatedHeight?: number,
  ) {
    this.estimatedHeight = estimatedHeight ?? usualHeights[type] ?? 0
    makeObservable(this, { initialized: observable, failed: observable })
    // A widget of no page has nobody who starts it. Later, as the fields of its own class are not there yet.
    if (!route) void Promise.resolve().then(this.initialize)
  }

  /** Loads the content once, however often it is called. */
  initialize = (): Promise<void> => (this.initialized ? Promise.resolve() : this.reload())

  /** Loads the content again. What is shown stays until then, and also when no answer comes. */
  reload = (): Promise<void> => {
    this.loading ??= this.attempt(() => this.load()).finally(() => {
      this.loading = undefined
      runInAction(() => (this.initialized = true))
    })
    return this.loading
  }

  protected async load(): Promise<void> {}

  /** Never rejects: a failure is told by `failed`, which always speaks of the latest attempt. */
  protected async attempt(load: () => Promise<void>): Promise<void> {
    const attempt = ++this.attempts
    let failed = false
    runInAction(() => (this.failed = false))
    try {
      await load()
    } catch (error) {
      failed = true
      devWarn(`A widget of type "${this.type}" was not loaded`, error)
    }
    if (attempt === this.attempts) runInAction(() => (this.failed = failed))
    // What was missing may have been the sports tree, which comes by itself.
    if (failed && !tree.isLoaded) void when(() => tree.isLoaded).then(this.reload)
  }
}
