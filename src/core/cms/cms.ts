import { makeAutoObservable, observable, observableRef, runInAction } from 'mobx'
import { CmsPageModel } from './CmsPageModel'
import { widgets } from './widgets'

/** Pages of the content service. */
class Cms {
  readonly widgets = widgets
  /** Pages by the texts they were asked for with: route, "_" and fallback. */
  readonly cache: Record<string, CmsPageModel | undefined> = observable({}, {}, { deep: false })
  private shown: CmsPageModel | undefined = undefined
  /** Number of the navigation, and of the last one whose page was asked for. */
  private visit = 0
  private askedVisit = -1
  private loading = new Map<string, Promise<CmsPageModel>>()

  constructor() {
    makeAutoObservable<this, 'shown' | 'visit' | 'askedVisit' | 'loading'>(
      this,
      { widgets: false, cache: false, visit: false, askedVisit: false, loading: false, shown: observableRef },
      { autoBind: true },
    )
  }

  /** The page of the screen. A navigation takes it away; the first one asked for after that takes its place. */
  get page(): CmsPageModel | undefined {
    return this.shown
  }

  set page(page: CmsPageModel | undefined) {
    this.shown = page
    this.visit += 1
  }

  /**
   * The page of a route, or of the first fallback that has one. A known page comes at once and is brought up to date
   * behind. Rejects when nothing is known and no answer comes.
   */
  async getPage(route: string, fallback?: string, staticFallback?: string): Promise<CmsPageModel> {
    const { visit } = this
    const isFirst = this.shown === undefined && this.askedVisit !== visit
    if (isFirst) this.askedVisit = visit
    try {
      const page = await this.find(route, fallback, staticFallback)
      if (isFirst && visit === this.visit) runInAction(() => (this.shown = page))
      return page
    } catch (error) {
      // Whoever tries again is the first once more.
      if (isFirst && visit === this.visit) this.askedVisit = -1
      throw error
    }
  }

  private find(route: string, fallback?: string, staticFallback?: string): Promise<CmsPageModel> | CmsPageModel {
    const key = `${route}_${fallback ?? ''}`
    const known = this.cache[key]
    if (known) {
      void known.update().then(known.reload)
      return known
    }
    const loading = this.loading.get(key) ?? this.load(key, new CmsPageModel(route, fallback, staticFallback))
    this.loading.set(key, loading)
    return loading
  }

  private async load(key: string, page: CmsPageModel): Promise<CmsPageModel> {
    try {
      await page.load()
      runInAction(() => (this.cache[key] = page))
      return page
    } finally {
      this.loading.delete(key)
    }
  }
}

export const cms = new Cms()
